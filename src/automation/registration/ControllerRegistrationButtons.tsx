/*
 * Shows a Register or an Unregister button, depending on the controller's state, beside an icon
 * that gives the reason why the action is barred. Register calls the caller's handler directly,
 * while Unregister first opens a confirmation dialog whose submit calls it. The reason is only
 * text: apart from a shared location, a button is disabled solely by the caller's flags, so those
 * have to agree with what `obstacleOf` reports.
 */
import Button from "@mui/material/Button";
import Stack from "@mui/material/Stack";
import { type ReactNode, use, useState } from "react";
import { LocationContext } from "~/locations/LocationContext";
import type { AutomationAccountRecord } from "~/services/slices/automationAccounts.slice";
import { ReasonIcon } from "~/ui/feedback/ReasonIcon";
import { isInviteExpired } from "../account/invitation";
import { UnregisterDialog } from "./UnregisterDialog";

type Props = {
  isControllerRegistered: boolean;
  disableRegisterButton?: boolean;
  disableUnregisterButton?: boolean;
  automationAccount?: AutomationAccountRecord;
  /** Both tell the user how it went. */
  handleRegisterController?: () => Promise<unknown>;
  handleUnregisterController?: () => Promise<unknown>;
  /** In the colour of the banner around it. */
  showAsText?: boolean;
  variant?: "outlined";
  idPrefix?: string;
  deviceIsOffline?: boolean;
  /** Names the controller, where the page behind shows others too. */
  target?: ReactNode;
  /** The caller's own reason for a disabled button. */
  disableText?: string;
};

/**
 * The first match wins, so a registered controller that is offline in a shared location gets the
 * sharing text. The caller's `disableText` comes first for registering but last for unregistering,
 * after the built-in reasons.
 */
function obstacleOf({ isControllerRegistered, deviceIsOffline, automationAccount, disableText }: Props, isSharedIn: boolean) {
  if (!isControllerRegistered) return disableText || (isSharedIn && "Unable to register controller in a shared location.");
  if (isSharedIn) return "Unable to unregister controller in a shared location.";
  if (deviceIsOffline) return "Unable to unregister controller while offline.";
  if (isInviteExpired(automationAccount)) return "To unregister, you must first cancel the expired handoff.";
  return automationAccount?.inviteStatus === "PENDING" ? "To unregister, you must first cancel the pending handoff." : disableText;
}

export function ControllerRegistrationButtons(props: Props) {
  const isSharedIn = Boolean(use(LocationContext).customerData?.isSharedIn);
  const [isConfirming, setIsConfirming] = useState(false);
  const obstacle = obstacleOf(props, isSharedIn);
  const look = props.showAsText ? ({ variant: "text", color: "inherit" } as const) : { variant: props.variant };
  // With the prefix "main" the button gets the ID "main-unregister-button"; without a prefix it
  // gets none.
  const idOf = (action: string) => props.idPrefix && `${props.idPrefix}-${action}-button`;

  async function unregister() {
    try {
      await props.handleUnregisterController?.();
    } finally {
      // The dialog closes after a failure as well, and the rejection still passes on to the dialog
      // that called.
      setIsConfirming(false);
    }
  }

  return (
    <Stack direction="row" spacing={1} sx={{ alignItems: "center" }}>
      {props.isControllerRegistered ? (
        <Button
          id={idOf("unregister")}
          size="small"
          {...look}
          disabled={isSharedIn || props.disableUnregisterButton}
          onClick={() => setIsConfirming(true)}
        >
          Unregister
        </Button>
      ) : (
        <Button
          id={idOf("register")}
          size="small"
          {...look}
          disabled={isSharedIn || props.disableRegisterButton}
          onClick={() => props.handleRegisterController?.()}
        >
          Register
        </Button>
      )}
      <ReasonIcon reason={obstacle} />
      <UnregisterDialog
        isOpen={isConfirming}
        automationAccount={props.automationAccount}
        target={props.target}
        onClose={() => setIsConfirming(false)}
        onSubmit={unregister}
      />
    </Stack>
  );
}
