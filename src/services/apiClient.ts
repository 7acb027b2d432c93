import axios, { isAxiosError } from "axios";
import { credentialHeaders, queryString, resolveAddress } from "./connection";
import { endSessionIfExpired } from "./session/endSession";

declare module "axios" {
  interface AxiosRequestConfig {
    /** Sends neither key nor tokens, as a signed upload address demands. */
    anonymous?: boolean;
  }
}

/** The door for hand-written calls. Paths begin with a slash; a full address is sent as it is. */
export const apiClient = axios.create({ adapter: "fetch", paramsSerializer: queryString });

apiClient.interceptors.request.use((request) => {
  request.url = resolveAddress(request.url ?? "");
  if (!request.anonymous) request.headers.set(credentialHeaders(request.url), false);
  return request;
});

apiClient.interceptors.response.use(undefined, async (failure) => {
  if (isAxiosError(failure) && failure.response?.status === 401 && failure.config?.url) {
    await endSessionIfExpired(failure.config.url, failure);
  }
  throw failure;
});
