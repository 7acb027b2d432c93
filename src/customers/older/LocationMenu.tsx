/*
 * Provides the menu of a location row and, apart from it, the deletion dialog of the whole page. A
 * row passes its id up to `askToDelete`, which stores it and opens the dialog.
 */
import { useState } from "react";
import type { LocationIds } from "~/services/session/addresses";
import { locationAddress } from "~/services/session/addresses";
import { useDeleteDialog } from "../deletion/useDeleteDialog";
import { RowMenu } from "./listParts";

/** One dialog for all rows: a row may be gone from its list before its deletion has been told. */
export function useLocationDeletion(customerId: string, page: { listsLocations: true } | { listsCustomers: true }) {
  const [locationId, setLocationId] = useState<string>();
  const { openDeleteDialog, deleteDialog } = useDeleteDialog("deleteLocation", { customerId, locationId, ...page });
  return {
    deleteDialog,
    // The id stays stored after the dialog closes, until the next row replaces it.
    askToDelete(id: string) {
      setLocationId(id);
      openDeleteDialog();
    },
  };
}

/**
 * Without a `refusal` the delete entry is enabled, so a caller that knows of a reason against it
 * has to pass it.
 */
export function LocationMenu({ ids, refusal, onDelete }: { ids: LocationIds; refusal?: string | false; onDelete(): void }) {
  return (
    <RowMenu
      entries={[
        { label: "Edit Location", to: locationAddress(ids, "project-settings/location-details#edit-location-info") },
        { label: "Delete Location", id: "LocationsMenu__deleteOption", refusal, onChoose: onDelete },
      ]}
    />
  );
}
