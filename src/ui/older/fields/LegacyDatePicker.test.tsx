/*
 * Checks that typed and clicked days reach the caller with the time of day kept, and that days
 * before `now` are refused.
 */
import { fireEvent, screen } from "@testing-library/react";
import dayjs from "dayjs";
import { useState } from "react";
import { expect, it } from "vitest";
import { renderInLegacyForm } from "~test/legacyForm";
import { LegacyDatePicker } from "./LegacyDatePicker";

/**
 * Plays the parent that stores the date. `now` is 23:00 on May 9, later in the day than the
 * selected 19:30, so accepting "5/9/2030" proves that the limit compares whole days.
 */
function Sample() {
  const [date, setDate] = useState(dayjs.utc("2030-05-10T19:30"));
  return (
    <>
      <LegacyDatePicker name="day" label="Day" selected={date} now={dayjs.utc("2030-05-09T23:00")} onChange={setDate} />
      <output>{date.format("YYYY-MM-DD HH:mm:ss")}</output>
    </>
  );
}

// The last two rows keep May 10: May 8 lies before the limit, and June 31 does not exist.
it.each([
  ["5/9/2030", "2030-05-09", true],
  ["01/02/31", "2031-01-02", true],
  ["05/08/30", "2030-05-10", false],
  ["06/31/30", "2030-05-10", false],
])("typing %s gives %s at the same time of day", (value, day, isComplete) => {
  const { form } = renderInLegacyForm(<Sample />);
  fireEvent.change(screen.getByLabelText("Day"), { target: { value } });
  expect(screen.getByText(`${day} 19:30:00`)).toBeVisible();
  expect(form().isComplete).toBe(isComplete);
});

it("offers the days from the earliest on in a calendar", async () => {
  const { user } = renderInLegacyForm(<Sample />);
  await user.click(screen.getByLabelText("Day"));
  expect(screen.getByText("8")).toBeDisabled();
  await user.click(screen.getByText("21"));
  expect(screen.getByLabelText("Day")).toHaveValue("05/21/30");
  // Choosing a day has closed the calendar.
  expect(screen.queryByText("21")).toBeNull();
});
