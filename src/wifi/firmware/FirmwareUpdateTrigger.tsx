/*
 * Offers the button that opens the firmware dialog, and a chip that tells how far a device's
 * update has come. The trigger passes its devices to the dialog through BulkFirmwareUpdateContext
 * and is drawn as a labelled button or a small icon button, both with the same handler. The badge
 * does not touch that context and works from its props alone.
 */
import UpdateIcon from "@mui/icons-material/SystemUpdateAlt";
import Button from "@mui/material/Button";
import Chip from "@mui/material/Chip";
import IconButton from "@mui/material/IconButton";
import Tooltip from "@mui/material/Tooltip";
import { use } from "react";
import { FirmwareUpdateStatus } from "~/services/devices/deviceDetails";
import type { AccessPointItem } from "../access-points/AccessPointItem";
import { BulkFirmwareUpdateContext } from "./BulkFirmwareUpdateContext";

type Props = { bulk?: boolean; disabled?: boolean; devices: AccessPointItem[] };

export function FirmwareUpdateTrigger({ bulk = false, disabled = false, devices }: Props) {
  const { setDevices, setOpen } = use(BulkFirmwareUpdateContext);

  function openDialog() {
    // Replaces the devices of an earlier opening, so the dialog lists those of the trigger that
    // was pressed.
    setDevices(devices);
    setOpen(true);
  }

  if (bulk) {
    return (
      <Button variant="text" data-testid="bulk-firmware-update-trigger" startIcon={<UpdateIcon />} disabled={disabled} onClick={openDialog}>
        Bulk firmware update
      </Button>
    );
  }
  // A disabled button fires no pointer events, so the span gives the tooltip an element that still
  // does.
  return (
    <Tooltip title="Bulk firmware update" describeChild>
      <span>
        <IconButton
          data-testid="firmware-update-trigger"
          aria-label="Bulk firmware update"
          size="small"
          color="primary"
          disabled={disabled}
          onClick={openDialog}
        >
          <UpdateIcon />
        </IconButton>
      </span>
    </Tooltip>
  );
}

/**
 * None is listed with undefined on purpose: a device without an update gets no chip, the same as
 * one without a status.
 */
const badges = {
  [FirmwareUpdateStatus.Waiting]: { label: "Update queued", color: "default" },
  [FirmwareUpdateStatus.InProgress]: { label: "Updating", color: "primary" },
  [FirmwareUpdateStatus.Complete]: { label: "Update complete", color: "default" },
  [FirmwareUpdateStatus.None]: undefined,
} as const;

export function FirmwareUpdateStatusBadge({ deviceName = "", status }: { deviceName?: string; status?: FirmwareUpdateStatus }) {
  const badge = status && badges[status];
  return badge && <Chip role="status" aria-label={`${deviceName}: ${badge.label}`} size="small" {...badge} />;
}
