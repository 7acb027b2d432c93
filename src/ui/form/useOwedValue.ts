import { createContext, use } from "react";

/** What the fields of one form still wait for. */
export const OwedValuesContext = createContext<Set<Promise<unknown>> | undefined>(undefined);

/**
 * For a field whose value is still on its way: a place's details, an entry that is being created. The surrounding form's submit
 * waits for it and then hands over the latest values. When the value fails to come nothing is sent, and the field says why.
 */
export function useOwedValue() {
  const owed = use(OwedValuesContext);
  return <Value>(value: Promise<Value>) => {
    const forget = () => void owed?.delete(value);
    owed?.add(value);
    value.then(forget, forget);
    return value;
  };
}
