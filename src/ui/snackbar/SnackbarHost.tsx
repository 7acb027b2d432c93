/*
 * Sets up the host for snackbars and draws each variant with the same component. The notices stand
 * inside the provider because they open their snackbars through its context, as the application's
 * own content does.
 */
import ButtonBase from "@mui/material/ButtonBase";
import GlobalStyles from "@mui/material/GlobalStyles";
import { type CustomContentProps, SnackbarProvider, useSnackbar } from "notistack";
import type { ReactNode, Ref } from "react";
import { AwaitedSecretNotice } from "./AwaitedSecretNotice";
import { MissingFileNotice } from "./MissingFileNotice";
import { SNACKBAR_TOP, SnackbarMessage } from "./SnackbarMessage";
import { UnreadRecordNotice } from "./UnreadRecordNotice";

/**
 * The close button lies invisibly over the whole snackbar, so a click anywhere closes it. A button
 * within the message has to be positioned above it with a `zIndex`, or it would never get the
 * click. The message's "default" variant is drawn as "info", as the alert has no such severity.
 */
function Snackbar({ id, message, variant, style, ref }: CustomContentProps & { ref?: Ref<HTMLDivElement> }) {
  const { closeSnackbar } = useSnackbar();
  return (
    <SnackbarMessage ref={ref} severity={variant === "default" ? "info" : variant} style={style}>
      {message}
      <ButtonBase
        disableRipple
        tabIndex={-1}
        aria-label="Close Snackbar"
        onClick={() => closeSnackbar(id)}
        sx={{ position: "absolute", inset: 0, width: "100%" }}
      />
    </SnackbarMessage>
  );
}

const components = { default: Snackbar, success: Snackbar, error: Snackbar, warning: Snackbar, info: Snackbar };
/**
 * The leading `body` makes the selector more specific than the class alone, so this top edge wins.
 */
const overTopBar = <GlobalStyles styles={{ "body .notistack-SnackbarContainer": { top: SNACKBAR_TOP } }} />;

export function SnackbarHost({ children }: { children: ReactNode }) {
  return (
    <SnackbarProvider maxSnack={3} autoHideDuration={4000} anchorOrigin={{ vertical: "top", horizontal: "right" }} Components={components}>
      {overTopBar}
      <MissingFileNotice />
      <AwaitedSecretNotice />
      <UnreadRecordNotice />
      {children}
    </SnackbarProvider>
  );
}
