import DeleteOutlined from "@mui/icons-material/DeleteOutlined";
import ButtonBase from "@mui/material/ButtonBase";
import FormControlLabel from "@mui/material/FormControlLabel";
import Switch from "@mui/material/Switch";
import Typography from "@mui/material/Typography";
import { useState } from "react";
import { DownloadFileButton } from "~/ui/download/DownloadFileButton";
import { DataGrid } from "~/ui/grid/DataGrid";
import { EmptyDataGrid } from "~/ui/grid/EmptyDataGrid";
import { CsvButton } from "~/ui/grid/export/CsvButton";
import { ActiveFilterChips } from "~/ui/grid/filters/ActiveFilterChips";
import { FilterOptionsButton } from "~/ui/grid/filters/FilterOptionsButton";
import type { GridColumn } from "~/ui/grid/GridColumn";
import type { GridFilterModel } from "~/ui/grid/GridState";
import { ResponsiveDataGridV2 } from "~/ui/grid/ResponsiveDataGridV2";
import { buildHealthFilterModel } from "~/ui/grid/status/buildHealthFilterModel";
import { StatusFilterChips } from "~/ui/grid/status/StatusFilterChips";
import { ResponsiveGridCard, useResponsiveGridCard } from "~/ui/grid/tiles/ResponsiveGridCard";
import { ResponsiveGridProvider } from "~/ui/grid/tiles/ResponsiveGridProvider";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { useIsBelowMd } from "~/ui/theme/useIsBelowMd";
import { Pane, Row, Sample, Section } from "../Section";
import { rows } from "../sampleRecords";

type SampleRow = (typeof rows)[number];

const columns: GridColumn<SampleRow>[] = [
  { field: "id", isKey: true, hide: true, togglable: false },
  { field: "name", headerName: "Name", flex: 1, minWidth: 140, isTitle: true },
  { field: "room", headerName: "Room", flex: 1, minWidth: 140, isImportant: true },
  { field: "ports", headerName: "Ports", type: "number" },
];
const plainColumns = columns.filter((column) => !column.hide);
const groupByProps = {
  options: [
    { id: "none", label: "None" },
    { id: "room", label: "Room", model: ["room", "id"] },
  ],
};
const bulkOptions = [{ id: "delete", label: "Delete", icon: <DeleteOutlined /> }];
const roomFilter = { field: "room", options: ["Equipment Room", "Terrace"].map((room) => ({ label: room, value: room })) };

export function GridSamples() {
  const [healthFilter, setHealthFilter] = useState(() => buildHealthFilterModel("critical", true, true));
  return (
    <Section title="Grids" folders="grid, download">
      <Sample of="ResponsiveDataGridV2 (ResponsiveDataGrid with a toolbar; tick a row for the bulk actions)">
        <WholeGrid />
      </Sample>
      <Sample of="DataGrid, FilterOptionsButton, ActiveFilterChips">
        <FilteredGrid />
      </Sample>
      <Sample of="StatusFilterChips">
        <StatusFilterChips filterModel={healthFilter} onFilterModelChange={setHealthFilter} />
      </Sample>
      <Sample of="CsvButton, DownloadFileButton (disabled: its file would come from the service)">
        <Row>
          <CsvButton getFile={() => ({ name: "sample", rows, columns: plainColumns })} />
          <DownloadFileButton url="" disabled />
        </Row>
      </Sample>
      <Sample of="EmptyDataGrid">
        <Pane height={80}>
          <EmptyDataGrid text="No devices" />
        </Pane>
      </Sample>
      <Sample of="ResponsiveGridProvider, ResponsiveGridCard (on a phone, a press opens a tile)">
        <ResponsiveGridProvider>
          {rows.map((row, index) => (
            <ResponsiveGridCard key={row.id} index={index} height={90}>
              <Tile row={row} />
            </ResponsiveGridCard>
          ))}
        </ResponsiveGridProvider>
      </Sample>
    </Section>
  );
}

function WholeGrid() {
  const { enqueueInfoSnackbar } = useSnackbar();
  const [isMobile] = useIsBelowMd();
  const [isCardView, setIsCardView] = useState(isMobile);
  // `useCardToggle` would store the choice.
  const cardToggleButton = (
    <FormControlLabel label="Cards" control={<Switch checked={isCardView} onChange={(_, isOn) => setIsCardView(isOn)} />} />
  );
  const bulkActionsProps = { options: bulkOptions, onClickApply: (id: string) => enqueueInfoSnackbar(`Chosen: ${id}`) };
  return (
    <>
      <Row>{cardToggleButton}</Row>
      <ResponsiveDataGridV2
        noTitle
        label="Sample devices"
        autoHeight
        checkboxSelection
        rows={rows}
        columns={columns}
        cardToggle={{ isCardView, isMobile, handleToggleView: setIsCardView, cardToggleButton }}
        slotProps={{ toolbar: { groupByProps, bulkActionsProps } }}
      />
    </>
  );
}

function FilteredGrid() {
  const [filterModel, setFilterModel] = useState<GridFilterModel>({ items: [] });
  const filter = { filterModel, onFilterModelChange: setFilterModel };
  return (
    <>
      <Row>
        <FilterOptionsButton simpleConfig={roomFilter} {...filter} />
        <ActiveFilterChips simpleConfig={roomFilter} {...filter} />
      </Row>
      <DataGrid label="Filtered devices" autoHeight rows={rows} columns={plainColumns} {...filter} />
    </>
  );
}

function Tile({ row }: { row: SampleRow }) {
  const { isFullCard, handleToggleExpand } = useResponsiveGridCard();
  return (
    <ButtonBase onClick={handleToggleExpand} sx={{ flexDirection: "column", width: "100%", height: 88 }}>
      <Typography component="span">{row.name}</Typography>
      {isFullCard && (
        <Typography component="span" color="textSecondary">
          {row.room}
        </Typography>
      )}
    </ButtonBase>
  );
}
