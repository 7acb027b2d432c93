/*
 * Draws one row of controls for each kind of scheduled test. The speed and LAN rows take their
 * state from useProbeJobForm and save as soon as a select changes. The WAN row keeps the address
 * and frequency as a draft and saves them together on submit. All three pass the result to the
 * caller's onChange.
 */
import Button from "@mui/material/Button";
import Stack from "@mui/material/Stack";
import { useState } from "react";
import { useFollowingState } from "~/ui/fields/useFollowingState";
import { RestingForm } from "~/ui/form/Resting";
import { TextField } from "~/ui/form/TextField";
import { isPublicUrl } from "~/ui/validators/validators";
import { TestHistoryModal } from "./TestHistoryModal";
import {
  type JobOption,
  latencyFrequencies,
  offered,
  type ProbeJobProps,
  scanFrequencies,
  useProbeJobForm,
  withFrequency,
} from "./useProbeJobForm";

/**
 * Has to be among the scanFrequencies that SpeedTestControls passes on, because handleUpdate
 * replaces a value not on offer with the first option, there 1800.
 */
const ONCE_A_DAY = "86400";

export const controlRow = { flexDirection: "row", flexWrap: "wrap", alignItems: "center", columnGap: 2, rowGap: 3 };

type SelectProps = { name: string; label: string; width: number; options: JobOption[]; value: string; disabled: boolean };

/**
 * Each option's id becomes the value of the select and comes back through onChoose; its label and
 * disabled state pass through as they are.
 */
export function JobSelect({ width, options, onChoose, ...field }: SelectProps & { onChoose: (id: string) => void }) {
  return (
    <TextField
      select
      {...field}
      options={options.map(({ id, ...option }) => ({ value: id, ...option }))}
      onChange={({ target }) => onChoose(target.value)}
      sx={{ width }}
    />
  );
}

export function SpeedTestControls(props: ProbeJobProps) {
  const form = useProbeJobForm({ ...props, frequencyOptions: scanFrequencies });
  const [isHistoryOpen, setIsHistoryOpen] = useState(false);
  // Searched in devices only, although the select also lists deviceOptions. A device found only
  // there gives undefined, and the history then shows "Not Selected".
  const device = props.devices?.find(({ deviceId }) => deviceId === form.currentDevice);
  return (
    <Stack sx={controlRow}>
      <JobSelect
        name="device"
        label="Test Device"
        width={400}
        options={form.deviceOptions}
        value={form.currentDevice}
        disabled={form.isDisabled}
        onChoose={(deviceId) => form.handleUpdate({ deviceId, frequency: ONCE_A_DAY })}
      />
      <Button variant="outlined" disabled={form.isDisabled} onClick={() => setIsHistoryOpen(true)}>
        VIEW HISTORY
      </Button>
      <TestHistoryModal
        type="speedtest"
        deviceInfo={device && { deviceId: device.deviceId, deviceName: device.name }}
        isOpen={isHistoryOpen}
        handleClose={() => setIsHistoryOpen(false)}
      />
    </Stack>
  );
}

/**
 * Only the changed field is handed over. The hook fills in the other from what is shown and, for a
 * LAN job, sends the device id as the single host too.
 */
export function LanLatencyControls(props: ProbeJobProps) {
  const form = useProbeJobForm({ ...props, isLanLatency: true });
  return (
    <Stack sx={controlRow}>
      <JobSelect
        name="hosts"
        label="Host"
        width={400}
        options={form.deviceOptions}
        value={form.currentDevice}
        disabled={form.isDisabled}
        onChoose={(deviceId) => form.handleUpdate({ deviceId })}
      />
      <JobSelect
        name="frequency"
        label="Frequency"
        width={200}
        options={form.frequencyOptions}
        value={form.currentFrequency}
        disabled={form.isDisabled}
        onChoose={(frequency) => form.handleUpdate({ frequency })}
      />
    </Stack>
  );
}

/** A public IP address or host name, with or without a scheme. */
const isPublicHost = (address: string) => isPublicUrl(address.includes("://") ? address : `//${address}`);

/**
 * An address without a scheme is checked with "//" in front, so "example.com" is tested as
 * "//example.com" but saved as typed, without outer spaces.
 */
export function WanLatencyControls(props: Omit<ProbeJobProps, "devices" | "deviceOptions">) {
  const { onChange, isEnabled = true } = props;
  // A save shows in the record at once and is taken back if refused. Following both steps would wipe what was typed.
  const [proData, setProData] = useState(props.proData);
  // Setting state while rendering makes React render again at once, before the children see the
  // old record. The comparison ends the loop, as both sides are equal on the second pass.
  if (!props.isUpdating && proData !== props.proData) setProData(props.proData);
  const [url, setUrl] = useFollowingState(proData?.hosts?.[0] ?? "");
  const frequencies = withFrequency(latencyFrequencies, proData?.frequency);
  // A stored 7200 stays selected because withFrequency has added it to the list; with nothing
  // stored this gives "600".
  const [frequency, setFrequency] = useFollowingState(offered(frequencies, proData?.frequency));
  const isDisabled = Boolean(props.isUpdating || props.isLoading) || !isEnabled;
  const host = url.trim();
  // The device id is empty because this job has only a host. The catch merely keeps a refusal from
  // becoming an unhandled rejection.
  return (
    <RestingForm sx={{ display: "flex", ...controlRow }} onSubmit={() => onChange?.("", frequency, [host]).catch(() => {})}>
      <TextField
        name="url"
        placeholder="IP Address or URL"
        value={url}
        disabled={isDisabled}
        onChange={({ target }) => setUrl(target.value)}
        slotProps={{ htmlInput: { "aria-label": "IP Address or URL" } }}
        sx={{ width: 400 }}
      />
      <JobSelect
        name="frequency"
        label="Frequency"
        width={200}
        options={frequencies}
        value={frequency}
        disabled={isDisabled}
        onChoose={setFrequency}
      />
      <Button type="submit" variant="outlined" disabled={isDisabled || !isPublicHost(host)}>
        UPDATE
      </Button>
    </RestingForm>
  );
}
