/*
 * Decides what biometrics add to a login, both when the page opens and when a password has just
 * been accepted. One effect serves both moments: `pending` is absent at first and later holds the
 * accepted sign-in, which waits until its `onCompleteAuthentication` is called. Depending on the
 * kept pair, the effect opens an offer, asks for the user's identity or lets the sign-in go on.
 * Once the offer is open, the two dialog handlers take over the duty to complete it.
 */
import { useEffect, useEffectEvent, useState } from "react";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import {
  areBiometricsAvailable,
  BiometricCredentialServer,
  readKeptCredentials,
  replaceKeptCredentials,
  verifyIdentity,
} from "~/services/phone/biometrics";
import { localJson, useLocalStorage } from "~/services/storage/useStorage";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { DevMenuKey } from "../DevMenuKey";
import type { Credentials } from "../login/login.slice";

/** A password sign-in that the service has accepted, and that waits for the biometric check. */
export type PendingSignIn = Credentials & { onCompleteAuthentication: () => void };

export type BiometricLoginProps = {
  /** Absent while the login page has only been opened. */
  pending?: PendingSignIn;
  /**
   * The fixed `true` tells the receiver that this pair comes from the phone's store and need not
   * be offered for saving again.
   */
  onCheckBiometricSuccess: (credentials: Credentials & { skipSavingCredentials: true }) => unknown;
};

const server = BiometricCredentialServer.LOGIN;

export function useBiometricLogin({ pending, onCheckBiometricSuccess }: BiometricLoginProps) {
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();
  const [isFlagOn] = useSplitTreatment(FeatureFlag.uiBiometricLogin);
  const [isDeveloperSettingOn] = useLocalStorage(DevMenuKey.enableBiometric, false);
  // Either switch is enough, but a stored developer value counts only if it is exactly `true`.
  const isEnableBiometric = isFlagOn || isDeveloperSettingOn === true;
  const [offer, setOffer] = useState<"closed" | "open" | "saving">("closed");

  useEffect(() => {
    // Writes the default only where the key is absent, so a choice made earlier survives.
    if (localJson.readText(DevMenuKey.enableBiometric) === null) localJson.write(DevMenuKey.enableBiometric, false);
  }, []);

  // Sees the latest callback without being a dependency of the effect below, where a new function
  // on each render would start another identity check.
  const signInWith = useEffectEvent(({ username, password }: Credentials) =>
    onCheckBiometricSuccess({ username, password, skipSavingCredentials: true }),
  );

  useEffect(() => {
    // The awaits below can outlast this run. Once `pending` changes or the page goes, a late
    // answer must neither complete a sign-in nor open an offer.
    let isCurrent = true;
    const complete = () => isCurrent && pending?.onCompleteAuthentication();

    async function check() {
      if (!isEnableBiometric || !(await areBiometricsAvailable())) return complete();
      const kept = await readKeptCredentials(server);
      if (!isCurrent) return;
      // No kept pair at all differs as well: `kept?.username` is then undefined, and the offer
      // opens. The same goes for an equal username with an outdated password.
      if (pending && (kept?.username !== pending.username || kept.password !== pending.password)) return setOffer("open");
      if (!kept) return;
      // Reached on opening with a kept pair, or with a pending one that equals it. A rejection
      // skips the sign-in below and ends in `complete`, which does nothing when no sign-in is
      // pending.
      await verifyIdentity({ reason: "For secure access to your account", title: "Authentication", subtitle: "Verify your identity" });
      if (isCurrent) signInWith(kept);
    }

    // Neither a refused identity nor a failing plugin may hold up a sign-in whose password was right.
    check().catch(complete);
    return () => {
      isCurrent = false;
    };
  }, [pending, isEnableBiometric]);

  function onCloseDialog() {
    setOffer("closed");
    pending?.onCompleteAuthentication();
  }

  async function handleSavingCredentials() {
    if (!pending) return;
    // Set before the first await, so that the dialog can no longer be closed while the pair is
    // being replaced.
    setOffer("saving");
    try {
      await replaceKeptCredentials(server, pending);
      enqueueSuccessSnackbar("Biometric credentials saved successfully.");
    } catch {
      enqueueErrorSnackbar("Failed to save biometric credentials.");
    }
    // Runs after success and failure alike, since the accepted sign-in is still waiting.
    onCloseDialog();
  }

  return { isEnableBiometric, openDialog: offer !== "closed", isSaving: offer === "saving", onCloseDialog, handleSavingCredentials };
}
