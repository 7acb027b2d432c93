/*
 * Renders form controls inside `FormV2`, works them as a user would, and checks either what the
 * submit handler receives or what the control tells the user. Each case starts with `openForm`,
 * which returns the simulated user and `saved`; the latter presses Save and hands back the values
 * of the last submit. Cases that expect a refusal don't save but look at the description, the
 * invalid mark or the alert text. The list `channels`, with one disabled and one hidden entry,
 * serves the controls that offer a choice.
 */
import { fireEvent, screen, waitFor } from "@testing-library/react";
import dayjs from "dayjs";
import type { ReactNode } from "react";
import type { FieldValues } from "react-hook-form";
import { expect, it, vi } from "vitest";
import { renderInApp } from "~test/render";
import { formatMacAddress } from "../fields/useInputFormatMacAddress";
import { FormDatePicker } from "./FormDatePicker";
import { FormField } from "./FormField";
import { FormPasswordConfirmation } from "./FormPasswordConfirmation";
import { FormTimePicker } from "./FormTimePicker";
import { FormToggleButtons } from "./FormToggleButtons";
import { FormV2 } from "./FormV2";

/**
 * Without `defaultValues` the form starts from an empty object, so that a field shows and submits
 * its own empty value.
 */
function openForm(fields: ReactNode, defaultValues: FieldValues = {}) {
  const save = vi.fn();
  const { user } = renderInApp(
    <FormV2 defaultValues={defaultValues} onSuccess={save}>
      {fields}
      <button type="submit">Save</button>
    </FormV2>,
  );
  // The wait ends once `save` has been called at all, so this fits one successful submit per case:
  // a second use could return the first submit's values. If the form refuses, the wait fails the
  // test.
  async function saved() {
    await user.click(screen.getByText("Save"));
    await waitFor(() => expect(save).toHaveBeenCalled());
    return save.mock.lastCall?.[0];
  }
  return { user, saved };
}

/**
 * Rules run asynchronously, so the description is polled until it matches.
 */
const describes = (element: HTMLElement, text: string) => waitFor(() => expect(element).toHaveAccessibleDescription(text));

/**
 * The ids are numbers while the browser's select and radio values are texts: a saved 6 instead of
 * "6" proves that the option's own value was looked up.
 */
const channels = [
  { id: 1, label: "One" },
  { id: 6, label: "Six" },
  { id: 11, label: "Eleven", disabled: true },
  { id: 14, label: "Fourteen", hidden: true },
];

// Events are fired by hand here because a composition has to be held open: "ab" must stay as it is
// until `compositionEnd`, and only then become "AB".
it("rewrites a word only when a phone's keyboard has composed it", async () => {
  const { saved } = openForm(<FormField name="tag" label="Tag" transform={{ output: (text) => text.toUpperCase() }} />);
  const field = screen.getByLabelText("Tag");
  fireEvent.input(field, { target: { value: "ab" }, isComposing: true });
  expect(field).toHaveValue("ab");
  fireEvent.compositionEnd(field);
  expect(field).toHaveValue("AB");
  expect(await saved()).toEqual({ tag: "AB" });
});

// On its way to "1.05" the text passes "1.0", whose number is 1. Were the field redrawn from that
// number, the last key would give 15. The blanks around "Boat house" must survive too.
it.each([
  { props: {}, typed: " Boat house ", value: " Boat house " },
  { props: { type: "number" as const, validation: { valueAsNumber: true } }, typed: "1.05", value: 1.05 },
])("holds '$typed' as '$value'", async ({ props, typed, value }) => {
  const { user, saved } = openForm(<FormField name="field" label="Field" {...props} />);
  await user.type(screen.getByLabelText("Field"), typed);
  expect(await saved()).toEqual({ field: value });
});

// Nine characters against a limit of 8 stay in the password field and are refused whole. "12a" is
// typed into a plain text field, which lets the letter through, so the rule has to catch it.
it.each([
  {
    props: { type: "password" as const, slotProps: { htmlInput: { maxLength: 8 } } },
    typed: "123456789",
    text: "Must be at most 8 characters",
  },
  { props: { validation: { valueAsNumber: true } }, typed: "12a", text: "Enter a number" },
])("refuses $typed: $text", async ({ props, typed, text }) => {
  const { user } = openForm(<FormField name="field" label="Field" {...props} />);
  const field = screen.getByLabelText("Field");
  await user.type(field, typed);
  await describes(field, text);
  expect(field).toHaveValue(typed);
});

// The caret starts behind "0A". Backspace leaves "0", and the 7 must land right there to give
// "07"; a caret thrown to the end by the rewriting would put it into the last pair.
it("leaves the caret in its place when an address is corrected in the middle", async () => {
  const { user } = openForm(<FormField name="mac" label="MAC" transform={{ output: formatMacAddress }} />, { mac: "0A:1B:2C:3D:4E:5F" });
  await user.type(screen.getByLabelText("MAC"), "{Backspace}7", { initialSelectionStart: 2, initialSelectionEnd: 2 });
  expect(screen.getByLabelText("MAC")).toHaveValue("07:1B:2C:3D:4E:5F");
});

