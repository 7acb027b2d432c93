/*
 * Shows the camera's time zone in a select and saves a new choice at once. The choices come from
 * the widget's own data, joined by the stored zone if they lack it. A choice runs as a command
 * that writes the zone's name and then reads the settings again; meanwhile the select shows the
 * latest name under way, so it doesn't jump back to the old one.
 */
import type { WidgetProps } from "~/device-page/WidgetProps";
import type { WidgetDescriptor } from "~/services/devices/WidgetDescriptor";
import { ON_OPENING } from "~/services/useReadOnOpening";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { useCommand } from "~/ui/writes/useCommand";
import { SettingSelect } from "../../controls/SettingSelect";
import { type TimeZoneEntry, zonesWith } from "../CameraTimeZones";
import { storedTimeSettings, useGetOculinTimesettingsV1Query, usePutOculinTimesettingsV1Mutation } from "../cameraClock.slice";

function timeZoneChoices({ options, timeZones }: WidgetDescriptor, stored: string) {
  // The first list that isn't empty wins, `options` before `timeZones`. With neither, `zonesWith`
  // starts from an empty list.
  const zones = [options, timeZones].find((list) => Array.isArray(list) && list.length > 0) as TimeZoneEntry[] | undefined;
  return zonesWith(stored, zones ?? []).map(({ name, notes }) => ({ value: name, label: notes }));
}

export function TimeZoneSelect({ deviceId, widgetData }: Pick<WidgetProps, "deviceId" | "widgetData">) {
  const read = useGetOculinTimesettingsV1Query({ deviceId }, ON_OPENING);
  const [putTimeSettings] = usePutOculinTimesettingsV1Mutation();
  const { run, underWay } = useCommand<string>();
  if (!read.currentData) return <WaitOrFailure read={read} text="The time zone could not be read." />;

  function choose(name: string) {
    const stored = storedTimeSettings(deviceId);
    run({
      asked: name,
      // Without a mode in the write, the clock itself is left alone. `unwrap` makes a refused
      // request reject, so that the command can tell failure from success.
      send: () => stored.write(() => putTimeSettings({ deviceId, name }).unwrap()),
      success: "Time settings updated",
      failure: "Unable to update time settings",
      thenRead: stored,
    });
  }

  return (
    <SettingSelect
      id="select-component"
      aria-label="Time Zone"
      options={timeZoneChoices(widgetData, read.currentData.name)}
      value={underWay.at(-1) ?? read.currentData.name}
      onChange={choose}
      sx={{ width: { xs: 280, sm: 420 } }}
    />
  );
}
