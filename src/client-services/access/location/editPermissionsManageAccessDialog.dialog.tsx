/*
 * Lets the camera app be switched on for an account that already has the connect app. Saving is
 * possible once the box is ticked; it sends the change for the account of the chosen row and the
 * location of the route, and the command reports the outcome. Fields and Cancel are out of use
 * while that runs.
 */
import Button from "@mui/material/Button";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogTitle from "@mui/material/DialogTitle";
import { useState } from "react";
import type { ProjectAccessRow } from "~/automation/account/invitation";
import { useLocationIds } from "~/locations/useLocationIds";
import { failureText } from "~/services/failure";
import type { RegistryDialogProps } from "~/ui/dialogs/registry/DialogKey";
import { Resting } from "~/ui/form/Resting";
import { useCommand } from "~/ui/writes/useCommand";
import { AccountEmail } from "../AccountEmail";
import { AppChoice } from "../AppChoice";
import { keysOfProjectType } from "../applications";
import { useAddCameraApp } from "../endUserAccess";

type Props = RegistryDialogProps & { selectedUser?: Pick<ProjectAccessRow, "id" | "email" | "projectType"> };

/** Adds the camera app to an account. */
export default function EditPermissionsManageAccessDialog({ selectedRows: [rowId = ""], selectedUser, closeDialog }: Props) {
  const { customerId, locationId } = useLocationIds();
  const addCameraApp = useAddCameraApp({ customerId, locationId });
  const { run, isBusy } = useCommand();
  // Starts from what the row already has: a project type without "oculinview" leaves the box
  // clear, and Save Changes stays disabled until it is ticked.
  const [oculinview, setOculinview] = useState(keysOfProjectType(selectedUser?.projectType ?? "").includes("oculinview"));

  async function save() {
    // Without a user or a location nothing is sent, and the dialog just closes.
    if (selectedUser && locationId) {
      await run({
        send: () => addCameraApp(selectedUser.id),
        success: "User permissions updated successfully",
        failure: (failure) => failureText(failure, "Failed to update user permissions"),
      });
    }
    // The answer of `run` isn't looked at, so the dialog closes after a reported failure too,
    // unlike the one for deleting.
    closeDialog();
  }

  // The buttons stand outside the resting part so that Save can show its own loading state. The
  // connect box is fixed, which is why the change handler can ignore which app it was called for.
  return (
    <>
      <Resting isResting={isBusy}>
        <DialogTitle>Add Permission</DialogTitle>
        <DialogContent>
          <AccountEmail email={selectedUser?.email ?? `user-${rowId}@example.com`} />
          <AppChoice apps={{ connect: true, oculinview }} isConnectFixed onChange={(_, isOn) => setOculinview(isOn)} />
        </DialogContent>
      </Resting>
      <DialogActions>
        <Button variant="text" disabled={isBusy} onClick={() => closeDialog()}>
          CANCEL
        </Button>
        <Button variant="text" disabled={!oculinview} loading={isBusy} onClick={save}>
          SAVE CHANGES
        </Button>
      </DialogActions>
    </>
  );
}
