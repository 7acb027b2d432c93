/*
 * Shows the dialog that a recorder's camera grids ask for and picks its body by the `type` of the
 * request: assign an available camera to a channel, edit a linked one, or look at a snapshot. The
 * assign and edit bodies hand closeModal to useNvrLinkedCameras, which calls it after the write.
 * An assignment closes the dialog whatever the answer was, while an edit leaves it open when the
 * write fails, so the typed values stay.
 */
import Alert from "@mui/material/Alert";
import Button from "@mui/material/Button";
import Dialog from "@mui/material/Dialog";
import DialogContent from "@mui/material/DialogContent";
import DialogContentText from "@mui/material/DialogContentText";
import DialogTitle from "@mui/material/DialogTitle";
import Stack from "@mui/material/Stack";
import { useForm, useWatch } from "react-hook-form";
import { FormActions } from "~/ui/form/FormActions";
import { FormField } from "~/ui/form/FormField";
import { FormV2 } from "~/ui/form/FormV2";
import { useLazyGetOculinSnapshotV1Query } from "../../picture/snapshot.slice";
import { useSnapshotRight } from "../../picture/useSurveillanceAccess";
import { Snapshot } from "../../snapshots/Snapshot";
import { portRules } from "../cameraTableParts";
import { isCurrentGeneration } from "../linkedCamera";
import { type AvailableCameraRow, isValidCameraName, type NvrChannelRow } from "./channelRows";
import { useNvrLinkedCameras } from "./useNvrLinkedCameras";

/**
 * Checking `type` also narrows `row`, so a body that needs a channel can't be given an available
 * camera, nor the other way round.
 */
export type CameraDialog = { title: string; subtitle?: string } & (
  | { type: "AddButtonModal" | "AdditionalActionsModal"; row: NvrChannelRow }
  | { type: "SnapshotModal"; row: AvailableCameraRow }
);
export type OpenCameraDialog = (dialog: CameraDialog) => void;

/**
 * `recorderId` is the recorder that is written to. A row has a `deviceId` of its own, which is the
 * camera's.
 */
type Owner = { recorderId: string; closeModal(): void };

/** Mounted while it is open, so that nothing typed survives it. */
export function RecorderCameraModal(props: CameraDialog & Owner) {
  return (
    <Dialog open fullWidth maxWidth="sm" onClose={props.closeModal}>
      <DialogTitle>{props.title}</DialogTitle>
      <DialogContent>
        {props.subtitle && <DialogContentText>{props.subtitle}</DialogContentText>}
        {props.type === "AddButtonModal" && <AssignCameraDialog {...props} />}
        {props.type === "AdditionalActionsModal" && <EditCameraDialog {...props} />}
        {props.type === "SnapshotModal" && <CameraSnapshotDialog {...props} />}
      </DialogContent>
    </Dialog>
  );
}

function AssignCameraDialog({ recorderId, closeModal, row }: Owner & { row: NvrChannelRow }) {
  const { availableRows, cameraNameOptions, handleUpdateLinkedCamera } = useNvrLinkedCameras(recorderId, closeModal);
  const form = useForm({ mode: "onChange", defaultValues: { name: "" } });
  const chosenId = useWatch({ control: form.control, name: "name" });
  // The id is looked up in the present rows on every render. A camera that leaves the list while
  // the dialog is open becomes undefined here, which disables Apply.
  const chosen = availableRows.find(({ id }) => id === chosenId);
  const hasCameras = availableRows.length > 0;

  return (
    <FormV2 formContext={form} onSuccess={() => chosen && handleUpdateLinkedCamera(chosen, row.channelNumber)}>
      <Stack spacing={3} sx={{ pt: 4 }}>
        <FormField
          type="select"
          name="name"
          label="Select Device"
          options={cameraNameOptions}
          disabled={!hasCameras}
          helperText={!hasCameras && "No cameras available"}
        />
        {chosen && !isCurrentGeneration(chosen.protocol) && (
          <Alert severity="info">
            Admin credentials must be added manually to connect this camera. It will appear offline until they are entered. After adding the
            camera, select the camera and click "Edit" to add the credentials.
          </Alert>
        )}
        <FormActions rightAligned sx={{ py: 0 }} confirmButtonContent="Apply" confirmButtonDisabled={!chosen} onCancel={closeModal} />
      </Stack>
    </FormV2>
  );
}

function EditCameraDialog({ recorderId, closeModal, row }: Owner & { row: NvrChannelRow }) {
  const { handleUpdateExistingLinkedCamera } = useNvrLinkedCameras(recorderId, closeModal);
  // An online camera shows its address, port and login without letting them be changed. With any
  // other status, or none, they can be edited; the name can be edited in both cases.
  const connection = { slotProps: { htmlInput: { readOnly: row.status === "online" } } };

  /** A camera may have come with a name that can't be typed here. It must not stand in the way of its login. */
  function nameFault(name: unknown) {
    // The unchanged name is let through first: a stored "Fence-1" passes although its hyphen is
    // forbidden, but typing "Pit-west" over it gives the message. The validator answers true for a
    // good value and a text for a bad one, as react-hook-form expects.
    return name === row.cameraName || isValidCameraName(String(name)) || "Invalid camera name";
  }

  // The row goes in twice, as the form's starting values and as the second argument of the save,
  // so that the hook can compare what was typed with what was there.
  return (
    <FormV2<NvrChannelRow> defaultValues={row} onSuccess={(values) => handleUpdateExistingLinkedCamera(values, row)}>
      <Stack spacing={4} sx={{ pt: 2 }}>
        <FormField name="cameraName" label="Camera Name" validation={{ validate: nameFault }} />
        <FormField name="ipAddress" label="IP Address" {...connection} />
        <FormField name="port" label="Port" validation={portRules} {...connection} />
        <FormField name="defaultUser" label="User" autoComplete="off" {...connection} />
        <FormField name="defaultPassword" label="Password" type="password" autoComplete="new-password" {...connection} />
        <FormActions rightAligned sx={{ py: 0 }} confirmButtonContent="Apply" onCancel={closeModal} />
      </Stack>
    </FormV2>
  );
}

/** What the service answers to somebody who may not see pictures. */
const REFUSAL = { status: 405 };

function CameraSnapshotDialog({ closeModal, row: { deviceId } }: Owner & { row: AvailableCameraRow }) {
  const [getSnapshot] = useLazyGetOculinSnapshotV1Query();
  // Somebody without the right gets a rejected promise in place of a request, so Snapshot has a
  // failure to handle just as if the service had refused. Any answer other than "denied" lets the
  // request go out.
  const isDenied = useSnapshotRight() === "denied";

  return (
    <Stack spacing={3}>
      <Snapshot base64 fullWidth onFetchSnapshot={() => (isDenied ? Promise.reject(REFUSAL) : getSnapshot({ deviceId }).unwrap())} />
      <Button variant="text" sx={{ alignSelf: "flex-end" }} onClick={closeModal}>
        Close
      </Button>
    </Stack>
  );
}
