import Stack from "@mui/material/Stack";
import { Columns } from "../Section";
import { ChartSamples } from "./ChartSamples";
import { GridSamples } from "./GridSamples";
import { ListSamples } from "./ListSamples";
import { TableSamples } from "./TableSamples";

export function DataKit() {
  return (
    <Stack sx={{ gap: 3 }}>
      <GridSamples />
      <Columns left={<TableSamples />} right={<ListSamples />}>
        <ChartSamples />
      </Columns>
    </Stack>
  );
}
