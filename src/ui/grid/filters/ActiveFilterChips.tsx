/*
 * Shows the active filter items as chips that can be deleted one by one. Labels come from the
 * options of `filterGroups`, or else of `simpleConfig`; an item that matches no option gets no
 * chip but stays in the model.
 */
import { FILTER_CHANGE, type GridFilterModel, type OnFilterModelChange } from "../GridState";
import { ChipRow } from "./ChipRow";
import { type FilterGroup, getFilterChipLabels, type SimpleFilterConfig } from "./FilterConfig";

type Props = {
  filterModel?: GridFilterModel;
  onFilterModelChange?: OnFilterModelChange;
  simpleConfig?: SimpleFilterConfig;
  filterGroups?: FilterGroup[];
  label?: string;
  showLabel?: boolean;
};

export function ActiveFilterChips({
  filterModel = { items: [] },
  onFilterModelChange,
  simpleConfig,
  filterGroups,
  label: caption = "Filter By:",
  showLabel = true,
}: Props) {
  const chips = getFilterChipLabels(filterModel, filterGroups ?? simpleConfig).map(({ label, field, value }) => ({
    label,
    "aria-label": `Remove ${label} filter`,
    onDelete() {
      // Field and value together pick the items to drop, so two options of one field are removed
      // separately.
      const items = filterModel.items.filter((item) => item.field !== field || item.value !== value);
      onFilterModelChange?.({ ...filterModel, items }, FILTER_CHANGE);
    },
  }));
  return <ChipRow caption={showLabel ? caption : undefined} chips={chips} />;
}
