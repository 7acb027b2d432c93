/*
 * Fills a device's cell with either the text of its firmware job or an Update button that leads to
 * the update page. The button is greyed with a reason when the device itself or, for a controller,
 * its registration, room or a mismatch stands in the way. The job is looked at first, then the
 * hindrances.
 */
import SystemUpdateAlt from "@mui/icons-material/SystemUpdateAlt";
import Button from "@mui/material/Button";
import { useNavigate } from "react-router";
import { useControllerRegistrationState } from "~/automation/controller/useControllerRegistrationState";
import { useLocationIds } from "~/locations/useLocationIds";
import type { DeviceListItem } from "~/services/devices/DeviceListItem";
import { deviceAddress } from "~/services/session/addresses";
import { FirmwareUpdateStatusText } from "./FirmwareUpdateStatusText";
import { CONTROLLER_HINDRANCE, hasFirmwareJob, updateHindrance } from "./firmwareRules";
import { UpdateHindrance } from "./UpdateHindrance";

type Props = { row: DeviceListItem; tabIndex?: number };

/** For a device that has an update or a job. */
export function FirmwareUpdateCell({ row, tabIndex }: Props) {
  const controller = useControllerRegistrationState(row.deviceId, row.type, row.connectionState);
  // An ORRIN with a job but no room falls through to the button, so its job text is not shown;
  // other types show the job whether or not they have a room.
  if (hasFirmwareJob(row) && (row.type !== "ORRIN" || controller.hasRoomAssigned)) {
    return <FirmwareUpdateStatusText row={row} tabIndex={tabIndex} />;
  }

  const isControllerReady =
    (controller.isRegisteredInCloudServices || controller.hasLegacyRegistration) &&
    controller.hasRoomAssigned &&
    !controller.hasMismatchBetweenCloudServiceAndController;
  // The device's own hindrance wins, so an offline controller without a room reads as offline. The
  // controller check is only reached when `updateHindrance` gives undefined.
  const hindrance = updateHindrance(row) ?? (controller.isController && !isControllerReady ? CONTROLLER_HINDRANCE : undefined);
  return <FirmwareUpdateButton row={row} tabIndex={tabIndex} hindrance={hindrance} />;
}

function FirmwareUpdateButton({ row: { deviceId }, tabIndex, hindrance }: Props & { hindrance: string | undefined }) {
  const ids = useLocationIds();
  const navigate = useNavigate();
  return (
    <UpdateHindrance reason={hindrance}>
      <Button
        tabIndex={tabIndex}
        disabled={Boolean(hindrance)}
        id={`device-list_${deviceId}_update`}
        aria-label="Update Button"
        variant="text"
        size="small"
        startIcon={<SystemUpdateAlt />}
        onClick={() => navigate(deviceAddress({ ...ids, deviceId }, "update-firmware"))}
      >
        Update
      </Button>
    </UpdateHindrance>
  );
}
