/*
 * Shows a device's clock and lets the user change its zone and, where the device has one, its
 * daylight saving switch. The page reads the zones and the device's settings into one `Stored`
 * value, from which the form takes its defaults. On saving, the form works out the device's
 * present time from the clock difference measured at the read, and sends it with the chosen zone.
 * Reads and writes both go through `storedTime`.
 */
import Stack from "@mui/material/Stack";
import { useForm } from "react-hook-form";
import { useDevice } from "~/device-page/DeviceContext";
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { apiClient } from "~/services/apiClient";
import { DeviceApiPath } from "~/services/devices/DeviceApiPath";
import { DevicesActions } from "~/services/facades/DevicesActions";
import { failureStatus } from "~/services/failure";
import { readKey } from "~/services/lateReports";
import { serviceNow } from "~/services/serviceClock";
import { uncachedRecord } from "~/services/storedRecord";
import { isoTimeIn, wallTimeIn } from "~/services/time-zones/siteClock";
import type { TimeZone } from "~/services/time-zones/timeZones";
import { readTimeZones } from "~/services/time-zones/useTimeZones";
import { FormTextField } from "~/ui/form/FormTextField";
import { Footer } from "~/ui/older/form/Footer";
import { FormPage } from "~/ui/older/form/FormPage";
import { SwitchCard } from "~/ui/setting-rows/SwitchCard";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { LabeledValue } from "~/ui/text/LabeledValue";
import { SettingsPage } from "~/ui/writes/SettingsPage";
import { useCommand } from "~/ui/writes/useCommand";

/**
 * Serves as value and label of the placeholder option. It has to differ from the `notes` of every
 * zone, or `zoneOf` would take it for a choice.
 */
const NO_ZONE = "Please Select";

/** The zone is known by its `notes`. `daylightSavings` is absent on devices without the setting. */
type TimeSettings = { currentTime?: string; name?: string; notes?: string; offset?: number; daylightSavings?: string };

/** `aheadMs` is how far the device's clock is ahead of the browser's; the service's, for a device that doesn't tell its time. */
type Stored = { zones: Pick<TimeZone, "name" | "notes" | "offset" | "label">[]; settings: TimeSettings; aheadMs: number };

const storedTime = (deviceId: string) =>
  uncachedRecord(
    readKey(DeviceApiPath.DeviceTime, { deviceId }),
    async () => (await DevicesActions.readDeviceTime<TimeSettings>(deviceId)).data,
  );

export function DeviceTimeSettingsPage() {
  const { url, params } = useDeviceMatch();
  const { enqueueErrorSnackbar } = useSnackbar();

  /** A device whose zone the service doesn't know fails its read, and is mended by choosing one. */
  async function readSettings(): Promise<TimeSettings> {
    // The `await` matters: a promise returned without it would reject outside this `try`, and the
    // `catch` would not run.
    try {
      return await storedTime(params.deviceId).read();
    } catch (failure) {
      // A lost line or a service that is down says nothing of the zone.
      if ((failureStatus(failure) ?? 503) > 500) throw failure;
      // Reached with a status of 500 or below, such as 404; a failure without a status counts as
      // 503 and is thrown on. The empty settings open the form with no zone chosen and no daylight
      // switch.
      enqueueErrorSnackbar("Your device is set to time zone that is not valid, please select a new time zone.");
      return {};
    }
  }

  async function read(): Promise<Stored> {
    // The zones come first: if they can't be read, the page fails before the device is asked, and
    // without a complaint about its zone.
    const offered = await readTimeZones();
    const settings = await readSettings();
    const { name, notes = "", offset = 0 } = settings;
    // A device may use a zone that the list lacks. It is added under its own notes, so that the
    // form can show it as chosen and save it unchanged.
    const isUnlisted = name && notes && !offered.some((zone) => zone.notes === notes);
    const zones = isUnlisted ? [...offered, { name, notes, offset, label: notes }] : offered;
    // A device time five seconds past the browser's gives 5000. A missing or unreadable time
    // parses to NaN, which is falsy, so the service's clock steps in.
    return { zones, settings, aheadMs: (Date.parse(settings.currentTime ?? "") || serviceNow()) - Date.now() };
  }

  return (
    <SettingsPage
      title="Time Settings"
      description="Manage time settings"
      backTo={`${url}/configure`}
      read={read}
      failureText="The time settings could not be read."
      useMaxWidth={560}
    >
      {(stored, leave) => <TimeSettingsForm {...stored} onDone={leave} />}
    </SettingsPage>
  );
}

