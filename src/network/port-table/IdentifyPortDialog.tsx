/*
 * Assigns a device to a port: either a managed one seen there, chosen by its MAC, or an unmanaged
 * one with a typed name. The change handlers of the select and the checkbox keep the two
 * exclusive, each setting the other field and validating it again. On submit, a chosen device
 * takes precedence over the typed name, and the dialog closes once the request has succeeded.
 */
import Button from "@mui/material/Button";
import Dialog from "@mui/material/Dialog";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogContentText from "@mui/material/DialogContentText";
import DialogTitle from "@mui/material/DialogTitle";
import { useForm } from "react-hook-form";
import { FormField } from "~/ui/form/FormField";
import { FormV2 } from "~/ui/form/FormV2";
import { SubmitButton } from "~/ui/form/SubmitButton";
import type { FieldRules } from "~/ui/form/useFormField";
import { useCommand } from "~/ui/writes/useCommand";
import type { PortControlRow } from "../ports/portRows";
import { usePostNetworkingAssignportV1Mutation } from "../ports/ports.slice";
import { primaryDevice } from "./portFacts";

type Identity = { selectedDeviceMAC: string; isUnmanagedDevice: boolean; name: string };

/**
 * The pattern's lookahead refuses a leading space or hyphen, and its character class refuses
 * quotes, semicolons and slashes anywhere. "Lobby-TV" passes, while "-Lobby" and "Bob's TV" do
 * not.
 */
const nameRules: FieldRules = {
  required: "This field is required.",
  maxLength: { value: 31, message: "Device name must be less than 31 characters." },
  pattern: { value: /^(?![\s-])[^'";/\\]+$/, message: "Some characters are not allowed" },
};

/**
 * Either answer is enough, so the rule looks at the checkbox as well and has to run again when the
 * checkbox changes.
 */
const deviceRules: FieldRules = { validate: (mac, values) => Boolean(mac || values.isUnmanagedDevice) || "This field is required." };

/** Asks which of the devices seen on a port is plugged into it. */
export function IdentifyPortDialog({ deviceId, port, onClose }: { deviceId: string; port: PortControlRow; onClose(): void }) {
  const [postAssignment] = usePostNetworkingAssignportV1Mutation();
  const command = useCommand();
  const unmanaged = port.portDevices?.find((device) => device.isUnmanagedDevice);
  const choices = port.portDevices?.filter((device) => !device.isUnmanagedDevice) ?? [];
  // An empty MAC finds nothing, not even a device without a MAC, so "" can stand for no selection.
  const findChoice = (mac = "") => choices.find((device) => mac && device.mac === mac);

  // The primary device is preselected only if it is among the choices. If it is the unmanaged one,
  // the select starts empty.
  const form = useForm<Identity>({
    mode: "onChange",
    defaultValues: {
      selectedDeviceMAC: findChoice(primaryDevice(port)?.mac)?.mac ?? "",
      isUnmanagedDevice: Boolean(unmanaged),
      name: unmanaged?.deviceName || "Unmanaged Device",
    },
  });
  const { selectedDeviceMAC, isUnmanagedDevice } = form.watch();

  async function assign({ name }: Identity) {
    const device = findChoice(selectedDeviceMAC);
    // The form can start with both a preselected device and a ticked checkbox; the device is then
    // what gets sent.
    const attached = device ? { deviceIdAttached: device.id, mac: device.mac } : { isUnmanagedDevice: true as const, name };
    // A device without a name is announced by its MAC, and the typed name is used when no device
    // is chosen.
    const shownName = device?.deviceName || device?.mac || name;
    const isSaved = await command.run({
      send: () => postAssignment({ deviceId, interface: port.interface ?? "", ...attached }).unwrap(),
      success: `${shownName} was successfully assigned to port.`,
      failure: `Unable to assign ${shownName} to port.`,
    });
    // After a failure the dialog stays open with its entries, for another try.
    if (isSaved) onClose();
  }

  // Unticking the checkbox sets the MAC to the value it already has, just to run deviceRules
  // again, which now fails if no device is chosen. The name field needs a ticked checkbox and an
  // empty selection, so it stays hidden while a device is preselected.
  return (
    <Dialog open fullWidth data-testid="identify-port-dialog" onClose={onClose}>
      <DialogTitle>Identify Port</DialogTitle>
      <FormV2 formContext={form} data-testid="identify-port-form" onSuccess={assign}>
        <DialogContent sx={{ display: "flex", flexDirection: "column", gap: 4, pt: 0, pb: 5 }}>
          <DialogContentText id="dialog-configure-castline-system-description">
            We’ve detected multiple devices that may be attached to this port. Please select the device that is directly connected to this
            port.
          </DialogContentText>
          <FormField
            name="selectedDeviceMAC"
            type="select"
            label="Selected Device"
            data-testid="identify-port-selected-device"
            options={choices.map(({ deviceName = "", mac = "" }) => ({ value: mac, label: `${deviceName} ${mac && `(${mac})`}` }))}
            validation={deviceRules}
            onValueChange={() => form.setValue("isUnmanagedDevice", false, { shouldValidate: true })}
          />
          <FormField
            name="isUnmanagedDevice"
            type="checkbox"
            label="This is an unmanaged device"
            data-testid="identify-port-unmanaged-device"
            onValueChange={(isChecked) => form.setValue("selectedDeviceMAC", isChecked ? "" : selectedDeviceMAC, { shouldValidate: true })}
          />
          {isUnmanagedDevice && !selectedDeviceMAC && (
            <FormField name="name" label="Device Name" data-testid="identify-port-unmanaged-device-name" validation={nameRules} />
          )}
        </DialogContent>
        <DialogActions>
          <Button variant="text" data-testid="identify-port-cancel" disabled={form.formState.isSubmitting} onClick={onClose}>
            Cancel
          </Button>
          <SubmitButton size="medium" variant="text" data-testid="identify-port-apply" disabled={!deviceId || !port.interface}>
            Apply
          </SubmitButton>
        </DialogActions>
      </FormV2>
    </Dialog>
  );
}
