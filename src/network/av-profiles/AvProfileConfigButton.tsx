/*
 * Offers one button that opens one of two setups for a switch, the AV profile or the Castline one.
 * The facts read for the device decide which, together with `supportsAVProfiles`, and the label
 * and the dialog follow the same choice. The dialog is mounted only while open, so its form starts
 * afresh at each opening.
 */
import Button from "@mui/material/Button";
import { useState } from "react";
import { useDeviceFacts } from "~/device-page/record/useDeviceFacts";
import { isUnreachable } from "~/services/devices/ConnectionState";
import { useIsBelow } from "~/ui/theme/useIsBelow";
import { AvProfileDialog } from "./AvProfileDialog";
import { CastlineDialog } from "./CastlineDialog";

type Props = { deviceId: string; disabled?: boolean; supportsAVProfiles?: boolean };

const labels = {
  avProfile: { long: "Configure AV Profile", short: "AV Profile" },
  castline: { long: "Configure Castline System", short: "Castline Config" },
};

export function AvProfileConfigButton({ deviceId, disabled = false, supportsAVProfiles = false }: Props) {
  const { data: device } = useDeviceFacts(deviceId);
  const isPhone = useIsBelow("md");
  const [isOpen, setIsOpen] = useState(false);
  const close = () => setIsOpen(false);

  // Castline is the fallback, also for a switch that supports AV profiles but does not list
  // "dante". Until the device is read this is undefined, and the button is disabled.
  const isAvProfileMode = supportsAVProfiles && device?.avProfiles?.some(({ requestValue }) => requestValue === "dante");
  const label = isAvProfileMode ? labels.avProfile : labels.castline;

  return (
    <>
      <Button
        variant="outlined"
        size={isPhone ? "small" : "medium"}
        disabled={disabled || !device || isUnreachable(device.connectionState)}
        sx={{ flex: "none", ml: "auto" }}
        onClick={() => setIsOpen(true)}
      >
        {isPhone ? label.short : label.long}
      </Button>
      {isOpen && isAvProfileMode && <AvProfileDialog deviceId={deviceId} onClose={close} />}
      {isOpen && !isAvProfileMode && device && (
        <CastlineDialog deviceId={deviceId} device={device} supportsAVProfiles={supportsAVProfiles} onClose={close} />
      )}
    </>
  );
}
