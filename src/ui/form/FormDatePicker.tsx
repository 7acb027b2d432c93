import { DatePicker, type DatePickerProps } from "@mui/x-date-pickers/DatePicker";
import dayjs from "dayjs";
import type { ReactNode } from "react";
import type { WallTime } from "~/services/time-zones/siteClock";
import { WallTimeProvider } from "../fields/WallTimeProvider";
import { pickerFieldProps, usePickerField } from "./pickerFieldProps";
import { type FieldBinding, withValidate } from "./useFormField";

type Props = FieldBinding<WallTime | null> &
  Omit<DatePickerProps, "defaultValue" | "timezone"> & {
    /** What the clock shows whose days are meant. Without it the user's own day is marked as today. */
    now?: WallTime;
    helperText?: ReactNode;
  };

/** The form holds a wall time, or null while the field is empty. The limits are wall times too. */
export function FormDatePicker({ format = "MM/DD/YYYY", now, helperText, slotProps, ...props }: Props) {
  const { minDate, maxDate } = props;

  // The calendar greys out what lies beyond the limits, but any date can be typed.
  function checkDate(date: unknown) {
    if (!dayjs.isDayjs(date)) return true;
    if (!date.isValid()) return "Please enter a valid date";
    if (minDate && date.isBefore(minDate, "day")) return `The earliest date is ${minDate.format(format)}`;
    if (maxDate && date.isAfter(maxDate, "day")) return `The latest date is ${maxDate.format(format)}`;
    return true;
  }

  const validation = withValidate(props.validation, { date: checkDate });
  const [field, rest] = usePickerField({ ...props, validation }, null as WallTime | null);
  return (
    <WallTimeProvider now={now}>
      <DatePicker
        timezone="UTC"
        name={field.name}
        format={format}
        value={field.value}
        onChange={field.setValue}
        disabled={field.disabled}
        inputRef={field.inputRef}
        slotProps={{ ...slotProps, textField: { ...pickerFieldProps(field, helperText), ...slotProps?.textField } }}
        {...rest}
      />
    </WallTimeProvider>
  );
}
