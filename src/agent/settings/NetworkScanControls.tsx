/*
 * Lets the user pick the device that scans the network and how often it does so, and adds the
 * auto-claim switch where its feature flag is on. The two selects share one form and each hands it
 * only the value that changed. The switch saves separately, through a command of its own, and
 * takes its resting state from the location's data.
 */
import FormControlLabel from "@mui/material/FormControlLabel";
import Stack from "@mui/material/Stack";
import Switch from "@mui/material/Switch";
import { use } from "react";
import { LocationContext } from "~/locations/LocationContext";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { useUpdateLocationAutoClaimMutation } from "~/services/slices/locations.slice";
import { useCommand } from "~/ui/writes/useCommand";
import { controlRow, JobSelect } from "../speed-tests/testControls";
import { type ProbeJobProps, scanFrequencies, useProbeJobForm } from "../speed-tests/useProbeJobForm";

export function NetworkScanControls(props: ProbeJobProps) {
  const form = useProbeJobForm({ ...props, frequencyOptions: scanFrequencies });
  const [isSingleDeviceTakeover] = useSplitTreatment(FeatureFlag.singleDeviceTakeover);

  return (
    <Stack sx={controlRow}>
      <JobSelect
        name="device"
        label="Scanning Device"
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
      {isSingleDeviceTakeover && <AutoClaimSwitch isUpdating={props.isUpdating} />}
    </Stack>
  );
}

/**
 * Being a component of its own, it runs its mutation and command hooks only while the flag shows
 * it.
 */
function AutoClaimSwitch({ isUpdating }: Pick<ProbeJobProps, "isUpdating">) {
  const { locationData, reloadLocationData } = use(LocationContext);
  const [updateAutoClaim] = useUpdateLocationAutoClaimMutation();
  const { run, isBusy, underWay } = useCommand<boolean>();
  if (!locationData) return null;

  // The service stores the opposite of what the switch shows: turning it on sends disable as
  // false. Unwrapping turns a refusal into a rejection, which the command needs to report the
  // failure. The location is reloaded after either outcome, so that the switch falls back on what
  // is really stored.
  const toggle = (isOn: boolean) =>
    run({
      asked: isOn,
      send: () => updateAutoClaim({ locationId: locationData.locationId, disable: !isOn }).unwrap().finally(reloadLocationData),
      success: "Auto claim setting updated successfully",
      failure: "Failed to update auto claim setting",
    });

  // While a change is under way the switch shows the value last asked for. The fallback uses ??
  // because false is a valid answer there and mustn't give way to the stored state.
  return (
    <FormControlLabel
      label="Auto-claim discovered devices"
      disabled={isUpdating || isBusy}
      control={<Switch checked={underWay.at(-1) ?? !locationData.disableAutoClaim} onChange={(_event, isOn) => toggle(isOn)} />}
      sx={{ flexBasis: "100%" }}
    />
  );
}
