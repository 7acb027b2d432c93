/*
 * Sends the reads and writes of a profile's schedules, and makes the list into a record that
 * screens read. The write functions only send; callers pass them to the record's `write`, which
 * keeps them in order with the customer's other profile changes.
 */
import { apiClient } from "~/services/apiClient";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { useOpeningQuery } from "../../useOpeningQuery";
import { profileRecord } from "../wirelessProfiles";
import type { ScheduleList, ScheduleSettings } from "./WirelessSchedule";

const wirelessSchedulesUrl = "/v1/wirelessprofiles/schedules";

export const getWirelessSchedules = (params: { wirelessProfileId: string; limit?: number }) =>
  apiClient.get<ScheduleList>(wirelessSchedulesUrl, { params, list: "items" });

export const createWirelessSchedule = (wirelessProfileId: string, settings: ScheduleSettings) =>
  apiClient.post<ServiceAnswer>(wirelessSchedulesUrl, { wirelessProfileId, items: [settings] });

export const updateWirelessSchedules = (body: { items: (ScheduleSettings & { wirelessScheduleId: string })[] }) =>
  apiClient.put<{ ids: string[] }>(wirelessSchedulesUrl, body);

export const deleteWirelessSchedule = (wirelessScheduleId: string) =>
  apiClient.delete<ServiceAnswer>(wirelessSchedulesUrl, { data: { ids: [wirelessScheduleId] } });

/**
 * The profile id is in the key, so each profile has its own list. The customer id serves only the
 * order of writes.
 */
export const storedSchedules = (customerId: string, wirelessProfileId: string) =>
  profileRecord(
    customerId,
    [wirelessSchedulesUrl, wirelessProfileId],
    async () => (await getWirelessSchedules({ wirelessProfileId, limit: 3 })).data,
  );

/**
 * Without a profile id nothing is asked.
 */
export const useWirelessSchedules = (customerId: string, profileId = "") =>
  useOpeningQuery(storedSchedules(customerId, profileId), Boolean(profileId));
