/*
 * Lets a time be typed, stepped through with the arrow keys or chosen from a list, while the focus
 * stays in the field. Times are handled as minutes since midnight and turned into a date only in
 * `pick`. What is being typed lives in `draft`, which hides the formatted selection until a choice
 * or a valid close drops it.
 */
import { type KeyboardEvent, useId, useState } from "react";
import { browserWallTime, type WallTime } from "~/services/time-zones/siteClock";
import { ChoiceList, comboboxProps, ListRemark } from "./ChoiceList";
import { Input, type InputProps } from "./Input";
import { Popover } from "./Popover";
import { formatTimeOfDay, MINUTES_PER_DAY, minutesOf, parseTimeOfDay } from "./timeOfDay";

type Props = Pick<InputProps, "id" | "name" | "className" | "label" | "tooltip" | "aria-label" | "disabled"> &
  Pick<InputProps, "errorMessage" | "showError" | "noErrorMessage"> & {
    selected?: WallTime | null;
    /** Told the picked time on the day of `selected`, else today. */
    onChange: (date: WallTime) => void;
    /** Minutes between the listed times; any other minute can be typed. */
    timeIntervals?: number;
    timeCaption?: string;
    /** Of these two only the time of day counts. */
    minTime?: WallTime;
    maxTime?: WallTime;
    popperPlacement?: "top" | "bottom";
  };

export function LegacyTimePicker({
  selected,
  onChange,
  timeIntervals = 30,
  timeCaption = "Time",
  minTime,
  maxTime,
  popperPlacement = "top",
  errorMessage = "Please enter a valid time.",
  ...inputProps
}: Props) {
  const listId = useId();
  const [draft, setDraft] = useState<string>();
  const [isOpen, setIsOpen] = useState(false);
  const current = selected ? minutesOf(selected) : undefined;
  const text = draft ?? (current === undefined ? "" : formatTimeOfDay(current));

  const isAllowed = (time: number) => (!minTime || time >= minutesOf(minTime)) && (!maxTime || time <= minutesOf(maxTime));
  // Steps of 30 give 0, 30, 60 and so on up to 1410. Rounding up keeps the last start that fits
  // when the step does not divide the day: 50 gives 29 times, ending at 1400.
  const times = Array.from({ length: Math.ceil(MINUTES_PER_DAY / timeIntervals) }, (_, step) => step * timeIntervals).filter(isAllowed);
  // Marks the last listed time that is not after the current one: 10:10 is 610 and marks 600. It
  // is -1 when nothing is selected or the selection comes before the whole list.
  const activeIndex = times.findLastIndex((time) => current !== undefined && time <= current);

  // Undefined stands both for text that is no time and for a time outside the limits.
  function allowedTime(typed: string) {
    const time = parseTimeOfDay(typed);
    return time !== undefined && isAllowed(time) ? time : undefined;
  }

  // An unchanged time is not reported. Counting from the start of the day also clears the seconds.
  function pick(time: number | undefined) {
    if (time === undefined || time === current) return;
    onChange((selected ?? browserWallTime()).startOf("day").add(time, "minute"));
  }

  // An allowed time is reported while typing goes on, but the draft stays, so the text is not
  // reformatted under the cursor.
  function type(typed: string) {
    if (typed === text) return;
    setDraft(typed);
    pick(allowedTime(typed));
  }

  /** What is not a time stays in the field, beside its error. */
  function close() {
    setIsOpen(false);
    if (allowedTime(text) !== undefined) setDraft(undefined);
  }

  // The draft goes even when `time` is undefined, and the field shows the selection again.
  function choose(time: number | undefined, staysOpen = false) {
    setDraft(undefined);
    setIsOpen(staysOpen);
    pick(time);
  }

  function handleKey(event: KeyboardEvent) {
    // From 10:10 in steps of 30, down gives 10:30 and up gives 10:00. With nothing selected, down
    // starts at the first time and up at the last. Past either end the time is undefined, so the
    // list opens without a pick.
    if (event.key === "ArrowDown") choose(times[activeIndex + 1], true);
    else if (event.key === "ArrowUp")
      choose(
        times.findLast((time) => time < (current ?? MINUTES_PER_DAY)),
        true,
      );
    else if (isOpen && (event.key === "Enter" || event.key === "Escape")) close();
    else return;
    // Reached only by keys used here. Enter and Escape pass through while the list is closed, so
    // they keep their usual effect on the form around it.
    event.preventDefault();
    event.stopPropagation();
  }

  const list = (
    <ChoiceList
      id={listId}
      label={timeCaption}
      header={<ListRemark>{timeCaption}</ListRemark>}
      lines={times.map(formatTimeOfDay)}
      activeIndex={activeIndex}
      onChoose={(index) => choose(times[index])}
    />
  );

  return (
    <Popover isBlock anchor={popperPlacement} isVisible={isOpen} content={list}>
      <Input
        {...inputProps}
        {...comboboxProps(listId, isOpen, activeIndex)}
        value={text}
        errorMessage={errorMessage}
        // Limits bind what is typed; whether the given time is still acceptable is for the caller to say.
        validators={[{ method: (typed) => (draft === undefined ? parseTimeOfDay(typed) : allowedTime(typed)) !== undefined }]}
        onChange={type}
        onClick={() => setIsOpen(true)}
        onKeyDown={handleKey}
        onBlur={close}
      />
    </Popover>
  );
}
