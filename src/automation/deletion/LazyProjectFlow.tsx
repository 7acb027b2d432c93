/*
 * Fetches the code of the project flow on first use and shows a progress bar until it is there.
 */
import LinearProgress from "@mui/material/LinearProgress";
import type { ComponentProps } from "react";
import { LoadsLater } from "~/ui/feedback/LoadsLater";
import { lazyScreen } from "~/ui/routing/lazyScreen";

/**
 * The second argument names the export to take from the module, so the two must be renamed
 * together.
 */
const Flow = lazyScreen(() => import("./UnregisterAndClearProjectFlow"), "UnregisterAndClearProjectFlow");

/** `UnregisterAndClearProjectFlow` for the deletion dialogs, which every header carries. */
export function LazyProjectFlow(props: ComponentProps<typeof Flow>) {
  return (
    <LoadsLater fallback={<LinearProgress aria-label="Loading" />}>
      <Flow {...props} />
    </LoadsLater>
  );
}
