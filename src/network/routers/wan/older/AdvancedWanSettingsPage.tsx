/*
 * Reads a router's WAN settings, opens one form over all its WANs and writes them back together.
 * The settings read at opening set the defaults and the number of ports, while a repeated query
 * refreshes the options on offer. Saving starts from a fresh record and lays the user's changes
 * over it, so the order is read, flatten, merge, then split into ports again.
 */
import Stack from "@mui/material/Stack";
import { useForm } from "react-hook-form";
import { useDevice } from "~/device-page/DeviceContext";
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { FormActions } from "~/ui/form/FormActions";
import { FormV2 } from "~/ui/form/FormV2";
import { SettingsPage } from "~/ui/writes/SettingsPage";
import { useCommand } from "~/ui/writes/useCommand";
import { onlyTold } from "../../onlyTold";
import type { RouterWanSettings } from "../wanSettings";
import { storedWanSettings, useGetRouterWansettingsV2Query, usePutRouterWansettingsV2Mutation } from "../wanSettings.slice";
import { AdvancedWanPortFields } from "./AdvancedWanPortFields";
import { type FlatWans, flattenWans, flatWanToSend } from "./flatWans";

/**
 * 90 seconds, in the milliseconds that the query's polling interval takes.
 */
const POLL_MS = 90_000;

export function AdvancedWanSettingsPage() {
  const { deviceId } = useDevice();
  const { url } = useDeviceMatch();

  async function read() {
    const settings = await storedWanSettings(deviceId).read();
    // Without this part the selects would have no options, so the read counts as failed.
    if (!settings.advancedWan) throw new Error("The router has not told what it offers");
    return settings;
  }

  return (
    <SettingsPage title="Advanced WAN Settings" backTo={`${url}/configure`} read={read} failureText="The WAN settings could not be read.">
      {(settings, leave) => <MultiGigForm deviceId={deviceId} settings={settings} onDone={leave} />}
    </SettingsPage>
  );
}

function MultiGigForm({ deviceId, settings, onDone }: { deviceId: string; settings: RouterWanSettings; onDone(): void }) {
  // What the selects offer follows the router; the form's values stay.
  const latest = useGetRouterWansettingsV2Query({ deviceId }, { pollingInterval: POLL_MS }).currentData;
  // Before the query has data, the options from the first read serve.
  const metaData = latest?.advancedWan ?? settings.advancedWan ?? {};
  // Taken from the first read, so a later poll neither adds nor removes a port under the user's
  // hands.
  const portNumbers = settings.wanPorts.map((_wan, position) => position + 1);
  const [putSettings] = usePutRouterWansettingsV2Mutation();
  const command = useCommand();
  // The baseline for the defaults and for telling at save what differs.
  const stored = flattenWans(settings);
  const form = useForm<FlatWans>({ mode: "onChange", defaultValues: stored as object });
  // Has to be read during render: react-hook-form tracks dirty fields only once they are read from
  // its form state.
  const { dirtyFields } = form.formState;

  async function save(values: FlatWans) {
    const isSaved = await command.run({
      send: () =>
        storedWanSettings(deviceId).change((fresh) => {
          // The later spread wins, so what `onlyTold` picks from the form replaces the fresh value
          // of the same name, and other fields keep the fresh one.
          const all = { ...flattenWans(fresh), ...onlyTold(values, stored, dirtyFields) };
          // Sends every WAN of the fresh record, including those the user did not touch.
          const wanPorts = fresh.wanPorts.map((_wan, position) => flatWanToSend(all, position + 1));
          return putSettings({ deviceId, wanPorts }).unwrap();
        }),
      success: "Changes saved",
      failure: "Your changes couldn't be saved, please try again.",
    });
    // After a failure the page stays open with what was typed.
    if (isSaved) onDone();
  }

  return (
    <FormV2 formContext={form} onSuccess={save} style={{ maxWidth: 800 }}>
      <Stack sx={{ gap: 4 }}>
        {portNumbers.map((portNumber) => (
          <AdvancedWanPortFields key={portNumber} metaData={metaData} portNumber={portNumber} />
        ))}
      </Stack>
      <FormActions
        rightAligned
        closeButtonId="advancedWanSettingMutliGig__cancelBtn"
        confirmButtonId="advancedWanSettingMutliGig__saveBtn"
        onCancel={onDone}
      />
    </FormV2>
  );
}
