import { LocalStorageKey } from "~/services/storage/LocalStorageKey";
import type { LoginResponse } from "./login/login.slice";
import type { MfaVerifyResponse } from "./mfa/mfa.slice";

/** Keeps each token that is given, and leaves the other as it is. */
export function storeTokens({ accessToken, cannyToken }: Pick<LoginResponse, "accessToken" | "cannyToken">) {
  if (accessToken) localStorage.setItem(LocalStorageKey.accessToken, accessToken);
  if (cannyToken) sessionStorage.setItem("cannyToken", cannyToken);
}

/** A verification replaces both tokens, also by none. */
export function storeVerifiedTokens(reply: MfaVerifyResponse) {
  for (const key of [LocalStorageKey.accessToken, LocalStorageKey.deviceToken]) {
    const token = reply[key];
    if (token) localStorage.setItem(key, token);
    else localStorage.removeItem(key);
  }
}
