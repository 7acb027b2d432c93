import { credentialHeaders, isServiceAddress, resolveAddress } from "../connection";
import { failureText } from "../failure";
import { reloadPage } from "../page";
import { LocalStorageKey } from "../storage/LocalStorageKey";

export const USER_DETAILS_PATH = "/v1/users/mydetails";

// A 401 here is about what was typed, whatever stale token the browser still holds.
const SIGN_IN_PATHS =
  /\/v1\/(users\/(login|login-sso|mfasendtoken|mfaverifytoken|accepttermsofservice|forgotpassword|forgotpasswordcomplete|activate)|companies\/signup(confirm)?)$/;

/** Forgets everything that belongs to the session. The device token stays: it belongs to the browser. */
export function forgetSession() {
  localStorage.removeItem(LocalStorageKey.accessToken);
  sessionStorage.removeItem("cannyToken");
  sessionStorage.removeItem("account");
}

let runningCheck: Promise<void> | undefined;

/**
 * Called for every 401. One refusal proves little (a wrong current password is answered so too, or the token was just replaced):
 * the session has expired only when the user's own details are then refused as well.
 */
export async function endSessionIfExpired(address: string, failure: unknown) {
  const { pathname } = new URL(address);
  const token = localStorage.getItem(LocalStorageKey.accessToken);
  if (!token || !isServiceAddress(address) || SIGN_IN_PATHS.test(pathname)) return;

  async function check() {
    const isExpired = await areDetailsRefused();
    if (!isExpired || localStorage.getItem(LocalStorageKey.accessToken) !== token) return;
    localStorage.setItem(LocalStorageKey.unauthorizedResponse, failureText(failure, "Your session has expired. Please log in again."));
    forgetSession();
    reloadPage();
  }

  runningCheck ??= check().finally(() => {
    runningCheck = undefined;
  });
  await runningCheck;
}

async function areDetailsRefused() {
  const address = resolveAddress(USER_DETAILS_PATH);
  const answer = await fetch(address, { headers: credentialHeaders(address) }).catch(() => undefined);
  return answer?.status === 401;
}
