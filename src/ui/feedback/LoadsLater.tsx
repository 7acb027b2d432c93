import type { SuspenseProps } from "react";
import { ScreenSuspense } from "../routing/ScreenSuspense";
import { FailsAlone } from "./FailsAlone";

/** Round a `lazyScreen` that is only a piece of a page: the page neither waits for its code nor fails without it. */
export function LoadsLater(props: SuspenseProps) {
  return (
    <FailsAlone text="This part of the page could not be shown.">
      <ScreenSuspense {...props} />
    </FailsAlone>
  );
}
