import { apiClient } from "~/services/apiClient";
import { carriedOut } from "~/services/carriedOut";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { hasItems } from "~/services/unusableAnswer";
import { useOpeningQuery } from "../../useOpeningQuery";
import { profileRecord } from "../wirelessProfiles";
import { isSameSchedule, type ScheduleList, type ScheduleSettings } from "./WirelessSchedule";

const wirelessSchedulesUrl = "/v1/wirelessprofiles/schedules";

export const getWirelessSchedules = (params: { wirelessProfileId: string; limit?: number }) =>
  apiClient.get<ScheduleList>(wirelessSchedulesUrl, { params, isUsable: hasItems });

/** The service takes a second schedule of the same name, so a lost answer must not lead to one. */
export const createWirelessSchedule = (wirelessProfileId: string, settings: ScheduleSettings, wasLost: { current: boolean }) =>
  carriedOut(
    () => apiClient.post<ServiceAnswer>(wirelessSchedulesUrl, { wirelessProfileId, items: [settings] }),
    async () => {
      const { data } = await getWirelessSchedules({ wirelessProfileId });
      return data.items.some((schedule) => isSameSchedule(schedule, settings));
    },
    wasLost,
  );

export const updateWirelessSchedules = (body: { items: (ScheduleSettings & { wirelessScheduleId: string })[] }) =>
  apiClient.put<{ ids: string[] }>(wirelessSchedulesUrl, body);

/** A second try after a lost answer would be refused, since the schedule is gone. */
export const deleteWirelessSchedule = (wirelessProfileId: string, wirelessScheduleId: string) =>
  carriedOut(
    () => apiClient.delete<ServiceAnswer>(wirelessSchedulesUrl, { data: { ids: [wirelessScheduleId] } }),
    async () => {
      const { data } = await getWirelessSchedules({ wirelessProfileId });
      return !data.items.some((schedule) => schedule.wirelessScheduleId === wirelessScheduleId);
    },
  );

export const storedSchedules = (customerId: string, wirelessProfileId: string) =>
  profileRecord(
    customerId,
    [wirelessSchedulesUrl, wirelessProfileId],
    async () => (await getWirelessSchedules({ wirelessProfileId, limit: 3 })).data,
  );

export const useWirelessSchedules = (customerId: string, profileId = "") =>
  useOpeningQuery(storedSchedules(customerId, profileId), Boolean(profileId));
