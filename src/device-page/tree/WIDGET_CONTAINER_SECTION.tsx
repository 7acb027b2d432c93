import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import type { WidgetProps } from "../WidgetProps";

export default function ContainerSection({ widgetData, children }: WidgetProps) {
  return (
    // Any of its widgets may draw nothing, and a title over nothing would be a riddle.
    <Stack component="section" useFlexGap spacing={2} sx={{ mt: 2, "&:has(> h2:only-child), &:empty": { display: "none" } }}>
      {widgetData.title && (
        <Typography variant="h4" component="h2">
          {widgetData.title}
        </Typography>
      )}
      {children}
    </Stack>
  );
}
