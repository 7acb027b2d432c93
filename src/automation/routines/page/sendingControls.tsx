import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import Checkbox from "@mui/material/Checkbox";
import FormControlLabel from "@mui/material/FormControlLabel";
import Slider from "@mui/material/Slider";
import Switch from "@mui/material/Switch";
import TextField from "@mui/material/TextField";
import Typography from "@mui/material/Typography";
import type { Dayjs } from "dayjs";
import { useState } from "react";
import { MomentPicker } from "~/ui/fields/MomentPicker";
import { useFollowingState } from "~/ui/legacy-fields/useFollowingState";
import { type ControlProps, clampedNumber, type MomentKind, momentFormats, parseMoment, report } from "./controlRules";

// Each shows what the user has set, until a read brings another value than the last one did.

export function OnOffControl(control: ControlProps) {
  const [isOn, setIsOn] = useFollowingState(Boolean(control.value));
  const Toggle = control.type === "switch" ? Switch : Checkbox;
  return (
    <FormControlLabel
      label={control.label}
      control={<Toggle />}
      checked={isOn}
      disabled={control.isWaitingForCommand || control.readonly}
      onChange={(_, isChecked) => {
        setIsOn(isChecked);
        report(control, isChecked);
      }}
    />
  );
}

export function MomentControl(control: ControlProps) {
  const kind = control.type as MomentKind;
  const [shown, setShown] = useFollowingState(control.value);

  // Disabled by its own command, it would lose the focus after the first key.
  const [isPicking, setIsPicking] = useState(false);

  function send(moment: Dayjs, isBare: boolean) {
    const text = moment.format(momentFormats[kind]);
    setShown(text);
    report(control, text, { isBare });
  }

  return (
    <MomentPicker
      kind={kind}
      label={control.label}
      value={parseMoment(kind, shown)}
      readOnly={control.readonly}
      disabled={control.isWaitingForCommand && !isPicking}
      onChange={(moment) => {
        setIsPicking(true);
        send(moment, kind === "datetime");
      }}
      onAccept={(moment) => {
        setIsPicking(false);
        if (kind === "datetime") send(moment, false);
      }}
    />
  );
}

export function NumberControl(control: ControlProps) {
  const { value, min = 0, max = 100, resolution = 1 } = control;
  const [text, setText] = useFollowingState(typeof value === "number" || typeof value === "string" ? String(value) : undefined);

  function leave() {
    if (text === undefined) return;
    const number = clampedNumber(text, min, max);
    setText(String(number ?? ""));
    report(control, number);
  }

  return (
    <TextField
      type="number"
      label={control.label}
      value={text ?? ""}
      disabled={control.isWaitingForCommand}
      slotProps={{ htmlInput: { min, max, step: resolution } }}
      onChange={({ target }) => setText(target.value)}
      onBlur={leave}
    />
  );
}

export function SliderControl(control: ControlProps) {
  const { label, min = 0, max = 100, resolution = 1 } = control;
  const [position, setPosition] = useFollowingState(clampedNumber(String(control.value), min, max) ?? min);
  return (
    <div>
      <Typography variant="caption" color="textSecondary">
        {label}
      </Typography>
      <Box sx={{ px: 2 }}>
        <Slider
          aria-label={label}
          {...{ min, max }}
          step={resolution}
          value={position}
          valueLabelDisplay="auto"
          disabled={control.isWaitingForCommand}
          onChange={(_, next) => setPosition(next)}
          onChangeCommitted={(_, released) => report(control, released, { isBare: true })}
        />
      </Box>
    </div>
  );
}

const inputTypes = { normal: "text", alphanumeric: "text", password: "password", numeric: "number" };

export function TextFieldControl(control: ControlProps) {
  const { mode = "normal" } = control;
  const [text, setText] = useFollowingState(String(control.value ?? ""));
  return (
    <TextField
      type={inputTypes[mode]}
      // Else the browser fills in the dealer's own password, and leaving the field sends it.
      autoComplete={mode === "password" ? "new-password" : "off"}
      label={control.label}
      value={text}
      disabled={control.isWaitingForCommand}
      onChange={({ target }) => setText(mode === "alphanumeric" ? target.value.replace(/[^A-Za-z0-9]/g, "") : target.value)}
      onBlur={() => report(control, text)}
    />
  );
}

export function ButtonControl(control: ControlProps) {
  return (
    <Button variant="outlined" disabled={control.isWaitingForCommand} onClick={() => report(control, control.value ?? null)}>
      {control.label}
    </Button>
  );
}
