import { TimePicker, type TimePickerProps } from "@mui/x-date-pickers/TimePicker";
import { type ReactNode, useMemo } from "react";
import { parseWallTime } from "~/services/time-zones/siteClock";
import { WallTimeProvider } from "../fields/WallTimeProvider";
import { pickerFieldProps, refOfPicker } from "./pickerFieldProps";
import { type FieldBinding, useFormField } from "./useFormField";

type Props = FieldBinding<string> & Omit<TimePickerProps, "defaultValue"> & { helperText?: ReactNode };

/** The form holds "HH:mm", or "" while the time is incomplete. Each change goes into the form at once, without waiting for "OK". */
export function FormTimePicker({ helperText, slotProps, ...props }: Props) {
  const [field, rest] = useFormField(props, "" as string);
  const time = useMemo(() => (field.value ? parseWallTime(field.value, "HH:mm") : null), [field.value]);
  return (
    <WallTimeProvider>
      <TimePicker
        timezone="UTC"
        name={field.name}
        value={time}
        onChange={(next) => field.setValue(next?.isValid() ? next.format("HH:mm") : "")}
        disabled={field.disabled}
        inputRef={refOfPicker(field.ref)}
        slotProps={{ ...slotProps, textField: { ...pickerFieldProps(field, helperText), ...slotProps?.textField } }}
        {...rest}
      />
    </WallTimeProvider>
  );
}
