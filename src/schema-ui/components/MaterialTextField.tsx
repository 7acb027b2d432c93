/*
 * Draws a text or number input over the `value` at the element's scope. Typing changes a local
 * draft, and blur or Enter hands it to the store through `setValue`. The draft is then dropped, so
 * the input shows what the store holds, even after a refused write.
 */
import MuiTextField from "@mui/material/TextField";
import { useState } from "react";
import { useControlData } from "../engine/dataHooks";
import { createZintraComponent, ZintraComponentKind, type ZintraElementProps } from "../engine/ZintraComponentRecord";

type Value = string | number;

function TextField(props: ZintraElementProps) {
  const { state, schema, setValue } = useControlData<{ value: Value; label: string; readOnly: boolean }>(props);
  const { value, label, readOnly = false } = state;
  // Two places are checked, the schema at the scope itself and its `value` property.
  const isNumber = [schema?.type, schema?.properties?.value?.type].some((type) => type === "number" || type === "integer");
  // What was typed counts only as long as the value that it was typed over is the stored one.
  const [draft, setDraft] = useState<{ typed: string; over?: Value }>();
  // For example, "8080" typed over 80 is ignored as soon as the stored value turns into 81.
  const typed = draft?.over === value ? draft?.typed : undefined;

  function store() {
    // A number field without a number is empty, which is not a 0.
    const isUsable = typed !== undefined && !(isNumber && typed === "");
    if (isUsable) setValue(isNumber ? Number(typed) : typed);
    // With the draft gone, the blur that follows an Enter finds nothing typed and does not write a
    // second time.
    setDraft(undefined);
  }

  return (
    <MuiTextField
      size="small"
      fullWidth
      type={isNumber ? "number" : "text"}
      label={label}
      value={typed ?? value ?? ""}
      onChange={({ target }) => setDraft({ typed: target.value, over: value })}
      onBlur={store}
      onKeyDown={({ key }) => key === "Enter" && store()}
      slotProps={{ htmlInput: { readOnly, "aria-readonly": readOnly } }}
    />
  );
}

export default createZintraComponent({
  name: "TextField",
  component: TextField,
  type: ZintraComponentKind.Control,
  data: { readOnly: false },
  schema: { type: "object", properties: { readOnly: { type: "boolean" } } },
});
