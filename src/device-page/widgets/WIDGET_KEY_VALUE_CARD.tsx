/*
 * Shows a record as small cards, one for each label and value, in the newer or the older look.
 * Both looks draw from the same entries but treat nested values differently. Content that is no
 * record yields no cards.
 */
import Typography from "@mui/material/Typography";
import { ConnectionState } from "~/services/devices/ConnectionState";
import { CardBox } from "~/ui/cards/CardBox";
import { Card } from "~/ui/older/Card";
import { LegacyDetailCard } from "~/ui/older/LegacyDetailCard";
import { DetailCard } from "../cards/DetailCard";
import { DeviceWidgetCollapsible } from "../cards/DeviceWidgetCollapsible";
import { useNewerLook } from "../cards/useNewerLook";
import type { WidgetProps } from "../WidgetProps";
import { contentEntries, contentText } from "./widgetContent";

/**
 * The newer card takes its state from the `connected` flag alone, so it knows two states and
 * ignores the record's `connectionState`.
 */
export default function KeyValueCardWidget({ widgetData: { title, content }, deviceDetails }: WidgetProps) {
  const isNewer = useNewerLook();
  const entries = contentEntries(content);

  // Nested values are written out here, so `{ up: true }` under "Hdmi" reads as {"up":true}.
  if (isNewer) {
    return (
      <DeviceWidgetCollapsible
        title={title}
        connectionState={deviceDetails.connected ? ConnectionState.Connected : ConnectionState.Disconnected}
      >
        {entries.map(([label, value]) => (
          <DetailCard key={label} title={label} value={contentText(value)} />
        ))}
      </DeviceWidgetCollapsible>
    );
  }
  // Only strings and numbers are shown in this look. Zero counts as a value and becomes "0",
  // whereas an object or a boolean is passed on as an empty text.
  return (
    <Card background="lighter">
      {title && <Typography variant="h2">{title}</Typography>}
      <CardBox>
        {entries.map(([label, value]) => (
          <LegacyDetailCard key={label} title={label} value={typeof value === "string" || typeof value === "number" ? String(value) : ""} />
        ))}
      </CardBox>
    </Card>
  );
}
