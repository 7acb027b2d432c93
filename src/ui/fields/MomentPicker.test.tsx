/*
 * Drives the picker by typing, by calendar and by emptying a part, and checks which callbacks fire
 * with which moment. `openPicker` returns the user and one log shared by both callbacks, so the
 * order between them is checked too.
 */
import { screen } from "@testing-library/react";
import dayjs, { type Dayjs } from "dayjs";
import { expect, it } from "vitest";
import { renderInApp } from "~test/render";
import { MomentPicker } from "./MomentPicker";

function openPicker() {
  const heard: string[] = [];
  const hear = (what: string) => (moment: Dayjs) => heard.push(`${what} ${moment.format("MM/DD HH:mm")}`);
  const { user } = renderInApp(
    <MomentPicker kind="datetime" label="Start" value={dayjs("2026-03-04T05:06")} onChange={hear("changed")} onAccept={hear("accepted")} />,
  );
  return { user, heard };
}

it("reports each typed change, and accepts once the field is left", async () => {
  const { user, heard } = openPicker();
  await user.click(screen.getByRole("spinbutton", { name: "Day" }));
  await user.keyboard("17");
  await user.click(screen.getByRole("spinbutton", { name: "Minutes" }));
  // The first digit already makes a whole date, so "1" reports day 01 before "17" is complete.
  // Going on to the minutes stays inside the field and accepts nothing.
  expect(heard).toEqual(["changed 03/01 05:06", "changed 03/17 05:06"]);
  await user.click(document.body);
  expect(heard.slice(2)).toEqual(["accepted 03/17 05:06"]);
});

it("accepts a day from the calendar only with OK", async () => {
  const { user, heard } = openPicker();
  await user.click(screen.getByRole("button", { name: /Choose date/ }));
  await user.click(await screen.findByRole("gridcell", { name: "20" }));
  expect(heard).toEqual(["changed 03/20 05:06"]);
  await user.click(screen.getByRole("button", { name: "OK" }));
  expect(heard.slice(1)).toEqual(["accepted 03/20 05:06"]);
});

it("reports nothing for an emptied part, and shows the value again", async () => {
  const { user, heard } = openPicker();
  await user.click(screen.getByRole("spinbutton", { name: "Day" }));
  await user.keyboard("{Delete}");
  await user.click(document.body);
  expect(heard).toEqual([]);
  // The draft without a day is dropped on leaving, so the unchanged `value` shows again.
  expect(screen.getByRole("spinbutton", { name: "Day" })).toHaveTextContent("04");
});
