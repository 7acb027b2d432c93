/*
 * Wires one action of a device card by its menu id. The hooks supply the handlers and permissions,
 * a table turns them into props, and the given `Action` is drawn with those props or not at all.
 */
import type { ComponentType } from "react";
import { useNavigate } from "react-router";
import type { DeviceListItem } from "~/services/devices/DeviceListItem";
import { deviceAddress } from "~/services/session/addresses";
import type { CardActionProps, GridAction } from "~/ui/grid/GridColumn";
import { hasFirmwareJob } from "../firmware/firmwareRules";
import { useCancelFirmwareUpdate } from "../firmware/useCancelFirmwareUpdate";
import { useDeviceFirmwareUpdateState } from "../firmware/useDeviceFirmwareUpdateState";
import { useDeviceRowActions } from "./useDeviceRowActions";

type Props = CardActionProps<DeviceListItem> & { Action: ComponentType<CardActionProps<DeviceListItem>> };

/** Hides, greys or wires one entry of `deviceCardActions`. */
export function DeviceCardAction({ Action, id: menuID = "", ...entry }: Props) {
  const { row } = entry;
  const navigate = useNavigate();
  const actions = useDeviceRowActions(row);
  const firmware = useDeviceFirmwareUpdateState(row);
  const cancelFirmwareUpdate = useCancelFirmwareUpdate();

  const hasJob = hasFirmwareJob(row);
  // A job takes precedence over a new update: the entry then cancels, and no hindrance greys it.
  // There is no click event to stop here, hence the undefined.
  const update = hasJob
    ? { label: "Cancel Update", onClick: () => cancelFirmwareUpdate(undefined, row.deviceId) }
    : {
        disabled: Boolean(firmware.updateHindrance),
        disabledReason: firmware.updateHindrance,
        onClick: () => navigate(deviceAddress(row, "update-firmware")),
      };

  // False hides an entry, an object overrides its props. A device that can't reboot thus has no
  // reboot entry, while a hindered transfer stays visible but greyed with its reason.
  const wirings: Record<string, Partial<GridAction> | false> = {
    updateAvailable: (hasJob || firmware.isDeviceUpdateAvailable) && update,
    editDevice: { onClick: () => navigate(actions.deviceDetailsLink) },
    webConnect: actions.canWebConnect && { onClick: actions.connect },
    rebootDevice: actions.canReboot && { onClick: () => actions.reboot() },
    assignToRoom: { onClick: () => actions.selectAndOpen("assignToRoom") },
    monitor: { onClick: () => actions.selectAndOpen("monitor") },
    transfer: actions.isTransferOffered && {
      disabled: Boolean(actions.transferHindrance),
      disabledReason: actions.transferHindrance,
      onClick: () => actions.selectAndOpen("transfer"),
    },
    delete: { onClick: () => actions.selectAndOpen("delete") },
  };
  // An id that is not in the table gives undefined and draws nothing, so a new card action needs a
  // wiring here.
  const wiring = wirings[menuID];
  return wiring && <Action {...entry} {...wiring} />;
}
