/*
 * Draws the developer's switches: one for debugging as a whole and, while that is on, a folding
 * list with one switch per flag. The current positions come from the flag service, and flipping a
 * flag stores the choice and then reloads the page. The debugging state belongs to the parent,
 * which passes in both the value and its setter.
 */
import ExpandMoreIcon from "@mui/icons-material/ExpandMore";
import Accordion from "@mui/material/Accordion";
import AccordionDetails from "@mui/material/AccordionDetails";
import AccordionSummary from "@mui/material/AccordionSummary";
import FormControlLabel from "@mui/material/FormControlLabel";
import Paper from "@mui/material/Paper";
import Switch from "@mui/material/Switch";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import type { SplitService } from "~/services/flags/SplitService";
import { StorageKey } from "~/services/flags/StorageService";
import { reloadPage } from "~/services/page";
import { useSessionStorage } from "~/services/storage/useStorage";

/**
 * Compares in upper case so that keys of mixed case sort together. `Object.values` builds a new
 * array, so sorting in place leaves `FeatureFlag` as it is.
 */
const flagsByKey = Object.values(FeatureFlag).sort((a, b) => (a.toUpperCase() < b.toUpperCase() ? -1 : 1));

type Props = { service: SplitService; isDebugging: boolean; setIsDebugging: (isOn: boolean) => void };

export function FlagSwitches({ service, isDebugging, setIsDebugging }: Props) {
  // Kept in session storage because `force` reloads the page; plain component state would fold the
  // list up after each flipped flag.
  const [isExpanded, setIsExpanded] = useSessionStorage(StorageKey.showSplitMenu, false);

  // The debugging flag goes through the parent's setter, the same one that the "Split Debugging"
  // switch uses, so the two cannot disagree. Other flags are handed to the service: switching
  // LEFT_NAVIGATION_CHANGES off calls `bypass(flag, false)`.
  function force(flag: FeatureFlag, isOn: boolean) {
    if (flag === FeatureFlag.debuggingEnabled) setIsDebugging(isOn);
    else service.bypass(flag, isOn);
    // Comes after the choice is handed over, so that the reloaded page starts with it. The "Split
    // Debugging" switch calls the setter directly and therefore does not reload.
    reloadPage();
  }

  // `unmountOnExit` takes the switches out of the page while the list is folded, so the service is
  // asked for flag values only when they are in view.
  return (
    <Paper elevation={0} sx={{ m: 1, flexShrink: 0, overflow: "hidden", whiteSpace: "normal" }}>
      <FormControlLabel
        label="Split Debugging"
        slotProps={{ typography: { variant: "body2" } }}
        control={<Switch id="SPLIT_DEBUGGING" color="error" checked={isDebugging} onChange={(_, isOn) => setIsDebugging(isOn)} />}
        sx={{ m: 0 }}
      />
      {isDebugging && (
        <Accordion
          disableGutters
          elevation={0}
          expanded={isExpanded === true}
          onChange={(_, expands) => setIsExpanded(expands)}
          slotProps={{ transition: { unmountOnExit: true } }}
        >
          <AccordionSummary
            id="panel1a-header"
            aria-controls="panel1a-content"
            expandIcon={<ExpandMoreIcon />}
            sx={{ typography: "body2" }}
          >
            Split Treatments
          </AccordionSummary>
          <AccordionDetails sx={{ maxHeight: 300, p: 1, overflowY: "auto" }}>
            {flagsByKey.map((flag) => (
              <FormControlLabel
                key={flag}
                label={flag}
                slotProps={{ typography: { variant: "caption" } }}
                control={
                  <Switch
                    id={`SPLIT_DEBUGGING_${flag}`}
                    size="small"
                    color="error"
                    // biome-ignore lint/correctness/useHookAtTopLevel: a plain method despite its name
                    checked={service.useSplit(flag)}
                    onChange={(_, isOn) => force(flag, isOn)}
                  />
                }
                sx={{ display: "flex", m: 0, mb: 0.5, overflowWrap: "anywhere" }}
              />
            ))}
          </AccordionDetails>
        </Accordion>
      )}
    </Paper>
  );
}
