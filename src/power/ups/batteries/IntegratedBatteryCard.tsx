/*
 * Shows the built-in battery of a UPS: its name, which can be edited in place, its age, the unit's
 * counters and a button that asks for a replacement. The card keeps no data of its own; a rename
 * and a replacement both go to the owner with the battery's id. Below the "sm" width the layout
 * changes, and the button moves from the grid of values to the row of the name.
 */
import BatteryChargingFull from "@mui/icons-material/BatteryChargingFull";
import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import Paper from "@mui/material/Paper";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import type { ReactNode } from "react";
import { formatTimeSince } from "~/services/format/formatTimeSince";
import { countText } from "~/services/format/pluralize";
import { useIsBelow } from "~/ui/theme/useIsBelow";
import { BatteryAgeText } from "./BatteryAgeText";
import { BatteryNameEditor } from "./BatteryNameEditor";
import { type Battery, hoursAgo } from "./batteries";

type Props = {
  batteryData: Battery;
  /**
   * Blocks both the name editor and the replace button.
   */
  disabled: boolean;
  handleOpenDialog(type: "replace", id: number): void;
  /**
   * The answer tells the name editor whether the rename went through.
   */
  handleRename(id: number, name: string): Promise<boolean>;
};

/**
 * Tests for a number and not for truth, so that a count of 0 reads "0 times" while a count that is
 * not reported stays blank.
 */
const counted = (count: unknown, word: string) => (typeof count === "number" ? countText(count, word) : "");

export function IntegratedBatteryCard({ batteryData, disabled, handleOpenDialog, handleRename }: Props) {
  const { id, dateAdded, upsTimeHours, powerFailCount, totalDcTimeMinutes } = batteryData;
  const isPhone = useIsBelow("sm");

  // Built once and placed in one of two spots below, so both layouts share the same handler and
  // disabled state.
  const replaceButton = (
    <Button
      variant="text"
      size="small"
      startIcon={<BatteryChargingFull />}
      disabled={disabled}
      onClick={() => handleOpenDialog("replace", id)}
      sx={{ justifySelf: "end", flexShrink: 0 }}
    >
      {isPhone ? "Replace" : "Replace Battery"}
    </Button>
  );

  // From "sm" up the grid has three columns, and the order of its children matters: battery age,
  // lost connections and the button fill the first row, and the time on battery wraps to the
  // second. The UPS age stands above the grid and is left out when the unit reports no hours.
  return (
    <Paper variant="outlined" data-testid="integrated-battery-card" sx={{ display: "grid", gap: 2, maxWidth: 650, p: 3 }}>
      <Stack direction="row" sx={{ flexWrap: "wrap", alignItems: "center", justifyContent: "space-between", gap: 1, minWidth: 0 }}>
        <BatteryNameEditor battery={batteryData} disabled={disabled} onRename={(name) => handleRename(id, name)} />
        {isPhone && replaceButton}
      </Stack>
      {typeof upsTimeHours === "number" && (
        <BatteryDetailValue title="UPS Age" testId="ups-age">
          {formatTimeSince(hoursAgo(upsTimeHours), "month")}
        </BatteryDetailValue>
      )}
      <Box sx={{ display: "grid", gridTemplateColumns: { xs: "1fr", sm: "repeat(3, 1fr)" }, alignItems: "start", gap: 2 }}>
        <BatteryDetailValue title="Battery Age" testId="battery-age">
          <BatteryAgeText dateAdded={dateAdded} />
        </BatteryDetailValue>
        <BatteryDetailValue title="AC Connection Lost" testId="ac-connection-lost">
          {counted(powerFailCount, "time")}
        </BatteryDetailValue>
        {!isPhone && replaceButton}
        <BatteryDetailValue title="Time on Battery" testId="time-on-battery">
          {counted(totalDcTimeMinutes, "minute")}
        </BatteryDetailValue>
      </Box>
    </Paper>
  );
}

/**
 * A label with its value, stacked on wide screens and on one line on a phone. There the label ends
 * in a colon and a space, which would collapse at the end of the box without the "pre" white
 * space.
 */
function BatteryDetailValue({ title, testId, children }: { title: string; testId: string; children: ReactNode }) {
  const isPhone = useIsBelow("sm");
  return (
    <div data-testid={testId}>
      <Stack data-testid="container" direction={isPhone ? "row" : "column"} sx={{ alignItems: "baseline" }}>
        <Typography data-testid="label" variant="caption" color="textSecondary" sx={{ whiteSpace: "pre" }}>
          {isPhone ? `${title}: ` : title}
        </Typography>
        <Typography data-testid="value">{children}</Typography>
      </Stack>
    </div>
  );
}
