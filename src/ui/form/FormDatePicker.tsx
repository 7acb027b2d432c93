import { AdapterDayjs } from "@mui/x-date-pickers/AdapterDayjs";
import { DatePicker, type DatePickerProps } from "@mui/x-date-pickers/DatePicker";
import { LocalizationProvider } from "@mui/x-date-pickers/LocalizationProvider";
import dayjs, { type Dayjs } from "dayjs";
import type { ReactNode } from "react";
import { pickerFieldProps } from "./pickerFieldProps";
import { type FieldBinding, useFormField, withValidate } from "./useFormField";

type Props = FieldBinding<Dayjs | null> & Omit<DatePickerProps, "defaultValue"> & { helperText?: ReactNode };

/** The form holds a `Dayjs`, or null while the field is empty. */
export function FormDatePicker({ format = "MM/DD/YYYY", helperText, slotProps, ...props }: Props) {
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
  const [field, rest] = useFormField({ ...props, validation }, null as Dayjs | null);
  return (
    <LocalizationProvider dateAdapter={AdapterDayjs}>
      <DatePicker
        name={field.name}
        format={format}
        value={field.value}
        onChange={field.setValue}
        disabled={field.disabled}
        inputRef={field.ref}
        slotProps={{ ...slotProps, textField: { ...pickerFieldProps(field, helperText), ...slotProps?.textField } }}
        {...rest}
      />
    </LocalizationProvider>
  );
}
