/*
 * Shows a form for the address, time zone, job code and provider of an existing location, and
 * stores it through `useLocationUpdate`. The location is read first; its values fill the form and
 * later serve as the `shown` side when the edits are merged with what is stored by then. A
 * successful save closes the dialog, while Cancel closes it and goes one page back.
 */
import DialogContent from "@mui/material/DialogContent";
import DialogContentText from "@mui/material/DialogContentText";
import DialogTitle from "@mui/material/DialogTitle";
import LinearProgress from "@mui/material/LinearProgress";
import Stack from "@mui/material/Stack";
import { use } from "react";
import { useFormState, useWatch } from "react-hook-form";
import { useNavigate } from "react-router";
import { failureText } from "~/services/failure";
import type { LocationIds } from "~/services/session/addresses";
import { scrollingForm } from "~/ui/dialogs/DialogForm";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { FormActions } from "~/ui/form/FormActions";
import { FormV2 } from "~/ui/form/FormV2";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { LocationAddressFields } from "../address/LocationAddressFields";
import { LocationContext } from "../LocationContext";
import { useFreshLocation } from "../useLocationRecord";
import { defaultLocationFormValues, type LocationFormValues } from "./LocationFormValues";
import { LocationTimeZoneField } from "./LocationTimeZoneField";
import { JobAndIspFields } from "./locationFields";
import { toLocationValues } from "./locationValues";
import { useLocationUpdate } from "./useLocationUpdate";

/** Asks for the coordinates without which no system can be set up. Cancel leaves the set-up page too. */
export default function VerifyLocationDialog({ customerId, locationId, closeDialog }: LocationIds & { closeDialog: () => void }) {
  const { data: location, isLoading, refetch } = useFreshLocation({ customerId, locationId });
  const { locationHeaderData } = use(LocationContext);
  const updateLocation = useLocationUpdate({ customerId, locationId });
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();
  const navigate = useNavigate();

  async function save(entered: LocationFormValues) {
    try {
      // Fields that still equal the stored values they started from give way to a colleague's
      // newer ones. The short country code is cleared because the request's `addressV2` is to go
      // without it.
      await updateLocation(toLocationValues(location ?? {}), { ...entered, countryShortCode: undefined });
    } catch (failure) {
      // Returning here skips `closeDialog`, so the entries stay in place for another try.
      return enqueueErrorSnackbar(failureText(failure, "Something went wrong. Please try again later."));
    }
    enqueueSuccessSnackbar("Location successfully created!");
    closeDialog();
  }

  function leave() {
    closeDialog();
    // One step back in the history, which is the page from before the set-up page.
    navigate(-1);
  }

  // The form waits for the first read. If that fails, the form is drawn with a reload button in
  // place of the fields, and Cancel still works.
  if (isLoading) {
    return (
      <DialogContent>
        <LinearProgress aria-label="Loading" />
      </DialogContent>
    );
  }
  const values = location && toLocationValues(location);
  return (
    <FormV2 defaultValues={defaultLocationFormValues} values={values} onSuccess={save} style={scrollingForm}>
      <DialogTitle sx={{ pb: 2 }}>Missing a verified address</DialogTitle>
      <DialogContent sx={{ pb: 2 }}>
        {location ? (
          <Stack spacing={5}>
            <DialogContentText id="alert-dialog-description">
              To start your system set-up, begin entering a valid address and select from the options listed.
            </DialogContentText>
            <LocationAddressFields address={location} />
            <LocationTimeZoneField />
            <JobAndIspFields isDisabledIspName={locationHeaderData?.hasScanDevice} />
          </Stack>
        ) : (
          <ReadFailure text="The location could not be loaded." onReload={refetch} />
        )}
      </DialogContent>
      <Actions onCancel={leave} />
    </FormV2>
  );
}

/**
 * A component of its own because `useFormState` and `useWatch` need the form's context, which
 * exists only below `FormV2`.
 */
function Actions({ onCancel }: { onCancel: () => void }) {
  const { isDirty } = useFormState();
  // A 0 in either place counts as no address chosen: [0, 0] keeps the button disabled, while two
  // other numbers free it once something was edited.
  const coordinates = useWatch({ name: ["lat", "lng"] });
  return (
    <FormActions
      onCancel={onCancel}
      confirmButtonContent="Save Location Information"
      confirmButtonDisabled={!isDirty || coordinates.includes(0)}
      sx={{ px: 4, py: 3 }}
    />
  );
}
