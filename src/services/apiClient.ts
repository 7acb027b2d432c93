import axios, { AxiosError, AxiosHeaders, type AxiosResponse, isAxiosError } from "axios";
import { credentialHeaders, isServiceAddress, queryString, resolveAddress } from "./connection";
import { fetchUnlessAhead } from "./readAhead";
import { hearServiceTime } from "./serviceClock";
import { endSessionIfExpired } from "./session/endSession";
import { type AnswerRules, isWebPage, UNUSABLE_ANSWER_TEXT, usableBody } from "./unusableAnswer";

declare module "axios" {
  interface AxiosRequestConfig extends AnswerRules {
    /** Sends neither key nor tokens, as a signed upload address demands. */
    anonymous?: boolean;
  }
}

/** The door for hand-written calls. Paths begin with a slash; a full address is sent as it is. */
export const apiClient = axios.create({ adapter: "fetch", env: { fetch: fetchUnlessAhead }, paramsSerializer: queryString });

apiClient.interceptors.request.use((request) => {
  request.url = resolveAddress(request.url ?? "");
  if (!request.anonymous) request.headers.set(credentialHeaders(request.url), false);
  return request;
});

/** The client hands on as text whatever is no JSON. */
function isForeignPage({ data, headers, config }: AxiosResponse) {
  if (config.responseType || typeof data !== "string" || !data) return false;
  return isWebPage(data, AxiosHeaders.from(headers as AxiosHeaders).get("Content-Type"));
}

function demandUsable(response: AxiosResponse) {
  if (isServiceAddress(response.config.url ?? "")) hearServiceTime(AxiosHeaders.from(response.headers as AxiosHeaders).get("Date"));
  const { config, status, data: body } = response;
  const usable = isForeignPage(response) ? undefined : usableBody({ ...config, status, body });
  if (!usable) throw new AxiosError(UNUSABLE_ANSWER_TEXT, AxiosError.ERR_BAD_RESPONSE, config, response.request, response);
  return Object.assign(response, usable);
}

apiClient.interceptors.response.use(demandUsable, async (failure) => {
  if (isAxiosError(failure) && failure.response?.status === 401 && failure.config?.url) {
    await endSessionIfExpired(failure.config.url, failure);
  }
  throw failure;
});
