/*
 * Asks whether a controller is to serve the location's own project or be linked to an existing
 * partner account, then hands the choice to the caller. Linking takes two submits of the same
 * form: the first only moves on to the account list, the second registers. The step is kept among
 * the form's values, so one watch drives the content, the button's label and the meaning of a
 * submit. Customer and location are validated right before the hand-over, and a bad result ends in
 * a message and a cancel.
 */
import Button from "@mui/material/Button";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogContentText from "@mui/material/DialogContentText";
import { skipToken } from "@reduxjs/toolkit/query";
import { useForm, useWatch } from "react-hook-form";
import { useUser } from "~/services/session/UserContext";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { FormChooser } from "~/ui/fields/chooser/FormChooser";
import { SelectCard } from "~/ui/fields/select-cards/SelectCard";
import { SelectCardGroup } from "~/ui/fields/select-cards/SelectCardGroup";
import { FormV2 } from "~/ui/form/FormV2";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { projectTypeName } from "../projectTypes";
import { useProjectControllerDevices } from "../rooms/useProjectControllerDevices";
import { type PartnerAccount, useGetAccountsV1Query } from "./registration.slice";
import { useCustomerLocationValidation } from "./useCustomerLocationValidation";

type RegisterOption = "NEW" | "LINK";
type RegisterStep = "CHOOSE_OPTION" | "SELECT_ACCOUNT";
type Values = { option?: RegisterOption; step: RegisterStep; csAccountId: string };

type Props = {
  onCancel: () => void;
  /** Gets the partner account to link, or nothing for a project of its own. It tells of its own failure. */
  onSubmit: (csAccountId?: string) => Promise<unknown>;
  /** The location already has an automation account. */
  locationMapped?: boolean;
};

const HALF = { size: { xs: 12, sm: 6 } };

/** The content and the buttons of a dialog. */
export function RegisterControllerForm({ onCancel, onSubmit, locationMapped }: Props) {
  const { enqueueErrorSnackbar } = useSnackbar();
  const dCode = useUser().user?.dCode;
  const { awaitValidation } = useCustomerLocationValidation();
  const brand = projectTypeName(useProjectControllerDevices().projectType);
  const form = useForm<Values>({ mode: "onChange", defaultValues: { step: "CHOOSE_OPTION", csAccountId: "" } });
  const [option, step, csAccountId] = useWatch({ control: form.control, name: ["option", "step", "csAccountId"] });
  // The accounts are requested as soon as "LINK" is picked, ahead of the step that lists them.
  // Without a `dCode` nothing is read and the list stays empty.
  const accounts = useGetAccountsV1Query(option === "LINK" && dCode ? { dCode } : skipToken, { refetchOnMountOrArgChange: true });

  // Also used in lower case inside the card's text, as in "primary controller for a new project".
  const ownProject = locationMapped ? "Current project" : "A new project";
  const needsAccountStep = step === "CHOOSE_OPTION" && option === "LINK";

  async function submit() {
    if (needsAccountStep) {
      // Starts the step with no account chosen, which keeps Register disabled until one is picked.
      form.setValue("csAccountId", "");
      return form.setValue("step", "SELECT_ACCOUNT");
    }
    // Reached only by the submit that really registers; the move to the account step returns
    // earlier.
    const { invalidCustomer, invalidLocation } = await awaitValidation();
    if (invalidCustomer || invalidLocation) {
      enqueueErrorSnackbar("Cannot register controller due to invalid customer or unverified address.");
      return onCancel();
    }
    // The option decides, not the account field, so "NEW" hands over undefined. Awaiting keeps the
    // form submitting, and thus Cancel disabled, until the registration ends; its failure has
    // already been told.
    await onSubmit(option === "LINK" ? csAccountId : undefined).catch(() => {});
  }

  return (
    <FormV2 formContext={form} onSuccess={submit}>
      <DialogContent sx={{ pt: 0 }}>
        {step === "CHOOSE_OPTION" ? (
          <SelectCardGroup name="option" selectType="radio" required>
            <SelectCard value="NEW" title={ownProject} GridItemProps={HALF}>
              Register this device as the primary controller for {ownProject.toLowerCase()}
            </SelectCard>
            <SelectCard value="LINK" title="Link to existing project" GridItemProps={HALF}>
              Relink this controller to an existing {brand} project
            </SelectCard>
          </SelectCardGroup>
        ) : (
          <>
            <DialogContentText sx={{ mb: 3 }}>
              Relink this controller to an existing {brand} project by selecting the Account Name or Controller Common Name below.
            </DialogContentText>
            <FormChooser
              required
              name="csAccountId"
              loading={accounts.isFetching}
              options={(accounts.currentData?.data ?? []).map(toChoice)}
              field={{ label: "Select Account" }}
            />
            {accounts.isError && <ReadFailure text="The accounts could not be read." onReload={accounts.refetch} />}
          </>
        )}
      </DialogContent>
      <DialogActions>
        <Button variant="text" disabled={form.formState.isSubmitting} onClick={onCancel}>
          Cancel
        </Button>
        <Button type="submit" loading={form.formState.isSubmitting} disabled={step === "SELECT_ACCOUNT" && !csAccountId}>
          {needsAccountStep ? "Continue" : "Register"}
        </Button>
      </DialogActions>
    </FormV2>
  );
}

/**
 * An account that is bound to a controller stays in the list but cannot be picked. For example, ID
 * 42 named "Hill House" with the common name "c-1" becomes the disabled choice "42", labelled
 * "Hill House (c-1)".
 */
const toChoice = ({ csAccountId, csAccountName, commonName }: PartnerAccount) => ({
  id: String(csAccountId),
  label: commonName ? `${csAccountName} (${commonName})` : csAccountName,
  disabled: Boolean(commonName),
});
