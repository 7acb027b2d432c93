/*
 * Covers the controls that offer a choice: boxes, radios, selects, filters and a time field. Most
 * tests render a control in a form and compare two things after each step, the values it would
 * submit and whether it counts as complete. Several use 0 as a name or value, which a check for
 * truthiness would mistake for nothing.
 */
import { screen } from "@testing-library/react";
import dayjs from "dayjs";
import { useState } from "react";
import { expect, it, vi } from "vitest";
import { renderInLegacyForm } from "~test/legacyForm";
import { renderInApp } from "~test/render";
import { IconCheckbox } from "./IconCheckbox";
import { LegacyCheckbox } from "./LegacyCheckbox";
import { LegacyDropdown } from "./LegacyDropdown";
import { LegacyRadio } from "./LegacyRadio";
import { LegacySegmentedChoice } from "./LegacySegmentedChoice";
import { LegacyOption, LegacySelect } from "./LegacySelect";
import { LegacyTimePicker } from "./LegacyTimePicker";
import { parseTimeOfDay } from "./timeOfDay";

it.each([
  { kind: "checkbox", box: <LegacyCheckbox name="terms" required defaultChecked /> },
  { kind: "icon checkbox", box: <IconCheckbox name="terms" required defaultChecked checkedIcon="check" uncheckedIcon="search" /> },
])("a required $kind is complete while checked", async ({ box }) => {
  const { user, form } = renderInLegacyForm(box);
  expect(form()).toEqual({ values: { terms: true }, isComplete: true });
  await user.click(screen.getByRole("checkbox"));
  // An unchecked box still submits `false`; it is the completeness that tells it from a checked
  // one.
  expect(form()).toEqual({ values: { terms: false }, isComplete: false });
});

/**
 * The same three radios in two modes: bound, where the state decides which is checked, and
 * unbound, where 30 is just the start. `setDelay` takes a number, so `onChange` has to hand over
 * the value as it was given.
 */
function Delays({ isBound }: { isBound: boolean }) {
  const [delay, setDelay] = useState(30);
  return [0, 30, 60].map((seconds) => (
    <LegacyRadio
      key={seconds}
      name="delay"
      label={`${seconds} s`}
      value={seconds}
      onChange={setDelay}
      {...(isBound ? { checked: seconds === delay } : { defaultChecked: seconds === 30 })}
    />
  ));
}

it.each([{ isBound: false }, { isBound: true }])("radios submit the checked value as it is (bound: $isBound)", async ({ isBound }) => {
  const { user, form } = renderInLegacyForm(<Delays isBound={isBound} />);
  expect(form().values).toEqual({ delay: 30 });
  // Starts away from the preset 30 and comes back to it last, so that every click changes the
  // choice. `toEqual` tells 30 from "30", so a value turned into text would fail.
  for (const delay of [0, 60, 30]) {
    await user.click(screen.getByLabelText(`${delay} s`));
    expect(form().values).toEqual({ delay });
  }
});

it("completes a required select only by one of its options", async () => {
  // Name and value are both 0, and choosing "Never" must still fill the field and complete the
  // form.
  const { user, form } = renderInLegacyForm(
    <LegacySelect name={0} label="Level" required>
      <LegacyOption value={0}>Never</LegacyOption>
      <LegacyOption value={50} disabled>
        Half
      </LegacyOption>
    </LegacySelect>,
  );
  expect(form().isComplete).toBe(false);
  await user.click(screen.getByRole("combobox", { name: /Level/ }));
  expect(screen.getByRole("option", { name: "Half" })).toHaveAttribute("aria-disabled", "true");
  await user.click(screen.getByText("Never"));
  expect(form()).toEqual({ values: { 0: 0 }, isComplete: true });
});

/**
 * The button takes 50 off the offer while the select stays mounted, so a value that was on offer
 * can vanish under it.
 */
function Levels({ preset }: { preset: number }) {
  const [levels, setLevels] = useState([25, 50]);
  return (
    <>
      <LegacySelect name="level" required defaultValue={preset} getItemList={() => levels.map((value) => ({ name: `${value}%`, value }))} />
      <button type="button" onClick={() => setLevels([25])}>
        Change offer
      </button>
    </>
  );
}

