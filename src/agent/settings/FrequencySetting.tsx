/*
 * Shows a select for the frequency of one agent job and saves a choice at once. The shown value
 * comes from a polled read until the user chooses, and from that choice afterwards. A save goes
 * through the stored record, which supplies its current content, so that the other jobs are
 * written back as they are now and not as the card last saw them.
 */
import { useState } from "react";
import type { WidgetProps } from "~/device-page/WidgetProps";
import { apiClient } from "~/services/apiClient";
import { isUnreachable } from "~/services/devices/ConnectionState";
import { readKey } from "~/services/lateReports";
import { uncachedRecord } from "~/services/storedRecord";
import { usePolledRead } from "~/services/usePolledSources";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { TextField } from "~/ui/form/TextField";
import { SettingLink } from "~/ui/setting-rows/SettingLink";
import { useCommand } from "~/ui/writes/useCommand";

/**
 * Serves both as the list of jobs that the card accepts and as the list of entries that a save
 * sends back.
 */
const JOBS = ["deviceDiscovery", "healthMonitor", "speedTest"];
const DISABLED = "DISABLED";

/**
 * The frequency is in seconds, while the card's options are given in hours.
 */
type JobFrequency = { isEnabled?: boolean; frequency?: number };
type JobFrequencySettings = Record<string, JobFrequency | undefined>;

type Props = Pick<WidgetProps, "deviceId" | "widgetData"> & {
  deviceDetails: { connectionState?: string };
  description?: string;
  /** Numbers of hours; fractions are allowed. */
  hourOptions?: string[];
  frequencyType: string;
};

/**
 * Turns hours into an option whose value is in seconds. "0.25" becomes "900" with the label "15
 * Minutes", and "1" becomes "3600" with "1 Hour".
 */
function choiceOf(text: string) {
  const hours = Number(text);
  const [count, unit] = hours < 1 ? [Math.round(hours * 60), "Minute"] : [Math.trunc(hours), "Hour"];
  return { value: String(Math.round(hours * 3600)), label: `${count} ${unit}${count === 1 ? "" : "s"}` };
}

/**
 * How often one of the agent's jobs runs for a device.
 * @unlinked No widget places this card.
 */
export function FrequencySetting({ description = "", deviceDetails, deviceId, hourOptions = [], frequencyType, widgetData }: Props) {
  const { title, sources: [source = ""] = [] } = widgetData;
  const read = usePolledRead<JobFrequencySettings>([source], { deviceId });
  const [chosen, setChosen] = useState<JobFrequency>();
  const { run, isBusy } = useCommand();
  // This return has to stay below the hooks, which must run in the same order on each render.
  if (!JOBS.includes(frequencyType) || hourOptions.length === 0) return null;

  // The choice goes before the polled value, so a poll that still brings the earlier setting can't
  // turn the select back.
  const { frequency, isEnabled } = chosen ?? read.currentData?.[0][frequencyType] ?? {};
  const disabled = isUnreachable(deviceDetails.connectionState);

  const stored = uncachedRecord(
    readKey(source, { deviceId }),
    async () => (await apiClient.get<JobFrequencySettings>(source, { params: { deviceId } })).data,
  );
  // The put carries all the jobs together. The chosen one is spread last so that it replaces its
  // fresh entry.
  const write = (job: JobFrequency) =>
    stored.change(
      (fresh) => apiClient.put(source, { deviceId, ...Object.fromEntries(JOBS.map((name) => [name, fresh[name]])), [frequencyType]: job }),
      (settings) => ({ ...settings, [frequencyType]: job }),
    );

  function choose(value: string) {
    // Switching off keeps the last frequency, for example 900 with isEnabled false. Without a
    // frequency the select would no longer be shown, and the job couldn't be switched on again
    // here.
    const job = { isEnabled: value !== DISABLED, frequency: value === DISABLED ? frequency : Number(value) };
    setChosen(job);
    run({
      send: () => write(job),
      success: `${title} updated.`,
      failure: `The ${title} could not be updated. Please try again.`,
      autoHideDuration: 3000,
    });
  }

  // Needs a frequency other than zero and a known on or off state. Otherwise the wait or failure
  // message takes its place.
  const select = Boolean(frequency) && isEnabled !== undefined && (
    <TextField
      select
      disabled={disabled}
      options={[{ value: DISABLED, label: "Disabled" }, ...hourOptions.map(choiceOf)]}
      value={isEnabled ? String(frequency) : DISABLED}
      helperText={isBusy && "Saving"}
      onChange={({ target }) => choose(target.value)}
      slotProps={{ htmlInput: { "aria-label": title } }}
    />
  );
  const control = select || <WaitOrFailure read={read} text="The frequency could not be read." wait={false} />;
  return <SettingLink title={title} description={description} disabled={disabled} contentRight={control} />;
}
