/*
 * Renders a button that opens a menu for choosing the visible columns. The click copies the grid's
 * visibility model into a draft, the checkboxes edit the draft, and Apply writes it back through
 * the grid's api. Reset skips the draft and writes the defaults for the current screen size and
 * grouping.
 */
import SettingsOutlined from "@mui/icons-material/SettingsOutlined";
import Checkbox from "@mui/material/Checkbox";
import FormControlLabel from "@mui/material/FormControlLabel";
import FormGroup from "@mui/material/FormGroup";
import IconButton from "@mui/material/IconButton";
import Typography from "@mui/material/Typography";
import { useState } from "react";
import { getTitle, isTogglable } from "~/ui/grid/GridColumn";
import { useGrid } from "~/ui/grid/GridContext";
import type { GridColumnVisibilityModel } from "~/ui/grid/GridState";
import { useIsBelowMd } from "~/ui/theme/useIsBelowMd";
import { defaultVisibility } from "./gridSetup";
import { ToolbarMenu } from "./ToolbarMenu";

const SUBTITLE_ID = "device-list_table-config_subtitle";
const ids = {
  title: "device-list_table-config_title",
  cancel: "device-list_table-config_cancel-btn",
  reset: "device-list_table-config_reset-btn",
  apply: "device-list_table-config_apply-btn",
};

export function TableConfigurationMenu({ areRowsGrouped }: { areRowsGrouped: boolean }) {
  const { api, columns, columnVisibilityModel } = useGrid();
  const [isSmallScreen] = useIsBelowMd();
  // Undefined while the menu is closed. The ticks hold the whole visibility model, so a column
  // that the menu does not list keeps the value it had at opening when Apply writes the model
  // back.
  const [draft, setDraft] = useState<{ anchor: HTMLElement; ticks: GridColumnVisibilityModel }>();

  // Grouping by room hides the name column, so its checkbox is left out; ticking it would bring
  // the column back beside the groups.
  const listed = columns.filter((column) => isTogglable(column) && !(areRowsGrouped && column.field === "name"));
  // The grouped values come last and override the general defaults. When the rows are not grouped,
  // the spread of false adds nothing.
  const defaults = { ...defaultVisibility(isSmallScreen), ...(areRowsGrouped && { name: false, roomName: false }) };

  // A column counts as visible unless its entry is exactly false, so a field missing from the
  // model shows as ticked.
  return (
    <>
      <IconButton
        id="device-list_toolbar_settings-icon"
        aria-label="Table Configuration"
        onClick={({ currentTarget }) => setDraft({ anchor: currentTarget, ticks: columnVisibilityModel })}
      >
        <SettingsOutlined />
      </IconButton>
      {draft && (
        <ToolbarMenu
          anchor={draft.anchor}
          title="Table Configuration"
          ids={ids}
          onReset={() => api.setColumnVisibilityModel(defaults)}
          onApply={() => api.setColumnVisibilityModel(draft.ticks)}
          onClose={() => setDraft(undefined)}
        >
          <div>
            <Typography id={SUBTITLE_ID} variant="subtitle2" component="h3">
              Columns
            </Typography>
            <FormGroup role="group" aria-labelledby={SUBTITLE_ID} sx={{ display: "grid", gridTemplateColumns: "1fr 1fr" }}>
              {listed.map((column) => (
                <FormControlLabel
                  key={column.field}
                  label={getTitle(column)}
                  checked={draft.ticks[column.field] !== false}
                  control={<Checkbox />}
                  onChange={(_, isTicked) => setDraft({ ...draft, ticks: { ...draft.ticks, [column.field]: isTicked } })}
                />
              ))}
            </FormGroup>
          </div>
        </ToolbarMenu>
      )}
    </>
  );
}
