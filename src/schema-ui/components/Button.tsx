/*
 * Draws a button labelled from the data at its scope. A click reports the element's `on` value as
 * `state` under the scope's `/action` pointer.
 */
import MuiButton from "@mui/material/Button";
import { useData } from "../engine/dataHooks";
import { createZintraComponent, type ZintraElementProps } from "../engine/ZintraComponentRecord";

function Button({ scope, on, onChange }: ZintraElementProps) {
  const { state } = useData<{ text?: string }>(scope);
  return (
    <MuiButton variant="contained" onClick={() => onChange({}, `${scope}/action`, { state: on })}>
      {state?.text}
    </MuiButton>
  );
}

export default createZintraComponent({ name: "Button", component: Button });
