/*
 * Shows the health and update filters of a model as chips that can be deleted. Labels are read
 * from the model at each render and no state is kept here, so a chip goes away only once the
 * handler's new model comes back through the props or the grid's context.
 */
import { ChipRow } from "../filters/ChipRow";
import { useGrid } from "../GridContext";
import { FILTER_CHANGE, type GridFilterModel, type OnFilterModelChange } from "../GridState";
import { getStatusChipLabels, withoutStatusChip } from "./buildHealthFilterModel";

type Props = { filterModel?: GridFilterModel; onFilterModelChange?: OnFilterModelChange; caption?: string };

export function StatusFilterChips({ filterModel = { items: [] }, onFilterModelChange, caption = "Filter by:" }: Props) {
  const chips = getStatusChipLabels(filterModel).map((label) => ({
    label,
    "aria-label": label,
    sx: { textTransform: "capitalize" },
    onDelete: () => onFilterModelChange?.(withoutStatusChip(filterModel, label), FILTER_CHANGE),
  }));
  return <ChipRow caption={caption} chips={chips} />;
}

/** The same chips in a table's toolbar. */
export function GridFilterByChips() {
  const { api, filterModel } = useGrid();
  return <StatusFilterChips caption="Filter By:" filterModel={filterModel} onFilterModelChange={api.setFilterModel} />;
}
