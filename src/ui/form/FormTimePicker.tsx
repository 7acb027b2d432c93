/*
 * Binds a time picker to a field that holds text: "18:30" is parsed into a wall time for the
 * picker, and each change is formatted back, with "" for a time that isn't valid.
 */
import { TimePicker, type TimePickerProps } from "@mui/x-date-pickers/TimePicker";
import { type ReactNode, useMemo } from "react";
import { parseWallTime } from "~/services/time-zones/siteClock";
import { WallTimeProvider } from "../fields/WallTimeProvider";
import { pickerFieldProps, usePickerField } from "./pickerFieldProps";
import type { FieldBinding } from "./useFormField";

type Props = FieldBinding<string> & Omit<TimePickerProps, "defaultValue"> & { helperText?: ReactNode };

/** The form holds "HH:mm", or "" while the time is incomplete. Each change goes into the form at once, without waiting for "OK". */
export function FormTimePicker({ helperText, slotProps, ...props }: Props) {
  const [field, rest] = usePickerField(props, "" as string);
  // Parsed again only when the text changes, so that the picker gets the same object on other
  // renders. An empty text becomes null, the picker's own empty state.
  const time = useMemo(() => (field.value ? parseWallTime(field.value, "HH:mm") : null), [field.value]);
  return (
    <WallTimeProvider>
      <TimePicker
        timezone="UTC"
        name={field.name}
        value={time}
        onChange={(next) => field.setValue(next?.isValid() ? next.format("HH:mm") : "")}
        disabled={field.disabled}
        inputRef={field.inputRef}
        slotProps={{ ...slotProps, textField: { ...pickerFieldProps(field, helperText), ...slotProps?.textField } }}
        {...rest}
      />
    </WallTimeProvider>
  );
}
