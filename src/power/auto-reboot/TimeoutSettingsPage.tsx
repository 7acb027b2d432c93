/*
 * Edits the numbers that govern when the device gives up on a host and how it reboots. The
 * `fields` table drives the rows, their validation and the conversion on saving, so those stay in
 * step. Inputs deal in text while the unit deals in numbers: stored values are turned into text
 * for comparison, and only edited texts are turned back. A save then applies the edits to freshly
 * read settings.
 */
import Box from "@mui/material/Box";
import Typography from "@mui/material/Typography";
import { useDevice } from "~/device-page/DeviceContext";
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { filterNumericKey } from "~/services/format/filterNumericKey";
import { useSavedAlert } from "~/ui/dialogs/useSavedAlert";
import { withEditedValues } from "~/ui/form/changedValues";
import { FormActions } from "~/ui/form/FormActions";
import { Card, cardListRowStyle } from "~/ui/older/Card";
import { Input } from "~/ui/older/fields/Input";
import { LegacyForm } from "~/ui/older/form/LegacyForm";
import { SettingsPage } from "~/ui/writes/SettingsPage";
import { type AutoRebootTimeouts, storedTimeouts, usePutVoltaroTimeoutconfigV1Mutation } from "./autoReboot.slice";

/**
 * An entry added here gets a row and is included in the save. `min` and `max` feed both the
 * validator and its error message, but the ranges in `label` and `description` are written out and
 * must be changed by hand. `as const` keeps each `name` a literal, so it can index
 * `AutoRebootTimeouts`.
 */
const fields = [
  {
    name: "timeoutBeforeReset",
    min: 1,
    max: 60,
    title: "Time-out Interval",
    label: "Time-out interval (1-60 seconds)",
    description: "The amount of time the device will wait before timing out a host. Select a value between 1 and 60 seconds.",
  },
  {
    name: "continuousTimeouts",
    min: 1,
    max: 10,
    title: "Number of Time-outs before Auto-Reboot",
    label: "Time-out Count (1-10)",
    description: "The number of consecutive time-outs that must occur before triggering auto-reboot. Select a value between 1 and 10.",
  },
  {
    name: "pingDelay",
    min: 1,
    max: 30,
    title: "Connection Test Delay Interval After Auto-Reboot",
    label: "Connection Test Delay (1-30 minutes)",
    description: "The amount of time the device waits to retest the connection after auto-reboot.",
  },
  {
    name: "rebootAttempts",
    min: 0,
    max: 10,
    title: "Reboot Attempts",
    label: "Reboot Attempts (0-10)",
    description: "The number of time the device will auto-reboot. Select a value between 0 and 10. 0 represents infinite reboots.",
  },
] as const;

const rowLayout = { display: "grid", gridTemplateColumns: { xs: "1fr", md: "1fr 320px" }, columnGap: 5, rowGap: 2, px: 3, pt: 3 };

/**
 * The pattern refuses signs, decimals, empty text and leading zeros before the range is checked.
 * With 1 to 60, "60" passes, "61" is out of range, and "07" fails although `Number` would read it
 * as 7.
 */
const isPlainNumber = (text: string, min: number, max: number) => /^(0|[1-9]\d*)$/.test(text) && Number(text) >= min && Number(text) <= max;

export function TimeoutSettingsPage() {
  const { deviceId } = useDevice();
  const { url } = useDeviceMatch();
  return (
    <SettingsPage
      title="Time-Out Settings"
      description="Configure time intervals and events that trigger auto-reboot"
      backTo={`${url}/configure`}
      read={storedTimeouts(deviceId).read}
      failureText="The time-out settings could not be read."
    >
      {(timeouts, leave) => <TimeoutsForm timeouts={timeouts} onDone={leave} />}
    </SettingsPage>
  );
}

function TimeoutsForm({ timeouts, onDone }: { timeouts: AutoRebootTimeouts; onDone(): void }) {
  const { deviceId } = useDevice();
  const [putTimeouts] = usePutVoltaroTimeoutconfigV1Mutation();
  const announceSaved = useSavedAlert(onDone);
  // A setting the unit has left out becomes "", the text its empty input holds, so it compares as
  // unchanged.
  const storedText = (name: keyof AutoRebootTimeouts) => String(timeouts[name] ?? "");

  // Texts equal to the stored ones keep the stored value instead of being converted. For a missing
  // setting this matters: `Number("")` is 0, which for `rebootAttempts` would mean rebooting
  // without limit. It also lets a stored value outside the range pass through untouched, as the
  // validator does.
  async function save(texts: Record<keyof AutoRebootTimeouts, string>) {
    const numbers: AutoRebootTimeouts = Object.fromEntries(
      fields.map(({ name }) => [name, texts[name] === storedText(name) ? timeouts[name] : Number(texts[name])]),
    );
    // Compares `numbers` with the values as loaded and puts just the differences onto the fresh
    // record. If a colleague sets `pingDelay` to 20 while this user edits the interval, both
    // changes survive. A refusal rejects here, so the success message is skipped.
    await storedTimeouts(deviceId).change((fresh) => putTimeouts({ deviceId, ...withEditedValues(fresh, timeouts, numbers) }).unwrap());
    announceSaved("Your time-out settings have been saved successfully.");
  }

  return (
    <LegacyForm onSubmit={save}>
      <Card noPadding>
        {fields.map(({ name, min, max, title, label, description }) => (
          <Box key={name} sx={[cardListRowStyle, rowLayout]}>
            <div>
              <Typography variant="h4" component="h2">
                {title}
              </Typography>
              <Typography variant="body2" color="textSecondary">
                {description}
              </Typography>
            </div>
            <Input
              // What the unit has left out may stay so, or no other field could be saved.
              required={name in timeouts}
              name={name}
              label={label}
              inputMode="numeric"
              defaultValue={timeouts[name]}
              validators={[{ method: (text) => text === storedText(name) || isPlainNumber(text, min, max) }]}
              errorMessage={`Please enter a value between ${min} and ${max}.`}
              onKeyDown={filterNumericKey}
            />
          </Box>
        ))}
      </Card>
      <FormActions rightAligned onCancel={onDone} />
    </LegacyForm>
  );
}
