/*
 * Puts a header with the group's title above its child widgets, in the newer or the older look.
 */
import Box from "@mui/material/Box";
import Paper from "@mui/material/Paper";
import Typography from "@mui/material/Typography";
import { useNewerLook } from "~/device-page/cards/useNewerLook";
import type { WidgetProps } from "~/device-page/WidgetProps";

type Props = Pick<WidgetProps, "widgetData" | "children"> & { v2?: boolean };

/**
 * Only the bottom border remains, as a line between title and widgets.
 */
const newerHeader = { borderWidth: "0 0 1px", borderRadius: 0 };
/**
 * Square lower corners let the header join the widget below it.
 */
const olderHeader = { borderBottomLeftRadius: 0, borderBottomRightRadius: 0 };

/** A titled frame round a group of widgets. */
export default function UpsSettingsGroup({ widgetData, v2, children }: Props) {
  // The v2 prop is handed to the hook, whose answer decides spacing, header style and heading size
  // together.
  const isNewer = useNewerLook(v2);
  return (
    <Box component="section" sx={isNewer ? { "&:not(:first-of-type)": { mt: 2 } } : { mt: 3 }}>
      <Paper variant={isNewer ? "outlined" : "elevation"} sx={[{ px: 3, py: 2 }, isNewer ? newerHeader : olderHeader]}>
        <Typography variant={isNewer ? "h4" : "h2"}>{widgetData.title ?? ""}</Typography>
      </Paper>
      {children}
    </Box>
  );
}
