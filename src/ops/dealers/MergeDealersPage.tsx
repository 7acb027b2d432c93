/*
 * Merges one dealer, the victim, into another, the survivor, both given by code. Each code typed
 * is looked up at once, and the two results decide whether a merge is allowed. Submitting the form
 * only opens a dialog; confirming there submits the form's values again, this time to `merge`,
 * which calls the service. Success empties the form and brings the focus back to the first field.
 */
import Button from "@mui/material/Button";
import Dialog from "@mui/material/Dialog";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogContentText from "@mui/material/DialogContentText";
import DialogTitle from "@mui/material/DialogTitle";
import Stack from "@mui/material/Stack";
import { useEffect, useRef, useState } from "react";
import { useForm, useFormState, useWatch } from "react-hook-form";
import { apiClient } from "~/services/apiClient";
import { failureText, withLostAnswer } from "~/services/failure";
import { finishText } from "~/services/session/unfinishedWork";
import { FormField } from "~/ui/form/FormField";
import { FormV2 } from "~/ui/form/FormV2";
import { SubmitButton } from "~/ui/form/SubmitButton";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { dNumberRegex } from "~/ui/validators/patterns";
import { OpsToolPage } from "../OpsToolPage";
import { DealerLookupSummary, MergeSummary, nameAndCode, useDealerLookup } from "./MergeSummary";

type Codes = { survivor: string; victim: string };

/**
 * Shared by both fields so that they keep the same rule. The lookup tests codes against the same
 * pattern, so a code the form rejects is not looked up either.
 */
const codeField = {
  placeholder: "Enter D-Code",
  fullWidth: true,
  required: true,
  validation: { required: true, pattern: { value: dNumberRegex, message: "D-Code invalid" } },
};

export function MergeDealersPage() {
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();
  const form = useForm<Codes>({ mode: "onChange", defaultValues: { survivor: "", victim: "" } });
  // Renders the page again whenever a code changes, which is what makes the lookups follow the
  // typing.
  const [survivorCode, victimCode] = useWatch({ control: form.control, name: ["survivor", "victim"] });
  const survivor = useDealerLookup(survivorCode);
  const victim = useDealerLookup(victimCode);
  const survivorField = useRef<HTMLInputElement>(null);
  const [isConfirming, setIsConfirming] = useState(false);
  // False while either lookup is still running, since there is no dealer until it ends. The codes
  // are compared and not the names, as two dealers may share a name. Submitting copies this value
  // into the dialog's state, so a submit that comes too early opens nothing.
  const isAllowed = Boolean(survivor.dealer && victim.dealer) && survivorCode !== victimCode;
  const { isSubmitting } = useFormState({ control: form.control });

  // On opening and after a merge. While the form saves it takes no focus.
  useEffect(() => {
    // After a failed merge the codes are still there, so the field is not empty and the focus is
    // left where it is.
    if (!isSubmitting && !form.getValues("survivor")) survivorField.current?.focus();
  }, [form, isSubmitting]);
  // Taken from the current render, so the success message can still name both dealers after the
  // lookups have moved on.
  const [survivorName, victimName] = [survivor.dealer?.companyName, victim.dealer?.companyName];

  async function merge(codes: Codes) {
    try {
      await apiClient.post("/v1/companies/merge", { survivingDCode: codes.survivor, victimDCode: codes.victim });
    } catch (failure) {
      // Leaves before the reset, so both codes stay in the form for another try.
      return void enqueueErrorSnackbar(withLostAnswer(failureText(failure, "Unable to merge dealers!"), failure));
    }
    enqueueSuccessSnackbar(`Successfully merged ${victimName} into ${survivorName}!`);
    form.reset();
    // The input's `form` property leads to the form element that `finishText` takes. It is missing
    // if the page was left while the merge ran.
    finishText(survivorField.current?.form);
  }

  function confirm() {
    // The button can still be pressed while the dialog fades out.
    if (!isConfirming) return;
    // Closing comes before the request, so a further press during the fade finds `isConfirming`
    // false and sends no second merge.
    setIsConfirming(false);
    // `handleSubmit` returns a function, hence the second pair of brackets. It validates once more
    // and passes the form's current values to `merge`.
    void form.handleSubmit(merge)();
  }

  return (
    <OpsToolPage page="merge-dealers" title="Merge Dealers">
      <FormV2 name="mergeDealers" formContext={form} onSuccess={() => setIsConfirming(isAllowed)}>
        <FormField {...codeField} name="survivor" label="Survivor" inputRef={survivorField} />
        <DealerLookupSummary lookup={survivor} />
        <FormField {...codeField} name="victim" label="Victim" />
        <DealerLookupSummary lookup={victim} />
        <Stack direction="row" sx={{ alignItems: "flex-start", gap: 3 }}>
          <SubmitButton disabled={!isAllowed} sx={{ flex: "1 0 auto" }}>
            Merge
          </SubmitButton>
          {survivor.dealer && victim.dealer && <MergeSummary survivor={survivor.dealer} victim={victim.dealer} />}
        </Stack>
      </FormV2>
      <MergeConfirmDialog
        open={isConfirming}
        survivor={survivor.dealer && nameAndCode(survivor.dealer)}
        victim={victim.dealer && nameAndCode(victim.dealer)}
        onConfirm={confirm}
        onClose={() => setIsConfirming(false)}
      />
    </OpsToolPage>
  );
}

type DialogProps = { open: boolean; survivor?: string; victim?: string; onConfirm: () => void; onClose: () => void };

/**
 * Stays mounted while closed so that it can fade out. The names are optional because either dealer
 * may be missing while a lookup has no result.
 */
function MergeConfirmDialog({ open, survivor, victim, onConfirm, onClose }: DialogProps) {
  return (
    <Dialog open={open} onClose={onClose} aria-labelledby="dialog-confirm-merge" aria-describedby="merge-dealers-dialog-desc">
      <DialogTitle id="dialog-confirm-merge">Confirm merge</DialogTitle>
      <DialogContent>
        <DialogContentText id="merge-dealers-dialog-desc">
          Are you sure you want to merge {victim} into the {survivor}?
        </DialogContentText>
      </DialogContent>
      <DialogActions>
        <Button variant="text" onClick={onConfirm}>
          Merge
        </Button>
        <Button variant="text" onClick={onClose}>
          Cancel
        </Button>
      </DialogActions>
    </Dialog>
  );
}
