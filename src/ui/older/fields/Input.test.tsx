/*
 * Tests the text field and the phone and search fields, mostly through what a user sees and what
 * the form holds. `form()` gives the current values and whether the form is complete, so each test
 * can tell a reported failure from a shown one.
 */
import { screen } from "@testing-library/react";
import { use, useState } from "react";
import { expect, it, vi } from "vitest";
import { renderInLegacyForm } from "~test/legacyForm";
import { renderInApp } from "~test/render";
import { isIpv4, isUniqueInForm } from "../../validators/validators";
import { LegacyFormContext } from "../form/LegacyFormContext";
import { Input } from "./Input";
import { IntlTelInput } from "./IntlTelInput";
import { LegacySearchInput } from "./LegacySearchInput";

const ipRule = { method: isIpv4, message: "Not an address" };

// An unfinished "10.0" makes no alert until the tab key leaves the field. From then on each change
// is judged in sight.
it("shows the first failure once the field was left, and completes the form when mended", async () => {
  const laterRule = vi.fn((_text: string) => true);
  const { user, form } = renderInLegacyForm(<Input name="ip" label="Gateway" required validators={[ipRule, { method: laterRule }]} />);
  const field = screen.getByLabelText("Gateway");
  expect(form()).toEqual({ values: { ip: "" }, isComplete: false });

  await user.type(field, "10.0");
  expect(screen.queryByRole("alert")).toBeNull();
  await user.tab();
  expect(field).toHaveAccessibleDescription("Not an address");
  // Once the first rule fails, the next one is not asked. Calls with an empty text are filtered
  // out, since the claim concerns the typed text.
  expect(laterRule.mock.calls.filter(([text]) => text)).toEqual([]);

  await user.clear(field);
  expect(field).toHaveAccessibleDescription("Gateway is a required field.");
  await user.type(field, "10.0.0.1");
  expect(screen.queryByRole("alert")).toBeNull();
  expect(form()).toEqual({ values: { ip: "10.0.0.1" }, isComplete: true });
});

// Being incomplete and showing an error are separate: a required search field holds the form back
// without a message, and `noErrorMessage` hides the line while `showError` still makes the field
// incomplete. A disabled field counts as complete even when required.
it.each([
  { props: {}, isComplete: true, error: undefined },
  { props: { required: true, disabled: true }, isComplete: true, error: undefined },
  { props: { required: true, showValidation: true }, isComplete: false, error: "This is a required field." },
  { props: { required: true, showValidation: true, type: "search" }, isComplete: false, error: undefined },
  { props: { showError: true, errorMessage: "Taken" }, isComplete: false, error: "Taken" },
  { props: { showError: true, noErrorMessage: true }, isComplete: false, error: undefined },
])("starts with $props as complete: $isComplete, error: $error", ({ props, isComplete, error }) => {
  const { form } = renderInLegacyForm(<Input name="field" {...props} />);
  expect(form().isComplete).toBe(isComplete);
  // Without an alert the optional chaining gives undefined, which is what the rows without an
  // error expect.
  expect(screen.queryByRole("alert")?.textContent).toBe(error);
});

// Outer blanks stay in the value, yet two blanks alone do not satisfy `required`. The password has
// nine characters against a limit of eight: all nine are kept and the field is refused, not cut.
it.each([
  { props: {}, typed: " Boat house ", isComplete: true },
  { props: { type: "password", maxLength: 8 }, typed: "123456789", error: "Must be at most 8 characters" },
  { props: {}, typed: "  ", error: "Field is a required field." },
])("holds '$typed' as typed", async ({ props, typed, isComplete = false, error }) => {
  const { user, form } = renderInLegacyForm(<Input name="field" label="Field" required {...props} />);
  const field = screen.getByLabelText("Field");
  await user.type(field, typed);
  expect(form()).toEqual({ values: { field: typed }, isComplete });
  await user.tab();
  if (error) expect(field).toHaveAccessibleDescription(error);
});

/**
 * Builds a new rules array at each drawing, so a field that reported for every new array would
 * redraw without end.
 */
function Host() {
  // Reading the form redraws this component, and its inline rules, whenever a field reports.
  use(LegacyFormContext);
  const [value, setValue] = useState<string | undefined>("nas");
  return (
    <>
      {value && <Input name="host" value={value} validators={[ipRule]} />}
      <input type="button" value="Mend" onClick={() => setValue("10.0.0.2")} />
      <input type="button" value="Remove" onClick={() => setValue(undefined)} />
    </>
  );
}

// "nas" fails the address rule from the start. Mending it from outside must reach the form without
// any typing, and unmounting the field must take its value out.
it("follows a bound value, and leaves the form when it goes", async () => {
  const { user, form } = renderInLegacyForm(<Host />);
  expect(form().isComplete).toBe(false);
  await user.click(screen.getByText("Mend"));
  expect(form()).toEqual({ values: { host: "10.0.0.2" }, isComplete: true });
  await user.click(screen.getByText("Remove"));
  expect(form().values).toEqual({});
});

