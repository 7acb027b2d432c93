/*
 * Shows how long ago a battery was added and, if ageWarning has something to say about that date,
 * an icon with the text as its tooltip.
 */
import WarningAmber from "@mui/icons-material/WarningAmber";
import Box from "@mui/material/Box";
import { formatTimeSince } from "~/services/format/formatTimeSince";
import { Explanation } from "~/ui/text/Explanation";
import { ageWarning, isValidInstallDate } from "./batteries";

/**
 * `tabIndex` goes to the icon, so that the tooltip can be reached by keyboard. Without a valid
 * date nothing is rendered.
 */
export function BatteryAgeText({ dateAdded, tabIndex = 0 }: { dateAdded?: string; tabIndex?: number }) {
  if (!isValidInstallDate(dateAdded)) return null;
  const warning = ageWarning(dateAdded);
  return (
    <Box component="span" sx={{ display: "inline-flex", alignItems: "center", gap: 1 }}>
      {formatTimeSince(dateAdded, "month")}
      {warning && (
        <Explanation title={warning.text}>
          <Box component="span" role="img" tabIndex={tabIndex} data-testid="tooltip" sx={{ display: "flex" }}>
            <WarningAmber data-testid="warning-icon" fontSize="small" color={warning.color} />
          </Box>
        </Explanation>
      )}
    </Box>
  );
}
