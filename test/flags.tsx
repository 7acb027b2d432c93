import type { ReactNode } from "react";
import { useFlagClient } from "~/services/flags/FlagContext";
import { FlagProvider } from "~/services/flags/FlagProvider";
import { type FlagTable, flagsOf } from "~service/outside/flags";
import { service } from "./service";

/** Changes what this test's flag service answers. Call it before drawing. */
export function setFlags(flags: Partial<FlagTable>) {
  Object.assign(flagsOf(service.world), flags);
}

function OnceSettled({ children }: { children: ReactNode }) {
  return useFlagClient().isSettled && children;
}

/** Gives `ui` the flags, as the shell does. It appears when they have arrived, so the first query is a `findBy…`. */
export function withFlags(ui: ReactNode) {
  return (
    <FlagProvider userName="dealer@velmora.example">
      <OnceSettled>{ui}</OnceSettled>
    </FlagProvider>
  );
}