// 75 is on neither offer, so it is shown as the bare number and survives the change. 50 was
// offered and then withdrawn, which leaves the required field incomplete.
it.each([
  { preset: 75, shown: "75", isKept: true },
  { preset: 50, shown: "50%", isKept: false },
])("keeps the stored $shown when the offer changes: $isKept", async ({ preset, shown, isKept }) => {
  const { user, form } = renderInLegacyForm(<Levels preset={preset} />);
  expect(screen.getByRole("combobox")).toHaveTextContent(shown);
  await user.click(screen.getByText("Change offer"));
  expect(form().isComplete).toBe(isKept);
});

it("sums up several choices", async () => {
  const hosts = () => ["nas", "router"].map((name) => ({ name, value: name }));
  const { user, form } = renderInLegacyForm(
    <LegacySelect name="hosts" multiple pluralDescription="hosts" defaultValue={["nas"]} getItemList={hosts} />,
  );
  await user.click(screen.getByRole("combobox"));
  await user.click(screen.getByText("router"));
  // With two chosen, the field shows their number and `pluralDescription` instead of the names.
  expect(screen.getByText("2 hosts")).toBeVisible();
  expect(form().values).toEqual({ hosts: ["nas", "router"] });
});

it("reports a chosen filter", async () => {
  const choices = [
    { label: "Active", value: "enabled" },
    { label: "All", value: "all" },
  ];
  const onChange = vi.fn();
  const { user } = renderInApp(
    <>
      <LegacySegmentedChoice options={choices} defaultSelection="All" onChange={onChange} />
      <LegacyDropdown items={choices} defaultSelection="enabled" onChange={onChange} />
    </>,
  );
  // Already pressed, so this click reports nothing: the calls below start with the one for
  // "Active".
  await user.click(screen.getByRole("button", { name: "All", pressed: true }));
  await user.click(screen.getByRole("button", { name: "Active" }));
  await user.click(screen.getByRole("combobox", { name: "Filter" }));
  await user.click(screen.getByRole("option", { name: "All" }));
  expect(onChange.mock.calls).toEqual([[{ filter: "enabled" }], [{ filter: "all" }]]);
});

// Results are minutes since midnight: 12:30 pm is 12 * 60 + 30 = 750, and 7:05 p is 19 * 60 + 5 =
// 1145. Twelve AM is 0. With AM or PM the hour has to be 1 to 12, without it 0 to 23, so "13:00
// PM", "0:30 AM" and "24:00" give undefined.
it.each([
  ["12:00 AM", 0],
  ["12:30pm", 750],
  [" 7:05 p", 1145],
  ["23:59", 1439],
  ["13:00 PM", undefined],
  ["0:30 AM", undefined],
  ["24:00", undefined],
  ["7:60", undefined],
])("reads the time %s", (text, minutes) => expect(parseTimeOfDay(text)).toBe(minutes));

/**
 * A fixed day in UTC, so the expected times don't depend on the machine's time zone.
 */
const at = (hours: number, minutes = 0) => dayjs.utc("2030-01-05").hour(hours).minute(minutes);

/**
 * Keeps the time as the caller of the picker does and prints it in full, so a test can see that
 * the date is kept as well.
 */
function Pause() {
  const [time, setTime] = useState(at(21));
  return (
    <>
      <LegacyTimePicker name="pause" label="Pause" selected={time} onChange={setTime} minTime={at(20, 45)} maxTime={at(22)} />
      <output>{time.toISOString()}</output>
    </>
  );
}

it("picks a time from the list, by key or by typing, within its limits", async () => {
  const { user, form } = renderInLegacyForm(<Pause />);
  const field = screen.getByLabelText("Pause");
  await user.click(field);
  // The lower limit is 20:45, yet the list starts at 9:00 PM: it offers half hours within the
  // limits, the upper one included.
  expect(screen.getAllByRole("option").map((line) => line.textContent)).toEqual(["09:00 PM", "09:30 PM", "10:00 PM"]);
  await user.click(screen.getByText("10:00 PM"));
  await user.keyboard("{ArrowUp}");
  expect(field).toHaveValue("09:30 PM");

  await user.clear(field);
  // 20:15 is a readable time but lies before the lower limit, so it is refused like a wrong one.
  await user.type(field, "8:15 pm{Tab}");
  expect(field).toHaveAccessibleDescription("Please enter a valid time.");
  expect(form().isComplete).toBe(false);

  await user.clear(field);
  // Typing isn't bound to the half hours of the list. The form gets the text "09:17 PM", while
  // `onChange` gets a time on the same day.
  await user.type(field, "21:17{Tab}");
  expect(form()).toEqual({ values: { pause: "09:17 PM" }, isComplete: true });
  expect(screen.getByRole("status")).toHaveTextContent(at(21, 17).toISOString());
});
