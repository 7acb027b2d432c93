/*
 * Draws the controls through which the user changes a routine or sets something off. Each passes
 * its value to report, which sends it through the section's onChange. They differ in when they
 * send: toggles and buttons at a click, number and text fields on leaving, sliders on release or
 * after a pause in key presses. Where the user may still be busy or has moved on, keepsOthersOpen
 * prevents the other fields from resting meanwhile.
 */
import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import Checkbox from "@mui/material/Checkbox";
import FormControlLabel from "@mui/material/FormControlLabel";
import Switch from "@mui/material/Switch";
import TextField from "@mui/material/TextField";
import Typography from "@mui/material/Typography";
import { type SyntheticEvent, useMemo } from "react";
import { useSiteZone } from "~/locations/useSiteZone";
import { type WallTime, wallTimeIn } from "~/services/time-zones/siteClock";
import { MomentPicker } from "~/ui/fields/MomentPicker";
import { useRewrittenText } from "~/ui/fields/useRewrittenText";
import { useWaitingReport } from "~/ui/fields/useWaitingReport";
import { BaseSlider } from "~/ui/touch/BaseSlider";
import { type ControlProps, clampedNumber, type MomentKind, momentFormats, parseMoment, report } from "./controlRules";
import { useOwnValue } from "./useOwnValue";

export function OnOffControl(control: ControlProps) {
  const [isOn, setIsOn] = useOwnValue(Boolean(control.value));
  const Toggle = control.type === "switch" ? Switch : Checkbox;
  return (
    <FormControlLabel
      label={control.label}
      control={<Toggle />}
      checked={isOn}
      disabled={control.readonly}
      onChange={(_, isChecked) => setIsOn(isChecked, report(control, isChecked))}
    />
  );
}

export function MomentControl(control: ControlProps) {
  // The cast holds because the section draws this component for "date", "datetime" and "time"
  // alone.
  const kind = control.type as MomentKind;
  const [shown, setShown] = useOwnValue(control.value);
  const siteZone = useSiteZone();
  // Kept for as long as the zone is the same, so that rendering again doesn't hand the picker a
  // new object.
  const now = useMemo(() => wallTimeIn(siteZone), [siteZone]);

  // The text has the form that parseMoment reads back: five past seven becomes "0705" for a time.
  // A datetime goes out bare at each change and once more with the linked values when it is
  // accepted, while a date or a time is complete at its change.
  function send(moment: WallTime, isBare: boolean) {
    const text = moment.format(momentFormats[kind]);
    setShown(text, report(control, text, { isBare, keepsOthersOpen: true }));
  }

  return (
    <MomentPicker
      kind={kind}
      label={control.label}
      value={parseMoment(kind, shown)}
      now={now}
      readOnly={control.readonly}
      onChange={(moment) => send(moment, kind === "datetime")}
      onAccept={(moment) => kind === "datetime" && send(moment, false)}
    />
  );
}

export function NumberControl(control: ControlProps) {
  const { value, min = 0, max = 100, resolution = 1 } = control;
  const [text, setText] = useOwnValue(typeof value === "number" || typeof value === "string" ? String(value) : undefined);

  // With limits of 0 and 100, a typed 250 is sent as 100 and an emptied field as null. A stored
  // 120 that nobody touched stays 120. If there was neither a number nor a text to show and
  // nothing was typed, nothing is sent.
  function send() {
    if (text === undefined) return;
    // Merely passing through leaves a value outside the limits as it is.
    const number = text === String(value) ? (value ?? null) : clampedNumber(text, min, max);
    setText(String(number ?? ""));
    report(control, number, { keepsOthersOpen: true });
  }

  return (
    <TextField
      type="number"
      label={control.label}
      value={text ?? ""}
      slotProps={{ htmlInput: { min, max, step: resolution } }}
      onChange={({ target }) => setText(target.value)}
      onBlur={send}
    />
  );
}

const KEYS_QUIET_MS = 500;

export function SliderControl(control: ControlProps) {
  const { label, min = 0, max = 100, resolution = 1 } = control;
  // A value that isn't a number puts the slider at min, and one outside the limits at the nearer
  // limit.
  const [position, setPosition] = useOwnValue(clampedNumber(String(control.value), min, max) ?? min);
  // An arrow key releases the slider at each step, and the next press must still find it open.
  const steps = useWaitingReport(
    (reached: number) => setPosition(reached, report(control, reached, { isBare: true, keepsOthersOpen: true })),
    KEYS_QUIET_MS,
  );

  // A drag only moves the thumb until it ends here. A pointer release is sent at once, and a
  // waiting key step is cancelled first: after keys to 41 and a drag to 60, the late 41 would
  // otherwise follow the 60.
  function release({ type }: Event | SyntheticEvent, released: number) {
    if (!/^pointer/.test(type)) return steps.later(released);
    steps.cancel();
    setPosition(released, report(control, released, { isBare: true }));
  }

  return (
    <div>
      <Typography variant="caption" color="textSecondary">
        {label}
      </Typography>
      <Box sx={{ px: 2 }}>
        <BaseSlider
          aria-label={label}
          {...{ min, max }}
          step={resolution}
          value={position}
          valueLabelDisplay="auto"
          onChange={(_, next) => setPosition(next)}
          onChangeCommitted={release}
        />
      </Box>
    </div>
  );
}

/**
 * "Room 12-B" becomes "Room12B". Accented letters are dropped as well.
 */
const lettersAndDigits = (typed: string) => typed.replace(/[^A-Za-z0-9]/g, "");
const inputTypes = { normal: "text", alphanumeric: "text", password: "password", numeric: "number" };

export function TextFieldControl(control: ControlProps) {
  const { mode = "normal" } = control;
  // An empty value is read as undefined, which keeps an untouched field apart from one that the
  // user has cleared to "". send relies on this: an untouched password isn't sent, a cleared one
  // is.
  const [text, setText] = useOwnValue(String(control.value ?? "") || undefined);

  function send() {
    // The controller keeps its password to itself, so that it reads as empty. It stays as it is until something is typed.
    if (text !== undefined || mode !== "password") report(control, text ?? "", { keepsOthersOpen: true });
  }

  return (
    <TextField
      type={inputTypes[mode]}
      // Else the browser fills in the dealer's own password, and leaving the field sends it.
      autoComplete={mode === "password" ? "new-password" : "off"}
      label={control.label}
      {...useRewrittenText(text ?? "", mode === "alphanumeric" ? lettersAndDigits : String, setText)}
      onBlur={send}
    />
  );
}

/**
 * Sends the button's own value, or null without one, together with the linked values. The fields
 * rest until the answer is there.
 */
export function ButtonControl(control: ControlProps) {
  return (
    <Button variant="outlined" onClick={() => report(control, control.value ?? null)}>
      {control.label}
    </Button>
  );
}
