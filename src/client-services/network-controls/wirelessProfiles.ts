import { apiClient } from "~/services/apiClient";
import type { PagedResult, ServiceAnswer } from "~/services/serviceAnswer";
import { hasItems } from "~/services/unusableAnswer";

export type WirelessProfileDevice = { name: string; macAddress: string; os: string; manufacturer: string };

/** Belongs to a customer, not to a location. Any `status` but "PAUSED" counts as active. */
export type WirelessProfile = { wirelessProfileId: string; name: string; status?: string; devices: WirelessProfileDevice[] };

export type ProfileSettings = Pick<WirelessProfile, "name" | "devices">;
export type ProfileAction = { wirelessProfileId: string; action: "pause" | "resume" };

export const isPaused = (status: string | undefined) => status === "PAUSED";

export const wirelessProfilesUrl = "/v1/wirelessprofiles";

/** For `takeTurn`: a customer's profiles and their schedules share one order of writes. */
export const profileTurns = (customerId: string) => `wirelessProfiles ${customerId}`;

export const getWirelessProfiles = (params: { customerId: string; limit?: number; filter?: string }) =>
  apiClient.get<PagedResult<WirelessProfile>>(wirelessProfilesUrl, { params, isUsable: hasItems });

export const createWirelessProfile = (body: { customerId: string; items: ProfileSettings[] }) =>
  apiClient.post<{ ids: string[] }>(wirelessProfilesUrl, body);

export const updateWirelessProfile = (body: { customerId: string; items: (ProfileSettings & { wirelessProfileId: string })[] }) =>
  apiClient.put<ServiceAnswer>(wirelessProfilesUrl, body);

export const deleteWirelessProfiles = (data: { ids: string[] }) => apiClient.delete<ServiceAnswer>(wirelessProfilesUrl, { data });

export const runWirelessProfileAction = (body: ProfileAction) => apiClient.post<ServiceAnswer>(`${wirelessProfilesUrl}/action`, body);
