/*
 * Lays out the whole network form from top to bottom: family, name, security, guest addresses,
 * bands, switches, access points, sharing and warnings. It keeps no state; `formControls` says
 * what is shown, and the fields reach their values by name. It therefore has to be drawn inside
 * the form's context, which the page supplies.
 */
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { FormField } from "~/ui/form/FormField";
import { FormToggleButtons } from "~/ui/form/FormToggleButtons";
import { AccessPointSelection } from "./AccessPointSelection";
import { checkSsid } from "./fieldRules";
import { GuestDhcpFields } from "./GuestDhcpFields";
import { NetworkSecurityFields } from "./NetworkSecurityFields";
import { NetworkToggles } from "./NetworkToggles";
import { SaveWarnings } from "./SaveWarnings";
import { SharedSsidSection } from "./SharedSsidSection";
import type { NetworkFormControls } from "./useNetworkTemplateForm";

/**
 * `disabled` locks the whole body; the parts below may add locks of their own but can't lift this
 * one.
 */
type Props = { formControls: NetworkFormControls; disabled: boolean };

/**
 * MUI writes these buttons in capitals unless `textTransform` is "none". The second selector
 * applies to a band that is both chosen and locked.
 */
const bandButtons = { "& button": { px: 3, textTransform: "none" }, "& .Mui-selected.Mui-disabled": { opacity: 0.6 } };

/**
 * The bands can be locked alone, through `radioOptionsDisabled`. The sharing section is also told
 * that the network is disabled when `isEnabled` is off or unset, since `!undefined` is true. The
 * warnings speak of a coming save, so they are left out while the form is locked.
 */
export function NetworkTemplateFormBody({ formControls, disabled }: Props) {
  // An empty `cloudSsidTemplateId` stands for a network being added: with "" and `isGuestNetwork`
  // true the title reads "Add Guest Network".
  const { cloudSsidTemplateId, isGuestNetwork, securityOptions, securityRequirements } = formControls;
  return (
    <Stack spacing={4} sx={{ mt: 4 }}>
      <Typography variant="h2">{`${cloudSsidTemplateId ? "Edit" : "Add"} ${isGuestNetwork ? "Guest Network" : "Network"}`}</Typography>
      <Stack spacing={4} sx={{ maxWidth: 640 }}>
        {!formControls.familyOptionsDisabled && (
          <FormField type="select" name="deviceFamily" label="Select Family" options={formControls.familyOptions} disabled={disabled} />
        )}
        <FormField
          name="ssid"
          label="SSID Name"
          placeholder={isGuestNetwork ? "Enter Guest Network Name" : "Enter Wireless Network Name"}
          required
          disabled={disabled}
          validation={{ validate: checkSsid }}
          slotProps={{ htmlInput: { maxLength: 32, spellCheck: false } }}
        />
        <NetworkSecurityFields {...{ securityOptions, securityRequirements, disabled }} />
        {formControls.showGuestDHCPSettings && <GuestDhcpFields disabled={disabled} />}
        <FormToggleButtons
          name="radio"
          label="Bands"
          options={formControls.radioOptions}
          required
          keepOneChosen
          sx={bandButtons}
          disabled={disabled || formControls.radioOptionsDisabled}
        />
        <NetworkToggles toggleDisplaySettings={formControls.toggleDisplaySettings} disabled={disabled} />
      </Stack>
      <AccessPointSelection deviceOptions={formControls.deviceOptions} disabled={disabled} />
      <SharedSsidSection formControls={formControls} networkIsDisabled={disabled || !formControls.values.isEnabled} />
      {!disabled && <SaveWarnings formControls={formControls} />}
    </Stack>
  );
}
