/*
 * Reads a device's current and available firmware and derives what can be offered. The page and
 * the dialog both call firmwareOffer on the same details, so that they agree on the package.
 */
import { DevicesActions } from "~/services/facades/DevicesActions";

export type FirmwareRelease = {
  version?: string;
  url?: string;
  releaseDate?: string;
  /** HTML, with placeholders for the device's ids. */
  releaseNotes?: string | null;
  /** In bytes. */
  fileSize?: number;
};

export type FirmwareDetails = { current?: Pick<FirmwareRelease, "version" | "url"> | null; upgrade?: FirmwareRelease | null };

export async function getFirmwareDetails(deviceId: string): Promise<FirmwareDetails> {
  return (await DevicesActions.getFirmwareDetails<FirmwareDetails>(deviceId)).data;
}

/** What can be installed on the device, and from where. */
export function firmwareOffer({ current, upgrade }: FirmwareDetails) {
  // A version without an address cannot be installed, and an address without a version cannot be
  // named in the question, so both are needed.
  const hasUpgrade = Boolean(upgrade?.version && upgrade.url);
  // With 2.1.8 installed and a complete upgrade to 2.2.0 this is true; with the same version on
  // both sides it is false, and the package counts as one to reapply.
  const isApplyFirmware = hasUpgrade && current?.version !== upgrade?.version;
  const isReapplyFirmware = !isApplyFirmware && Boolean(current?.url || upgrade?.url);
  return {
    hasUpgrade,
    isApplyFirmware,
    isReapplyFirmware,
    hasFirmware: isApplyFirmware || isReapplyFirmware,
    packageUrl: (hasUpgrade ? upgrade?.url : current?.url) ?? "",
  };
}
