/*
 * Draws a checkbox with a label and an optional second line in a bordered box. It is all one
 * `FormControlLabel`, so a click on either text toggles the checkbox, and props such as `checked`
 * and `onChange` reach it through that label.
 */
import Checkbox from "@mui/material/Checkbox";
import FormControlLabel, { type FormControlLabelProps } from "@mui/material/FormControlLabel";
import Typography from "@mui/material/Typography";
import type { ReactNode } from "react";
import { sxList } from "../theme/sxList";

type Props = Omit<FormControlLabelProps, "control"> & { sublabel?: ReactNode };

/**
 * `sx` is taken out of the rest, which is spread last and would otherwise replace the card's own
 * styles.
 */
export function CheckboxCard({ label, sublabel, sx, ...controlProps }: Props) {
  return (
    <FormControlLabel
      control={<Checkbox sx={{ p: 0 }} />}
      label={
        <>
          {label}
          {sublabel && (
            <Typography component="span" variant="body2" color="inherit" sx={{ display: "block" }}>
              {sublabel}
            </Typography>
          )}
        </>
      }
      sx={[{ alignItems: "flex-start", gap: 2, m: 0, p: 2, border: 1, borderColor: "divider", borderRadius: 1 }, ...sxList(sx)]}
      {...controlProps}
    />
  );
}
