/*
 * Shows the route's controller as a card, with a backup button in its heading and the device's
 * details below. The panel owns the dialog's open flag, which the button sets and the dialog can
 * reset. The details come from reads of their own, so they appear even when backups are not
 * allowed.
 */
import BackupOutlined from "@mui/icons-material/BackupOutlined";
import Button from "@mui/material/Button";
import { type ReactNode, useState } from "react";
import { useParams } from "react-router";
import { useDeviceFacts } from "~/device-page/record/useDeviceFacts";
import { roomAddress } from "~/devices/list/useDeviceLinks";
import { useLocationIds } from "~/locations/useLocationIds";
import { deviceAddress } from "~/services/session/addresses";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { useIsBelow } from "~/ui/theme/useIsBelow";
import { ManualBackupDialog } from "../backups/ManualBackupDialog";
import { CardFrame, CardHeading, Field, FieldLink, Fields } from "../project-cards/cardParts";
import { categoryBrand } from "../projectTypes";
import { useLocationRooms } from "../rooms/useLocationRooms";

/** `enabled` allows a backup; `children` are further controls beside its button. */
export function PrimaryControllerPanel({ enabled, children }: { enabled: boolean; children?: ReactNode }) {
  const brand = categoryBrand(useParams().categoryId);
  // On a phone the icon takes the place of the words, so the start icon is dropped to avoid
  // showing it twice. The aria-label keeps the button's name in both layouts.
  const isPhone = useIsBelow("sm");
  // Being disabled affects only the button: a dialog that is already open stays open if `enabled`
  // turns false.
  const [isBackupOpen, setIsBackupOpen] = useState(false);
  return (
    <CardFrame>
      <CardHeading title={`Primary ${brand} Controller`}>
        <Button
          id="manual_backup_button"
          aria-label="Manual Backup"
          variant="outlined"
          startIcon={!isPhone && <BackupOutlined />}
          disabled={!enabled}
          onClick={() => setIsBackupOpen(true)}
        >
          {isPhone ? <BackupOutlined /> : "Manual Backup"}
        </Button>
        {children}
      </CardHeading>
      <AutomationDeviceDetailsPanel />
      <ManualBackupDialog backupOpenModal={isBackupOpen} setBackupOpenModal={setIsBackupOpen} />
    </CardFrame>
  );
}

function AutomationDeviceDetailsPanel() {
  const { deviceId = "" } = useParams();
  const ids = useLocationIds();
  const { data: device, isError, refetch } = useDeviceFacts(deviceId);
  // A failed read of the rooms gives no error here; it only leaves the room's name blank.
  const rooms = useLocationRooms(ids.locationId).currentData?.items;
  // Replaces the fields only. The heading and the backup button belong to the parent and remain.
  if (isError) return <ReadFailure text="The controller's details could not be read." onReload={refetch} />;

  // Undefined until both the device and the rooms are there, so "Unknown Room" doesn't flash up
  // during loading. After that, a device with roomId "r7" among the rooms "r3" and "r5" gives
  // "Unknown Room", as does one without a room.
  const roomName = device && rooms && (rooms.find(({ id }) => id === device.roomId)?.name ?? "Unknown Room");
  // The labels are drawn before the device arrives, with empty values.
  return (
    <Fields columns={{ xs: 2, lg: 3 }}>
      <Field label="Device">
        <FieldLink to={deviceAddress({ ...ids, deviceId }, "details")}>{device?.name}</FieldLink>
      </Field>
      <Field label="Model Number">{device?.model}</Field>
      <Field label="Manufacturer">{device?.brand}</Field>
      <Field label="Mac Address">{device?.macAddress}</Field>
      <Field label="IP Address">{device?.lanAddress}</Field>
      <Field label="Room">
        <FieldLink to={roomAddress(ids, device?.roomId)}>{roomName}</FieldLink>
      </Field>
    </Fields>
  );
}
