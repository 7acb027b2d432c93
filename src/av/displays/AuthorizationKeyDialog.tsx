/*
 * Asks for an authorization key and posts it for one device. The host component takes the feature
 * flag, the open state and its two setters from `useAuthorization`, draws its own opener, and
 * passes the rest on to `AuthorizationKeyDialog`. The form lives in an inner component that is
 * mounted only while the dialog is open. Submitting goes through `useCommand`, whose result
 * decides whether the dialog closes.
 */
import Button from "@mui/material/Button";
import Dialog from "@mui/material/Dialog";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogTitle from "@mui/material/DialogTitle";
import { useState } from "react";
import { useForm } from "react-hook-form";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { useOwnClose } from "~/ui/dialogs/useOwnClose";
import { FormTextField } from "~/ui/form/FormTextField";
import { FormV2 } from "~/ui/form/FormV2";
import { useCommand } from "~/ui/writes/useCommand";
import { usePostSolvaneAuthkeyV1Mutation } from "./displays.slice";

/**
 * The open state belongs to the calling component, so two widgets that use this hook on one page
 * open and close their dialogs independently.
 */
export function useAuthorization() {
  const [showAuthorization] = useSplitTreatment(FeatureFlag.solvaneV4);
  const [isOpenDialog, setIsOpenDialog] = useState(false);
  return { showAuthorization, isOpenDialog, openDialog: () => setIsOpenDialog(true), closeDialog: () => setIsOpenDialog(false) };
}

type Props = { deviceId: string; closeDialog(): void };

export function AuthorizationKeyDialog({ isOpenDialog, ...props }: Props & { isOpenDialog: boolean }) {
  // Closing unmounts the form and its hooks, so a key that was typed and then cancelled isn't
  // there at the next opening.
  return isOpenDialog && <KeyDialog {...props} />;
}

function KeyDialog({ deviceId, closeDialog }: Props) {
  const close = useOwnClose(closeDialog);
  const form = useForm({ mode: "onChange", defaultValues: { authKey: "" } });
  const [postKey] = usePostSolvaneAuthkeyV1Mutation();
  const { run, isBusy } = useCommand();

  async function apply({ authKey }: { authKey: string }) {
    const isAccepted = await run({
      // Without `unwrap` a failed post would resolve with an error object; with it the promise
      // rejects, so `run` can tell failure from success.
      send: () => postKey({ deviceId, authKey }).unwrap(),
      success: "Authorization key updated",
      failure: "Failed to update authorization key",
    });
    // After a failure the dialog stays open with the typed key still in the field, ready to be
    // corrected and sent again.
    if (isAccepted) close();
  }

  // Apply follows the watched field at each change: a key of three spaces trims to an empty
  // string, which keeps the button disabled.
  return (
    <Dialog open fullWidth maxWidth="xs" onClose={() => close()}>
      <DialogTitle>Authorization Key</DialogTitle>
      <FormV2 formContext={form} onSuccess={apply}>
        <DialogContent sx={{ pt: 1 }}>
          <FormTextField autoFocus name="authKey" label="Input Key" sx={{ maxWidth: 420 }} />
        </DialogContent>
        <DialogActions>
          <Button variant="text" onClick={() => close()}>
            Cancel
          </Button>
          <Button variant="text" type="submit" disabled={!form.watch("authKey").trim()} loading={isBusy}>
            Apply
          </Button>
        </DialogActions>
      </FormV2>
    </Dialog>
  );
}
