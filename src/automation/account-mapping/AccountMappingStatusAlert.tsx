/*
 * Tells why a location has no linked Keystead account and, where the state allows it, lets the
 * user link one. The alert starts collapsed; expanding it shows the explanation and perhaps the
 * link button, which opens a confirmation dialog. Confirming posts the link, and the alert
 * vanishes once the state read afterwards has no description.
 */
import ExpandLess from "@mui/icons-material/ExpandLess";
import ExpandMore from "@mui/icons-material/ExpandMore";
import Alert from "@mui/material/Alert";
import AlertTitle from "@mui/material/AlertTitle";
import Button from "@mui/material/Button";
import CircularProgress from "@mui/material/CircularProgress";
import Dialog from "@mui/material/Dialog";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogContentText from "@mui/material/DialogContentText";
import DialogTitle from "@mui/material/DialogTitle";
import { useState } from "react";
import { useAccountMappingStatus, useLinkAccountMapping } from "./useAccountMappingStatus";

const TITLE = "Location to Keystead Account Linking";
/**
 * `as const` keeps the literal types, which the Button's props require when this object is spread
 * into them.
 */
const smallText = { variant: "text", size: "small", color: "inherit" } as const;

/** Draws and asks nothing for a user who may not force the link. */
export function AccountMappingStatusAlert({ locationId }: { locationId: string }) {
  const { show, displayButton, mappingStatusDescription, confirmationDialogContent } = useAccountMappingStatus(locationId);
  const [isExpanded, setIsExpanded] = useState(false);
  const [isConfirming, setIsConfirming] = useState(false);
  const close = () => setIsConfirming(false);
  // `close` is handed over because the dialog must stay open, with its busy button, until the
  // request has ended.
  const { postAccountMapping, isLinking } = useLinkAccountMapping(close);
  // Must stay below the hooks, which React needs to run in the same order on every render.
  if (!show) return null;

  const buttons = (
    <>
      {isExpanded && displayButton && (
        <Button {...smallText} sx={{ whiteSpace: "nowrap" }} onClick={() => setIsConfirming(true)}>
          Link Keystead Account
        </Button>
      )}
      <Button {...smallText} aria-label="Linking details" aria-expanded={isExpanded} onClick={() => setIsExpanded(!isExpanded)}>
        {isExpanded ? <ExpandLess /> : <ExpandMore />}
      </Button>
    </>
  );

  // The dialog also depends on `displayButton`: if a new read gives a state that can't be linked,
  // it closes even while `isConfirming` is still true.
  return (
    <>
      <Alert severity="info" action={buttons} sx={{ mb: 3 }}>
        <AlertTitle>{TITLE}</AlertTitle>
        {isExpanded && mappingStatusDescription}
      </Alert>
      <Dialog open={isConfirming && displayButton} fullWidth maxWidth="sm" onClose={close}>
        <DialogTitle>{TITLE}</DialogTitle>
        <DialogContent>
          <DialogContentText>{confirmationDialogContent}</DialogContentText>
        </DialogContent>
        <DialogActions>
          <Button variant="text" onClick={close}>
            Cancel
          </Button>
          <Button
            variant="text"
            loading={isLinking}
            loadingIndicator={<CircularProgress aria-label="Linking" size="1.5rem" />}
            onClick={() => postAccountMapping(locationId)}
          >
            Confirm
          </Button>
        </DialogActions>
      </Dialog>
    </>
  );
}
