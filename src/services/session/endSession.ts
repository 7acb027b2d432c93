import { credentialHeaders, isServiceAddress, resolveAddress } from "../connection";
import { failureText } from "../failure";
import { reloadPage } from "../page";
import { LocalStorageKey } from "../storage/LocalStorageKey";
import { forgetUser } from "./forgetUser";
import { RoutePath } from "./RoutePath";

export const USER_DETAILS_PATH = "/v1/users/mydetails";

// Not every browser lets a request outlive its page, and nobody should wait long to be signed out.
const LOGOUT_PATIENCE_MS = 2000;

// A 401 here is about what was typed, whatever stale token the browser still holds.
const SIGN_IN_PATHS =
  /\/v1\/(users\/(login|login-sso|mfasendtoken|mfaverifytoken|accepttermsofservice|forgotpassword|forgotpasswordcomplete|activate)|companies\/signup(confirm)?)$/;

/** Tells the service to end the session, and leaves for the sign-in page whatever it answers. */
export async function logout() {
  const address = resolveAddress("/v1/users/logout");
  const request = fetch(address, { method: "POST", headers: credentialHeaders(address), keepalive: true }).catch(() => {});
  forgetUser([localStorage, sessionStorage], { mayReturn: false });
  await Promise.race([request, new Promise((resolve) => setTimeout(resolve, LOGOUT_PATIENCE_MS))]);
  // Replaces the history entry that asks for the sign-out, which would otherwise end the next session too.
  reloadPage(RoutePath.login);
}

/**
 * From now on the token speaks for another company. The other tabs would go on showing the last one, and in this tab its
 * filters would hide the next one's customers.
 */
export function announceImpersonation() {
  localStorage.setItem(LocalStorageKey.impersonationMark, String(Math.random()));
  forgetUser([sessionStorage], { mayReturn: true });
}

const stored = (key: "accessToken" | "impersonationMark") => localStorage.getItem(LocalStorageKey[key]);

/** All tabs share the stored token. Once another has removed it or changed whose it is, this one loads anew. Answers how to stop watching. */
export function watchSessionToken() {
  const [token, mark] = [stored("accessToken"), stored("impersonationMark")];
  function check() {
    const newMark = stored("impersonationMark");
    if (stored("accessToken") === token && newMark === mark) return;
    forgetUser([sessionStorage], { mayReturn: true });
    // Staff have no use for a dealer's page, nor a dealer for theirs. A mark that has merely gone went with its session.
    reloadPage(newMark && newMark !== mark ? "/" : undefined);
  }

  // A page that Back brings out of the browser's memory has missed the storage events.
  const events = ["storage", "pageshow"];
  for (const name of events) window.addEventListener(name, check);
  return () => {
    for (const name of events) window.removeEventListener(name, check);
  };
}

/**
 * For the sign-in page. A screen may store something while its user leaves, and a token that another tab has taken away leaves
 * everything behind. A token that is still there belongs to somebody whom the service could not be asked about.
 */
export function forgetLastUser() {
  if (!localStorage.getItem(LocalStorageKey.accessToken)) forgetUser([localStorage, sessionStorage], { mayReturn: true });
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
    forgetUser([localStorage, sessionStorage], { mayReturn: true });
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
