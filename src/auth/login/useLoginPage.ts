/*
 * Turns a sign-in reply into what the login page does next. The password and single sign-on paths
 * send different requests but meet in completeLogin, which either keeps a pending step in
 * actionDetails or reloads the page. On a native platform the password path pauses first, unless
 * told to skip saving: it parks the credentials in biometric, whose callback later resumes with
 * the same reply.
 */
import { useState } from "react";
import { isRefusal, UNREACHABLE_TEXT } from "~/services/failure";
import { reloadPage } from "~/services/page";
import { usePlatform } from "~/services/phone/platform";
import { savedPasswords } from "~/services/phone/savedPasswords";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import type { PendingSignIn } from "../biometrics/useBiometricLogin";
import { storeTokens } from "../tokens";
import { useOnceFor } from "../useOnceFor";
import { useQueryParams } from "../useQueryParams";
import { type Credentials, type LoginResponse, usePostUsersLoginSsoV1Mutation, usePostUsersLoginV1Mutation } from "./login.slice";

/** The sign-in, by password or by the `ssoid` in the address, and the chain of steps that the service demands after it. */
export function useLoginPage(isEnvironmentChanging: boolean) {
  const { enqueueErrorSnackbar, enqueueWarningSnackbar } = useSnackbar();
  const [isNative, { isIOS }] = usePlatform();
  const [logIn] = usePostUsersLoginV1Mutation();
  const [logInBySso, { isError: hasSsoFailed }] = usePostUsersLoginSsoV1Mutation();
  const [actionDetails, setActionDetails] = useState<LoginResponse>();
  const [username, setUsername] = useState("");
  const [biometric, setBiometric] = useState<PendingSignIn>();
  const ssoid = useQueryParams().get("ssoid") ?? "";

  function renderNextStep(reply: LoginResponse) {
    if (reply.nextActionType !== "mfa" && reply.nextActionType !== "termsOfServiceUpdate") return;
    // Handing back the current object keeps the state as it is: a second "mfa" reply leaves the
    // first one and its nextActionId in place, while a "termsOfServiceUpdate" reply replaces it.
    setActionDetails((current) => (current?.nextActionType === reply.nextActionType ? current : reply));
  }

  function completeLogin(reply: LoginResponse) {
    if (reply.nextActionId) renderNextStep(reply);
    else reloadPage();
  }

  async function handleSubmit({ skipSavingCredentials, ...credentials }: Credentials & { skipSavingCredentials?: boolean }) {
    if (isEnvironmentChanging) {
      enqueueWarningSnackbar("Environment change in progress. Please wait before logging in.");
      return;
    }
    // The mutation resolves with either data or error instead of rejecting, so no try block is
    // needed here.
    const { data: reply, error } = await logIn(credentials);
    if (!reply) {
      enqueueErrorSnackbar(isRefusal(error) ? "Invalid username or password" : UNREACHABLE_TEXT);
      return;
    }
    if (reply.accessToken && reply.cannyToken) storeTokens(reply);
    // The single sign-on path doesn't set this, so its username stays empty in the steps that
    // follow.
    setUsername(credentials.username);
    if (!isNative || skipSavingCredentials) return completeLogin(reply);

    // Whatever becomes of the system's offer, the sign-in goes on.
    if (isIOS) await savedPasswords.offerToSave(credentials).catch(() => {});
    // The sign-in is not finished here: without a call to this callback there is neither a next
    // step nor a reload.
    setBiometric({ ...credentials, onCompleteAuthentication: () => completeLogin(reply) });
  }

  useOnceFor(ssoid, async () => {
    const { data: reply } = await logInBySso({ ssoid });
    if (!reply) return enqueueErrorSnackbar("Sorry, unable to sign in. Please try again later.");
    storeTokens(reply);
    completeLogin(reply);
  });

  return { actionDetails, username, biometric, isSso: Boolean(ssoid), hasSsoFailed, handleSubmit, completeLogin };
}
