/*
 * Renders a toolbar button that opens a menu for the row grouping and the health filter. A click
 * copies the current grouping and status into a draft, and the two selects change that draft and
 * nothing else. Apply hands both values to the parent's callbacks, Reset calls removeFilters, and
 * closing throws the draft away. The applied state lives with the parent, which passes it back in
 * as groupBy and initialStatus.
 */
import Tune from "@mui/icons-material/Tune";
import Box from "@mui/material/Box";
import FormControl from "@mui/material/FormControl";
import IconButton from "@mui/material/IconButton";
import InputLabel from "@mui/material/InputLabel";
import MenuItem from "@mui/material/MenuItem";
import Select from "@mui/material/Select";
import Typography from "@mui/material/Typography";
import { useState } from "react";
import { healthLabels } from "~/ui/health/DeviceHealth";
import { HealthDot } from "~/ui/health/HealthDot";
import type { DeviceGroupingMode } from "./gridSetup";
import { ToolbarMenu } from "./ToolbarMenu";

type Props = {
  groupBy: DeviceGroupingMode;
  handleRowGrouping: (mode: DeviceGroupingMode) => void;
  initialStatus: string;
  updateFilterByStatus: (status: string) => void;
  removeFilters: () => void;
  /**
   * Leaves the grouping select out of the menu; the health select stays.
   */
  isCardView?: boolean;
  /**
   * Changes the look and the accessible name of the button, not the menu that it opens.
   */
  isNewGenericDataGrid?: boolean;
};

const ids = {
  title: "device-list_filters_title",
  cancel: "device-list_filters_cancel-button",
  reset: "device-list_filters_reset-button",
  apply: "device-list_filters_apply-button",
};

export function DeviceFiltersMenu({ groupBy, initialStatus, isCardView, isNewGenericDataGrid, ...props }: Props) {
  // Undefined while the menu is closed. The values are copied at the click, so a change of the
  // props does not reach an open menu, and reopening starts from the applied values rather than
  // from choices that were cancelled.
  const [draft, setDraft] = useState<{ anchor: HTMLElement; groupBy: DeviceGroupingMode; status: string }>();

  return (
    <>
      <IconButton
        id="device-list_toolbar_tune-icon"
        aria-label={isNewGenericDataGrid ? "View by" : "Filters"}
        sx={isNewGenericDataGrid ? { borderRadius: 1, gap: 1 } : undefined}
        onClick={({ currentTarget }) => setDraft({ anchor: currentTarget, groupBy, status: initialStatus })}
      >
        <Tune fontSize={isNewGenericDataGrid ? "small" : undefined} />
        {isNewGenericDataGrid && (
          <Typography variant="caption" sx={{ display: { xs: "none", sm: "inline" } }}>
            VIEW BY
          </Typography>
        )}
      </IconButton>
      {draft && (
        <ToolbarMenu
          anchor={draft.anchor}
          title="Filters"
          ids={ids}
          onReset={props.removeFilters}
          onApply={() => {
            // Runs for cards too, although they show no grouping select. The draft then still
            // holds the mode it opened with, so the parent gets its own value back.
            props.handleRowGrouping(draft.groupBy);
            props.updateFilterByStatus(draft.status);
          }}
          onClose={() => setDraft(undefined)}
        >
          {!isCardView && <ViewBySelect groupRows={draft.groupBy} setGroupRows={(mode) => setDraft({ ...draft, groupBy: mode })} />}
          <HealthFilterSelect filterByStatus={draft.status} setFilterByStatus={(status) => setDraft({ ...draft, status })} />
        </ToolbarMenu>
      )}
    </>
  );
}

/**
 * The option values must be members of DeviceGroupingMode, since the picked one goes to the parent
 * unchanged.
 */
function ViewBySelect({ groupRows, setGroupRows }: { groupRows: DeviceGroupingMode; setGroupRows: (mode: DeviceGroupingMode) => void }) {
  return (
    <FormControl fullWidth size="small">
      <InputLabel id="device-list_grouping_title">View By</InputLabel>
      <Select
        id="device-list_grouping_dropdown"
        labelId="device-list_grouping_title"
        label="View By"
        value={groupRows}
        onChange={({ target }) => setGroupRows(target.value)}
      >
        <MenuItem value="Default">All Devices</MenuItem>
        <MenuItem value="Room">Room</MenuItem>
      </Select>
    </FormControl>
  );
}

/**
 * Object.entries gives the keys of healthLabels as strings, so a status travels as text, "2"
 * rather than 2. The toolbar turns it back with Number when it looks up the label.
 */
function HealthFilterSelect({
  filterByStatus,
  setFilterByStatus,
}: {
  filterByStatus: string;
  setFilterByStatus: (status: string) => void;
}) {
  return (
    <FormControl fullWidth size="small">
      <InputLabel id="device-list_filters_label">Filter By</InputLabel>
      <Select
        id="device-list_filters_dropdown"
        labelId="device-list_filters_label"
        label="Filter by"
        value={filterByStatus}
        onChange={({ target }) => setFilterByStatus(target.value)}
      >
        {Object.entries(healthLabels).map(([status, health]) => (
          <MenuItem key={status} id={`device-list_filters_${health}`} value={status}>
            <Box component="span" aria-hidden sx={{ mr: 2 }}>
              <HealthDot health={health} />
            </Box>
            {health}
          </MenuItem>
        ))}
      </Select>
    </FormControl>
  );
}
