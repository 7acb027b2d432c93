import Button from "@mui/material/Button";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogTitle from "@mui/material/DialogTitle";
import TextField from "@mui/material/TextField";
import { useState } from "react";
import type { ProjectAccessRow } from "~/automation/account/invitation";
import { useLocationIds } from "~/locations/useLocationIds";
import { usePutConnectVelmoraconnectusersV1Mutation } from "~/services/slices/connectVelmoraconnectusersV1.slice";
import type { RegistryDialogProps } from "~/ui/dialogs/registry/DialogKey";
import { useCommand } from "~/ui/writes/useCommand";
import { AppChoice } from "../AppChoice";
import { keysOfProjectType } from "../applications";
import { accountIn, storedEndUsers } from "../endUserAccess";

type Props = RegistryDialogProps & { selectedUser?: Pick<ProjectAccessRow, "id" | "email" | "projectType"> };

/** Adds the camera app to an account. */
export default function EditPermissionsManageAccessDialog({ selectedRows: [rowId = ""], selectedUser, closeDialog }: Props) {
  const { customerId, locationId } = useLocationIds();
  const [update] = usePutConnectVelmoraconnectusersV1Mutation();
  const { run, isBusy } = useCommand();
  const [oculinview, setOculinview] = useState(keysOfProjectType(selectedUser?.projectType ?? "").includes("oculinview"));

  // The update replaces the account's locations, so they are read first and go back with it.
  const addCameraApp = (connectUserId: string) =>
    storedEndUsers(customerId).change((fresh) => {
      const { allLocations = false, locations: held = [] } = accountIn(fresh, connectUserId).locationsAccess ?? {};
      const locations = held.includes(locationId) ? held : [...held, locationId];
      return update({ connectUserId, allLocations, locations, applications: "connect+oculin" }).unwrap();
    });

  async function save() {
    if (selectedUser && locationId) {
      await run({
        send: () => addCameraApp(selectedUser.id),
        success: "User permissions updated successfully",
        failure: "Failed to update user permissions",
      });
    }
    closeDialog();
  }

  return (
    <>
      <DialogTitle>Add Permission</DialogTitle>
      <DialogContent>
        <TextField disabled label="Email Address" value={selectedUser?.email ?? `user-${rowId}@example.com`} sx={{ mt: 2 }} />
        <AppChoice apps={{ connect: true, oculinview }} isConnectFixed onChange={(_, isOn) => setOculinview(isOn)} />
      </DialogContent>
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
