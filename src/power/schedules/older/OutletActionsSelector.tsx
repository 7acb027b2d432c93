/*
 * Offers the radios for the action and a checkbox for each outlet, and hands both choices to the
 * form through `useFormEntry`. The state lives here, and later props do not change it. Outlets are
 * handled by position throughout; turning positions back into outlet numbers is left to whoever
 * reads the form.
 */
import Box from "@mui/material/Box";
import Typography from "@mui/material/Typography";
import { useId, useState } from "react";
import { Card } from "~/ui/older/Card";
import { LegacyCheckbox } from "~/ui/older/fields/LegacyCheckbox";
import { LegacyFieldLabel } from "~/ui/older/fields/LegacyFieldLabel";
import { LegacyRadio } from "~/ui/older/fields/LegacyRadio";
import { useFormEntry } from "~/ui/older/fields/useFormEntry";
import { type OutletConfig, outletName } from "../../outlets/outlet";
import { type OutletAction, outletActions } from "../outletSchedule";

/** All three are taken once. */
type Props = {
  outletArray: OutletConfig[];
  outletAction: OutletAction;
  /** Positions in `outletArray`, from 1. */
  selectedOutlets: number[];
};

/** Leaves `outletAction` and `outlets`, the ticked positions in the order of ticking, in the surrounding `LegacyForm`. */
export function OutletActionsSelector({ outletArray, outletAction, selectedOutlets }: Props) {
  const labelId = useId();
  // Kept from the first render, so the positions in `selection` go on meaning the same rows.
  const [outlets] = useState(outletArray);
  const [action, setAction] = useState(outletAction);
  const [selection, setSelection] = useState(selectedOutlets);
  useFormEntry("outletAction", { value: action });
  // With nothing ticked the entry is incomplete, which keeps Save disabled.
  useFormEntry("outlets", { value: selection, isRequired: true, isComplete: selection.length > 0 });

  // Ticking appends and unticking filters: from [3], ticking 1 gives [3, 1], and unticking 3 then
  // leaves [1].
  const tick = (position: number, isTicked: boolean) =>
    setSelection(isTicked ? [...selection, position] : selection.filter((other) => other !== position));

  // The boxes work with `index + 1`, while the key and the bold text use the outlet's own number.
  // The two differ where numbering has gaps: outlets 2 and 4 alone would be positions 1 and 2.
  return (
    <Card background="lighter">
      <Typography variant="h4" component="h2">
        Outlet Actions
      </Typography>
      <Typography sx={{ mb: 3 }}>Select one or more outlets to turn off, turn on, or reset.</Typography>
      <LegacyFieldLabel id={labelId} label="Outlet Action" />
      <Box role="radiogroup" aria-labelledby={labelId} sx={{ display: "flex", flexWrap: "wrap", columnGap: 4, mb: 3 }}>
        {outletActions.map(({ value, label }) => (
          <LegacyRadio key={value} name="outletActions" label={label} value={value} checked={value === action} onChange={setAction} />
        ))}
      </Box>
      <Box sx={{ display: "grid", gridTemplateColumns: "repeat(auto-fill, minmax(220px, 1fr))", gap: 1 }}>
        {outlets.map((outlet, index) => (
          <LegacyCheckbox
            key={outlet.number}
            hasHighlight
            checked={selection.includes(index + 1)}
            onChange={(isTicked) => tick(index + 1, isTicked)}
          >
            <Box component="strong" sx={{ mr: 1 }}>
              {outlet.number}
            </Box>{" "}
            {outletName(outlet)}
          </LegacyCheckbox>
        ))}
      </Box>
    </Card>
  );
}
