/*
 * Binds a select field to its control data, with choices from the data or, failing that, from the
 * schema.
 */
import { findOption } from "~/ui/form/fieldOptions";
import { TextField } from "~/ui/form/TextField";
import { useControlData } from "../engine/dataHooks";
import { createZintraComponent, ZintraComponentKind, type ZintraElementProps } from "../engine/ZintraComponentRecord";
import type { JsonSchema } from "../state/schemas";

type Choice = { label: unknown; value: string | number };

const isPlain = (entry: unknown) => typeof entry === "string" || typeof entry === "number";

/**
 * Looks for an `options` enum in the schema's own properties first, then in those of its array
 * items. Entries that are neither text nor number are dropped, and no enum gives an empty list.
 */
function choicesOf(schema: JsonSchema | undefined): Choice[] {
  const fields = schema?.properties?.options ? schema.properties : schema?.items?.type === "object" ? schema.items.properties : undefined;
  return (fields?.options?.enum ?? []).filter(isPlain).map((value) => ({ label: value, value }));
}

function Select(props: ZintraElementProps) {
  const { state, schema, setValue } = useControlData<{ label: string; value: string | number; options: Choice[] }>(props);
  // An empty list in the data still counts as given and keeps the schema's choices out. A label
  // that is not plain becomes blank.
  const options = (state.options ?? choicesOf(schema)).map(({ label, value }) => ({ value, label: isPlain(label) ? String(label) : "" }));

  // The empty string keeps the field controlled before a choice is made. What is stored is the
  // found option's own value, or undefined without a match.
  return (
    <TextField
      select
      size="small"
      fullWidth
      label={state.label}
      options={options}
      value={state.value ?? ""}
      onChange={({ target }) => setValue(findOption(options, target.value)?.value)}
    />
  );
}

export default createZintraComponent({ name: "Select", component: Select, type: ZintraComponentKind.Control });
