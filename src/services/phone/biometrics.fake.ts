/*
 * Stands in for the phone's biometric plugin with a `Map` in memory. It replaces
 * `biometricPlugin.load`, so the functions of `biometrics.ts` run as they are while the check for
 * the phone shell is passed over. A test can fill `kept` beforehand or look into it afterwards.
 */
import type { AvailableResult, Credentials } from "@capgo/capacitor-native-biometric";
import { vi } from "vitest";
import { type BiometricPlugin, biometricPlugin } from "./biometrics";

/** For one test: a phone whose owner passes every identity check. `kept` is its credential store, by server key. */
export function fakeBiometrics(availability: Partial<AvailableResult> = {}) {
  const kept = new Map<string, Credentials>();
  const sensor = { authenticationStrength: 1, biometryType: 2, deviceIsSecure: true, strongBiometryIsAvailable: true };
  const plugin = vi.mockObject<BiometricPlugin>(
    {
      // What the test passes comes last and wins, so `{ isAvailable: false }` overrides the
      // default.
      isAvailable: async () => ({ isAvailable: true, ...sensor, ...availability }),
      isCredentialsSaved: async ({ server }) => ({ isSaved: kept.has(server) }),
      getCredentials: async ({ server }) => kept.get(server) ?? Promise.reject(new Error("No credentials found")),
      setCredentials: async ({ server, username, password }) => void kept.set(server, { username, password }),
      deleteCredentials: async ({ server }) => void kept.delete(server),
      verifyIdentity: async () => {},
    },
    { spy: true },
  );
  // Stays in place until the test's mocks are restored.
  vi.spyOn(biometricPlugin, "load").mockResolvedValue({ NativeBiometric: plugin });
  return { kept, plugin };
}
