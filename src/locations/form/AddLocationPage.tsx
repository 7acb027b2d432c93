/*
 * Serves both the adding and the editing of a location with one form. With an id in the address
 * the stored record is read and checked first, and the form appears only once it is there; without
 * one the form starts from `emptyLocation`. From then on both share the same path: the record is
 * turned into form values, the user's entries go to `useLocationSave`, and the page it names is
 * opened afterwards. Only a stored location can be deleted here.
 */
import Alert from "@mui/material/Alert";
import Box from "@mui/material/Box";
import { useEffect } from "react";
import { useForm } from "react-hook-form";
import { Navigate } from "react-router";
import { NO_LOCATION_FOR_SHARED } from "~/customers/customerPaths";
import { useDeleteDialog } from "~/customers/deletion/useDeleteDialog";
import { useCustomer } from "~/customers/useCustomer";
import type { LocationIds } from "~/services/session/addresses";
import { RoutePath } from "~/services/session/RoutePath";
import type { Location } from "~/services/slices/Location";
import { useBreadcrumbName } from "~/ui/breadcrumbs/BreadcrumbContext";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { FormActions } from "~/ui/form/FormActions";
import { FormV2 } from "~/ui/form/FormV2";
import { ScreenName } from "~/ui/page/ScreenName";
import { LoadingScreen } from "~/ui/routing/LoadingScreen";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { useLocationIds } from "../useLocationIds";
import { useFreshLocation } from "../useLocationRecord";
import { DeleteButton } from "./DeleteButton";
import { FORM_WIDTH } from "./FormCard";
import { emptyLocation, type LocationFormValues } from "./LocationFormValues";
import { LocationInformationForm } from "./LocationInformationForm";
import { toLocationValues } from "./locationValues";
import { useLocationSave } from "./useLocationSave";

/** Adds a location to a customer; with a location's id in its address, it edits that one. */
export function AddLocationPage() {
  // The ids also serve as keys below: moving to another location or customer mounts a new form, so
  // nothing typed for the former is carried over.
  const ids = useLocationIds();
  return (
    <>
      <ScreenName>Location Information</ScreenName>
      {ids.locationId ? (
        <StoredLocation key={ids.locationId} {...ids} />
      ) : (
        <LocationForm key={ids.customerId} {...ids} location={emptyLocation} />
      )}
    </>
  );
}

function StoredLocation(ids: LocationIds) {
  const { data: location, isLoading, hasFailed, refetch } = useFreshLocation(ids);
  // A location that wasn't found has an undefined `customerId` and so differs as well. The same
  // holds while it is loading or after a failed read, which is why both are excluded: otherwise
  // each visit would begin by being sent away.
  const isUnknown = location?.customerId !== ids.customerId && !isLoading && !hasFailed;
  const { enqueueErrorSnackbar } = useSnackbar();
  useBreadcrumbName(ids.locationId, location?.name);

  // Kept in an effect so that the message is raised once when the state turns, not on every
  // render. It still runs although the render below already navigates.
  useEffect(() => {
    if (isUnknown) enqueueErrorSnackbar("Something went wrong. Please try again later.");
  }, [isUnknown, enqueueErrorSnackbar]);

  // Replaces the history entry, so that going back doesn't return to the address that was just
  // left.
  if (isUnknown) return <Navigate replace to={RoutePath.customers} />;
  if (hasFailed) return <ReadFailure text="The location could not be loaded." onReload={refetch} />;
  return location ? <LocationForm {...ids} location={location} /> : <LoadingScreen />;
}

function LocationForm({ location, ...ids }: LocationIds & { location: Partial<Location> }) {
  const { data: customer, isLoading } = useCustomer(ids.customerId);
  useBreadcrumbName(ids.customerId, customer?.name);
  const { openDeleteDialog, deleteDialog } = useDeleteDialog("deleteLocation", ids);

  // Computed anew on each render, so after another read it reflects the latest record. `useForm`
  // takes it only as the starting point; later values reach the form through `FormV2`.
  const values = toLocationValues(location);
  const form = useForm<LocationFormValues>({ mode: "onChange", defaultValues: values });
  // Both are read during render because react-hook-form tracks only the parts of `formState` that
  // were read there. Taking `dirtyFields` first inside the save callback could give an outdated
  // answer.
  const { isDirty, dirtyFields } = form.formState;
  const { save, nextPage } = useLocationSave(ids, values);

  if (nextPage) return <Navigate replace to={nextPage} />;
  // A new location waits for the customer, since the next line depends on it. A stored one doesn't
  // need to.
  if (!ids.locationId && isLoading) return <LoadingScreen />;
  if (!ids.locationId && customer?.isSharedIn) return <Alert severity="info">{NO_LOCATION_FOR_SHARED}</Alert>;
  // Only a stored location passes `values`, which lets a new read update the open form. A new one
  // has nothing to read, and its blank values must not replace what was typed. The save is also
  // told whether the auto-claim switch was touched, as that setting has a request of its own.
  return (
    <Box sx={{ maxWidth: FORM_WIDTH, mt: 4 }}>
      <FormV2
        formContext={form}
        values={ids.locationId ? values : undefined}
        onSuccess={(entered) => save(entered, dirtyFields.autoClaimEnabled)}
      >
        <LocationInformationForm location={location} />
        {ids.locationId && (
          <DeleteButton subject="location" canDelete={location.canDelete} onClick={openDeleteDialog} sx={{ display: "inline-flex", mt: 3 }}>
            Delete Location
          </DeleteButton>
        )}
        <FormActions
          rightAligned
          closeButtonId="addLocation__cancelBtn"
          confirmButtonId="addLocation__saveBtn"
          confirmButtonDisabled
          isButtonEnabled={isDirty}
        />
      </FormV2>
      {deleteDialog}
    </Box>
  );
}
