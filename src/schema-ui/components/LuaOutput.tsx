/*
 * Gathers the texts that arrive one after another at its scope into a running log, shown in a
 * panel that stays near the top while the page scrolls.
 */
import ExpandMoreIcon from "@mui/icons-material/ExpandMore";
import Accordion from "@mui/material/Accordion";
import AccordionDetails from "@mui/material/AccordionDetails";
import AccordionSummary from "@mui/material/AccordionSummary";
import Button from "@mui/material/Button";
import type { Theme } from "@mui/material/styles";
import TextField from "@mui/material/TextField";
import { useState } from "react";
import { useData } from "../engine/dataHooks";
import { createZintraComponent, ZintraComponentKind, type ZintraElementProps } from "../engine/ZintraComponentRecord";

// Disabled, but there to be read.
const legible = ({ palette }: Theme) => ({ "& textarea.Mui-disabled": { WebkitTextFillColor: palette.text.primary } });

function LuaOutput({ scope }: ZintraElementProps) {
  const text = useData<string>(scope).state ?? "";
  // `taken` is the last text already added. It shares one state with `output` so that both change
  // in the same update.
  const [{ output, taken }, setPane] = useState({ output: "", taken: "" });
  // Setting state while rendering makes React render again at once. It ends there because `taken`
  // then equals `text`, so this condition must stay.
  if (text !== taken) {
    // From "a\n" and "b" comes "a\nb\n". If nothing but blanks remains, the output stays empty,
    // without a stray line break.
    const lines = `${output}${text}`.trim();
    setPane({ output: lines && `${lines}\n`, taken: text });
  }

  // Clear keeps `taken`; if that were emptied too, the current text would be added again straight
  // away.
  return (
    <Accordion sx={{ position: "sticky", top: 10, zIndex: 2 }}>
      <AccordionSummary id="lua-out-header" aria-controls="lua-output-content" expandIcon={<ExpandMoreIcon />}>
        Lua output
      </AccordionSummary>
      <AccordionDetails sx={{ display: "grid", gap: 2 }}>
        <Button size="small" variant="outlined" onClick={() => setPane({ output: "", taken })} sx={{ justifySelf: "end" }}>
          Clear
        </Button>
        <TextField
          multiline
          rows={5}
          disabled
          value={output}
          sx={legible}
          slotProps={{ htmlInput: { readOnly: true, "aria-label": "Output" } }}
        />
      </AccordionDetails>
    </Accordion>
  );
}

export default createZintraComponent({ name: "LuaOutput", component: LuaOutput, type: ZintraComponentKind.Control });
