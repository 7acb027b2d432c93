/*
 * Shows the LED brightness of a wall plate and saves a new level. The level comes from the polled
 * settings unless a save is under way, in which case the latest one asked for shows.
 */
import { devicePolling } from "~/device-page/record/deviceQueryOptions";
import type { WidgetProps } from "~/device-page/WidgetProps";
import { isUnreachable } from "~/services/devices/ConnectionState";
import { useCommand } from "~/ui/writes/useCommand";
import { LedBrightnessRow } from "../plates/PlateRow";
import { storedSplSettings, useGetAurixSplV1Query, usePostAurixSplV1Mutation } from "./spl.slice";

export default function SplLedBrightnessWidget({ deviceId, deviceDetails }: WidgetProps) {
  const read = useGetAurixSplV1Query({ deviceId }, devicePolling);
  const [postSettings] = usePostAurixSplV1Mutation();
  const { run, underWay } = useCommand<number>();

  function save({ ledBrightness }: { ledBrightness: number }) {
    const stored = storedSplSettings(deviceId);
    run({
      asked: ledBrightness,
      // Going through `write` makes the post take its turn among the writes of the same settings
      // record, and `unwrap` lets a refusal reach `run` as a rejection.
      send: () => stored.write(() => postSettings({ ledBrightness, deviceId }).unwrap()),
      success: "Successfully updated",
      failure: "Unable to update. Please try again",
      thenRead: stored,
    });
  }

  // `??` matters for the level: "Off" is 0, and with `||` a pending "Off" would be passed over for
  // the level last read.
  return (
    <LedBrightnessRow
      read={read}
      level={underWay.at(-1) ?? read.currentData?.ledBrightness}
      disabled={!read.currentData || isUnreachable(deviceDetails.connectionState)}
      onChange={save}
    />
  );
}
