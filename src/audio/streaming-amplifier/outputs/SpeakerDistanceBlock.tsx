/*
 * Shows and writes the distances of four speakers in a unit of the user's choice. Distances are
 * kept and sent in centimeters: `show` converts for display, `toCentimeters` converts what was
 * typed. The unit is local state and is never sent. Each `DistanceField` holds its own draft and
 * hands over a number only when it is committed.
 */
import Divider from "@mui/material/Divider";
import Grid from "@mui/material/Grid";
import TextField from "@mui/material/TextField";
import Typography from "@mui/material/Typography";
import { useState } from "react";
import { failureBody } from "~/services/failure";
import { useCommand } from "~/ui/writes/useCommand";
import { SettingSelect } from "../../SettingControls";
import { settingWrite } from "../orrinSetting";
import type { DistanceChannel, SpeakerSet } from "./outputSettings";
import { usePutOrrinDeviceIdSettingsSpeakersV1Mutation } from "./speakers.slice";

/**
 * 100 cm are 39.37 inches and show as 39.4.
 */
const toTenth = (value: number) => Math.round(value * 10) / 10;

/** As exact as it was typed: 1.15 m are 115 cm, not 114.99999999999999. */
const toCentimeters = (value: number, cmEach: number) => Number((cmEach * value).toPrecision(12));

/**
 * `show` and `cmEach` have to describe the same unit, as one leads out of centimeters and the
 * other back. The way back is not exact after rounding: 100 cm show as 3.3 feet, and 3.3 feet are
 * 100.584 cm.
 */
const units = {
  c: { label: "Centimeters", cmEach: 1, show: (cm: number) => cm },
  i: { label: "Inches", cmEach: 2.54, show: (cm: number) => toTenth(cm / 2.54) },
  f: { label: "Feet", cmEach: 30.48, show: (cm: number) => toTenth(cm / 2.54 / 12) },
  m: { label: "Meters", cmEach: 100, show: (cm: number) => cm / 100 },
};

type Unit = keyof typeof units;

/**
 * `Object.entries` gives its keys as plain strings, hence the cast; their order in `units` is the
 * order in the list.
 */
const unitOptions = Object.entries(units).map(([value, { label }]) => ({ value: value as Unit, label }));

const speakers: { channel: DistanceChannel; label: string }[] = [
  { channel: "soundbar", label: "Soundbar" },
  { channel: "surroundLeft", label: "Surround Left" },
  { channel: "surroundRight", label: "Surround Right" },
  { channel: "surroundSub", label: "Subwoofer" },
];

type Props = { deviceId: string; data?: SpeakerSet; isLoading: boolean; error?: unknown };

export function SpeakerDistanceBlock({ deviceId, data, isLoading, error }: Props) {
  const [unit, setUnit] = useState<Unit>("m");
  const [putSpeakers] = usePutOrrinDeviceIdSettingsSpeakersV1Mutation();
  const { run } = useCommand();
  const disabled = isLoading || Boolean(error);

  const save = (channel: DistanceChannel, label: string, value: number) =>
    run({
      // The number is taken in the unit now chosen: 2.5 in feet is sent as 76.2.
      send: () => putSpeakers(settingWrite(deviceId, { output: 0, channel, distance: toCentimeters(value, units[unit].cmEach) })).unwrap(),
      // The service's own reason comes first. Without one, or with an empty one, the text is built
      // from the label, as in "Failed to update surround left setting".
      failure: (failure) =>
        failureBody<{ errors?: { reason?: string }[] }>(failure)?.errors?.[0]?.reason || `Failed to update ${label.toLowerCase()} setting`,
    });

  // The unit is the grid's key, so a new unit builds the fields afresh. A draft typed in meters
  // would otherwise stay and be taken for feet.
  return (
    <>
      <Divider />
      <Typography variant="h4">Speaker Distance</Typography>
      <SettingSelect label="Surround Distance" width={200} options={unitOptions} value={unit} disabled={disabled} onChange={setUnit} />
      <Grid key={unit} container spacing={3} sx={{ maxWidth: 720 }}>
        {speakers.map(({ channel, label }) => (
          <Grid key={channel} size={{ xs: 6, md: 3 }}>
            <DistanceField
              label={label}
              value={units[unit].show(data?.distance?.[channel] ?? 0)}
              disabled={disabled}
              onCommit={(value) => save(channel, label, value)}
            />
          </Grid>
        ))}
      </Grid>
    </>
  );
}

type FieldProps = { label: string; value: number; disabled: boolean; onCommit(value: number): Promise<boolean> };

/** Commits when it is left, or on Enter. A refused number stays, marked, to be corrected. */
function DistanceField({ label, value, disabled, onCommit }: FieldProps) {
  // Undefined means that nothing is being edited, and the field follows `value`.
  const [draft, setDraft] = useState<{ text: string; isRefused?: boolean }>();

  async function commit() {
    if (!draft) return;
    const { text } = draft;
    // Cleared before the write is awaited, so that leaving the field after Enter finds no draft
    // and doesn't send the number twice.
    setDraft(undefined);
    // `Number("")` is 0, so an emptied field would be sent as a distance of 0; it goes back to
    // `value` instead. A number equal to the one shown is not sent either, which keeps a rounded
    // display from overwriting the exact distance.
    if (text === "" || Number(text) === value) return;
    // What was typed while the write was under way wins over the refused text.
    if (!(await onCommit(Number(text)))) setDraft((newer) => newer ?? { text, isRefused: true });
  }

  return (
    <TextField
      type="number"
      label={label}
      value={draft?.text ?? value}
      error={draft?.isRefused}
      disabled={disabled}
      onChange={({ target }) => setDraft({ text: target.value })}
      onBlur={commit}
      onKeyDown={({ key }) => key === "Enter" && commit()}
      slotProps={{ htmlInput: { step: 1, min: 0, inputMode: "decimal" } }}
    />
  );
}
