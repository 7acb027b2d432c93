import { mergePendingRadioSettings } from "../../access-points/radios/RadioTemplate";
import { isAxFamily, WirelessFamily } from "../../site/WirelessFamily";
import { type Band, canRun6GHz, type FormAccessPoint, isFullOn, isOnly6GHz, NETWORK_BANDS } from "../networkBands";
import type { SsidDetails } from "../SsidDetails";

/** Empty for an access point that may be chosen. With `forceChecked` it keeps the network all the same. */
type Eligibility = { errorMessage?: string; forceChecked?: boolean };

export type NetworkDevice = FormAccessPoint &
  Eligibility & {
    /** It carries the stored network. */
    selected: boolean;
    wasSelected: boolean;
    /** Tarnel's Wi-Fi 6 and 7 models only: its 5 GHz radio runs in a mode that has those features. */
    supportsWifi67Toggle?: boolean;
  };

type Choices = { formSelectedRadio?: Band[]; formSelectedSecurityMode?: string; isGuestNetwork: boolean };

const OLDER_MODES = ["11a", "11n", "11na", "11ac"];

/** Unless it names only older modes: a mode that is missing or newer than this version is no reason to switch the features off. */
function supportsWifi67Toggle({ currentSettings, currentSettingsAx, currentSettingsAx7 }: FormAccessPoint) {
  const modes = [currentSettings, currentSettingsAx, currentSettingsAx7].flatMap((settings) => settings?.band5?.wirelessMode || []);
  return modes.length === 0 || modes.some((mode) => !OLDER_MODES.includes(mode));
}

/** Only Brevik's settings have a wireless mode for each band in this form. */
const getFamilyRadioView = (device: FormAccessPoint) =>
  mergePendingRadioSettings(device) as { wireless_mode?: Record<string, unknown> } | undefined;

function isIncompatible(device: FormAccessPoint, securityMode?: string) {
  const wirelessModes = getFamilyRadioView(device)?.wireless_mode;
  const offer = device.metadata.wireless?.securityModes?.privateSecurityModes?.find(({ requestValue }) => requestValue === securityMode);
  return Object.entries(offer?.unsupportedWirelessModes ?? {}).some(
    ([band, modes]) => Array.isArray(modes) && modes.some((mode) => mode === wirelessModes?.[band]),
  );
}

type Question = Choices & { actionType?: "add" | "edit"; device: FormAccessPoint & { wasSelected?: boolean } };

/** The first reason that applies is the one given. */
export function getNetworkDeviceEligibility(question: Question): Eligibility {
  const { actionType = "add", device, formSelectedRadio = [], isGuestNetwork } = question;
  const { connected, isFirmwareUpdateAvailable, isSupported = true, isRemovable = true } = device;
  const lowestBand = NETWORK_BANDS.find((band) => formSelectedRadio.includes(band));
  const isFull = device.hasMaxTotalSsids || (lowestBand && isFullOn(device, lowestBand, isGuestNetwork));
  const isImported = device.deviceFamily === WirelessFamily.ORB || Boolean(device.cloudRadioTemplateId);
  const refuse = (errorMessage: string) => ({ errorMessage, forceChecked: false });

  if (actionType === "add" && !connected) return refuse("Not connected");
  if (isFull && !device.wasSelected) return refuse("Max SSID limit reached");
  if (!device.isSsidManagementCapable) return refuse("Model not supported");
  if (!isSupported) return refuse(device.supportedReason || "Firmware not supported");
  if (!isImported && !isFirmwareUpdateAvailable) return refuse("Import required");
  if (device.repeaterMode) return refuse("Repeater mode");
  if (actionType === "edit" && !isRemovable) return { errorMessage: "Cannot be removed", forceChecked: true };
  if (isIncompatible(device, question.formSelectedSecurityMode)) return refuse("Incompatible with settings");
  if (connected && isFirmwareUpdateAvailable) return refuse("Firmware update required");
  if (isOnly6GHz(formSelectedRadio) && !canRun6GHz(device)) return refuse("Wi-Fi 7 not supported");
  return {};
}

type Sources = Choices & { cloudSsidTemplateId: string; devices: FormAccessPoint[]; ssidDetails: SsidDetails };

/** The form's access points, each with what it is to this network. */
export function buildNetworkDevices({ cloudSsidTemplateId, devices, ssidDetails, ...choices }: Sources): NetworkDevice[] {
  const actionType = cloudSsidTemplateId ? "edit" : "add";
  const carryingMacs = (ssidDetails.mac ?? []).map((mac) => mac.toUpperCase());

  return devices.map((accessPoint) => {
    const { deviceId, deviceFamily, macAddress = "" } = accessPoint;
    const entry = ssidDetails.devices?.find((one) => one.deviceId === deviceId);
    const selected = deviceFamily === WirelessFamily.ORB ? carryingMacs.includes(macAddress.toUpperCase()) : Boolean(entry);
    // The entry knows nothing of `AXMIXED`.
    const device = { ...accessPoint, ...entry, deviceFamily, selected, wasSelected: selected };
    return {
      ...device,
      ...(isAxFamily(deviceFamily) && { supportsWifi67Toggle: supportsWifi67Toggle(device) }),
      ...getNetworkDeviceEligibility({ ...choices, actionType, device }),
    };
  });
}
