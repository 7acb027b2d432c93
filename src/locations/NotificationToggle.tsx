/*
 * Shows whether notifications are on for a customer, a location or a device, and lets the user
 * change it. A click either sends the request at once or opens the confirmation, and both ways end
 * in `send`, which picks the mutation by `type`. The shown state changes only after the service
 * has accepted, so a failure leaves the bell and an open dialog as they were.
 */
import NotificationsIcon from "@mui/icons-material/Notifications";
import NotificationsOffIcon from "@mui/icons-material/NotificationsOff";
import Box from "@mui/material/Box";
import CircularProgress from "@mui/material/CircularProgress";
import IconButton from "@mui/material/IconButton";
import type { SxProps, Theme } from "@mui/material/styles";
import { type MouseEvent, useState } from "react";
import { usePutCustomersNotificationsV1Mutation } from "~/services/slices/customers.slice";
import { useSetDeviceMonitoring } from "~/services/slices/deviceChanges.slice";
import { usePutLocationsNotificationsV1Mutation } from "~/services/slices/locations.slice";
import { ConfirmationModal } from "~/ui/cards/ConfirmationModal";
import { useFollowingState } from "~/ui/fields/useFollowingState";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";

type Props = {
  /** Of the customer, location or device. */
  id: string;
  /**
   * Picks the request and also stands as a word in the question, so a new value needs an entry in
   * `requests` and has to read well there.
   */
  type?: "customer" | "location" | "device";
  isEnabled?: boolean;
  /**
   * Leaves a plain glyph with a title in place of the button, so nothing can be clicked.
   */
  isToggleDisabled?: boolean;
  sx?: SxProps<Theme>;
};

const glyphStyle = { width: 24, height: 24, p: "2px", boxSizing: "border-box", borderRadius: "50%", bgcolor: "background.default" };

/** Switches notifications on at once, and off after asking. */
export function NotificationToggle({ id, type = "location", isEnabled = false, isToggleDisabled = false, sx }: Props) {
  const [isOn, setIsOn] = useFollowingState(isEnabled);
  const [isAsking, setIsAsking] = useState(false);
  // All three mutations are set up whatever the type, because hooks may not be called
  // conditionally.
  const [switchCustomer, customerRequest] = usePutCustomersNotificationsV1Mutation();
  const [switchLocation, locationRequest] = usePutLocationsNotificationsV1Mutation();
  const [switchDevices, deviceRequest] = useSetDeviceMonitoring();
  const { enqueueErrorSnackbar } = useSnackbar();
  const isSending = customerRequest.isLoading || locationRequest.isLoading || deviceRequest.isLoading;

  async function send(enable: boolean) {
    // A second click on the bell or on the confirmation is dropped while a request runs.
    if (isSending) return;
    // These are functions, so that only the chosen request is sent.
    const requests = {
      customer: () => switchCustomer({ customerId: id, enable }),
      location: () => switchLocation({ locationId: id, enable }),
      device: () => switchDevices({ ids: [id], enable }),
    };
    const { error } = await requests[type]();
    // Returning here leaves `isAsking` true, so the user can confirm again from the same dialog.
    if (error) return void enqueueErrorSnackbar("Sorry, something went wrong.");
    setIsOn(enable);
    setIsAsking(false);
  }

  function toggle(event: MouseEvent) {
    // Keeps the click from also reaching a clickable row or card around the bell.
    event.stopPropagation();
    if (isOn) setIsAsking(true);
    else send(true);
  }

  const Glyph = isOn ? NotificationsIcon : NotificationsOffIcon;
  if (isToggleDisabled) return <Glyph titleAccess={`Notifications ${isOn ? "on" : "off"}`} color="disabled" sx={glyphStyle} />;
  return (
    <Box component="span" sx={{ display: "inline-flex", alignItems: "center", flexShrink: 0 }}>
      <IconButton aria-label="Notification Button" aria-pressed={isOn} onClick={toggle} sx={sx}>
        <Glyph color={isOn ? "primary" : "disabled"} sx={glyphStyle} />
      </IconButton>
      {isSending && <CircularProgress size={16} aria-label="Saving" />}
      <ConfirmationModal
        isOpen={isAsking}
        title="Disable Notifications?"
        description={`Are you sure you want to disable notifications for this ${type}?`}
        onConfirm={() => send(false)}
        onClose={() => setIsAsking(false)}
      />
    </Box>
  );
}
