/*
 * Decides what the menu of an inventory card offers for a device, and what happens on a click.
 * `inventoryCardActions` picks entries from the shared card actions by id, and
 * `InventoryCardAction` then draws one of them, as a component so that it may call the hooks for
 * navigation and dialogs. The two meet in the ids `updateAvailable`, `webConnect` and
 * `rebootDevice`, which have to stay the same in both tables.
 */
import type { ComponentType } from "react";
import { useNavigate } from "react-router";
import { useRebootDeviceDialog } from "~/device-page/header/reboot/useRebootDeviceDialog";
import { ConnectionState } from "~/services/devices/ConnectionState";
import type { DeviceListItem } from "~/services/devices/DeviceListItem";
import { deviceAddress } from "~/services/session/addresses";
import type { CardActionProps, GridAction } from "~/ui/grid/GridColumn";
import { hasFirmwareJob } from "../list/firmware/firmwareRules";
import { useCancelFirmwareUpdate } from "../list/firmware/useCancelFirmwareUpdate";
import { deviceCardActions } from "../list/row-actions/deviceCardActions";
import { canRebootDevice } from "../list/row-actions/useRowReboot";

/**
 * None for a device that can't be reached, nor for a faceplate, which is reached through its unit.
 * An update that waits for them stands in the cloud's queue, and can always be cancelled.
 */
export function inventoryCardActions(row: DeviceListItem): GridAction[] {
  const isReached = !row.isFaceplate && row.connectionState !== ConnectionState.Disconnected;
  // An id without a key here gives undefined and is dropped, so a new shared action stays out of
  // this menu until it is listed. An unreachable device with a firmware job keeps
  // `updateAvailable` and loses the other two.
  const isOffered: Record<string, boolean | undefined> = {
    updateAvailable: hasFirmwareJob(row) || (isReached && row.isFirmwareUpdateAvailable),
    webConnect: isReached && row.hasWebConnectEnabled,
    rebootDevice: isReached && canRebootDevice(row),
  };
  return deviceCardActions.filter(({ id = "" }) => isOffered[id]);
}

type Props = CardActionProps<DeviceListItem> & { Action: ComponentType<CardActionProps<DeviceListItem>> };

/** Wires one entry of `inventoryCardActions`. */
export function InventoryCardAction({ Action, id: menuID = "", ...entry }: Props) {
  // `id` was taken out of `entry` above, so `Action` doesn't receive it.
  const { row } = entry;
  const { deviceId } = row;
  const navigate = useNavigate();
  const cancelFirmwareUpdate = useCancelFirmwareUpdate();
  const reboot = useRebootDeviceDialog();

  // The same entry has two meanings: with a job it cancels, under a label of its own, and without
  // one it leads to the update page under the shared label.
  const wirings: Record<string, Partial<GridAction>> = {
    updateAvailable: hasFirmwareJob(row)
      ? { label: "Cancel Update", onClick: () => cancelFirmwareUpdate(undefined, deviceId) }
      : { onClick: () => navigate(deviceAddress({ deviceId }, "update-firmware")) },
    webConnect: { onClick: () => navigate(deviceAddress({ deviceId }, "webconnect")) },
    rebootDevice: { onClick: () => reboot(undefined, row) },
  };
  // The wiring is spread last so that its label and click win over the entry's. An id without a
  // wiring spreads undefined, which changes nothing.
  return <Action {...entry} {...wirings[menuID]} />;
}
