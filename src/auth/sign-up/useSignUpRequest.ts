/*
 * Supplies the function that sends a sign-up, in one of two ways. The newer page loads both
 * documents while it is open and sends whatever ids it has. The older one reads them at the moment
 * of saving.
 */
import { apiClient } from "~/services/apiClient";
import { useGetPrivacypolicyV1Query, useGetTermsofserviceV1Query } from "../terms/terms.slice";
import { getPrivacyPolicy, getTermsOfService } from "../terms/termsRequests";
import { type SignUp, usePostCompaniesSignupV1Mutation } from "./signUp.slice";

/** Sends a sign-up together with the ids of the documents that were agreed to. Rejects on failure. */
export function useSignUpRequest(isLegacy: boolean): (signUp: SignUp) => Promise<unknown> {
  const terms = useGetTermsofserviceV1Query(undefined, { skip: isLegacy }).data?.items?.[0];
  const privacy = useGetPrivacypolicyV1Query(undefined, { skip: isLegacy }).data?.items?.[0];
  const [send] = usePostCompaniesSignupV1Mutation();
  if (isLegacy) return readDocumentsAndSend;
  // A mutation resolves even when it fails; unwrap turns the failure into a rejection that the
  // caller can catch.
  return (signUp) => send({ ...signUp, termsOfServiceId: terms?.termsOfServiceId, privacyPolicyId: privacy?.privacyPolicyId }).unwrap();
}

async function readDocumentsAndSend(signUp: SignUp) {
  // If either read fails, Promise.all rejects and no sign-up is sent.
  const [terms, privacy] = await Promise.all([getTermsOfService(), getPrivacyPolicy()]);
  const ids = { termsOfServiceId: terms?.termsOfServiceId, privacyPolicyId: privacy?.privacyPolicyId };
  await apiClient.post("/v1/companies/signup", { ...signUp, ...ids });
}
