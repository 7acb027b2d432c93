/*
 * Builds the grid columns for a list of temperature actions, one row for each action. Most of the
 * text is worked out in value getters, so the cells get finished strings instead of the nested
 * form values. The outlets cell uses both sides: the joined text from its getter while the list is
 * short, and the row's own list once it has to be cut.
 */
import Box from "@mui/material/Box";
import type { GridCellParams, GridColumn } from "~/ui/grid/GridColumn";
import { linkCell } from "~/ui/grid/table/linkCell";
import { Explanation } from "~/ui/text/Explanation";
import { durationText, type FormAction } from "./temperatureActions";

export type ActionRow = FormAction & { state?: boolean };

const SHOWN_OUTLETS = 3;

const actionTexts: Record<string, string> = { on: "Turn On", off: "Turn Off", reset: "Reset" };

/**
 * For over_threshold, 80, F and 60 seconds this gives "Temperature is above 80 °F for 1 minute".
 */
function criteriaText({ type, threshold, displayUnit, activeThresholdTime }: ActionRow) {
  const criterion = type === "over_threshold" ? "Temperature is above" : "Temperature is below";
  // A threshold that fails the test leaves false here, which filter(Boolean) drops below, so no
  // gap appears in the sentence.
  const degrees = threshold !== "" && `${Math.round(Number(threshold))} °${displayUnit}`;
  return [criterion, degrees, activeThresholdTime !== undefined && `for ${durationText(activeThresholdTime)}`].filter(Boolean).join(" ");
}

const outletNames = (row: ActionRow) => row.activeActionConfig.outlets.map(({ label }) => label);

function outletsCell({ row, value, tabIndex }: GridCellParams<ActionRow>) {
  const names = outletNames(row);
  const others = names.slice(SHOWN_OUTLETS);
  // Up to three names fit, and the getter's text is used as it is, with its dash when no outlet is
  // selected. Five names show three and "+2", with the other two in the tooltip.
  if (!others.length) return <span className="cell-text">{String(value)}</span>;
  return (
    <>
      <span className="cell-text">{names.slice(0, SHOWN_OUTLETS).join(", ")}</span>
      <Explanation title={others.join(", ")} placement="top" describeChild>
        <Box component="span" tabIndex={tabIndex} sx={{ ml: 1, fontWeight: "medium" }}>{`+${others.length}`}</Box>
      </Explanation>
    </>
  );
}

export function temperatureActionColumns(pageAddress: string): GridColumn<ActionRow>[] {
  return [
    { field: "deviceId", headerName: "ID", hide: true, isKey: true, togglable: false, valueGetter: (_, row) => row.activeAction },
    {
      field: "name",
      headerName: "Action Name",
      minWidth: 150,
      flex: 1,
      isTitle: true,
      isImportant: true,
      renderCell: linkCell(() => pageAddress),
    },
    { field: "type", headerName: "Criteria", width: 350, flex: 2, valueGetter: (_, row) => criteriaText(row) },
    {
      field: "action",
      headerName: "Action",
      width: 100,
      // "none" has no entry in actionTexts, and neither has a type unknown here, so both read as
      // an alert without switching.
      valueGetter: (_, row) => actionTexts[row.activeActionConfig.actionType] ?? "Alert Only",
    },
    {
      field: "outlets",
      headerName: "Outlets Selected",
      width: 350,
      flex: 2,
      valueGetter: (_, row) => outletNames(row).join(", ") || "—",
      renderCell: outletsCell,
    },
    {
      field: "state",
      headerName: "State",
      width: 100,
      isImportant: true,
      // Compared with true because the state is optional: a row whose state hasn't arrived reads
      // as inactive.
      valueGetter: (state) => (state === true ? "Active" : "Inactive"),
    },
    { field: "activeAction", type: "actions", hide: true },
  ];
}
