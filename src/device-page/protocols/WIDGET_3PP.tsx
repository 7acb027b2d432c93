/*
 * Turns a protocol's component records into widget descriptors and has the page's parser draw
 * them, laid out in a two-column grid.
 */
import Box from "@mui/material/Box";
import type { WidgetProps } from "../WidgetProps";
import { protocolDescriptors } from "./protocolData";

export default function ProtocolWidget({ widgetData: { data, protocol }, parser }: WidgetProps) {
  return (
    <Box sx={{ display: "grid", gridTemplateColumns: "repeat(2, minmax(0, 1fr))", gap: 3, "& > *": { gridColumn: "1 / -1" } }}>
      {parser(protocolDescriptors(data, protocol), true)}
    </Box>
  );
}
