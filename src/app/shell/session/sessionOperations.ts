import { failureStatus } from "~/services/failure";
import { loadApiClient } from "~/services/loadApiClient";
import { reloadPage } from "~/services/page";
import { announceImpersonation, USER_DETAILS_PATH } from "~/services/session/endSession";
import { RoutePath } from "~/services/session/RoutePath";
import type { UserDetails } from "~/services/session/UserContext";
import { userApi } from "~/services/slices/user.slice";
import { store } from "~/services/store";
import { waitSeconds } from "~/services/waitSeconds";

/** Both `UserContext` and `UserDetailsContext` are drawn from this one cache entry. */
function changeDetails(change: (details: UserDetails) => UserDetails) {
  store.dispatch(userApi.util.updateQueryData("getUsersMydetailsV1", undefined, change));
}

/**
 * Callers run this after a save that has succeeded, so a failed read keeps the record that stands and resolves.
 * It rejects only on a 401, for which `apiClient` has already ended the session.
 */
export async function reloadSessionInfo(withDelay = false) {
  try {
    const apiClient = await loadApiClient();
    const { data: details } = await apiClient.get<UserDetails>(USER_DETAILS_PATH);
    if (withDelay) await waitSeconds(0.5);
    await store.dispatch(userApi.endpoints.getUsersPreferencesV1.initiate(undefined, { subscribe: false, forceRefetch: true }));
    changeDetails(() => details);
  } catch (failure) {
    if (failureStatus(failure) === 401) throw failure;
  }
}

/** An answer can be lost on its way although the service has done what it was asked. The session's own details tell. */
async function detailsDespite(failure: unknown, isDone: (details: UserDetails) => boolean) {
  const apiClient = await loadApiClient();
  const answer = await apiClient.get<UserDetails>(USER_DETAILS_PATH);
  if (!isDone(answer.data)) throw failure;
  return answer;
}

/** From the answer on, the service treats the session's token as the dealer's. */
export async function impersonate(dealerId: string, path: string) {
  const apiClient = await loadApiClient();
  const { data: dealer } = await apiClient.get<UserDetails>("/v1/users/dealerdetails", { params: { dealerId } }).catch((failure) =>
    // An earlier impersonation may still be running.
    detailsDespite(failure, ({ impersonatorName, companyId }) => Boolean(impersonatorName) && companyId === dealerId),
  );
  announceImpersonation();
  changeDetails((details) => ({ ...details, ...dealer, isImpersonating: true }));
  reloadPage(path);
}

export async function stopImpersonating() {
  const apiClient = await loadApiClient();
  await apiClient
    .get("/v1/users/stopimpersonation")
    .catch((failure) => detailsDespite(failure, ({ impersonatorName }) => !impersonatorName));
  announceImpersonation();
  await reloadSessionInfo();
  reloadPage(RoutePath.ops.children.searchDealers);
}
