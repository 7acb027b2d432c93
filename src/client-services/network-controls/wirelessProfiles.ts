import { apiClient } from "~/services/apiClient";
import type { PagedResult, ServiceAnswer } from "~/services/serviceAnswer";
import { withLists } from "~/services/withLists";
import { queriedRecord } from "../useOpeningQuery";

export type WirelessProfileDevice = { name: string; macAddress: string; os: string; manufacturer: string };

/** Belongs to a customer, not to a location. Any `status` but "PAUSED" counts as active. */
export type WirelessProfile = { wirelessProfileId: string; name: string; status?: string; devices: WirelessProfileDevice[] };

export type ProfileSettings = Pick<WirelessProfile, "name" | "devices">;
export type ProfileAction = { wirelessProfileId: string; action: "pause" | "resume" };

export const isPaused = (status: string | undefined) => status === "PAUSED";

export const wirelessProfilesUrl = "/v1/wirelessprofiles";

/** One of the lists of a customer's profiles and schedules. The cloud keeps them, and changes to any of them are sent one after the other. */
export const profileRecord = <Answer>(customerId: string, queryKey: unknown[], ask: () => Promise<Answer>) =>
  queriedRecord(queryKey, ask, { order: `wirelessProfiles ${customerId}`, seconds: 0 });

export async function getWirelessProfiles(params: { customerId: string; limit?: number; filter?: string }) {
  const { data } = await apiClient.get<PagedResult<WirelessProfile>>(wirelessProfilesUrl, { params, list: "items" });
  return data.items.map((profile) => withLists(profile, "devices"));
}

export const createWirelessProfile = (body: { customerId: string; items: ProfileSettings[] }) =>
  apiClient.post<{ ids: string[] }>(wirelessProfilesUrl, body);

export const updateWirelessProfile = (body: { customerId: string; items: (ProfileSettings & { wirelessProfileId: string })[] }) =>
  apiClient.put<ServiceAnswer>(wirelessProfilesUrl, body);

export const deleteWirelessProfile = (wirelessProfileId: string) =>
  apiClient.delete<ServiceAnswer>(wirelessProfilesUrl, { data: { ids: [wirelessProfileId] } });

export const runWirelessProfileAction = (body: ProfileAction) => apiClient.post<ServiceAnswer>(`${wirelessProfilesUrl}/action`, body);
