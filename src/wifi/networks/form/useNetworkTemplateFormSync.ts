import { useEffect, useRef } from "react";
import type { UseFormReturn } from "react-hook-form";
import type { SecurityOption } from "../../site/AccessPointMetadata";
import { isBrevikFamily } from "../../site/WirelessFamily";
import type { BandOption } from "../networkBands";
import { type SecurityRequirements, supportedSecurityMode } from "../securityOptions";
import type { NetworkTemplateFormValues } from "./NetworkTemplateFormValues";

type Form = UseFormReturn<NetworkTemplateFormValues>;

type Sources = {
  values: NetworkTemplateFormValues;
  allowedOptions: SecurityOption[];
  radioOptions: BandOption[];
  securityRequirements: SecurityRequirements;
  shouldForceEnableWifi6Toggle: boolean;
  shouldForceDisableWifi6Toggle: boolean;
  canUseMlo: boolean;
};

/** Holds a switch in one position for as long as `isHeld`, and leaves it there afterwards. */
function useHeldSwitch(
  { setValue }: Form,
  name: "isWifi6Enabled" | "isBandSteeringEnabled" | "isMloEnabled",
  isOn: boolean,
  isHeld?: boolean,
) {
  useEffect(() => {
    if (isHeld) setValue(name, isOn);
  }, [setValue, name, isOn, isHeld]);
}

/** A network that is off, or of a family that can't share, is not shared. The earlier choice comes back afterwards. */
function useSharingWhilePossible({ getValues, setValue }: Form, isPossible: boolean) {
  const remembered = useRef<boolean>(undefined);
  useEffect(() => {
    if (!isPossible) {
      remembered.current ??= Boolean(getValues("isKTSharedSSID"));
      setValue("isKTSharedSSID", false);
    } else if (remembered.current !== undefined) {
      setValue("isKTSharedSSID", remembered.current);
      remembered.current = undefined;
    }
  }, [isPossible, getValues, setValue]);
}

/** A field that has left the screen keeps its value, but must not keep its message. */
function useSecretChecks({ getValues, trigger }: Form, requirements: SecurityRequirements) {
  const { isPasswordRequired, hasRadiusServer, shouldRestrictToAsciiCharacters } = requirements;
  // biome-ignore lint/correctness/useExhaustiveDependencies: the restriction changes the rule that `trigger` applies
  useEffect(() => {
    if (!isPasswordRequired || getValues("password")) trigger("password");
  }, [isPasswordRequired, shouldRestrictToAsciiCharacters, getValues, trigger]);

  useEffect(() => {
    if (!hasRadiusServer) trigger(["radiusServer", "radiusPort", "radiusSecret"]);
  }, [hasRadiusServer, trigger]);
}

/** Keeps the form's values consistent with each other and with what the checked access points can do. */
export function useNetworkTemplateFormSync(form: Form, { values, allowedOptions, radioOptions, ...sources }: Sources) {
  const { setValue, trigger } = form;
  const { securityMode, radio, isVlanEnabled } = values;

  const openBands = radio.filter((band) => radioOptions.some(({ value, disabled }) => value === band && !disabled));
  const supportedMode = supportedSecurityMode(allowedOptions, securityMode) ?? securityMode;
  useEffect(() => {
    // The bands come first: a mode must not be given up for a band that is about to go.
    if (openBands.length < radio.length) setValue("radio", openBands, { shouldValidate: true });
    else if (supportedMode !== securityMode) setValue("securityMode", supportedMode);
  });

  useHeldSwitch(form, "isWifi6Enabled", true, sources.shouldForceEnableWifi6Toggle);
  useHeldSwitch(form, "isWifi6Enabled", false, sources.shouldForceDisableWifi6Toggle);
  useHeldSwitch(form, "isBandSteeringEnabled", false, values.isMloEnabled);
  useHeldSwitch(form, "isMloEnabled", false, !sources.canUseMlo);

  useEffect(() => {
    if (isVlanEnabled) return;
    setValue("vlanId", "");
    trigger("vlanId");
  }, [isVlanEnabled, setValue, trigger]);

  useSecretChecks(form, sources.securityRequirements);
  useSharingWhilePossible(form, Boolean(values.isEnabled) && !isBrevikFamily(values.deviceFamily));
}
