/*
 * Presses cards by their titles, first in a group that keeps its choice in a form, then in one
 * whose caller holds the value. Both cases share the same two cards.
 */
import { screen, waitFor } from "@testing-library/react";
import { expect, it, vi } from "vitest";
import { FormV2 } from "~/ui/form/FormV2";
import { renderInApp } from "~test/render";
import { SelectCard } from "./SelectCard";
import { SelectCardGroup } from "./SelectCardGroup";

/**
 * The cards' values are "N" and "Wide": the first has a `value`, the second takes its title.
 */
const cards = [<SelectCard key="n" title="Narrow" value="N" />, <SelectCard key="w" title="Wide" valueKey="title" />];

// The checkbox clicks go from ["Wide"] to ["Wide", "N"] and, as the second click on Wide removes
// it, end at ["N"].
it.each([
  { selectType: "radio", clicks: ["Narrow", "Wide"], range: "Wide" },
  { selectType: "checkbox", clicks: ["Wide", "Narrow", "Wide"], range: ["N"] },
] as const)("a required $selectType group submits only once a card is chosen", async ({ selectType, clicks, range }) => {
  const saved = vi.fn();
  const { user } = renderInApp(
    <FormV2 onSuccess={saved}>
      <SelectCardGroup name="range" selectType={selectType} required>
        {cards}
      </SelectCardGroup>
      <button type="submit">Save</button>
    </FormV2>,
  );
  await user.click(screen.getByText("Save"));
  expect(await screen.findByText("This field is required")).toBeVisible();
  await waitFor(() => expect(screen.getByLabelText("Narrow")).toHaveFocus());
  for (const title of clicks) await user.click(screen.getByText(title));
  await user.click(screen.getByText("Save"));
  // Exactly one call, so the refused first submit saved nothing.
  await waitFor(() => expect(saved.mock.calls).toEqual([[{ range }]]));
  expect(screen.getByLabelText("Wide")).toHaveAttribute("id", "range-1");
});

it.each([
  { disabled: false, heard: [["Wide"]] },
  { disabled: true, heard: [] },
])("works without a form (disabled: $disabled)", async ({ disabled, heard }) => {
  const changed = vi.fn();
  const { user } = renderInApp(
    <SelectCardGroup name="range" selectType="radio" value="N" onChange={changed} disabled={disabled}>
      {cards}
    </SelectCardGroup>,
  );
  // The test never passes a new `value` back, so only the callback tells of the click.
  expect(screen.getByLabelText("Narrow")).toBeChecked();
  await user.click(screen.getByText("Wide"));
  expect(changed.mock.calls).toEqual(heard);
});