// "USA" is one character over the limit of 2. A single Backspace gives "US", and the helper text
// has to return without a submit.
it("reads out the failing rule's message in place of the helper text", async () => {
  const validation = { maxLength: { value: 2, message: "Too long" } };
  const { user } = openForm(<FormField name="code" label="Code" helperText="Two letters" validation={validation} />);
  const field = screen.getByLabelText("Code");
  await user.type(field, "USA");
  await describes(field, "Too long");
  expect(field).toBeInvalid();
  await user.keyboard("{Backspace}");
  await describes(field, "Two letters");
});

// The `required` prop comes with a message and also refuses blanks alone, whereas
// `validation.required: true` has no text of its own: the emptied field is marked invalid and says
// nothing. In the last row `parseError` supplies the words for a pattern without a message.
it.each([
  { props: { required: true }, typed: "a{Backspace}", text: "This field is required" },
  { props: { required: true }, typed: "  ", text: "This field is required" },
  { props: { validation: { required: true } }, typed: "a{Backspace}", text: "" },
  { props: { type: "email" as const }, typed: "ada@", text: "Please enter a valid email address" },
  { props: { validation: { pattern: /\d/ }, parseError: () => "This is invalid" }, typed: "a", text: "This is invalid" },
])("a field with $props says '$text'", async ({ props, typed, text }) => {
  const { user } = openForm(<FormField name="field" {...props} />);
  await user.type(screen.getByRole("textbox"), typed);
  await waitFor(() => expect(screen.getByRole("textbox")).toHaveAttribute("aria-invalid", "true"));
  // A missing alert counts as "", which is what the row without a message expects.
  expect(screen.queryByRole("alert")?.textContent ?? "").toBe(text);
});

it("puts each control's value into the form in its own type", async () => {
  const bands = [
    { code: true, title: "Both" },
    { code: false, title: "Single" },
  ];
  const { user, saved } = openForm(
    <>
      <FormField name="untouched" />
      <FormField name="radio[0].mtu" label="MTU" type="number" validation={{ valueAsNumber: true }} />
      <FormField name="channel" label="Channel" select options={channels} />
      <FormField name="dual" type="radio" row options={bands} valueKey="code" labelKey="title" />
      <FormField name="mode" type="radio" label="DHCP" value="dhcp" />
      <FormField name="mode" type="radio" label="Static" value="static" />
      <FormField name="mesh" type="switch" label="Mesh" />
      <FormField name="guarded" type="switch" label="Guarded" onChange={() => {}} />
      <FormField name="hidden" type="checkbox" label="Hidden" />
      <FormToggleButtons name="days" options={channels} keepOneChosen />
    </>,
    { mode: "dhcp", hidden: true, days: [1] },
  );
  // Each control is worked once, apart from `untouched`, which has to be submitted as "" all the
  // same.
  await user.type(screen.getByLabelText("MTU"), "1500");
  await user.selectOptions(screen.getByLabelText("Channel"), "Six");
  for (const label of ["Single", "Static", "Mesh", "Guarded", "Hidden"]) await user.click(screen.getByLabelText(label));
  // The list goes from [1] to [1, 6], then to [6]. The third press would empty it, which
  // `keepOneChosen` prevents, so 6 stays.
  for (const name of ["Six", "One", "Six"]) await user.click(screen.getByRole("button", { name }));

  // The name `radio[0].mtu` comes out as a list inside an object. `guarded` was clicked like
  // `mesh` but stays false, because its own `onChange` replaces the update.
  expect(await saved()).toEqual({
    untouched: "",
    radio: [{ mtu: 1500 }],
    channel: 6,
    dual: false,
    mode: "static",
    mesh: true,
    guarded: false,
    hidden: false,
    days: [6],
  });
});

// Left to itself, a browser's select shows its first option when none matches, which would look as
// if channel 1 had been chosen.
it("shows no choice in the browser's list while the form holds none", () => {
  openForm(<FormField name="channel" label="Channel" select options={channels} />);
  expect(screen.getByLabelText("Channel")).toHaveValue("");
});

it("offers no hidden option in a menu, and takes several values", async () => {
  const { user, saved } = openForm(<FormField name="channels" label="Channels" type="select" multiple options={channels} />);
  await user.click(screen.getByRole("combobox"));
  // The hidden option is absent, while the disabled one is still listed and only marked.
  expect(screen.getAllByRole("option").map((option) => option.textContent)).toEqual(["One", "Six", "Eleven"]);
  expect(screen.getByText("Eleven")).toHaveAttribute("aria-disabled", "true");
  await user.click(screen.getByRole("option", { name: "Six" }));
  await user.click(screen.getByRole("option", { name: "One" }));
  // A menu that takes several values stays open after a choice, so it is closed before Save is
  // pressed.
  await user.keyboard("{Escape}");
  // The values stand in the order in which they were chosen, not in that of the options.
  expect(await saved()).toEqual({ channels: [6, 1] });
});

