/*
 * Puts form-bound fields into a small real form and changes that form from outside the field. One
 * button resets it to values without the field, the other lifts the field's required rule. The
 * tests then read the outcome from the DOM: what the control shows, or the validity text in the
 * output element.
 */
import { screen, waitFor } from "@testing-library/react";
import { type ReactNode, useState } from "react";
import { type FieldValues, useForm } from "react-hook-form";
import { describe, expect, it } from "vitest";
import { button } from "~test/buttons";
import { renderInApp } from "~test/render";
import { MultiSelectElement } from "../fields/multi-select/MultiSelectElement";
import { SelectCard } from "../fields/select-cards/SelectCard";
import { SelectCardGroup } from "../fields/select-cards/SelectCardGroup";
import { SwitchCard } from "../setting-rows/SwitchCard";
import { FormV2 } from "./FormV2";

type Draw = (required: boolean) => ReactNode;

function Form({ draw, defaultValues }: { draw: Draw; defaultValues?: FieldValues }) {
  // Without `defaultValues` the field starts from its own empty value, which a required field
  // reports as invalid.
  const form = useForm({ mode: "onChange", defaultValues });
  const [isRequired, setIsRequired] = useState(true);
  return (
    <FormV2 formContext={form}>
      {draw(isRequired)}
      <button type="button" onClick={() => form.reset({ other: "" })}>
        Reset
      </button>
      <button type="button" onClick={() => setIsRequired(false)}>
        Make optional
      </button>
      <output>{form.formState.isValid ? "valid" : "invalid"}</output>
    </FormV2>
  );
}

const hall = { id: "hall", label: "Hall" };

// Both tests run for each entry, so `value` has to be one that `showsValue` can tell from an empty
// field.
describe.each<{ field: string; value: unknown; draw: Draw; showsValue: () => boolean }>([
  {
    field: "SwitchCard",
    value: true,
    // SwitchCard is given the requirement inside `rules`, the two others as a prop of their own.
    draw: (required) => <SwitchCard name="field" title="Roaming" rules={{ required }} />,
    showsValue: () => screen.getByRole<HTMLInputElement>("switch").checked,
  },
  {
    field: "MultiSelectElement",
    value: [hall],
    draw: (required) => <MultiSelectElement name="field" label="Rooms" options={[hall]} required={required} expandTags />,
    showsValue: () => screen.queryByText("Hall") !== null,
  },
  {
    field: "SelectCardGroup",
    value: "wide",
    draw: (required) => (
      <SelectCardGroup name="field" selectType="radio" required={required}>
        <SelectCard value="wide" title="Wide" />
      </SelectCardGroup>
    ),
    showsValue: () => screen.getByRole<HTMLInputElement>("radio").checked,
  },
])("$field", ({ value, draw, showsValue }) => {
  it("shows no value that a reset has left out", async () => {
    const { user } = renderInApp(<Form draw={draw} defaultValues={{ field: value }} />);
    // Checked before the reset as well, or a control that never showed its value would pass.
    expect(showsValue()).toBe(true);
    await user.click(button("Reset"));
    expect(showsValue()).toBe(false);
  });

  it("frees the form once it is no longer required", async () => {
    const { user } = renderInApp(<Form draw={draw} />);
    // Seeing the form invalid first proves that the rule was in force before it is lifted.
    await screen.findByText("invalid");
    await user.click(button("Make optional"));
    // The anchor is needed: "invalid" contains "valid", so a bare pattern would match before
    // anything has changed.
    await waitFor(() => expect(screen.getByRole("status")).toHaveTextContent(/^valid/));
  });
});

it("SwitchCard gives its id to the switch", () => {
  renderInApp(<Form draw={() => <SwitchCard id="roaming" name="field" title="Roaming" />} />);
  expect(screen.getByRole("switch")).toHaveAttribute("id", "roaming");
});
