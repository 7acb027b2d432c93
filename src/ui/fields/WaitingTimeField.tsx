import { TextField, type TextFieldProps } from "../form/TextField";
import { useFollowingState } from "./useFollowingState";
import { useWaitingReport } from "./useWaitingReport";

const QUIET_MS = 1000;

type Props = Pick<TextFieldProps, "id" | "label" | "disabled" | "aria-label"> & {
  /** "HH:mm" */
  value?: string;
  onChange(time: string): void;
};

/** A time of day that is reported after a quiet second, when the field is left, or when it goes away. A half-typed one never is. */
export function WaitingTimeField({ value = "", onChange, "aria-label": ariaLabel, ...field }: Props) {
  const [text, setText] = useFollowingState(value);
  const report = useWaitingReport(onChange, QUIET_MS);

  return (
    <TextField
      {...field}
      type="time"
      value={text}
      onChange={({ target: { value: time } }) => {
        setText(time);
        if (time) report.later(time);
        else report.cancel();
      }}
      onBlur={() => text || setText(value)}
      slotProps={{ inputLabel: { shrink: true }, htmlInput: { "aria-label": ariaLabel } }}
    />
  );
}