// Only 1 and 6 are on offer, so the stored 5 has no label and is shown as its own text. Choosing
// "One" replaces a single 5 but extends the list [5, 6] to [5, 6, 1].
it.each([
  { kind: "one value", multiple: false, stored: 5, shown: "5", chosen: 1 },
  { kind: "a list", multiple: true, stored: [5, 6], shown: "Six, 5", chosen: [5, 6, 1] },
])("shows $kind of which not all is on offer, and keeps it", async ({ multiple, stored, shown, chosen }) => {
  const { user, saved } = openForm(<FormField name="channel" type="select" {...{ multiple }} options={channels.slice(0, 2)} />, {
    channel: stored,
  });
  expect(screen.getByRole("combobox")).toHaveTextContent(shown);
  await user.click(screen.getByRole("combobox"));
  await user.click(screen.getByRole("option", { name: "One" }));
  if (multiple) await user.keyboard("{Escape}");
  expect(await saved()).toEqual({ channel: chosen });
});

it("unmasks a password on request, and checks its confirmation when either changes", async () => {
  const { user } = openForm(
    <>
      <FormField name="password" label="Password" type="password" />
      <FormPasswordConfirmation name="repeat" label="Confirm" passwordName="password" />
    </>,
  );
  const [password, repeat] = [screen.getByLabelText("Password"), screen.getByLabelText("Confirm")];
  await user.type(password, "tide");
  await user.type(repeat, "tides");
  await describes(repeat, "Passwords do not match");
  // Only the first field is edited here, to "tides"; the complaint below the second one has to go
  // without a touch.
  await user.type(password, "s");
  await waitFor(() => expect(repeat).toHaveAttribute("aria-invalid", "false"));

  expect(password).toHaveAttribute("type", "password");
  await user.click(screen.getAllByTestId("visibilityIcon")[0] as HTMLElement);
  expect(password).toHaveAttribute("type", "text");
});

it("refuses a typed date before the least one, and takes a time without waiting for the field to be left", async () => {
  const { user, saved } = openForm(
    <>
      <FormDatePicker name="date" label="Date" minDate={dayjs("2030-05-10")} />
      <FormTimePicker name="time" label="Time" />
    </>,
    { date: dayjs("2030-05-20"), time: "18:30" },
  );
  await user.click(screen.getByRole("spinbutton", { name: "Day" }));
  // The ninth lies one day before `minDate`. It can be typed nevertheless, and the field has to
  // say why it is refused.
  await user.keyboard("09");
  await screen.findByText("The earliest date is 05/10/2030");
  await user.click(screen.getByText("Save"));
  // The refused submit moves the focus to the first section of the picker, which is the month.
  await waitFor(() => expect(screen.getByRole("spinbutton", { name: "Month" })).toHaveFocus());
  await user.click(screen.getByRole("spinbutton", { name: "Day" }));
  await user.keyboard("10");
  await user.click(screen.getByRole("spinbutton", { name: "Minutes" }));
  await user.keyboard("45");

  // No "OK" was pressed in the time picker, yet the form already holds "18:45".
  const { date, time } = await saved();
  expect([date.format("YYYY-MM-DD"), time]).toEqual(["2030-05-10", "18:45"]);
});

// Delete empties the day section alone, so month and year remain and the field is neither empty
// nor a date. Typing 10 makes it whole again; selecting all sections and deleting them empties it.
it.each([
  { by: "completing", keys: "10", date: "2030-05-10" },
  { by: "clearing", keys: "{Control>}a{/Control}{Delete}", date: undefined },
])("refuses a date that has lost its day until $by it", async ({ keys, date }) => {
  const { user, saved } = openForm(<FormDatePicker name="date" label="Date" />, { date: dayjs("2030-05-20") });
  await user.click(screen.getByRole("spinbutton", { name: "Day" }));
  await user.keyboard("{Delete}");
  await user.click(screen.getByText("Save"));
  await screen.findByText("Please complete this field or clear it");
  expect(screen.getByRole("spinbutton", { name: "Year" })).toHaveTextContent("2030");

  await user.click(screen.getByRole("spinbutton", { name: "Day" }));
  await user.keyboard(keys);
  // A cleared field gives no date to format, so the optional call yields undefined, as the second
  // row expects.
  expect((await saved()).date?.format("YYYY-MM-DD")).toBe(date);
});

// The dotted part of the address rule may occur zero times, so "ops@intranet" passes while "ada@"
// above fails.
it("takes an e-mail address at a host without a dot", async () => {
  const { user, saved } = openForm(<FormField name="email" type="email" />);
  await user.type(screen.getByRole("textbox"), "ops@intranet");
  expect(await saved()).toEqual({ email: "ops@intranet" });
});
