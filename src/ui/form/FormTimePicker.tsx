import { AdapterDayjs } from "@mui/x-date-pickers/AdapterDayjs";
import { LocalizationProvider } from "@mui/x-date-pickers/LocalizationProvider";
import { TimePicker, type TimePickerProps } from "@mui/x-date-pickers/TimePicker";
import dayjs from "dayjs";
import { type ReactNode, useMemo } from "react";
import { pickerFieldProps } from "./pickerFieldProps";
import { type FieldBinding, useFormField } from "./useFormField";

type Props = FieldBinding<string> & Omit<TimePickerProps, "defaultValue"> & { helperText?: ReactNode };

// A day without a change of clocks, so that every time of day exists on it.
const PLAIN_DAY = "2000-01-01";

/** The form holds "HH:mm", or "" while the time is incomplete. Each change goes into the form at once, without waiting for "OK". */
export function FormTimePicker({ helperText, slotProps, ...props }: Props) {
  const [field, rest] = useFormField(props, "" as string);
  const time = useMemo(() => (field.value ? dayjs(`${PLAIN_DAY}T${field.value}`) : null), [field.value]);
  return (
    <LocalizationProvider dateAdapter={AdapterDayjs}>
      <TimePicker
        name={field.name}
        value={time}
        onChange={(next) => field.setValue(next?.isValid() ? next.format("HH:mm") : "")}
        disabled={field.disabled}
        inputRef={field.ref}
        slotProps={{ ...slotProps, textField: { ...pickerFieldProps(field, helperText), ...slotProps?.textField } }}
        {...rest}
      />
    </LocalizationProvider>
  );
}
