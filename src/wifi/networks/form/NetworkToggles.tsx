/*
 * Draws the form's switches in two groups, the main ones at once and the advanced ones on request.
 * `toggleDisplaySettings` decides which switches exist and which are locked, and each switch is
 * tied to a form value by its name. The form state is read from context, so these components need
 * the form's provider above them.
 */
import Button from "@mui/material/Button";
import Stack from "@mui/material/Stack";
import { useState } from "react";
import { useFormState } from "react-hook-form";
import { FormField } from "~/ui/form/FormField";
import { isAx7Family, WirelessFamily } from "../../site/WirelessFamily";
import { isVlanId, type NetworkTemplateFormValues } from "./NetworkTemplateFormValues";
import { TooltipSwitch } from "./TooltipSwitch";
import type { ToggleDisplaySettings } from "./toggleDisplaySettings";

/**
 * In the settings, a `show` flag decides whether a control is drawn, and a `disable` flag locks
 * one that is drawn. The `disabled` prop locks them all.
 */
type Props = { toggleDisplaySettings: ToggleDisplaySettings; disabled?: boolean };

/**
 * The switches for the network itself and for its VLAN have no `show` flag and are drawn for every
 * family. The VLAN ID field follows its own flag, `showVlanField`, and does not look at the switch
 * here.
 */
function MainToggles({ toggleDisplaySettings: settings, disabled }: Props) {
  // These are the values that the form started from, not those typed since.
  const { defaultValues } = useFormState<NetworkTemplateFormValues>();
  // A network may carry an id above this form's range, and it must stay savable when something
  // else is edited. If the form started with "4094", then "4094" passes by equality, while "4093"
  // and "1" give the message. If it started with an empty id, an empty text passes here as well,
  // so refusing it falls to `required`.
  const checkVlanId = (vlanId: string) => isVlanId(vlanId) || vlanId === defaultValues?.vlanId || "Enter a value between 2 and 4092";
  // The advice on neighbor reports is given only where that switch is shown too; elsewhere Fast
  // Roaming has no tooltip. A locked MLO switch stays visible with its explanation.
  return (
    <>
      <TooltipSwitch label="Enable Wireless Network" name="isEnabled" disabled={disabled} />
      {settings.showSsidToggle && (
        <TooltipSwitch
          label="Broadcast SSID"
          name="isBroadcastEnabled"
          disabled={disabled}
          tooltip="If the SSID is set to broadcast, it is able to be seen by other devices to help easily connect clients. If the SSID is not broadcasting, you must manually enter the SSID into any device you want to connect to the Network."
        />
      )}
      {settings.showFastRoamingToggle && (
        <TooltipSwitch
          label="Fast Roaming"
          name="isFastRoamingEnabled"
          disabled={disabled}
          tooltip={settings.showNeighborReportToggle ? "Recommended to enable Neighbor-list Report (802.11k)" : undefined}
        />
      )}
      {settings.showMloToggle && (
        <TooltipSwitch
          label="MLO"
          name="isMloEnabled"
          disabled={disabled || settings.disableMloToggle}
          tooltip="Allows compatible Wi-Fi 7 clients to connect to multiple wireless frequencies simultaneously on a single access point. Unlike traditional Wi-Fi, which uses a single 2.4, 5, or 6 GHz frequency link at a time, MLO enables clients to stay associated with multiple links and select the optimal ones for data transmission."
        />
      )}
      {settings.showNeighborReportToggle && <TooltipSwitch label="Neighbor Report" name="isNeighborReportEnabled" disabled={disabled} />}
      <TooltipSwitch label="VLAN" name="isVlanEnabled" disabled={disabled} />
      {settings.showVlanField && (
        <FormField
          name="vlanId"
          label="VLAN ID"
          placeholder="value between 2 and 4092"
          autoComplete="off"
          required
          disabled={disabled}
          validation={{ validate: checkVlanId }}
          slotProps={{ htmlInput: { maxLength: 4, inputMode: "numeric" } }}
          sx={{ maxWidth: 280, mt: 2, mb: 3 }}
        />
      )}
    </>
  );
}

/**
 * Band Steering and the Wi-Fi generation switch can each be locked by a setting of their own.
 * Client Isolation and OFDM Only are locked only along with the whole form.
 */
function AdvancedToggles({ toggleDisplaySettings: settings, disabled }: Props) {
  // The Ax7 families and `ORB` get "Wi-Fi 6/7", the others "Wi-Fi 6". The text goes into both the
  // label and the tooltip of one switch, which writes `isWifi6Enabled` in either case.
  const generation = isAx7Family(settings.deviceFamily) || settings.deviceFamily === WirelessFamily.ORB ? "Wi-Fi 6/7" : "Wi-Fi 6";
  return (
    <>
      {settings.showBandSteeringToggle && (
        <TooltipSwitch
          label="Band Steering"
          name="isBandSteeringEnabled"
          disabled={disabled || settings.disableBandSteeringToggle}
          tooltip="Band Steering helps to steer clients between the 2.4GHz and 5GHz radio, but the client decides which radio to connect to."
        />
      )}
      {settings.showClientIsolationToggle && (
        <TooltipSwitch
          label="Client Isolation"
          name="isIsolated"
          disabled={disabled}
          tooltip="If enabled, wireless devices on the network will not be able to communicate with each other"
        />
      )}
      {settings.showWifi6Toggle && (
        <TooltipSwitch
          label={generation}
          name="isWifi6Enabled"
          disabled={disabled || settings.disableWiFi6Toggle}
          tooltip={`Disable this feature on select SSIDs to allow some legacy Wi-Fi 5 clients to interoperate with a ${generation} AP. When disabled, ${generation} clients connecting to this WLAN will not be able to use ${generation} features such as OFDMA and Target Wake Time (TWT).`}
        />
      )}
      {settings.showOfdmToggle && (
        <TooltipSwitch
          label="OFDM Only"
          name="isOfdmEnabled"
          disabled={disabled}
          tooltip="To support all legacy (802.11b/g) devices on selected SSIDs, this feature should be disabled."
        />
      )}
    </>
  );
}

/**
 * Both groups get the same props, so a lock or a setting reaches the advanced switches as it does
 * the main ones.
 */
export function NetworkToggles(props: Props) {
  // Whether the group is open is a matter of display and no form value, so it is not saved. It
  // starts closed at each mount, also when the page mounts the form anew under another key.
  const [showsAdvanced, setShowsAdvanced] = useState(false);
  // The button comes after the advanced group and so moves down when it opens; `aria-expanded`
  // tells assistive technology which state it is in.
  return (
    <Stack sx={{ alignItems: "flex-start" }}>
      <MainToggles {...props} />
      {showsAdvanced && <AdvancedToggles {...props} />}
      <Button variant="text" aria-expanded={showsAdvanced} onClick={() => setShowsAdvanced(!showsAdvanced)} sx={{ mt: 1 }}>
        {showsAdvanced ? "Hide advanced settings" : "View advanced settings"}
      </Button>
    </Stack>
  );
}
