/*
 * Gathers what decides how a device's widgets are planned: feature flags, the place in the
 * application, the dealer's verification, a display's authorization and the firmware of a parent
 * hub. The hooks run on each render, and their answers are folded into one `ParseRules` object
 * that goes through `useSteadyData`. Two of the answers come from reads that may still be under
 * way, so the caller gets their loading state next to the rules.
 */
import { useMatch } from "react-router";
import { useDealerVerification } from "~/automation/partner-link/useDealerVerification";
import { isSolvaneDisplay, useSolvaneAuthorizationStatus } from "~/av/displays/displayAuthorization";
import { needsR70FirmwareUpdate } from "~/cameras/r70Firmware";
import type { DeviceFacts } from "~/services/devices/deviceDetails";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { RoutePath } from "~/services/session/RoutePath";
import { useDeviceFacts } from "../record/useDeviceFacts";
import { useSteadyData } from "../record/useSteadyData";
import type { ParseRules } from "./planWidgets";

const AMPLIFIER_MODEL_PREFIX = "JD-CASTLINE-AMP";

/**
 * Lists the types whose flag is off. With only `dspMlpPlus` on, that is three types: push
 * notifications and the two of Solvane. The array is new on each call, so its identity says
 * nothing about a change.
 */
function useSwitchedOffTypes() {
  const [pushNotifications] = useSplitTreatment(FeatureFlag.oculinNvrPushNotifications);
  const [dspMlpPlus] = useSplitTreatment(FeatureFlag.dspMlpPlus);
  const [solvaneDeviceInfo] = useSplitTreatment(FeatureFlag.solvaneDeviceInfo);
  return [
    ...(pushNotifications ? [] : ["CONFIGURE_PUSH_NOTIFICATIONS"]),
    ...(dspMlpPlus ? [] : ["AURIX_ZONE_CONFIGURATION", "AURIX_SOURCE_CONFIGURATION"]),
    ...(solvaneDeviceInfo ? [] : ["SOLVANE_V3_SYSTEM_INFO", "SOLVANE_V3_PICTURE_CONTROL"]),
  ];
}

/** The rules for this device, user and place. They keep their identity until one of them changes. */
export function useParseRules(deviceId: string, device: DeviceFacts) {
  const [parsingV2] = useSplitTreatment(FeatureFlag.uiDetailsParsingV2);
  const [deleteKTLocation] = useSplitTreatment(FeatureFlag.deleteKTLocation);
  const [solvaneV4] = useSplitTreatment(FeatureFlag.solvaneV4);
  // The pattern matches the inventory itself and whatever lies below it.
  const isInInventory = Boolean(useMatch(`${RoutePath.inventory}/*`));
  const { dealerNotVerified } = useDealerVerification();
  const display = useSolvaneAuthorizationStatus(deviceId, !isSolvaneDisplay(device));
  // The parent matters only to amplifiers. A device without a model skips this read too, since the
  // negated `undefined` is true.
  const parent = useDeviceFacts(device.parentHubDeviceId ?? "", { skip: !device.model?.startsWith(AMPLIFIER_MODEL_PREFIX) });

  // Only an explicit `false` marks a display as unauthorized, so an answer that has not arrived
  // does not. `parentFirmware` stays undefined without a parent's record but is an empty string
  // for a parent that reports no version, and the two must stay distinct.
  const rules = useSteadyData<ParseRules>({
    isFirstParser: !parsingV2,
    isReduced: isInInventory || (dealerNotVerified && deleteKTLocation && device.type === "KEYSTEAD"),
    // With `solvaneV4` the Configure tab itself asks for the key.
    isDisplayUnauthorized: display.data === false && !solvaneV4,
    isCameraOutdated: needsR70FirmwareUpdate(device),
    parentFirmware: parent.data && (parent.data.firmware ?? ""),
    switchedOffTypes: useSwitchedOffTypes(),
  });
  // While `isLoading` is true the rules can still change, as either read may yet add a
  // restriction.
  return { rules, isLoading: display.isLoading || parent.isLoading, displayRead: display.read };
}
