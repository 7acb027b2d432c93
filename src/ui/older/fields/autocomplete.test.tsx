/*
 * Exercises the suggestion field and the address field through what a user sees and what the
 * surrounding form holds. The address tests go through a fake service whose answers can be refused
 * or held back, which lets them fix the order in which typing, choosing, submitting and the
 * arrival of details happen.
 */
import { Capacitor } from "@capacitor/core";
import { screen, waitFor } from "@testing-library/react";
import { expect, it, vi } from "vitest";
import { renderInLegacyForm } from "~test/legacyForm";
import { controlTime, passTime, renderInApp } from "~test/render";
import { service } from "~test/service";
import { LegacyForm } from "../form/LegacyForm";
import { AddressAutocomplete } from "./AddressAutocomplete";
import { LegacyAutocomplete } from "./LegacyAutocomplete";

/**
 * Each entry has a part in the filter cases: the second label is an element instead of a string,
 * and the third matches "pier" by its value alone.
 */
const sites = [
  { label: "Pier (north)", value: "p1" },
  { label: <i>Pier south</i>, value: "p2" },
  { label: "Boathouse", value: "pier-annex" },
];
const field = () => screen.getByRole("combobox");
/**
 * An absent list gives an empty array instead of an error, which the `minChars` case relies on.
 */
const lines = () => screen.queryAllByRole("option").map((line) => line.textContent);
/**
 * What comes with an address that is mere text, with no place details behind it.
 */
const UNVERIFIED = { geometry: null, id: null, isVerified: false };

// "(n" would be an invalid regular expression, so that row shows that typed text is matched
// literally. With case respected, "pier" misses both "Pier" labels and finds "pier-annex". Four
// typed characters stay below a `minChars` of 5, so nothing is listed.
it.each([
  { props: {}, typed: "pier", listed: ["Pier (north)", "Pier south", "Boathouse"] },
  { props: {}, typed: "(n", listed: ["Pier (north)"] },
  { props: { filterOnLabelOnly: true }, typed: "pier", listed: ["Pier (north)", "Pier south"] },
  { props: { filterOnValueOnly: true }, typed: "Pier", listed: ["Boathouse"] },
  { props: { isCaseSensitive: true }, typed: "pier", listed: ["Boathouse"] },
  { props: { maxSuggestions: 1 }, typed: "pier", listed: ["Pier (north)"] },
  { props: { minChars: 5 }, typed: "pier", listed: [] },
])("with $props, $typed lists $listed", async ({ props, typed, listed }) => {
  const { user } = renderInLegacyForm(<LegacyAutocomplete suggestions={sites} {...props} />);
  await user.type(field(), typed);
  expect(lines()).toEqual(listed);
});

// Without `forceSuggestion`, free text is a valid value.
it("keeps with Enter a text for which nothing is suggested", async () => {
  const { user, form } = renderInLegacyForm(<LegacyAutocomplete name="site" suggestions={sites} />);
  await user.type(field(), "26 Cedar Lane{Enter}");
  expect(form().values).toEqual({ site: "26 Cedar Lane" });
});

it("lists three lines in the iOS shell", async () => {
  const { user } = renderInLegacyForm(<LegacyAutocomplete suggestions={["a1", "a2", "a3", "a4"]} />);
  // Mocked after the render, so the limit has to follow from the platform as it is read later. All
  // four suggestions contain "a", hence three lines mean a cut and not a filter.
  vi.spyOn(Capacitor, "isNativePlatform").mockReturnValue(true);
  vi.spyOn(Capacitor, "getPlatform").mockReturnValue("ios");
  await user.type(field(), "a");
  expect(lines()).toHaveLength(3);
});

