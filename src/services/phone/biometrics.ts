/*
 * Asks the phone whether it can check its user's identity, runs that check, and keeps a login in
 * the phone's credential store under a server key. Each function gets the plugin anew through
 * `biometricPlugin.load`, which throws outside the phone shell, so in a browser they all reject.
 */
import type { BiometricOptions, Credentials, NativeBiometricPlugin } from "@capgo/capacitor-native-biometric";
import { getPlatform } from "./platform";
import { WEB_DOMAIN } from "./webDomain";

/**
 * Without a configured domain the key is "app.velmora.invalid-login".
 */
export const BiometricCredentialServer = { LOGIN: `${WEB_DOMAIN}-login` } as const;

export type BiometricPlugin = Pick<
  NativeBiometricPlugin,
  "isAvailable" | "isCredentialsSaved" | "getCredentials" | "setCredentials" | "deleteCredentials" | "verifyIdentity"
>;

/**
 * An object, so that a test can replace `load` for the functions below as well.
 */
export const biometricPlugin = {
  async load(): Promise<{ NativeBiometric: BiometricPlugin }> {
    // The plugin's own stand-in for browsers confirms everybody's identity.
    if (!getPlatform().isNative) throw new Error("Method not implemented.");
    return import("@capgo/capacitor-native-biometric");
  },
};

export async function areBiometricsAvailable(): Promise<boolean> {
  const { NativeBiometric } = await biometricPlugin.load();
  const { isAvailable, errorCode } = await NativeBiometric.isAvailable();
  // A phone that reports an error code counts as unable, even if it also says it is available.
  return isAvailable && errorCode == null;
}

export async function readKeptCredentials(server: string): Promise<Credentials | undefined> {
  const { NativeBiometric } = await biometricPlugin.load();
  const { isSaved } = await NativeBiometric.isCredentialsSaved({ server });
  return isSaved ? NativeBiometric.getCredentials({ server }) : undefined;
}

export async function replaceKeptCredentials(server: string, { username, password }: Credentials) {
  const { NativeBiometric } = await biometricPlugin.load();
  // The old entry goes first. If that rejects, nothing new is written.
  await NativeBiometric.deleteCredentials({ server });
  await NativeBiometric.setCredentials({ username, password, server });
}

/** Rejects when the user fails the check or cancels it. */
export async function verifyIdentity(texts: Pick<BiometricOptions, "reason" | "title" | "subtitle">) {
  const { NativeBiometric } = await biometricPlugin.load();
  await NativeBiometric.verifyIdentity(texts);
}
