import FormControlLabel from "@mui/material/FormControlLabel";
import Paper from "@mui/material/Paper";
import Radio from "@mui/material/Radio";
import Typography from "@mui/material/Typography";

export const optionCardStyle = {
  position: "relative",
  isolation: "isolate",
  display: "flex",
  flexDirection: "column",
  alignItems: "center",
  justifyContent: "center",
  boxSizing: "border-box",
  width: 142,
  height: 92,
  "& label": { m: 0, pr: 1 },
  // With the usual padding the longest labels would touch the card's edge.
  "& label > .MuiButtonBase-root": { p: 1 },
  // The whole card chooses.
  "& label::after": { content: '""', position: "absolute", inset: 0 },
  "& label > *": { position: "relative", zIndex: 1 },
};

export type ConfigurationOption = {
  /** The label. */
  config: string;
  /** The caption. */
  type?: string;
  value: string | number;
  id?: string;
  disabled?: boolean;
};

/** One choice of the surrounding `RadioGroup`. */
export function ConfigurationOptionCard({ config, type, value, id, disabled }: ConfigurationOption) {
  return (
    <Paper id={id} role="group" aria-label="zone-configuration-option" variant="outlined" sx={optionCardStyle}>
      <FormControlLabel control={<Radio />} label={config} value={value} disabled={disabled} />
      {type && (
        <Typography variant="caption" color="textSecondary">
          {type}
        </Typography>
      )}
    </Paper>
  );
}
