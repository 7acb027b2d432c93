/*
 * Lets the user edit the address and login by which a recorder reaches a linked camera. The form
 * starts from what the service knows, and on submit the typed values are compared with that same
 * starting point, so that unknown values left alone are not sent as empty ones.
 */
import Dialog from "@mui/material/Dialog";
import DialogContent from "@mui/material/DialogContent";
import DialogTitle from "@mui/material/DialogTitle";
import Stack from "@mui/material/Stack";
import { useOwnClose } from "~/ui/dialogs/useOwnClose";
import { FormActions } from "~/ui/form/FormActions";
import { FormField } from "~/ui/form/FormField";
import { FormV2 } from "~/ui/form/FormV2";
import { useCommand } from "~/ui/writes/useCommand";
import { portRules } from "../cameraTableParts";
import { type CameraConnection, connectionChange, connectionOf, type LinkedCamera } from "../linkedCamera";
import { useUpdateExistingLinkedCameraMutation } from "../linkedCameras.slice";

/** The address and login by which the recorder `deviceId` reaches one of its cameras. */
export function EditLinkedCameraDialog({ deviceId, camera, onClose }: { deviceId: string; camera: LinkedCamera; onClose(): void }) {
  const [update] = useUpdateExistingLinkedCameraMutation();
  const { run } = useCommand();
  const closeThis = useOwnClose(onClose);

  // Serves both as the form's defaults and as the baseline for connectionChange; the two must
  // agree, or an untouched login would look like an edited one.
  const stored = connectionOf(camera);

  async function submit(values: CameraConnection) {
    // The port field yields text, and the change needs a number: "8001" becomes 8001. If the
    // password is unknown and the login untouched, the result has no username or password, and the
    // recorder keeps its own.
    const connection = connectionChange({ ...values, ipPort: Number(values.ipPort) }, stored);
    // The status is what the user saw. The mutation reads it to decide whether the cached address
    // and port are patched, which it skips for "online"; an unknown status is sent as empty text.
    const change = { deviceId, channelId: String(camera.channelNumber), ...connection, status: camera.status ?? "" };
    const isSaved = await run({
      send: () => update(change).unwrap(),
      success: "Successfully updated.",
      failure: "Something went wrong... Please try again.",
    });
    // After a failure the dialog stays open with the typed values, so the user can submit again.
    if (isSaved) closeThis();
  }

  return (
    <Dialog open fullWidth onClose={onClose}>
      <DialogTitle>Edit {camera.name}</DialogTitle>
      <DialogContent>
        <FormV2<CameraConnection> defaultValues={stored} onSuccess={submit}>
          <Stack spacing={4} sx={{ pt: 2 }}>
            <FormField name="ipAddress" label="IP Address" />
            <FormField name="ipPort" label="Port" validation={portRules} />
            <FormField name="username" label="User" autoComplete="off" />
            <FormField name="password" label="Password" type="password" autoComplete="new-password" />
            <FormActions rightAligned sx={{ py: 0 }} confirmButtonContent="Submit" onCancel={onClose} />
          </Stack>
        </FormV2>
      </DialogContent>
    </Dialog>
  );
}
