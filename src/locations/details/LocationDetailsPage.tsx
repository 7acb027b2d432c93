/*
 * Lets a user edit a location together with its customer and release tiers in one form, or delete
 * it. `FreshLocationDetails` reads both records and mounts `LocationDetails` only when it has
 * them. There the changed fields are mapped to groups, `useDetailsSave` sends just those groups,
 * and the list of refused ones decides what happens to the form. The form's default values stand
 * for what is stored, so they may move only when a save has fully succeeded.
 */
import Box from "@mui/material/Box";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useEffect, useState } from "react";
import { useForm } from "react-hook-form";
import { useDeleteDialog } from "~/customers/deletion/useDeleteDialog";
import { CustomerInformationCard } from "~/customers/form/CustomerInformationCard";
import { blankPhoneParts } from "~/customers/form/customerValues";
import { useFreshCustomer } from "~/customers/useCustomer";
import type { Customer } from "~/services/slices/Customer";
import type { Location } from "~/services/slices/Location";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { FormActions } from "~/ui/form/FormActions";
import { FormV2 } from "~/ui/form/FormV2";
import { LoadingScreen } from "~/ui/routing/LoadingScreen";
import { DeleteButton } from "../form/DeleteButton";
import { FORM_WIDTH } from "../form/FormCard";
import { LocationInformationForm } from "../form/LocationInformationForm";
import { useLocationIds } from "../useLocationIds";
import { useFreshLocation } from "../useLocationRecord";
import { changedGroups, type LocationDetailsValues, toDetailsValues } from "./locationDetails";
import { ReleaseTierCard } from "./ReleaseTierCard";
import { SettingsFrame } from "./SettingsFrame";
import { useDetailsSave } from "./useDetailsSave";

// The controller needs this long to take up another release tier.
const TIER_CHANGE_MS = 60_000;

export function LocationDetailsPage() {
  return (
    <SettingsFrame page="location-details">
      <FreshLocationDetails />
    </SettingsFrame>
  );
}

/**
 * `useForm` takes its default values when it mounts, so the form must not exist before both
 * records do. Loading is checked before missing data, since otherwise the failure text would flash
 * up during each first read.
 */
function FreshLocationDetails() {
  const ids = useLocationIds();
  const location = useFreshLocation(ids);
  const customer = useFreshCustomer(ids.customerId);
  if (location.isLoading || customer.isLoading) return <LoadingScreen />;
  if (!location.data) return <ReadFailure text="The location could not be loaded. It may have been deleted." onReload={location.refetch} />;
  if (!customer.data) return <ReadFailure text="The customer could not be loaded. It may have been deleted." onReload={customer.refetch} />;
  return <LocationDetails location={location.data} customer={customer.data} />;
}

function LocationDetails({ location, customer }: { location: Location; customer: Customer }) {
  const values = toDetailsValues(location, customer);
  const form = useForm<LocationDetailsValues>({ mode: "onChange", defaultValues: { ...values, ...blankPhoneParts } });
  // Derived from the fields that differ from the defaults, so typing the stored value back removes
  // its group and disables Save again once no group is left.
  const groups = changedGroups(form.formState.dirtyFields);
  // Not `values`: after a save whose records can't be read again, those are older than what the form shows as stored.
  const saveGroups = useDetailsSave(form.formState.defaultValues ?? values);
  const [isControllerBusy, setIsControllerBusy] = useState(false);

  const { locationId, canDelete } = location;
  const { customerId, totalLocations: locationCount } = customer;
  const isOnlyLocation = locationCount === 1;
  const { openDeleteDialog, deleteDialog } = useDeleteDialog("deleteLocation", { customerId, locationId, takesCustomerAlong: true });

  // A stored value may break a rule too, and Save must never be disabled without a field that says why.
  const failingFields = Object.keys(form.formState.errors).sort().join();
  // biome-ignore lint/correctness/useExhaustiveDependencies: every change of the failing fields asks for another check
  useEffect(() => {
    // Deferred until the current render and its effects are done. The cleanup drops a check that
    // is still waiting when the fields change again or the page closes.
    const timer = setTimeout(() => form.trigger());
    return () => clearTimeout(timer);
  }, [form.trigger, failingFields]);

  // The cleanup also runs when a refused save sets the flag back, so an old timer can't cut short
  // the wait after a later change.
  useEffect(() => {
    if (!isControllerBusy) return;
    const timer = setTimeout(() => setIsControllerBusy(false), TIER_CHANGE_MS);
    return () => clearTimeout(timer);
  }, [isControllerBusy]);

  async function save(entered: LocationDetailsValues) {
    // Set before the request goes out, so the tier is locked during the save too, and the minute
    // counts from its start.
    if (groups.includes("releaseTier")) setIsControllerBusy(true);
    const refused = await saveGroups(groups, entered);
    // The controller got nothing to take up, so the user may choose another tier at once.
    if (refused.includes("releaseTier")) setIsControllerBusy(false);
    // What was saved counts as untouched again, so it follows the records even where the service spells it differently.
    if (refused.length === 0) form.resetDefaultValues(entered);
    // True only if no group was refused. After a partial refusal the defaults are not reset here,
    // so what was typed stays in the form and can be sent again.
    return refused.length === 0;
  }

  // Absent for a customer shared in by another company. Deleting a customer's only location takes
  // the customer along, so with `canDelete` and a count of 1 the label reads "Delete customer".
  // With the count missing or 0 the button stays disabled.
  const deleteButton = !customer.isSharedIn && (
    <DeleteButton subject="location" canDelete={canDelete} disabled={!locationCount} onClick={openDeleteDialog} sx={{ mr: "auto" }}>
      {canDelete ? `Delete ${isOnlyLocation ? "customer" : "location"}` : "Delete Location"}
    </DeleteButton>
  );
  return (
    <Box sx={{ maxWidth: FORM_WIDTH }}>
      <Typography variant="h4" component="h2" sx={{ mt: 1, mb: 4 }}>
        Location Details
      </Typography>
      <FormV2 formContext={form} values={values} onSuccess={save}>
        <Stack spacing={4}>
          <LocationInformationForm location={location} />
          <CustomerInformationCard />
          <ReleaseTierCard location={location} isControllerBusy={isControllerBusy} />
        </Stack>
        <FormActions
          rightAligned
          rightContent={deleteButton}
          closeButtonId="locationDetails__cancelBtn"
          confirmButtonId="locationDetails__saveBtn"
          confirmButtonDisabled={groups.length === 0}
          sx={{ columnGap: { xs: 1, sm: 3 } }}
        />
      </FormV2>
      {deleteDialog}
    </Box>
  );
}
