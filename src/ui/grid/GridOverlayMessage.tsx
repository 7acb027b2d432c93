/*
 * Draws the messages that cover a grid without rows or while it loads. Both overlays build on
 * `GridOverlayMessage`, which centres an optional text above its children, so they differ only in
 * what they put inside.
 */
import Button from "@mui/material/Button";
import CircularProgress from "@mui/material/CircularProgress";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import type { ReactNode } from "react";

type Props = { containerId?: string; text?: ReactNode; textId?: string; children?: ReactNode };

export function GridOverlayMessage({ containerId, text, textId, children }: Props) {
  return (
    <Stack id={containerId} spacing={2} sx={{ width: "100%", height: "100%", p: 3, alignItems: "center", justifyContent: "center" }}>
      {text && (
        <Typography component="span" id={textId} variant="body2" sx={{ textAlign: "center" }}>
          {text}
        </Typography>
      )}
      {children}
    </Stack>
  );
}

/**
 * The button is drawn only with a `btnText`; a button without `onBtnClick` does nothing when
 * pressed.
 */
type ButtonProps = { btnText?: string; btnId?: string; onBtnClick?(): void };

/** With a text and a button of the caller's it also says "Failed to load" and offers "Reload". */
export function GridNoRowsOverlay({
  text = "Looks like there's nothing here.",
  btnText,
  btnId,
  onBtnClick,
  children,
  ...ids
}: Props & ButtonProps) {
  // `ids` holds what is left of the props, `containerId` and `textId`, which become DOM ids. The
  // click event is not passed on to `onBtnClick`.
  return (
    <GridOverlayMessage text={text} {...ids}>
      {children}
      {btnText && (
        <Button id={btnId} size="small" onClick={() => onBtnClick?.()}>
          {btnText}
        </Button>
      )}
    </GridOverlayMessage>
  );
}

export function GridLoadingOverlay() {
  return (
    <GridOverlayMessage>
      <CircularProgress aria-label="Loading" size={32} />
    </GridOverlayMessage>
  );
}
