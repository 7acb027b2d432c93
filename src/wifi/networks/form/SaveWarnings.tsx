/*
 * Collects the reasons why a save is blocked or would do something other than the fields suggest,
 * and shows each as a warning. Independent checks read the same form controls and answer a text or
 * nothing; the one for full bands answers a list instead. The component joins the answers in a
 * fixed order and drops the empty ones, so nothing is rendered when there is nothing to tell.
 */
import Alert from "@mui/material/Alert";
import { isBrevikFamily, WirelessFamily } from "../../site/WirelessFamily";
import { isFullOn } from "../networkBands";
import { bandEntryOf, latestSettingsOf } from "../SsidDetails";
import { DEFAULT_LKLX_VLAN, UNTAGGED_VLAN } from "../save/buildBrevikPart";
import type { NetworkFormControls } from "./useNetworkTemplateForm";

function carrierWarning({ carriers, droppedDevices }: NetworkFormControls) {
  if (carriers.length === 0) return "The network can't be saved until an eligible access point is selected.";
  if (droppedDevices.length > 0) return `Saving removes this network from ${droppedDevices.map(({ name }) => name).join(", ")}.`;
}

/** Why a band can't be chosen. Without these access points it can. */
function fullBandWarnings({ carriers, isGuestNetwork, radioOptions, radioOptionsDisabled }: NetworkFormControls) {
  // With `radioOptionsDisabled` set, this condition fails for every option and no band is
  // reported, because the bands are then closed for a reason other than lack of room.
  const closed = radioOptions.filter(({ disabled }) => disabled && !radioOptionsDisabled);
  return closed.map(({ value, label }) => {
    const full = carriers.filter((device) => isFullOn(device, value, isGuestNetwork));
    return `No room for another network on ${label}: ${full.map(({ name }) => name).join(", ")}.`;
  });
}

/** Every client of the network has to be set up again. */
function securityWarning({ cloudSsidTemplateId, formContext, securityOptions, values }: NetworkFormControls) {
  const stored = formContext.formState.defaultValues?.securityMode;
  const chosen = securityOptions.find(({ id }) => id === values.securityMode);
  // A new network has nothing stored to lose, and a stored mode that is still on offer is kept.
  // Silence is also right until a mode on offer has been chosen, since its label goes into the
  // text.
  if (!cloudSsidTemplateId || !stored || !chosen || securityOptions.some(({ id }) => id === stored)) return;
  return `The security mode ${stored} can't be kept. Saving changes it to ${chosen.label}.`;
}

function bandWarning({ cloudSsidTemplateId, values }: NetworkFormControls) {
  if (cloudSsidTemplateId || !isBrevikFamily(values.deviceFamily) || values.radio.length < 2) return;
  return "This family takes one band for each new network. With both selected, it is created on 5 GHz.";
}

function vlanWarning({ values, ssidDetails }: NetworkFormControls) {
  if (values.deviceFamily !== WirelessFamily.LKLX || values.isVlanEnabled) return;
  // With `||`, an empty or zero VLAN falls back to the default just as a missing one does.
  const vlan = bandEntryOf(latestSettingsOf(ssidDetails)).vlan || DEFAULT_LKLX_VLAN;
  if (vlan !== UNTAGGED_VLAN) return `This family can't switch the VLAN off. The network is saved with VLAN ${vlan}.`;
}

/** What the fields themselves don't tell: why one is closed, and where a save would do something other than they suggest. */
export function SaveWarnings({ formControls }: { formControls: NetworkFormControls }) {
  const warnings = [
    carrierWarning(formControls),
    ...fullBandWarnings(formControls),
    securityWarning(formControls),
    bandWarning(formControls),
    vlanWarning(formControls),
  ].filter(Boolean);
  return warnings.map((warning) => (
    <Alert key={warning} severity="warning">
      {warning}
    </Alert>
  ));
}
