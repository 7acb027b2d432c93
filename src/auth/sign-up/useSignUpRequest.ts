import { apiClient } from "~/services/apiClient";
import { type SignUp, usePostCompaniesSignupV1Mutation } from "~/services/slices/companiesSignupV1.slice";
import { useGetPrivacypolicyV1Query } from "~/services/slices/privacypolicyV1.slice";
import { useGetTermsofserviceV1Query } from "~/services/slices/termsofserviceV1.slice";
import { getPrivacyPolicy, getTermsOfService } from "../terms/termsRequests";

/** Sends a sign-up together with the ids of the documents that were agreed to. Rejects on failure. */
export function useSignUpRequest(isLegacy: boolean): (signUp: SignUp) => Promise<unknown> {
  const terms = useGetTermsofserviceV1Query(undefined, { skip: isLegacy }).data?.items?.[0];
  const privacy = useGetPrivacypolicyV1Query(undefined, { skip: isLegacy }).data?.items?.[0];
  const [send] = usePostCompaniesSignupV1Mutation();
  if (isLegacy) return readDocumentsAndSend;
  return (signUp) => send({ ...signUp, termsOfServiceId: terms?.termsOfServiceId, privacyPolicyId: privacy?.privacyPolicyId }).unwrap();
}

async function readDocumentsAndSend(signUp: SignUp) {
  const [terms, privacy] = await Promise.all([getTermsOfService(), getPrivacyPolicy()]);
  const ids = { termsOfServiceId: terms?.termsOfServiceId, privacyPolicyId: privacy?.privacyPolicyId };
  await apiClient.post("/v1/companies/signup", { ...signUp, ...ids });
}
