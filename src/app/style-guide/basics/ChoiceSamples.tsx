import Box from "@mui/material/Box";
import Checkbox from "@mui/material/Checkbox";
import FormControl from "@mui/material/FormControl";
import FormControlLabel from "@mui/material/FormControlLabel";
import FormLabel from "@mui/material/FormLabel";
import MenuItem from "@mui/material/MenuItem";
import Radio from "@mui/material/Radio";
import RadioGroup from "@mui/material/RadioGroup";
import Switch from "@mui/material/Switch";
import TextField, { type TextFieldProps } from "@mui/material/TextField";
import { useId, useState } from "react";
import { Row, Section } from "../Section";

const numbers = [1, 2, 3];

export function ChoiceSamples() {
  const radioLabelId = useId();
  return (
    <>
      <Section title="Radio Buttons">
        <FormControl>
          <FormLabel id={radioLabelId}>Radio Group</FormLabel>
          <RadioGroup row aria-labelledby={radioLabelId} defaultValue={1}>
            {numbers.map((n) => (
              <FormControlLabel key={n} value={n} label={`Option ${n}`} control={<Radio />} />
            ))}
          </RadioGroup>
        </FormControl>
      </Section>
      <Section title="Checkboxes">
        <Row>
          <FormControlLabel label="Label" control={<Checkbox defaultChecked />} />
          <FormControlLabel label="Disabled" control={<Checkbox />} disabled />
        </Row>
      </Section>
      <SelectFields />
      <Section title="Switches">
        <Row>
          <FormControlLabel label="Label" control={<Switch defaultChecked />} />
          <FormControlLabel label="Disabled" control={<Switch />} disabled />
        </Row>
      </Section>
    </>
  );
}

const selects: (TextFieldProps & { helperText: string })[] = [
  { helperText: "Disabled", disabled: true },
  { helperText: "Error", error: true, slotProps: { select: { renderValue: (value) => `⚠️  - ${value}` } } },
  { helperText: "Read only", slotProps: { select: { readOnly: true } } },
  { helperText: "Required", required: true },
];

function SelectFields() {
  const [value, setValue] = useState("");
  return (
    <Section title="Select Fields">
      <Box sx={{ display: "grid", gridTemplateColumns: "1fr 1fr", columnGap: 2, rowGap: 5, pb: 2 }}>
        {selects.map((props) => (
          <TextField
            key={props.helperText}
            {...props}
            select
            label="Select"
            value={value}
            onChange={(event) => setValue(event.target.value)}
          >
            <MenuItem value="">
              <em>None</em>
            </MenuItem>
            {numbers.map((n) => (
              <MenuItem key={n} value={n * 10}>
                Option {n}
              </MenuItem>
            ))}
          </TextField>
        ))}
      </Box>
    </Section>
  );
}
