/*
 * Groups the child widgets it is handed in one collapsible card under the descriptor's title, with
 * even gaps between them.
 */
import Stack from "@mui/material/Stack";
import { CollapseCard } from "~/ui/cards/CollapseCard";
import type { WidgetProps } from "../WidgetProps";

export default function CollapseCardWidget({ widgetData, children }: WidgetProps) {
  return (
    <CollapseCard title={widgetData.title} titleVariant="h2">
      <Stack spacing={3} useFlexGap>
        {children}
      </Stack>
    </CollapseCard>
  );
}
