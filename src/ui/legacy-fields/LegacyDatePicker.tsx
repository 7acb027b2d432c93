import Box from "@mui/material/Box";
import { AdapterDayjs } from "@mui/x-date-pickers/AdapterDayjs";
import { DateCalendar } from "@mui/x-date-pickers/DateCalendar";
import { LocalizationProvider } from "@mui/x-date-pickers/LocalizationProvider";
import dayjs, { type Dayjs } from "dayjs";
import { type KeyboardEvent, useState } from "react";
import { Input, type InputProps } from "./Input";
import { Popover } from "./Popover";

type Props = Pick<InputProps, "name" | "label" | "disabled" | "errorMessage" | "showError"> & {
  selected: Date;
  /** Told the picked day at the time of day of `selected`. */
  onChange: (date: Date) => void;
  /** Only its day counts. */
  minDate?: Date;
};

/** Reads "05/01/24" and "5/1/2024". */
function parseDay(text: string) {
  const [, month, day, year] = /^(\d\d?)\/(\d\d?)\/(\d\d|\d{4})$/.exec(text.trim()) ?? [];
  if (!year) return undefined;
  const date = dayjs(new Date(Number(year.padStart(4, "20")), Number(month) - 1, Number(day)));
  // February 30th would roll over into March.
  return date.month() === Number(month) - 1 ? date : undefined;
}

/** The focus stays in the field: the keyboard types the date or steps through the days, the pointer has the calendar. */
export function LegacyDatePicker({ selected, onChange, minDate, errorMessage = "Please enter a valid date.", ...inputProps }: Props) {
  const [draft, setDraft] = useState<string>();
  const [isOpen, setIsOpen] = useState(false);
  const current = dayjs(selected);
  const text = draft ?? current.format("MM/DD/YY");

  const isAllowed = (day?: Dayjs | null): day is Dayjs => Boolean(day && !(minDate && day.isBefore(minDate, "day")));

  function pick(day?: Dayjs | null) {
    if (!isAllowed(day) || day.isSame(current, "day")) return;
    onChange(new Date(day.year(), day.month(), day.date(), current.hour(), current.minute()));
  }

  function type(typed: string) {
    if (typed === text) return;
    setDraft(typed);
    pick(parseDay(typed));
  }

  /** What is not a date stays in the field, beside its error. */
  function close() {
    setIsOpen(false);
    if (isAllowed(parseDay(text))) setDraft(undefined);
  }

  function choose(day: Dayjs | null, staysOpen = false) {
    setDraft(undefined);
    setIsOpen(staysOpen);
    pick(day);
  }

  function handleKey(event: KeyboardEvent) {
    if (event.key === "ArrowDown") choose(current.add(1, "day"), true);
    else if (event.key === "ArrowUp") choose(current.subtract(1, "day"), true);
    else if (isOpen && (event.key === "Enter" || event.key === "Escape")) close();
    else return;
    event.preventDefault();
    event.stopPropagation();
  }

  const calendar = (
    <LocalizationProvider dateAdapter={AdapterDayjs}>
      <Box onMouseDown={(event) => event.preventDefault()}>
        <DateCalendar views={["day"]} value={current} minDate={minDate && dayjs(minDate)} onChange={(day) => choose(day)} />
      </Box>
    </LocalizationProvider>
  );

  return (
    <Popover isBlock width={320} isVisible={isOpen} content={calendar}>
      <Input
        {...inputProps}
        autoComplete="off"
        value={text}
        errorMessage={errorMessage}
        // The limit binds what is typed; whether the given date is still acceptable is for the caller to say.
        validators={[{ method: (typed) => draft === undefined || isAllowed(parseDay(typed)) }]}
        onChange={type}
        onClick={() => setIsOpen(true)}
        onKeyDown={handleKey}
        onBlur={close}
      />
    </Popover>
  );
}
