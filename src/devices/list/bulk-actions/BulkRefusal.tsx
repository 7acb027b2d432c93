/*
 * Handles requests that succeed or fail as a whole. The hook sends the devices and keeps a refusal
 * together with the devices it was about; the banner then offers to go on with those that the
 * reason does not name.
 */
import { useState } from "react";
import type { DeviceListItem } from "~/services/devices/DeviceListItem";
import { failureText } from "~/services/failure";
import { listNames } from "~/services/format/listNames";
import { AlertBanner } from "~/ui/feedback/AlertBanner";
import { type BulkDialogProps, idsOf, nameOf } from "./BulkDeviceAction";
import { devicesNamedIn } from "./devicesNamedIn";

type Refusal = { devices: DeviceListItem[]; reason: string };

/** For a request that the service takes for all of the devices or for none. */
export function useAllOrNone(
  { during }: Pick<BulkDialogProps, "during">,
  request: (deviceIds: string[]) => Promise<unknown>,
  whenDone: (devices: DeviceListItem[]) => void,
) {
  const [refusal, setRefusal] = useState<Refusal>();

  async function send(devices: DeviceListItem[]) {
    setRefusal(undefined);
    try {
      await during(request(idsOf(devices)));
    } catch (failure) {
      // Returning here keeps whenDone for accepted requests. It stands outside the try, so an
      // error of its own is not shown as a refusal.
      return setRefusal({ devices, reason: failureText(failure, "", ["internalError", "description"]) });
    }
    whenDone(devices);
  }

  return { send, refusal };
}

type Props = { title: string; refusal?: Refusal; canSend: boolean; onGoOn: (devices: DeviceListItem[]) => void };

/** The service's reason, and the way on without the devices that it names. */
export function BulkRefusal({ title, refusal, canSend, onGoOn }: Props) {
  if (!refusal) return null;
  const { devices, reason } = refusal;
  const blocking = devicesNamedIn(reason, devices);
  const others = devices.filter((device) => !blocking.includes(device));
  // With three devices and one named, the other two can go on. If none or all three are named, the
  // banner shows the reason without an action.
  const canGoOn = blocking.length > 0 && others.length > 0;
  return (
    <AlertBanner
      variant="danger"
      title={title}
      content={reason}
      actionText={canGoOn ? `Go on without ${listNames(blocking.map(nameOf))}` : undefined}
      disabled={!canSend}
      onClick={() => onGoOn(others)}
    />
  );
}
