import Box from "@mui/material/Box";
import { useEffect } from "react";
import { useForm } from "react-hook-form";
import { Navigate } from "react-router";
import { useDeleteDialog } from "~/customers/deletion/useDeleteDialog";
import { useCustomer } from "~/customers/useCustomer";
import type { LocationIds } from "~/services/session/addresses";
import { RoutePath } from "~/services/session/RoutePath";
import type { Location } from "~/services/slices/Location";
import { useGetLocationsV3Query } from "~/services/slices/locationsV3.slice";
import { useBreadcrumbName } from "~/ui/breadcrumbs/BreadcrumbContext";
import { FormActions } from "~/ui/form/FormActions";
import { FormV2 } from "~/ui/form/FormV2";
import { ScreenName } from "~/ui/page/ScreenName";
import { LoadingScreen } from "~/ui/routing/LoadingScreen";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { useLocationIds } from "../useLocationIds";
import { DeleteButton } from "./DeleteButton";
import { FORM_WIDTH } from "./FormCard";
import { emptyLocation, type LocationFormValues } from "./LocationFormValues";
import { LocationInformationForm } from "./LocationInformationForm";
import { toLocationValues } from "./locationValues";
import { useNewLocation } from "./newLocation";
import { useLocationSave } from "./useLocationSave";

/** Adds a location to a customer; with a location's id in its address, it edits that one. */
export function AddLocationPage() {
  const ids = useLocationIds();
  return (
    <>
      <ScreenName>Location Information</ScreenName>
      {ids.locationId ? <StoredLocation key={ids.locationId} {...ids} /> : <NewLocation key={ids.customerId} {...ids} />}
    </>
  );
}

function NewLocation(ids: LocationIds) {
  return <LocationForm {...ids} location={useNewLocation()} />;
}

function StoredLocation(ids: LocationIds) {
  const { currentData, isFetching } = useGetLocationsV3Query(ids, { refetchOnMountOrArgChange: true });
  const location = currentData?.items.at(0);
  const isUnknown = Boolean(currentData && !location && !isFetching);
  const { enqueueErrorSnackbar } = useSnackbar();
  useBreadcrumbName(ids.locationId, location?.name);

  useEffect(() => {
    if (isUnknown) enqueueErrorSnackbar("Something went wrong. Please try again later.");
  }, [isUnknown, enqueueErrorSnackbar]);

  if (isUnknown) return <Navigate replace to={RoutePath.customers} />;
  if (isFetching && !location) return <LoadingScreen />;
  return <LocationForm {...ids} location={location ?? emptyLocation} />;
}

function LocationForm({ location, ...ids }: LocationIds & { location: Partial<Location> }) {
  const { data: customer } = useCustomer(ids.customerId);
  useBreadcrumbName(ids.customerId, customer?.name);
  const locationCount = customer?.totalLocations;
  const { openDeleteDialog, deleteDialog } = useDeleteDialog("deleteLocation", { ...ids, locationCount, record: location });

  const values = toLocationValues(location);
  const form = useForm<LocationFormValues>({ mode: "onChange", defaultValues: values });
  const { isDirty, dirtyFields } = form.formState;
  const { save, nextPage } = useLocationSave(ids);
  // Saving over a location that could not be read would blank it.
  const canSave = isDirty && ids.locationId === (location.locationId ?? "");

  if (nextPage) return <Navigate replace to={nextPage} />;
  return (
    <Box sx={{ maxWidth: FORM_WIDTH, mt: 4 }}>
      <FormV2 formContext={form} values={values} onSuccess={(entered) => save(entered, dirtyFields.autoClaimEnabled)}>
        <LocationInformationForm location={location} />
        {ids.locationId && (
          // Whether the customer goes too depends on the count.
          <DeleteButton
            subject="location"
            canDelete={location.canDelete}
            disabled={!locationCount}
            onClick={openDeleteDialog}
            sx={{ display: "inline-flex", mt: 3 }}
          >
            Delete Location
          </DeleteButton>
        )}
        <FormActions
          rightAligned
          closeButtonId="addLocation__cancelBtn"
          confirmButtonId="addLocation__saveBtn"
          confirmButtonDisabled
          isButtonEnabled={canSave}
        />
      </FormV2>
      {deleteDialog}
    </Box>
  );
}
