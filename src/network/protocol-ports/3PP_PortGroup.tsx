/*
 * Lays out a PoE card for each `PortCard` component in the widget's content. Each card gets the
 * port's fields and the device and protocol its actions go to. Ports without a number are keyed by
 * position, which keeps their keys apart.
 */
import Grid from "@mui/material/Grid";
import { ConfigurationToggle } from "~/device-page/cards/ConfigurationToggle";
import { componentsOf, textOf } from "~/device-page/protocols/protocolData";
import type { WidgetProps } from "~/device-page/WidgetProps";
import { AgentPoePortCard } from "./AgentPoePortCard";

export default function AgentPoePortCardsWidget({ deviceDetails, widgetData: { title, content, protocol } }: WidgetProps) {
  return (
    <ConfigurationToggle title={textOf(title)} connectionState={deviceDetails.connectionState}>
      <Grid container spacing={2}>
        {componentsOf(content, "PortCard").map(({ position, props }) => (
          <Grid key={textOf(props.number) || `at-${position}`} size={{ xs: 12, sm: 6, md: 4, xl: 3 }} sx={{ height: 160 }}>
            <AgentPoePortCard port={props} target={{ deviceDetails, protocol }} />
          </Grid>
        ))}
      </Grid>
    </ConfigurationToggle>
  );
}
