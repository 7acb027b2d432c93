/*
 * Turns the form's present state into warning alerts. Each of three independent checks gives a
 * text or undefined; the component drops the undefined ones and draws the rest in the order
 * carrier, band, VLAN.
 */
import Alert from "@mui/material/Alert";
import { DEFAULT_LKLX_VLAN, UNTAGGED_VLAN } from "../network-save/buildBrevikPart";
import { bandEntryOf, latestSettingsOf } from "../network-save/SsidDetails";
import { isBrevikFamily, WirelessFamily } from "../site/WirelessFamily";
import type { NetworkFormControls } from "./useNetworkTemplateForm";

function carrierWarning({ hasCarrier, droppedDevices }: NetworkFormControls) {
  // The missing carrier comes first, so the removed devices are named only when a save is
  // possible.
  if (!hasCarrier) return "The network can't be saved until an eligible access point is selected.";
  if (droppedDevices.length > 0) return `Saving removes this network from ${droppedDevices.map(({ name }) => name).join(", ")}.`;
}

function bandWarning({ cloudSsidTemplateId, values }: NetworkFormControls) {
  // An existing network has an id and is passed over, as the limit concerns creation alone.
  if (cloudSsidTemplateId || !isBrevikFamily(values.deviceFamily) || values.radio.length < 2) return;
  return "This family takes one band for each new network. With both selected, it is created on 5 GHz.";
}

function vlanWarning({ values, ssidDetails }: NetworkFormControls) {
  if (values.deviceFamily !== WirelessFamily.LKLX || values.isVlanEnabled) return;
  // `||` also replaces an empty VLAN text. A new network has an empty band entry, so it gets the
  // default here.
  const vlan = bandEntryOf(latestSettingsOf(ssidDetails)).vlan || DEFAULT_LKLX_VLAN;
  if (vlan !== UNTAGGED_VLAN) return `This family can't switch the VLAN off. The network is saved with VLAN ${vlan}.`;
}

/** Where a save would do something other than what the fields suggest. */
export function SaveWarnings({ formControls }: { formControls: NetworkFormControls }) {
  // Several warnings can hold at once, for they don't exclude each other.
  const warnings = [carrierWarning(formControls), bandWarning(formControls), vlanWarning(formControls)].filter(Boolean);
  return warnings.map((warning) => (
    <Alert key={warning} severity="warning">
      {warning}
    </Alert>
  ));
}
