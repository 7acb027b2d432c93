import { useLocationDevices } from "~/services/devices/useLocationDevices";
import { useGetLocationsV2Query } from "~/services/slices/locationsV2.slice";
import type { RegistryDialogProps } from "~/ui/dialogs/registry/DialogKey";
import { DeleteItemForm } from "./DeleteItemForm";
import { DeleteLocationTable } from "./deletionTables";
import { getPathAfterLocationDelete } from "./getPathAfterLocationDelete";

type Props = RegistryDialogProps & { customerId?: string; locationCount?: number };

/** Leaves the customer standing, even when this was the last location. */
export default function DeleteLocationDialog({ selectedRows: [locationId], customerId = "", locationCount = 0, closeDialog }: Props) {
  // Read anew: by a stale count of 0, devices would be deleted without the question what to do with them.
  const { currentData, isFetching, isError } = useGetLocationsV2Query({ customerId, locationId }, { refetchOnMountOrArgChange: true });
  const { data: devices, isLoading: areDevicesLoading } = useLocationDevices(locationId);

  return (
    <DeleteItemForm
      type="location"
      id={locationId}
      isFetching={isFetching || areDevicesLoading}
      item={isError || !devices ? undefined : currentData?.items.at(0)}
      nextPath={getPathAfterLocationDelete(locationCount, customerId)}
      closeDialog={closeDialog}
    >
      <DeleteLocationTable devices={devices ?? []} locationId={locationId} />
    </DeleteItemForm>
  );
}
