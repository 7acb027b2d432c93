import { useState } from "react";
import type { DeviceListItem } from "~/services/devices/DeviceListItem";
import { countText } from "~/services/format/pluralize";
import type { ProbeJobSettings } from "~/services/slices/proSettings.slice";

/** `id` is a number of seconds for a frequency, a device id for a device. */
export type JobOption = { id: string; label: string; disabled?: boolean };

const hourly = [
  { id: "3600", label: "1 Hour" },
  { id: "21600", label: "6 Hours" },
  { id: "43200", label: "12 Hours" },
  { id: "86400", label: "24 Hours" },
];
export const scanFrequencies: JobOption[] = [{ id: "1800", label: "30 Minutes" }, ...hourly];
export const speedTestFrequencies: JobOption[] = hourly.slice(-1);
export const latencyFrequencies: JobOption[] = [{ id: "600", label: "10 Minutes" }, ...scanFrequencies];

/** With the stored frequency too, where the service knows more than are on offer. */
export function withFrequency(options: JobOption[], stored = 0): JobOption[] {
  if (!stored || options.some(({ id }) => id === String(stored))) return options;
  const label = stored % 3600 ? countText(stored / 60, "Minute") : countText(stored / 3600, "Hour");
  return [...options, { id: String(stored), label }];
}

/** The value if it is on offer, else the first option. */
export const offered = (options: JobOption[], value: string | number | undefined) =>
  (options.find(({ id }) => id === String(value)) ?? options.at(0))?.id ?? "";

/** The device that a select shows for the stored one, which may be gone. */
export const offeredDevice = (devices: JobDevice[], stored: string | undefined) =>
  (devices.find(({ deviceId }) => deviceId === stored) ?? devices.at(0))?.deviceId ?? "";

type JobDevice = Pick<DeviceListItem, "deviceId" | "name" | "connected">;

export type ProbeJobProps = {
  devices?: JobDevice[];
  deviceOptions?: JobDevice[];
  isLoading?: boolean;
  isUpdating?: boolean;
  isEnabled?: boolean;
  proData?: ProbeJobSettings;
  /** Saves the job. Telling the user of a failure is the page's business. */
  onChange?: (deviceId: string, frequency: string, hosts?: string[]) => Promise<unknown>;
};

type JobChange = { deviceId?: string; frequency?: string; hosts?: string[] };

/** A section whose selects save at once. They show the stored job, and a choice only while it is being saved. */
export function useProbeJobForm(props: ProbeJobProps & { frequencyOptions?: JobOption[]; isLanLatency?: boolean }) {
  const { devices = [], isEnabled = true, proData, onChange, isLanLatency } = props;
  const frequencyOptions = withFrequency(props.frequencyOptions ?? latencyFrequencies, proData?.frequency);
  const [saving, setSaving] = useState<JobChange>();

  const byId = new Map([...devices, ...(props.deviceOptions ?? [])].map((device) => [device.deviceId, device]));
  const deviceOptions = [...byId.values()].map(({ deviceId, name, connected }) => ({ id: deviceId, label: name, disabled: !connected }));
  const hasValues = isEnabled && deviceOptions.length > 0;
  const storedDevice = isLanLatency ? proData?.hosts?.[0] : proData?.deviceId;
  const currentDevice = hasValues ? offered(deviceOptions, saving?.deviceId ?? storedDevice) : "";
  const currentFrequency = hasValues ? offered(frequencyOptions, saving?.frequency ?? proData?.frequency) : "";

  async function handleUpdate(change: JobChange) {
    const deviceId = change.deviceId ?? currentDevice;
    if (!onChange || saving || !deviceId) return;
    const frequency = offered(frequencyOptions, change.frequency ?? currentFrequency);
    setSaving({ deviceId, frequency });
    await onChange(deviceId, frequency, change.hosts ?? (isLanLatency ? [deviceId] : undefined)).catch(() => {});
    setSaving(undefined);
  }

  const isDisabled = Boolean(props.isLoading || props.isUpdating || saving) || !hasValues;
  return { deviceOptions, frequencyOptions, isDisabled, handleUpdate, currentDevice, currentFrequency };
}
