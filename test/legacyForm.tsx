/*
 * Shows what a legacy form holds by drawing a hidden-in-plain-markup report beside the fields.
 * `Report` writes the form's state into a data attribute as JSON, and `form()` parses it back.
 */
import { screen } from "@testing-library/react";
import type { ReactNode } from "react";
import { type WithForm, withLegacyForm } from "~/ui/older/fields/withLegacyForm";
import { LegacyForm } from "~/ui/older/form/LegacyForm";
import { renderInApp } from "./render";

const Report = withLegacyForm<object>(({ form }: WithForm) => {
  // Each input is reduced to its value. JSON drops undefined ones, so such a field is absent from
  // `values`.
  const values = Object.fromEntries(Object.entries(form.inputs ?? {}).map(([name, { value }]) => [name, value]));
  return <div data-testid="form-report" data-report={JSON.stringify({ values, isComplete: form.isComplete })} />;
});

/** Draws older fields in a `LegacyForm`; `form()` tells what it would submit now. */
export function renderInLegacyForm(fields: ReactNode) {
  const view = renderInApp(
    <LegacyForm>
      {fields}
      <Report />
    </LegacyForm>,
  );
  // Reads the document on every call, so call it again after a change; an earlier result stays as
  // it was.
  const form = (): { values: Record<string, unknown>; isComplete: boolean } =>
    JSON.parse(screen.getByTestId("form-report").dataset.report ?? "");
  return { ...view, form };
}