// Typing "0" after "8" makes "80", the text of field `a`. The check must see the new text: against
// the old "8" the form would still count as complete.
it("gives checks the form with the new text in it", async () => {
  const validators = [{ method: isUniqueInForm }];
  const { user, form } = renderInLegacyForm(
    <>
      <Input name="a" defaultValue="80" />
      <Input name="b" label="Port" defaultValue="8" validators={validators} />
    </>,
  );
  expect(form().isComplete).toBe(true);
  await user.type(screen.getByLabelText("Port"), "0");
  expect(form().isComplete).toBe(false);
});

// The first text is told at mount, before any typing. The two tabs enter and leave the field, so
// the later "x" shows its error at once.
it("validates outside a form, and tells its first text", async () => {
  const onChange = vi.fn();
  const { user } = renderInApp(<Input label="Gateway" defaultValue="10.0.0.1" validators={[ipRule]} onChange={onChange} />);
  expect(onChange).toHaveBeenCalledWith("10.0.0.1");
  await user.tab();
  await user.tab();
  expect(screen.queryByRole("alert")).toBeNull();
  await user.type(screen.getByLabelText("Gateway"), "x");
  expect(screen.getByRole("alert")).toHaveTextContent("Not an address");
});

// The button's label names what a click will do, so it changes together with the input's type.
it("shows and hides a password", async () => {
  const { user } = renderInApp(<Input label="Password" type="password" hasShowPassword />);
  await user.click(screen.getByLabelText("Show password"));
  expect(screen.getByLabelText("Password")).toHaveAttribute("type", "text");
  await user.click(screen.getByLabelText("Hide password"));
  expect(screen.getByLabelText("Password")).toHaveAttribute("type", "password");
});

// Enter in a form's single text field submits the form even without a submit button, so the search
// field has to prevent that itself.
it("submits no form round a search at Enter", async () => {
  const submit = vi.fn((event) => event.preventDefault());
  const { user } = renderInApp(
    <form onSubmit={submit}>
      <LegacySearchInput placeholder="Search" />
    </form>,
  );
  await user.type(screen.getByRole("searchbox"), "a{Enter}");
  expect(submit).not.toHaveBeenCalled();
});

// Unlike `Input`, the search does not tell its first text: the list of calls starts with the typed
// "a". Clearing reports an empty text and puts the focus back.
it("clears a search, which reports changes only", async () => {
  const onChange = vi.fn();
  const { user } = renderInApp(<LegacySearchInput placeholder="Search" onChange={onChange} />);
  expect(screen.queryByLabelText("Clear")).toBeNull();
  await user.type(screen.getByRole("searchbox"), "a");
  await user.click(screen.getByLabelText("Clear"));
  expect(screen.getByRole("searchbox")).toHaveFocus();
  expect(onChange.mock.calls).toEqual([["a"], [""]]);
});

// The form holds the full number under the field's name and the visible text under a second one. A
// typed country code moves into the country: "+442079460958" leaves "2079460958" in the field,
// while a national number keeps its punctuation.
it.each([
  { stored: "", typed: "(704) 555-0123", phone: "+17045550123", text: "(704) 555-0123", isComplete: true },
  { stored: "", typed: "555", phone: "+1555", text: "555", isComplete: false },
  { stored: "", typed: "+442079460958", phone: "+442079460958", text: "2079460958", isComplete: true },
  // What an empty field submits comes back as the stored number.
  { stored: "+1", typed: "7045550123", phone: "+17045550123", text: "7045550123", isComplete: true },
])("a phone field holding '$stored' stores $typed as $phone", async ({ stored, typed, phone, text, isComplete }) => {
  const { user, form } = renderInLegacyForm(<IntlTelInput name="phone" label="Phone" defaultValue={stored} />);
  await user.type(screen.getByLabelText("Phone"), typed);
  expect(form()).toEqual({ values: { phone, _intltelinput_phone: text }, isComplete });
});

// The same text is incomplete as a United States number and complete as a British one. The stored
// number loses the leading 0, but the visible text keeps it.
it("checks a phone number again for another country, and drops its trunk prefix", async () => {
  const { user, form } = renderInLegacyForm(<IntlTelInput name="phone" label="Phone" defaultValue="020 7946 0958" />);
  expect(form().isComplete).toBe(false);
  await user.click(screen.getByLabelText("Country: United States +1"));
  await user.click(screen.getByText("United Kingdom +44"));
  expect(form()).toEqual({ values: { phone: "+442079460958", _intltelinput_phone: "020 7946 0958" }, isComplete: true });
});

// Six backspaces cut 2079460958 to 2079, too short for a phone number. The empty `validators`
// replaces the built-in check, so the form is complete all the same.
it("splits a stored phone number, and leaves its check to given validators", async () => {
  const { user, form } = renderInLegacyForm(<IntlTelInput name="phone" label="Phone" defaultValue="+442079460958" validators={[]} />);
  expect(screen.getByLabelText("Country: United Kingdom +44")).toBeVisible();
  await user.type(screen.getByLabelText("Phone"), "{Backspace>6/}");
  expect(form()).toMatchObject({ values: { phone: "+442079" }, isComplete: true });
});
