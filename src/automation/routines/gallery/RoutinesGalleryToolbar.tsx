/*
 * Shows the controls above the routines gallery: a search field, the bulk action menu and a button
 * that opens a panel of category filters. Search text goes to the caller at each change, while a
 * category is first held in the panel and leaves it only through Apply. Apply and Reset both run
 * through one function that reports the category and then closes the panel; Cancel closes it
 * without a report. The applied search and filter are not kept here, so the caller has to hold
 * them.
 */
import FilterList from "@mui/icons-material/FilterList";
import Button from "@mui/material/Button";
import MenuItem from "@mui/material/MenuItem";
import Popover from "@mui/material/Popover";
import Stack from "@mui/material/Stack";
import TextField from "@mui/material/TextField";
import Typography from "@mui/material/Typography";
import { useState } from "react";
import { belowRight } from "~/ui/menus/belowRight";
import { BulkActionsSelect, type RoutineBulkAction } from "../BulkActionsSelect";

type Props = {
  actions: RoutineBulkAction[];
  availableCategoryFilters: string[];
  /**
   * Gets the whole text of the field on each change, with no delay added here.
   */
  onSearchChanged(text: string): void;
  /** Empty for all categories. */
  onCategoryFilterChanged(category: string): void;
  itemsSelected: boolean;
};

export function RoutinesGalleryToolbar({
  actions,
  availableCategoryFilters,
  onSearchChanged,
  onCategoryFilterChanged,
  itemsSelected,
}: Props) {
  // Both the open flag and the position: an element means that the panel is open below it,
  // undefined that it is closed.
  const [anchor, setAnchor] = useState<HTMLElement>();
  const close = () => setAnchor(undefined);

  // Reset comes here with an empty category, which the caller takes as all categories.
  function filterBy(category: string) {
    onCategoryFilterChanged(category);
    close();
  }

  return (
    <Stack direction="row" sx={{ flexWrap: "wrap", alignItems: "center", gap: 2 }}>
      <TextField label="Search" sx={{ width: { sm: 240 } }} onChange={({ target }) => onSearchChanged(target.value)} />
      <BulkActionsSelect actions={actions} disabled={!itemsSelected} itemsSelected={itemsSelected} />
      <Button
        variant="text"
        aria-haspopup="dialog"
        endIcon={<FilterList />}
        sx={{ ml: "auto" }}
        onClick={(event) => setAnchor(event.currentTarget)}
      >
        View&nbsp;By
      </Button>
      {anchor && (
        <Popover open anchorEl={anchor} {...belowRight} slotProps={{ paper: { role: "dialog", "aria-label": "Filters" } }} onClose={close}>
          <CategoryFilterPanel
            availableFilters={availableCategoryFilters}
            onApplied={filterBy}
            onCanceled={close}
            onReset={() => filterBy("")}
          />
        </Popover>
      )}
    </Stack>
  );
}

type PanelProps = { availableFilters: string[]; onApplied(category: string): void; onCanceled(): void; onReset(): void };

function CategoryFilterPanel({ availableFilters, onApplied, onCanceled, onReset }: PanelProps) {
  // Lives only as long as the panel is open, so each opening starts without a choice, even if a
  // filter is applied. Apply without a choice therefore reports an empty category, the same as
  // Reset.
  const [choice, setChoice] = useState("");
  return (
    <Stack spacing={3} sx={{ p: 3 }}>
      <Typography variant="h6" component="h2">
        Filters
      </Typography>
      <TextField select label="Filter by" value={choice} onChange={({ target }) => setChoice(target.value)}>
        {availableFilters.map((category) => (
          <MenuItem key={category} value={category}>
            {category}
          </MenuItem>
        ))}
      </TextField>
      <Stack direction="row" spacing={1}>
        <Button variant="text" onClick={onCanceled}>
          Cancel
        </Button>
        <Button variant="outlined" onClick={onReset}>
          Reset
        </Button>
        <Button onClick={() => onApplied(choice)}>Apply</Button>
      </Stack>
    </Stack>
  );
}