function TimeSettingsForm({ zones, settings, aheadMs, onDone }: Stored & { onDone(): void }) {
  const { deviceId, type, platform } = useDevice();
  const { run } = useCommand();
  const zoneOf = (notes?: string) => zones.find((zone) => zone.notes === notes);
  // Asks whether the field is there at all, not whether it is on: "disabled" still shows the
  // switch.
  const hasDstSetting = settings.daylightSavings !== undefined;
  const hadDst = settings.daylightSavings === "enabled";
  const form = useForm({
    mode: "onChange",
    defaultValues: { timezones: zoneOf(settings.notes)?.notes ?? NO_ZONE, dstEnabled: hadDst },
  });
  // Watching the field draws the form again with each choice, which enables the confirm button and
  // drops the placeholder from the options.
  const zone = zoneOf(form.watch("timezones"));
  // Uses the zone and time that were read, not the zone being chosen, and does not tick while the
  // form is open.
  const deviceTime = wallTimeIn(settings.name, Date.parse(settings.currentTime ?? ""));
  const options = zones.map(({ notes, label }) => ({ value: notes, label }));

  async function save({ dstEnabled }: { dstEnabled: boolean }) {
    if (!zone) return;
    const { name, notes, offset } = zone;
    // An untouched switch sends back the value that was read, whatever its wording: "off" counts
    // as not enabled and stays "off" rather than becoming "disabled".
    const daylightSavings = dstEnabled === hadDst ? settings.daylightSavings : dstEnabled ? "enabled" : "disabled";
    // Spreading `false` adds nothing, so a device without the setting is sent no `daylightSavings`
    // key.
    const daylight = hasDstSetting && { daylightSavings };
    const send = async () => {
      // Worked out on sending, so the minutes spent on the form don't make the time stale: with
      // `aheadMs` at 5000, a browser time of 12:00:00 stands for 12:00:05.
      const currentTime = isoTimeIn(name, Date.now() + aheadMs);
      if (!currentTime) throw new Error(`This browser does not know the zone ${name}.`);
      return apiClient.put(DeviceApiPath.DeviceTime, { deviceId, name, currentTime, notes, offset, ...daylight });
    };
    const isSaved = await run({
      // The second function carries the same zone fields over to the record and leaves its
      // `currentTime` as it was.
      send: () => storedTime(deviceId).write(send, (settings) => ({ ...settings, name, notes, offset, ...daylight })),
      success: "Your time settings have been saved successfully.",
      failure: "There was a problem saving, please try again.",
    });
    // After a failed save the form stays open with the user's choices.
    if (isSaved) onDone();
  }

  const cooldown = type === "ROUTER_HUB" && platform === "R70" && { cooldownId: "time-settings", cooldownTimeSeconds: 20 };
  return (
    <FormPage
      noPadding
      useFormMethods={form}
      onSubmit={save}
      footer={<Footer shadowless confirmButtonDisabled={!zone} onCancel={onDone} {...cooldown} />}
    >
      <Stack sx={{ gap: 4, py: 2 }}>
        <LabeledValue title="Current Device Time" value={deviceTime?.format("YYYY-MM-DD HH:mm:ss") ?? "Unknown"} />
        <FormTextField
          type="select"
          name="timezones"
          label="Time Zone"
          options={zone ? options : [...options, { value: NO_ZONE, label: NO_ZONE }]}
        />
        {hasDstSetting && (
          <SwitchCard
            name="dstEnabled"
            title="Daylight Saving Time"
            description="Automatically adjust device time settings for Daylight Saving Time"
          />
        )}
      </Stack>
    </FormPage>
  );
}
