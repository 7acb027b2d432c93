/*
 * Holds the security mode builders, sample credentials and checks shared by the routes of the
 * different device kinds. The builders set flags on a mode, and demandUsableNetwork reads them to
 * decide which credentials a network must bring, so a mode's flags control what is enforced.
 */
import type { SecurityModeOption, WirelessMetaData } from "~/wifi/device/securityModes";
import { isPassphraseTooLong } from "~/wifi/networks/form/fieldRules";
import { Refusal } from "../../answers";

// What the three kinds of device that keep their own networks have in common.

export const SAMPLE_PASSPHRASE = "sample-passphrase";
export const SAMPLE_RADIUS = { server: "10.0.0.12", port: 1812, secret: "sample-radius-secret" };

export const openMode = (requestValue: string): SecurityModeOption => ({ requestValue, displayName: "Open" });

export const passphraseMode = (requestValue: string, displayName: string): SecurityModeOption => ({
  requestValue,
  displayName,
  isPasswordRequired: true,
});

export const radiusMode = (requestValue: string, displayName: string): SecurityModeOption => ({
  requestValue,
  displayName,
  hasRadiusServer: true,
});

/** Guests get the same modes, less those with a RADIUS server. */
export function wirelessMetaData(modes: SecurityModeOption[]): WirelessMetaData {
  return {
    clientIsolation: { isPrivateDynamic: true, isGuestDynamic: false },
    securityModes: { privateSecurityModes: modes, guestSecurityModes: modes.filter(({ hasRadiusServer }) => !hasRadiusServer) },
  };
}

type Credentials = { name?: string; passphrase?: string; radius?: { server?: string; port?: unknown; secret?: string } };

/**
 * Throws a 400 at the first rule broken and returns nothing otherwise. The mode may be undefined,
 * as callers pass the result of a find; that is refused before its flags are read.
 */
export function demandUsableNetwork(mode: SecurityModeOption | undefined, { name, passphrase = "", radius = {} }: Credentials) {
  // Blanks alone are no name, but the length counts them: 32 characters pass, 33 don't.
  if (!name?.trim() || name.length > 32) throw new Refusal(400, "A network needs a name of 1 to 32 characters.");
  if (!mode) throw new Refusal(400, `The security mode of ${name} is unknown.`);
  // An open mode lacks the flag, so a passphrase sent with it isn't looked at.
  if (mode.isPasswordRequired && passphrase.length < 8) throw new Refusal(400, `${name} needs a passphrase of at least 8 characters.`);
  if (mode.isPasswordRequired && isPassphraseTooLong(passphrase)) throw new Refusal(400, `${name} has too long a passphrase.`);
  if (mode.hasRadiusServer && !(radius.server && radius.port && radius.secret)) throw new Refusal(400, `${name} needs a RADIUS server.`);
}

/** Each network has an address of its own, near the device's. */
export const networkMac = (deviceMac: string, number: number) =>
  `${deviceMac.slice(0, -2)}${number.toString(16).padStart(2, "0").toUpperCase()}`;
