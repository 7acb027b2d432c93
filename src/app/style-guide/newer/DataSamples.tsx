/*
 * Shows a data grid that can switch to cards, a list reordered by dragging and a usage chart. The
 * switch and the grid share one state value, so either can change the view. The dragged order has
 * state of its own, so moving a row there leaves the grid's rows as they are.
 */
import FormControlLabel from "@mui/material/FormControlLabel";
import Switch from "@mui/material/Switch";
import Typography from "@mui/material/Typography";
import { useState } from "react";
import { NetworkUsageChart } from "~/ui/charts/NetworkUsageChart";
import type { GridColumn } from "~/ui/grid/GridColumn";
import { ResponsiveDataGridV2 } from "~/ui/grid/ResponsiveDataGridV2";
import { DragHandle } from "~/ui/lists/DragHandle";
import { DragList } from "~/ui/lists/DragList";
import { Row, Sample, Section } from "../Section";
import { rows } from "../sampleRecords";

/**
 * The id is marked as the key but stays hidden. Name and Room split the spare width equally
 * through flex 1, and neither shrinks below 140 pixels.
 */
const columns: GridColumn<(typeof rows)[number]>[] = [
  { field: "id", isKey: true, hide: true, togglable: false },
  { field: "name", headerName: "Name", flex: 1, minWidth: 140, isTitle: true },
  { field: "room", headerName: "Room", flex: 1, minWidth: 140, isImportant: true },
  { field: "ports", headerName: "Ports", type: "number" },
];

/**
 * The index supplies the day: 0 becomes day 1 and 4 becomes day 5, so 120 falls on the first day
 * and 430 on the fifth. The month argument, unlike the day, counts from zero.
 */
const usage = [
  { label: "Download", color: "#1e88e5", data: [120, 340, 280, 510, 430].map((y, day) => ({ x: new Date(2025, 0, day + 1), y })) },
];

export function DataSamples() {
  const [isCardView, setIsCardView] = useState(false);
  const [order, setOrder] = useState(rows);
  // `useCardToggle` would store the choice.
  const cardToggleButton = (
    <FormControlLabel label="Cards" control={<Switch checked={isCardView} onChange={(_, isOn) => setIsCardView(isOn)} />} />
  );
  // The grid gets the state, its setter and the same switch element that is drawn above it, so
  // they all act on one value. isMobile is fixed at false, whatever the width of the screen.
  const cardToggle = { isCardView, isMobile: false, handleToggleView: setIsCardView, cardToggleButton };

  return (
    <Section title="Grids, Lists and Charts" folders="grid, lists, charts">
      <Sample of="ResponsiveDataGridV2, ResponsiveDataGrid, DataGrid">
        <Row>{cardToggleButton}</Row>
        <ResponsiveDataGridV2 noTitle label="Sample devices" checkboxSelection cardToggle={cardToggle} rows={rows} columns={columns} />
      </Sample>
      <Sample of="DragList, DragHandle">
        <DragList items={order} getId={(row) => row.id} onReorder={setOrder}>
          {(row) => (
            <Row>
              <DragHandle />
              <Typography>{row.name}</Typography>
            </Row>
          )}
        </DragList>
      </Sample>
      <Sample of="NetworkUsageChart, WidgetChart">
        <NetworkUsageChart lines={usage} />
      </Sample>
    </Section>
  );
}
