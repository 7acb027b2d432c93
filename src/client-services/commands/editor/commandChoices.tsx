/*
 * Draws two rows of radio chips, one for the command's icon and one for how long it is disabled
 * after a run. Neither keeps state: the stored or default value is checked at the start, and the
 * choice reaches the form under the names icon and delayAfterRun.
 */
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useId } from "react";
import { FontIcon } from "~/ui/icons/FontIcon";
import { Card } from "~/ui/older/Card";
import { LegacyFieldLabel } from "~/ui/older/fields/LegacyFieldLabel";
import { LegacyRadio } from "~/ui/older/fields/LegacyRadio";
import { tokenOf } from "~/ui/theme/namedTokens";
import { commandGlyph, commandIcons, DEFAULT_ICON } from "../commandIcons";

/**
 * In seconds, the unit that is stored; only the labels turn them into minutes.
 */
const DELAYS_SECONDS = [60, 120, 180, 240, 300, 600];

/** A stored value that is none of those on offer gets a chip too, so that saving does not change it. */
const including = <Value,>(offered: Value[], stored: Value) => (offered.includes(stored) ? offered : [...offered, stored]);

const chipRow = { flexWrap: "wrap", gap: 1.5 };

/**
 * An icon name that is not in commandIcons still gets a chip, with the name itself as its
 * accessible label.
 */
export function IconPicker({ storedIcon }: { storedIcon?: string }) {
  const first = storedIcon || DEFAULT_ICON;
  const labelId = useId();
  return (
    <>
      <LegacyFieldLabel id={labelId} label="Icon" />
      <Stack direction="row" role="radiogroup" aria-labelledby={labelId} sx={chipRow}>
        {including(Object.keys(commandIcons), first).map((icon) => (
          <LegacyRadio
            key={icon}
            variant="chip"
            name="icon"
            value={icon}
            defaultChecked={icon === first}
            aria-label={tokenOf(commandIcons, icon)?.label ?? icon}
            label={<FontIcon variant={commandGlyph(icon)} size="x-large" />}
          />
        ))}
      </Stack>
    </>
  );
}

/**
 * A stored 90 is not on offer, so it is appended after 600, checked, and labelled "1.5 Minutes".
 * Labels round to two decimals: 100 seconds read "1.67 Minutes", and 60 give "1 Minute".
 */
export function DelayCard({ storedSeconds }: { storedSeconds?: number }) {
  // Only a missing value becomes 60; a stored 0 is kept and gets its own chip.
  const first = storedSeconds ?? 60;
  const headingId = useId();
  return (
    <Card>
      <Typography id={headingId} variant="h2">
        Choose how long the command should be disabled after running
      </Typography>
      <Typography color="textSecondary" sx={{ my: 2 }}>
        This option will give the affected device(s) time to reset. The longest Power on Delay of the affected outlets will be added to the
        time specified.
      </Typography>
      <Stack direction="row" role="radiogroup" aria-labelledby={headingId} sx={chipRow}>
        {including(DELAYS_SECONDS, first).map((seconds) => (
          <LegacyRadio
            key={seconds}
            id={`delayCard__option${seconds}`}
            variant="chip"
            name="delayAfterRun"
            value={seconds}
            defaultChecked={seconds === first}
            label={`${Number((seconds / 60).toFixed(2))} Minute${seconds > 60 ? "s" : ""}`}
          />
        ))}
      </Stack>
    </Card>
  );
}
