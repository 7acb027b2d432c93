/*
 * Lets the user pick locations and submit the choice. The parent owns the choice: each change is
 * reported as a list of ids and returns as `selectedLocations`, while the form's default values
 * give the field its start. Submitting calls `onAddUser`, which declares no parameters, so the
 * parent saves from its own state.
 */
import Button from "@mui/material/Button";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import type { ReactNode } from "react";
import type { LocationSummary } from "~/services/slices/Location";
import { MultiSelectElement } from "~/ui/fields/multi-select/MultiSelectElement";
import { FormV2 } from "~/ui/form/FormV2";

export type LocationOption = { id: string; label: string; disabled: boolean };

/**
 * A missing list gives no options, and no option is ever disabled here.
 */
export const locationOptions = (locations: LocationSummary[] = []): LocationOption[] =>
  locations.map(({ locationId, name }) => ({ id: locationId, label: name, disabled: false }));

type Props = {
  /**
   * May hold ids that have no option in `availableLocations`.
   */
  selectedLocations: string[];
  availableLocations: LocationOption[];
  isLoading: boolean;
  /** Stands under the field. */
  children?: ReactNode;
  onClose(): void;
  onLocationSelection(ids: string[]): void;
  onAddUser(): unknown;
};

export function EndUserLocationsStep({ selectedLocations, availableLocations, isLoading, children, ...props }: Props) {
  // Ids without an option drop out: "wren-barn" and "sold-mill" with only the first on offer give
  // one entry. The save button counts these entries, so it is disabled when nothing but unoffered
  // ids is left.
  const locations = selectedLocations.flatMap((id) => availableLocations.find((option) => option.id === id) ?? []);
  return (
    <FormV2 defaultValues={{ locations }} onSuccess={props.onAddUser}>
      <DialogContent sx={{ pt: 2 }}>
        <MultiSelectElement
          name="locations"
          label="Locations"
          data-testid="locationsMultiSelect"
          size="small"
          options={availableLocations}
          selectAllLabel="All locations"
          chipTextTransform="none"
          expandTags
          onChange={(chosen) => props.onLocationSelection(chosen.map(({ id }) => id))}
        />
        {children}
      </DialogContent>
      <DialogActions>
        <Button variant="text" onClick={() => props.onClose()}>
          Cancel
        </Button>
        <Button variant="text" type="submit" disabled={isLoading || locations.length === 0}>
          Save changes
        </Button>
      </DialogActions>
    </FormV2>
  );
}
