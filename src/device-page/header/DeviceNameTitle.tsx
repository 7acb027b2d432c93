/*
 * Shows the device's name as the page title and, in edit mode, as a field that saves a new name.
 * The parent owns the edit mode: a successful rename reports back through onDiscard, just as a
 * cancelled one does, and the parent then closes the field.
 */
import { failureText } from "~/services/failure";
import { usePutDevicesV1Mutation } from "~/services/slices/deviceChanges.slice";
import { PageTitleEditable } from "~/ui/page/PageTitleEditable";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { deviceNameRegex } from "~/ui/validators/patterns";

/**
 * Kept outside the component so that each render passes the same object. The helper text stays on
 * one line, which fits the fixed space DeviceHeader leaves below the field while editing.
 */
const nameField = {
  placeholder: "Device name",
  slotProps: { formHelperText: { sx: { whiteSpace: "nowrap" } } },
  validation: {
    required: "Device name cannot be empty",
    maxLength: { value: 31, message: "Must be less then 31 characters" },
    pattern: { value: deviceNameRegex, message: "Some characters are not allowed" },
  },
};

type Props = {
  deviceId: string;
  deviceName?: string;
  isEditing: boolean;
  /** Editing has ended, saved or not. */
  onDiscard: () => void;
};

export function DeviceNameTitle({ deviceId, deviceName, isEditing, onDiscard }: Props) {
  const [updateDevice, { isLoading }] = usePutDevicesV1Mutation();
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();

  async function rename({ deviceName: name }: { deviceName: string }) {
    const { error } = await updateDevice({ deviceId, name });
    // Returns before onDiscard, so the parent stays in edit mode after a failure and the user can
    // try again.
    if (error) return enqueueErrorSnackbar(failureText(error, "Unable to update device name, please try again."));
    enqueueSuccessSnackbar("Device name updated successfully.");
    onDiscard();
  }

  return (
    <PageTitleEditable
      backArrow
      name="deviceName"
      value={deviceName}
      editMode={isEditing}
      disableSubmitButton={isLoading}
      TextFieldElementProps={nameField}
      onSuccess={rename}
      onDiscard={onDiscard}
    />
  );
}
