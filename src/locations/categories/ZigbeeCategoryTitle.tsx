/*
 * Renders a fixed heading, the Zigbee category's whole content.
 */
import Typography from "@mui/material/Typography";

export function ZigbeeCategoryTitle() {
  return <Typography variant="h5">Zigbee</Typography>;
}
