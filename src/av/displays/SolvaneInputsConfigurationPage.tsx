/*
 * Edits the names of a display's inputs and saves them as one record. `SettingsPage` takes the
 * stored read and hands the names to the form, which has one field for each entry of
 * `DISPLAY_INPUTS`. On submit only the changed names go to `save`, which lays them over the stored
 * record before posting.
 */
import Divider from "@mui/material/Divider";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { storedRecord } from "~/services/storedRecord";
import { getChangedValues } from "~/ui/form/changedValues";
import { FormActions } from "~/ui/form/FormActions";
import { FormTextField } from "~/ui/form/FormTextField";
import { FormV2 } from "~/ui/form/FormV2";
import { SettingsPage } from "~/ui/writes/SettingsPage";
import { useCommand } from "~/ui/writes/useCommand";
import { DISPLAY_INPUTS } from "./displayInputs";
import { type DisplayInputNames, displaysApi, usePostSolvaneInputsV1Mutation } from "./displays.slice";

export function SolvaneInputsConfigurationPage() {
  const { url, params } = useDeviceMatch();
  const { deviceId } = params;
  // Bound to the device in the address, and used for both reading and changing, so the form and
  // the save work on the same record.
  const stored = storedRecord(displaysApi.endpoints.getSolvaneInputsV1, { deviceId });
  const [postInputs] = usePostSolvaneInputsV1Mutation();
  const { run } = useCommand();

  const save = (edits: Partial<DisplayInputNames>) =>
    run({
      // The post carries the whole record, not just the edits. With `fresh` as { hdmi1: "PC",
      // hdmi2: "TV" } and the edit { hdmi2: "Console" }, it sends "PC" and "Console". The order of
      // the spreads matters: edits must come after `fresh` to win.
      send: () => stored.change((fresh) => postInputs({ ...fresh, ...edits, deviceId }).unwrap()),
      success: "Inputs configuration updated successfully",
      failure: "Failed to update inputs configuration",
    });

  // Submitting leaves the page only when the save succeeded, so a failure keeps the typed names on
  // screen. Cancel leaves without saving.
  return (
    <SettingsPage
      title="Inputs Configuration"
      description="Manage input settings for this device"
      backTo={`${url}/details`}
      read={stored.read}
      failureText="The display's inputs could not be read."
      useMaxWidth={420}
    >
      {(names, leave) => (
        <FormV2 defaultValues={names} onSuccess={async (values) => (await save(getChangedValues(values, names))) && leave()}>
          <Stack divider={<Divider />} sx={{ gap: 3 }}>
            {DISPLAY_INPUTS.map(({ id, type }) => (
              <Stack key={id} role="group" aria-label={type} sx={{ gap: 2 }}>
                <Typography variant="caption">{type}</Typography>
                <FormTextField name={id} label="Input Name" />
              </Stack>
            ))}
          </Stack>
          <FormActions rightAligned onCancel={leave} />
        </FormV2>
      )}
    </SettingsPage>
  );
}
