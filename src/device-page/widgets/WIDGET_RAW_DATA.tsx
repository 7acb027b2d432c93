/*
 * Prints the descriptor's content as preformatted text, for reading data that has no widget of its
 * own shape. The text is made once and then placed in the newer or the older card.
 */
import Box from "@mui/material/Box";
import Typography from "@mui/material/Typography";
import { CardBox } from "~/ui/cards/CardBox";
import { Card } from "~/ui/older/Card";
import { DeviceWidgetCollapsible } from "../cards/DeviceWidgetCollapsible";
import { useNewerLook } from "../cards/useNewerLook";
import type { WidgetProps } from "../WidgetProps";
import { contentText } from "./widgetContent";

/**
 * Long lines wrap, even inside an unbroken word, and a text taller than 30rem scrolls within the
 * block instead of stretching the page.
 */
const blockStyle = {
  boxSizing: "border-box",
  width: "100%",
  maxHeight: "30rem",
  m: 0,
  p: 2,
  overflow: "auto",
  whiteSpace: "pre-wrap",
  overflowWrap: "anywhere",
  fontFamily: "monospace",
  fontSize: "0.875rem",
  color: "text.primary",
  bgcolor: "background.paper",
  borderRadius: 1,
};

export default function RawDataWidget({ widgetData: { title, content }, deviceDetails }: WidgetProps) {
  const isNewer = useNewerLook();
  // The 2 is the indentation, so `{ a: 1 }` takes three lines with "a" two spaces in. A string is
  // shown as it is, without added quotes.
  const text = contentText(content, 2);

  // This card needs a heading, so a missing or empty title becomes "Raw Data". The older card
  // leaves the heading out instead.
  if (isNewer) {
    return (
      <DeviceWidgetCollapsible
        title={title || "Raw Data"}
        connectionState={deviceDetails.connectionState}
        sx={{ bgcolor: "background.default" }}
      >
        <Box component="pre" sx={blockStyle}>
          {text}
        </Box>
      </DeviceWidgetCollapsible>
    );
  }
  return (
    <Card background="lighter">
      <CardBox showFullHeightArrows noMargin>
        <div>
          {title && <Typography variant="h2">{title}</Typography>}
          <Box component="pre" sx={{ mb: 0, fontFamily: "monospace" }}>
            {text}
          </Box>
        </div>
      </CardBox>
    </Card>
  );
}
