import { Suspense, type SuspenseProps } from "react";
import { useScreenArrivals } from "./lazyScreen";

/**
 * `Suspense` for lazy screens. Left to itself React keeps a fallback for 300 ms, and so again at each level of nested routes;
 * a boundary that is rendered anew shows the screen at once.
 */
export function ScreenSuspense(props: SuspenseProps) {
  useScreenArrivals();
  return <Suspense {...props} />;
}
