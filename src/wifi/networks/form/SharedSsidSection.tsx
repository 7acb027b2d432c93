/*
 * Shows the switch that shares the network with Keystead, or nothing when the display settings
 * hide it. A change goes into the form first; then a dialog opens if another network already holds
 * the shared place.
 */
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { isBrevikFamily } from "../../site/WirelessFamily";
import { TooltipSwitch } from "./TooltipSwitch";
import type { NetworkFormControls } from "./useNetworkTemplateForm";

type Props = { formControls: NetworkFormControls; networkIsDisabled?: boolean };

export function SharedSsidSection({ formControls, networkIsDisabled = false }: Props) {
  if (!formControls.toggleDisplaySettings.showKTShareToggle) return null;
  const isUnshareable = isBrevikFamily(formControls.values.deviceFamily);

  // The switch goes on at once; the answer to the question may turn it off again.
  function share(isOn: boolean) {
    // `TooltipSwitch` passes this function on in place of the form's own update, so the value has
    // to be set here or the switch wouldn't move.
    formControls.formContext.setValue("isKTSharedSSID", isOn, { shouldDirty: true });
    // Turning the switch on again for the network that is already shared displaces nothing, so no
    // question is asked.
    const displacesAnother = formControls.isThereAlreadySharedSSID && !formControls.isCurrentSSIDAlreadyShared;
    if (isOn && displacesAnother) formControls.setIsSSIDOverwriteDialogOpen(true);
  }

  return (
    <Stack component="section" spacing={1}>
      <Typography variant="h4" component="h3">
        Enable SSID with Keystead
      </Typography>
      <TooltipSwitch
        label="Enable preview of SSID name, password, and QR code on Keystead app and touchscreens"
        name="isKTSharedSSID"
        disabled={networkIsDisabled || isUnshareable}
        tooltip={isUnshareable ? "Networks of this family can't be shared with Keystead." : undefined}
        onChange={share}
      />
    </Stack>
  );
}
