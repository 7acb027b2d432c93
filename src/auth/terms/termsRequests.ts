/*
 * Reads the documents in force and posts the user's acceptance of them. Errors are not caught
 * here, so the caller has to handle a rejected promise.
 */
import { apiClient } from "~/services/apiClient";
import type { LoginResponse } from "../login/login.slice";
import { storeTokens } from "../tokens";

export type TermsDocument = { termsOfServiceId?: number | string; privacyPolicyId?: number | string; html: string };

/** Read afresh each time, past the request cache: what is accepted must be the version in force. */
async function currentDocument(path: string): Promise<TermsDocument | undefined> {
  // An answer without a list, or with an empty one, gives undefined instead of an error.
  const { data } = await apiClient.get<{ items?: TermsDocument[] }>(path);
  return data.items?.[0];
}

export const getTermsOfService = () => currentDocument("/v1/termsofservice");
export const getPrivacyPolicy = () => currentDocument("/v1/privacypolicy");

export async function acceptTermsOfService(body: { termsOfServiceId?: string; privacyPolicyId?: string; nextActionId: string }) {
  // The reply may bring a new access token; without one, `storeTokens` leaves the stored token in
  // place.
  const { data } = await apiClient.post<Pick<LoginResponse, "accessToken">>("/v1/users/accepttermsofservice", body);
  storeTokens({ accessToken: data?.accessToken });
  return data;
}
