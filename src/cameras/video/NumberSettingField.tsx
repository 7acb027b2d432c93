/*
 * A number box that keeps the typed text apart from the stored value. Each keystroke updates the
 * text, and `passes` then decides whether the number is handed to the waiting report or the report
 * is cancelled.
 */
import { ReasonIcon } from "~/ui/feedback/ReasonIcon";
import { useFollowingState } from "~/ui/fields/useFollowingState";
import { useWaitingReport } from "~/ui/fields/useWaitingReport";
import { TextField } from "~/ui/form/TextField";

type Props = { label: string; min: number; max: number; disabled: boolean; value?: number; onChange(value: number): void };

const QUIET_MS = 1000;

const withoutSpinButtons = {
  "& input": { appearance: "textfield" },
  "& input::-webkit-inner-spin-button": { appearance: "none" },
};

/** A whole number in its range is reported after a quiet second or when the box is left: the "2" of "25" never reaches the camera. */
export function NumberSettingField({ label, min, max, disabled, value, onChange }: Props) {
  const storedText = String(value ?? "");
  const [text, setText] = useFollowingState(storedText);
  // Typing the stored number again calls no `onChange`.
  const report = useWaitingReport((typed: number) => typed !== value && onChange(typed), QUIET_MS);
  // Digits only, then the range: with 1 to 30, "30" passes, while "31", "2.5", "-3" and an emptied
  // box don't.
  const passes = (typed: string) => /^\d+$/.test(typed) && Number(typed) >= min && Number(typed) <= max;

  const hint = <ReasonIcon reason={`Please enter a number between ${min} and ${max}`} />;

  // A stored value outside the range isn't marked as an error until the text differs from it.
  return (
    <TextField
      type="number"
      label={label}
      value={text}
      disabled={disabled}
      error={text !== storedText && !passes(text)}
      onChange={({ target: { value: typed } }) => {
        // An invalid entry also drops the number that was waiting: in a range up to 30, "25"
        // followed quickly by "250" sends neither.
        setText(typed);
        if (passes(typed)) report.later(Number(typed));
        else report.cancel();
      }}
      slotProps={{ inputLabel: { shrink: true }, input: { endAdornment: hint }, htmlInput: { min, max } }}
      sx={withoutSpinButtons}
    />
  );
}
