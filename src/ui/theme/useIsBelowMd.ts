/*
 * Wraps useIsBelow for "md" in a one-element tuple, which callers destructure.
 */
import { useIsBelow } from "./useIsBelow";

export function useIsBelowMd(): [isBelowMd: boolean] {
  return [useIsBelow("md")];
}
