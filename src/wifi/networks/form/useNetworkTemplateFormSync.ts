import { useEffect, useRef } from "react";
import type { UseFormReturn } from "react-hook-form";
import { isSameData } from "~/services/isSameData";
import type { SecurityOption } from "../../site/AccessPointMetadata";
import { isBrevikFamily } from "../../site/WirelessFamily";
import type { Band, BandOption } from "../networkBands";
import { findSecurityOption, type SecurityRequirements, supportedSecurityMode } from "../securityOptions";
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

type SwitchName = "isWifi6Enabled" | "isBandSteeringEnabled" | "isMloEnabled" | "isKTSharedSSID";

/** Holds a switch in one position until that is undefined. The earlier choice comes back afterwards. */
function useHeldSwitch({ getValues, setValue }: Form, name: SwitchName, position: boolean | undefined) {
  const remembered = useRef<{ isOn?: boolean }>(undefined);
  useEffect(() => {
    if (position !== undefined) {
      remembered.current ??= { isOn: getValues(name) };
      setValue(name, position);
    } else if (remembered.current) {
      setValue(name, remembered.current.isOn);
      remembered.current = undefined;
    }
  }, [getValues, setValue, name, position]);
}

/** A mode that can't be used gives way to another, until it can be used again or the user chooses one. */
function useSupportedMode({ setValue }: Form, chosen: string, options: SecurityOption[], isReady: boolean) {
  const replaced = useRef<{ mode: string; by: string }>(undefined);
  useEffect(() => {
    if (!isReady) return;
    if (replaced.current?.by !== chosen) replaced.current = undefined;
    const wanted = replaced.current?.mode ?? chosen;
    const mode = supportedSecurityMode(options, wanted) ?? chosen;
    if (mode === chosen) return;
    replaced.current = findSecurityOption(options, wanted) ? undefined : { mode: wanted, by: mode };
    setValue("securityMode", mode);
  });
}

/** A band that closes is given up, until other access points open it again. Bands or a mode that were chosen meanwhile stay. */
function useOpenBands({ getValues, setValue }: Form, values: NetworkTemplateFormValues, isOpen: (band: Band) => boolean) {
  const { radio, deviceFamily, devices } = values;
  const givenUp = useRef<{ radio: Band[]; mode: string; rest: Band[]; chosenFor: object }>(undefined);
  useEffect(() => {
    // Fewer bands may drop an access point, which opens the band again: with the same choice it would close once more, and so on.
    const chosenFor = { deviceFamily, devices };
    const mode = getValues("securityMode");
    const last = isSameData(givenUp.current?.rest, radio) ? givenUp.current : undefined;
    if (!radio.every(isOpen)) {
      const rest = radio.filter(isOpen);
      givenUp.current = { ...(last ?? { radio, mode }), rest, chosenFor };
      setValue("radio", rest, { shouldValidate: true });
    } else if (last?.radio.every(isOpen) && !isSameData(last.chosenFor, chosenFor)) {
      givenUp.current = undefined;
      if (last.mode === mode) setValue("radio", last.radio, { shouldValidate: true });
    }
  });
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

  const isOpen = (band: Band) => radioOptions.some(({ value, disabled }) => value === band && !disabled);
  // A mode must not be given up for a band that is about to go, and a band comes back only with its mode.
  useSupportedMode(form, securityMode, allowedOptions, radio.every(isOpen));
  useOpenBands(form, values, isOpen);

  const wifi6Position = sources.shouldForceDisableWifi6Toggle ? false : sources.shouldForceEnableWifi6Toggle || undefined;
  useHeldSwitch(form, "isWifi6Enabled", wifi6Position);
  useHeldSwitch(form, "isBandSteeringEnabled", values.isMloEnabled ? false : undefined);
  useHeldSwitch(form, "isMloEnabled", sources.canUseMlo ? undefined : false);

  useEffect(() => {
    if (isVlanEnabled) return;
    setValue("vlanId", "");
    trigger("vlanId");
  }, [isVlanEnabled, setValue, trigger]);

  useSecretChecks(form, sources.securityRequirements);
  // A network that is off, or of a family that can't share, is not shared.
  useHeldSwitch(form, "isKTSharedSSID", values.isEnabled && !isBrevikFamily(values.deviceFamily) ? undefined : false);
}
