/*
 * Draws an indeterminate progress bar followed by a message, whose text falls back to "Loading..."
 * when the caller gives none.
 */
import LinearProgress from "@mui/material/LinearProgress";
import { GridOverlayMessage } from "../grid/GridOverlayMessage";

type Props = { progressId?: string; containerId?: string; text?: string; textId?: string };

export function LoadingOverlay({ progressId, containerId, text = "Loading...", textId }: Props) {
  return (
    <>
      <LinearProgress id={progressId} aria-label="Loading" />
      <GridOverlayMessage containerId={containerId} text={text} textId={textId} />
    </>
  );
}
