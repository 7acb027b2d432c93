import InputAdornment from "@mui/material/InputAdornment";
import TextField from "@mui/material/TextField";
import { useState } from "react";

type Props = {
  label: string;
  name?: string;
  value: number;
  unit?: string;
  /** Why a number is not taken, if it is not. */
  complaint(number: number): string | undefined;
  /** Hears every keystroke: the number, or nothing while the text is empty or not taken. */
  onType(number: number | undefined): void;
  disabled?: boolean;
  htmlInput: Record<string, string | number>;
};

/** Keeps the typed text while it has the focus, since the way to a valid number may lead through others. */
export function LimitedNumberField({ value, unit, complaint, onType, htmlInput, ...field }: Props) {
  const [text, setText] = useState<string>();
  const message = text === "" ? "This field is required" : text && complaint(Number(text));

  function type(typed: string) {
    if (typed.length > Number(htmlInput.maxLength)) return;
    setText(typed);
    onType(typed === "" || complaint(Number(typed)) ? undefined : Number(typed));
  }

  return (
    <TextField
      {...field}
      type="number"
      value={text ?? value}
      error={Boolean(message)}
      helperText={message}
      onChange={({ target }) => type(target.value)}
      onBlur={() => setText(undefined)}
      slotProps={{ htmlInput, input: { endAdornment: unit && <InputAdornment position="end">{unit}</InputAdornment> } }}
      sx={{ maxWidth: 180 }}
    />
  );
}
