import { replaceEqualDeep } from "@tanstack/react-query";
import { useState } from "react";

/** The data, with every part whose content has not changed keeping its identity. While `isReady` is false the last data stand. */
export function useSteadyData<Data>(data: Data): Data;
export function useSteadyData<Data>(data: Data, isReady: boolean): Data | undefined;
export function useSteadyData<Data>(data: Data, isReady = true) {
  const [held, hold] = useState(isReady ? data : undefined);
  const steady = isReady ? replaceEqualDeep(held, data) : held;
  if (steady !== held) hold(steady);
  return steady;
}
