/*
 * Chooses between the wizard and a plain dialog for a deletion, and holds the plain one. There the
 * user settles what happens to the devices, "Yes, Continue" reveals a field for the confirmation
 * words, and submitting the right words sends the request through `useDeletion`. Whether a
 * customer or a location goes is decided by `deletionSubject`, and that answer steers the texts,
 * the request and the page shown afterwards.
 */
import Button from "@mui/material/Button";
import Dialog from "@mui/material/Dialog";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogContentText from "@mui/material/DialogContentText";
import DialogTitle from "@mui/material/DialogTitle";
import { capitalize } from "@mui/material/utils";
import { useId, useState } from "react";
import { useForm } from "react-hook-form";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { RoutePath } from "~/services/session/RoutePath";
import { DialogButton } from "~/ui/dialogs/DialogButton";
import { UpperCaseField } from "~/ui/dialogs/UpperCaseField";
import { FormV2 } from "~/ui/form/FormV2";
import { useFormField } from "~/ui/form/useFormField";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { DeviceDispositionField, type DispositionValues } from "../DeleteCustomerLocationsMessage";
import { AfterAutomationProjects } from "../DeletionPreparation";
import { confirmationWords, type DeletionProps, type DeletionType, deletionQuestion, deletionSubject } from "../deletionRules";
import { getPathAfterLocationDelete } from "../getPathAfterLocationDelete";
import { useDeletion } from "../useDeletion";
import { DeleteLocationWizard } from "../wizard/DeleteLocationWizard";

type Props = DeletionProps & { deviceCount?: number; hasProDevices?: boolean };
type Values = DispositionValues & { validation: string };

/** What deletes while the flag `newDeleteModal` is off: the wizard where its three flags are on, else the plain dialog. */
export function DeleteCustomerLocationDialog({ isOpen, shouldRedirect = true, ...props }: Props & { isOpen: boolean }) {
  // The flags are read before the choice is made, because hooks must run in the same order on each
  // render.
  const [deletesAutomationLocations] = useSplitTreatment(FeatureFlag.deleteKTLocation);
  const [hasLocationDelete] = useSplitTreatment(FeatureFlag.dorcLocationDelete);
  const [checksTransfers] = useSplitTreatment(FeatureFlag.deviceTransferPermissionCheck);

  if (deletesAutomationLocations && hasLocationDelete && checksTransfers) {
    return <DeleteLocationWizard {...props} isOpen={isOpen} shouldRedirect={shouldRedirect} />;
  }
  // Nothing is mounted while closed, so each opening starts with an empty field and the
  // confirmation hidden.
  return isOpen && <PlainDialog {...props} shouldRedirect={shouldRedirect} />;
}

function PlainDialog(props: Props) {
  const { customerId, deviceCount = 0, locationCount = 0, hasProDevices, shouldRedirect, onClose, onSuccess, leaveTo } = props;
  // This may be the customer although a location was named: with `locationCount` 1, the title, the
  // question, the words to type and the request all turn to the customer.
  const { type, id } = deletionSubject(props);
  // While `isDeleting` is true, Cancel is disabled and the dialog ignores its own close events,
  // such as Escape or a click on the backdrop.
  const { remove, isDeleting } = useDeletion(type, id);
  const { enqueueSuccessSnackbar } = useSnackbar();
  const [isConfirmationShown, setIsConfirmationShown] = useState(false);
  // "delete" is the device action that is sent unless the user picks another. With `onChange` the
  // typed words are validated as they change.
  const form = useForm<Values>({ mode: "onChange", defaultValues: { deviceAction: "delete", validation: "" } });
  const isMatch = form.watch("validation") === confirmationWords(type);
  // A match overrides an error still held in the form state, so the button isn't blocked by an
  // outdated one. An untouched field has no error yet and leaves the button enabled.
  const hasError = Boolean(form.formState.errors.validation) && !isMatch;

  async function submit({ deviceAction }: Values) {
    // The words are compared again because the field's own rule comes with `ConfirmationField`,
    // which is not mounted at first. When `remove` answers false it has already shown the reason,
    // so the dialog just stays open for another try.
    if (!isMatch || !(await remove(deviceAction))) return;
    onSuccess?.(id);
    enqueueSuccessSnackbar("Successfully Deleted");
    onClose();
    if (!shouldRedirect) return;
    // The count is the one from before the deletion, as `getPathAfterLocationDelete` expects: with
    // 3, the user lands on the list of the two that are left.
    leaveTo(type === "customer" ? RoutePath.customers : getPathAfterLocationDelete(locationCount, customerId));
  }

  // These ids tie the dialog to its heading and its question, which assistive technology then
  // reads as its name and description.
  const titleId = `modal-modal-title-delete-${type}`;
  const descriptionId = `modal-modal-description-delete-${type}`;
  return (
    <Dialog
      open
      fullWidth
      aria-labelledby={titleId}
      aria-describedby={descriptionId}
      onClose={() => !isDeleting && onClose()}
      // React hands events up through portals, to the row or menu that holds the dialog.
      onClick={(event) => event.stopPropagation()}
    >
      <AfterAutomationProjects
        type={type}
        customerId={customerId}
        locationId={props.shouldDeleteCustomer ? undefined : props.locationId}
        onClose={onClose}
      >
        <FormV2 formContext={form} onSuccess={submit} style={{ display: "contents" }}>
          <DialogTitle id={titleId}>Delete {capitalize(type)}?</DialogTitle>
          <DialogContent>
            {props.target}
            <DeviceDispositionField type={type} deviceCount={deviceCount} hasProDevices={hasProDevices} />
            <DialogContentText id={descriptionId}>{deletionQuestion(type)}</DialogContentText>
            {isConfirmationShown && <ConfirmationField type={type} />}
          </DialogContent>
          <DialogActions>
            <Button variant="text" disabled={isDeleting} onClick={() => onClose()}>
              Cancel
            </Button>
            {isConfirmationShown ? (
              <Button type="submit" color="error" disabled={hasError} loading={isDeleting}>
                Delete {type}
              </Button>
            ) : (
              <DialogButton autoFocus onClick={() => setIsConfirmationShown(true)}>
                Yes, Continue
              </DialogButton>
            )}
          </DialogActions>
        </FormV2>
      </AfterAutomationProjects>
    </Dialog>
  );
}

function ConfirmationField({ type }: { type: DeletionType }) {
  const promptId = useId();
  const words = confirmationWords(type);
  // The rule gives `true` or the message to show, as react-hook-form expects. The comparison is
  // exact: for a location "DELETE LOCATION" passes, while "DELETE" or a trailing space does not.
  const validate = (typed: string) => typed === words || `Please type '${words}'.`;
  const [field] = useFormField({ name: "validation", required: true, validation: { validate } }, "" as string);

  // The prompt can't be selected or copied, so the words have to be typed. A space as helper text
  // keeps that line's height reserved, so the layout doesn't jump when an error appears.
  return (
    <>
      <DialogContentText id={promptId} sx={{ mt: 3, mb: 1, userSelect: "none" }} onCopy={(event) => event.preventDefault()}>
        To delete this {type} type '{words}' below:
      </DialogContentText>
      <UpperCaseField
        required
        fullWidth
        name={field.name}
        value={field.value}
        onChange={field.setValue}
        error={field.isInvalid}
        helperText={field.errorText || " "}
        slotProps={{ htmlInput: { "aria-labelledby": promptId, autoCorrect: "off", spellCheck: false } }}
      />
    </>
  );
}
