import Visibility from "@mui/icons-material/Visibility";
import VisibilityOff from "@mui/icons-material/VisibilityOff";
import IconButton from "@mui/material/IconButton";
import InputAdornment from "@mui/material/InputAdornment";
import Stack from "@mui/material/Stack";
import TextField from "@mui/material/TextField";
import { useState } from "react";
import { Section } from "../Section";

export function TextInputSamples() {
  const [isShown, setIsShown] = useState(false);
  const eye = (
    <InputAdornment position="end">
      <IconButton edge="end" aria-label="toggle password visibility" onClick={() => setIsShown(!isShown)}>
        {isShown ? <Visibility /> : <VisibilityOff />}
      </IconButton>
    </InputAdornment>
  );

  return (
    <>
      <Section title="Text Inputs">
        <Stack spacing={5}>
          <TextField label="Outlined" size="small" />
          <TextField label="Disabled" disabled />
          <TextField label="Password" type="password" autoComplete="current-password" />
          <TextField label="Read Only" defaultValue="Default Value" slotProps={{ input: { readOnly: true } }} />
          <TextField label="Helper text" defaultValue="Default Value" helperText="Some important text" />
          <TextField label="Required" defaultValue="Default Value" required />
          <TextField label="Error" defaultValue="Default Value" error />
          <TextField label="Number" type="number" slotProps={{ inputLabel: { shrink: true } }} />
          <TextField label="Search field" type="search" />
        </Stack>
      </Section>
      <Section title="Text Input Adornments">
        <Stack spacing={5}>
          <TextField
            fullWidth
            label="Text Start Adornment"
            slotProps={{ input: { startAdornment: <InputAdornment position="start">https://</InputAdornment> } }}
          />
          <TextField
            helperText="Helper Text"
            slotProps={{
              input: { endAdornment: <InputAdornment position="end">mbps</InputAdornment> },
              htmlInput: { "aria-label": "Speed" },
            }}
          />
          <TextField label="Password" type={isShown ? "text" : "password"} slotProps={{ input: { endAdornment: eye } }} />
        </Stack>
      </Section>
    </>
  );
}