it("completes its form by a choice, and brings the last good value back", async () => {
  const onSelect = vi.fn();
  const { user, form } = renderInLegacyForm(
    <LegacyAutocomplete name="site" required forceSuggestion showHint itemDescription="site" suggestions={sites} onSelect={onSelect} />,
  );
  await user.type(field(), "pier");
  // The matching part of a label is set in bold. `getByText` fails on two matches, so the label
  // that is an element isn't marked in the same way.
  expect(screen.getByText("Pier").tagName).toBe("B");
  // Matching text isn't a choice yet: with `forceSuggestion` the form waits for a listed entry.
  expect(form().isComplete).toBe(false);
  // One step down reaches the second entry, so the first was already active.
  await user.keyboard("{ArrowDown}{Enter}");
  expect(onSelect.mock.calls).toEqual([["p2"]]);
  expect(form()).toEqual({ values: { site: "p2" }, isComplete: true });

  // The text becomes "Pier south?", which matches nothing. Escape restores the label of the last
  // choice; below, a click elsewhere leaves the form with its value, "p2".
  await user.type(field(), "?");
  expect(screen.getByRole("status")).toHaveTextContent("We could not find Pier south?Make sure your site is spelled correctly.");
  await user.keyboard("{Escape}");
  expect(field()).toHaveValue("Pier south");

  await user.type(field(), "?");
  await user.click(document.body);
  expect(form()).toEqual({ values: { site: "p2" }, isComplete: true });
});

it.each([
  { shouldSetFullAddress: true, address: "120 Main Street, Charlotte, NC 28202, United States" },
  { shouldSetFullAddress: false, address: "120 Main Street" },
])("resolves a chosen place to $address", async ({ shouldSetFullAddress, address }) => {
  controlTime();
  const onChange = vi.fn();
  const { user, form } = renderInLegacyForm(
    <AddressAutocomplete name="address" shouldSetFullAddress={shouldSetFullAddress} onChange={onChange} />,
  );
  await user.type(field(), "120");
  await passTime(300);
  // Three keystrokes give one call, made after a pause in typing.
  expect(onChange.mock.calls).toEqual([["120", UNVERIFIED]]);

  await user.click(await screen.findByRole("option"));
  await waitFor(() => expect(form().values).toEqual({ address }));
  // Leaving the field and waiting out the pause once more must not report the address again as
  // unverified text.
  await user.tab();
  await passTime(300);
  expect(field()).toHaveValue(address);
  expect(onChange).toHaveBeenLastCalledWith(
    address,
    expect.objectContaining({ isVerified: true, geometry: { lat: 35.2332468, lng: -80.8478642 } }),
  );
});

// A failed request still ends in a selection, so the caller gets the text of the chosen line and
// can tell by the second argument that it wasn't resolved.
it("hands over the description, unverified, when the details fail", async () => {
  service.refuse("GET /outside/places/details");
  const onSelect = vi.fn();
  const { user } = renderInLegacyForm(<AddressAutocomplete onSelect={onSelect} />);
  await user.type(field(), "Harbour");
  await user.click(await screen.findByRole("option"));
  await waitFor(() => expect(onSelect).toHaveBeenCalledWith(expect.stringMatching(/^Harbour Marina, 7 Dockside/), UNVERIFIED));
});

it("drops the details of a place that was typed over meanwhile", async () => {
  const release = service.hold("GET /outside/places/details");
  const onSelect = vi.fn();
  const { user } = renderInLegacyForm(<AddressAutocomplete onSelect={onSelect} />);
  await user.type(field(), "Harbour");
  await user.click(await screen.findByRole("option"));
  await user.clear(field());
  await user.type(field(), "Elm");
  release();
  // Waiting for the new suggestion gives the released answer time to arrive; without it the two
  // checks below could pass too early.
  await screen.findByRole("option", { name: /33 Elm Court/ });
  expect(field()).toHaveValue("Elm");
  expect(onSelect).not.toHaveBeenCalled();
});

it("submits the chosen place, not what stood for it while its details were on their way", async () => {
  const release = service.hold("GET /outside/places/details");
  const save = vi.fn();
  const { user } = renderInApp(
    <LegacyForm onSubmit={save}>
      <AddressAutocomplete name="address" />
      <button type="submit">Save</button>
    </LegacyForm>,
  );
  await user.type(field(), "Harbour");
  await user.click(await screen.findByRole("option"));
  // Submitted while the details are still held. The one expected call carries the resolved
  // address, so the form has to wait for it and not save the line's description first.
  await user.click(screen.getByText("Save"));
  release();
  await waitFor(() => expect(save.mock.calls).toEqual([[{ address: "7 Dockside Road, Charlotte, NC 28202, United States" }]]));
});
