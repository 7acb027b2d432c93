/*
 * Offers filter options in a popover behind an icon button, which is coloured while an option is
 * chosen. The chosen values are not kept here: they are derived from the items of `filterModel` at
 * each render, a choice is turned into a whole new model for `onFilterModelChange`, and the ticks
 * move once the caller passes that model back. The popover's anchor is the only local state and
 * also tells whether it is open.
 */
import FilterList from "@mui/icons-material/FilterList";
import Button from "@mui/material/Button";
import Checkbox from "@mui/material/Checkbox";
import Divider from "@mui/material/Divider";
import FormControlLabel from "@mui/material/FormControlLabel";
import IconButton, { type IconButtonProps } from "@mui/material/IconButton";
import Popover from "@mui/material/Popover";
import Radio from "@mui/material/Radio";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useId, useState } from "react";
import { belowRight } from "~/ui/menus/belowRight";
import { FILTER_CHANGE, type GridFilterModel, type OnFilterModelChange } from "../GridState";
import {
  type ActiveFilterValues,
  buildFilterItems,
  type FilterGroup,
  type FilterValue,
  getActiveValues,
  type SimpleFilterConfig,
  toFilterGroups,
} from "./FilterConfig";

type Props = {
  simpleConfig?: SimpleFilterConfig;
  filterGroups?: FilterGroup[];
  filterModel?: GridFilterModel;
  onFilterModelChange?: OnFilterModelChange;
  buttonProps?: Pick<IconButtonProps, "id" | "size" | "aria-label">;
  /**
   * Replaces the building of items altogether; `active` already holds the new choice, `current` is
   * the model before it.
   */
  transformFilterModel?(active: ActiveFilterValues, current: GridFilterModel): GridFilterModel;
};

export function FilterOptionsButton(props: Props) {
  const { simpleConfig, filterGroups, filterModel = { items: [] }, onFilterModelChange, buttonProps, transformFilterModel } = props;
  const [anchor, setAnchor] = useState<HTMLElement | null>(null);
  const groups = toFilterGroups(filterGroups ?? simpleConfig);
  if (!groups.length) return null;

  const active = getActiveValues(groups, filterModel.items);
  // Counts only values that match an option, so a filter on some other field does not colour the
  // button.
  const isActive = Object.values(active).some(({ length }) => length);

  // Works out the model after a change in one group. The values of the other groups go along,
  // because the items are rebuilt from all of them: with A chosen in the first group and B now in
  // the second, the result holds both.
  function modelFor(group: FilterGroup, values: FilterValue[]) {
    const next = { ...active, [group.id]: values };
    if (transformFilterModel) return transformFilterModel(next, filterModel);
    // An empty list from `getFilterModel` counts as an answer; only without one are the items
    // built from the options.
    const own = group.id === "default" ? simpleConfig?.getFilterModel?.(values) : undefined;
    // The item list is replaced as a whole, while the quick filter words and the rest of the model
    // stay.
    return { ...filterModel, items: own ?? buildFilterItems(groups, next), quickFilterExcludeHiddenColumns: true };
  }

  // Takes out items that match no option too, but leaves the quick filter words alone.
  function clearAll() {
    onFilterModelChange?.({ ...filterModel, items: [] }, FILTER_CHANGE);
    setAnchor(null);
  }

  return (
    <>
      <IconButton
        size="small"
        aria-label="Filter options"
        aria-haspopup="dialog"
        {...buttonProps}
        color={isActive ? "primary" : "default"}
        sx={{ border: 1, borderRadius: 1, borderColor: isActive ? "primary.main" : "transparent" }}
        onClick={(event) => setAnchor(event.currentTarget)}
      >
        <FilterList />
      </IconButton>
      {anchor && (
        <Popover
          open
          anchorEl={anchor}
          {...belowRight}
          onClose={() => setAnchor(null)}
          slotProps={{
            paper: {
              role: "dialog",
              "aria-label": "Filter Options",
              sx: { minWidth: 250, maxWidth: 300, maxHeight: 400, p: 2, bgcolor: "popover.background" },
            },
          }}
        >
          <Typography variant="h6" component="h2" gutterBottom>
            Filter Options
          </Typography>
          <Stack spacing={1} divider={<Divider />}>
            {groups.map((group) => (
              <GroupChoices
                key={group.id}
                group={group}
                showsLabel={groups.length > 1}
                values={active[group.id]}
                onChange={(values) => onFilterModelChange?.(modelFor(group, values), FILTER_CHANGE)}
              />
            ))}
            {isActive && (
              <Button variant="text" size="small" fullWidth onClick={clearAll}>
                Clear All Filters
              </Button>
            )}
          </Stack>
        </Popover>
      )}
    </>
  );
}

type ChoicesProps = { group: FilterGroup; showsLabel: boolean; values: FilterValue[]; onChange(values: FilterValue[]): void };

function GroupChoices({ group: { label, options, allowMultiple }, showsLabel, values, onChange }: ChoicesProps) {
  // Ties the radios of one group together in the browser and keeps them apart from those of other
  // groups.
  const name = useId();
  const Control = allowMultiple ? Checkbox : Radio;

  function choose(value: FilterValue) {
    // A radio's value replaces the list, a checkbox adds or takes out its own: [1, 2] becomes [1]
    // when 2 is pressed and [1, 2, 3] when 3 is.
    if (!allowMultiple) onChange([value]);
    else onChange(values.includes(value) ? values.filter((other) => other !== value) : [...values, value]);
  }

  return (
    <Stack role={allowMultiple ? "group" : "radiogroup"} aria-label={label}>
      {showsLabel && <Typography variant="caption">{label}</Typography>}
      {options.map((option) => (
        <FormControlLabel
          key={option.label}
          label={option.label}
          control={<Control size="small" name={name} checked={values.includes(option.value)} onChange={() => choose(option.value)} />}
        />
      ))}
    </Stack>
  );
}
