import Box from "@mui/material/Box";
import { DateCalendar } from "@mui/x-date-pickers/DateCalendar";
import { type KeyboardEvent, useState } from "react";
import { parseWallTime, type WallTime } from "~/services/time-zones/siteClock";
import { WallTimeProvider } from "../../fields/WallTimeProvider";
import { Input, type InputProps } from "./Input";
import { Popover } from "./Popover";

type Props = Pick<InputProps, "name" | "label" | "disabled" | "errorMessage" | "showError"> & {
  selected: WallTime;
  /** Told the picked day at the time of day of `selected`. */
  onChange: (date: WallTime) => void;
  /** What the clock shows that is being set; no day before it can be picked. */
  now?: WallTime;
};

/** Reads "05/01/24" and "5/1/2024". */
function parseDay(text: string) {
  const [, month, day, year] = /^(\d\d?)\/(\d\d?)\/(\d\d|\d{4})$/.exec(text.trim()) ?? [];
  if (!year) return undefined;
  const date = parseWallTime(`${year.padStart(4, "20")}-${month.padStart(2, "0")}-${day.padStart(2, "0")}`, "YYYY-MM-DD");
  return date.isValid() ? date : undefined;
}

/** The focus stays in the field: the keyboard types the date or steps through the days, the pointer has the calendar. */
export function LegacyDatePicker({ selected, onChange, now, errorMessage = "Please enter a valid date.", ...inputProps }: Props) {
  const [draft, setDraft] = useState<string>();
  const [isOpen, setIsOpen] = useState(false);
  const text = draft ?? selected.format("MM/DD/YY");

  const isAllowed = (day?: WallTime | null): day is WallTime => Boolean(day && !(now && day.isBefore(now, "day")));

  function pick(day?: WallTime | null) {
    if (!isAllowed(day) || day.isSame(selected, "day")) return;
    onChange(day.hour(selected.hour()).minute(selected.minute()));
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

  function choose(day: WallTime | null, staysOpen = false) {
    setDraft(undefined);
    setIsOpen(staysOpen);
    pick(day);
  }

  function handleKey(event: KeyboardEvent) {
    if (event.key === "ArrowDown") choose(selected.add(1, "day"), true);
    else if (event.key === "ArrowUp") choose(selected.subtract(1, "day"), true);
    else if (isOpen && (event.key === "Enter" || event.key === "Escape")) close();
    else return;
    event.preventDefault();
    event.stopPropagation();
  }

  const calendar = (
    <WallTimeProvider now={now}>
      <Box onMouseDown={(event) => event.preventDefault()}>
        <DateCalendar views={["day"]} value={selected} minDate={now} timezone="UTC" onChange={(day) => choose(day)} />
      </Box>
    </WallTimeProvider>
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
