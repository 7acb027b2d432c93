/*
 * Reads the triggers of an amplifier and stores the assignment of one of them. The cache is not
 * changed by the write itself; a new value appears once the list has been read again.
 */
import { api } from "~/services/api";
import { get, put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import type { OrrinSetting } from "./outputs.slice";

/** The amplifier's 12 V triggers. An `assignment` is the `value` of one of the `options`. */
type Triggers = { triggers: { assignment: number }[]; options: { value: number; label: string }[] };

/** `trigger` is the trigger's index. */
type TriggerAssignment = { deviceId: string } & OrrinSetting<{ assignment: number; trigger: number }>;

/**
 * Ties the two endpoints together: the read provides this tag and the write invalidates it.
 */
const TRIGGERS = "orrinDeviceIdSettingsTriggersV1";

export const orrinTriggersApi = api.enhanceEndpoints({ addTagTypes: [TRIGGERS] }).injectEndpoints({
  endpoints: (build) => ({
    getOrrinDeviceIdSettingsTriggersV1: build.query<OrrinSetting<Triggers>, { deviceId: string }>({
      query: get("v1/orrin/{deviceId}/settings/triggers"),
      providesTags: [TRIGGERS],
    }),
    putOrrinDeviceIdSettingsTriggersV1: build.mutation<ServiceAnswer, TriggerAssignment>({
      query: put("v1/orrin/{deviceId}/settings/triggers"),
      invalidatesTags: [TRIGGERS],
    }),
  }),
});

export const { useGetOrrinDeviceIdSettingsTriggersV1Query, usePutOrrinDeviceIdSettingsTriggersV1Mutation } = orrinTriggersApi;
