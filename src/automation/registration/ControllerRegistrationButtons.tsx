import InfoOutlined from "@mui/icons-material/InfoOutlined";
import Button from "@mui/material/Button";
import Stack from "@mui/material/Stack";
import Tooltip from "@mui/material/Tooltip";
import { use, useState } from "react";
import { LocationContext } from "~/locations/LocationContext";
import type { AutomationAccountRecord } from "~/services/slices/accountsAutomationV2.slice";
import { RemoveConfirmationDialog } from "~/ui/dialogs/deletion/RemoveConfirmationDialog";
import { hasInvitation, isInviteExpired } from "../account/invitation";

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
  deviceIsOffline?: boolean;
};

function obstacleOf({ isControllerRegistered, deviceIsOffline, automationAccount }: Props, isSharedIn: boolean) {
  if (!isControllerRegistered) return isSharedIn ? "Unable to register controller in a shared location." : undefined;
  if (isSharedIn) return "Unable to unregister controller in a shared location.";
  if (deviceIsOffline) return "Unable to unregister controller while offline.";
  if (isInviteExpired(automationAccount)) return "To unregister, you must first cancel the expired handoff.";
  return automationAccount?.inviteStatus === "PENDING" ? "To unregister, you must first cancel the pending handoff." : undefined;
}

export function ControllerRegistrationButtons(props: Props) {
  const isSharedIn = Boolean(use(LocationContext).customerData?.isSharedIn);
  const [isConfirming, setIsConfirming] = useState(false);
  const obstacle = obstacleOf(props, isSharedIn);
  const look = props.showAsText ? ({ variant: "text", color: "inherit" } as const) : {};

  async function unregister() {
    try {
      await props.handleUnregisterController?.();
    } finally {
      setIsConfirming(false);
    }
  }

  return (
    <Stack direction="row" spacing={1} sx={{ alignItems: "center" }}>
      {props.isControllerRegistered ? (
        <Button size="small" {...look} disabled={isSharedIn || props.disableUnregisterButton} onClick={() => setIsConfirming(true)}>
          Unregister
        </Button>
      ) : (
        <Button
          size="small"
          {...look}
          disabled={isSharedIn || props.disableRegisterButton}
          onClick={() => props.handleRegisterController?.()}
        >
          Register
        </Button>
      )}
      {obstacle && (
        <Tooltip title={obstacle} enterTouchDelay={0}>
          <InfoOutlined role="img" aria-hidden={false} tabIndex={0} fontSize="small" color="action" />
        </Tooltip>
      )}
      <RemoveConfirmationDialog
        isOpen={isConfirming}
        onClose={() => setIsConfirming(false)}
        onSubmit={unregister}
        handleMessagesExternally
        validationKey={hasInvitation(props.automationAccount) ? "UNREGISTER" : ""}
        title="Unregister Controller?"
        subTitle=""
        description="If a controller is unregistered, remote access will be removed and this project will only be accessible on the local network."
        helperMessage="There appears to be an invitation for handoff already sent. Type 'UNREGISTER' if you wish to proceed with unregistering the project?"
        deleteButtonLabel="UNREGISTER"
      />
    </Stack>
  );
}
