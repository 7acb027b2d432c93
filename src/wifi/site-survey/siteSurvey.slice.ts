/*
 * Adds the request that has one access point survey one radio band, and gives types to its answer.
 * Each level of the answer down to the band is optional, so a reader has to allow for a band that
 * did not come back.
 */
import { api } from "~/services/api";
import { post } from "~/services/requests";
import type { LocationIds } from "~/services/session/addresses";

export type SurveyBand = "24g" | "5g_1" | "6g";

export type HeardNetwork = {
  bssid: string;
  ssid?: string;
  /**
   * May be a number here and text in `summary`, or the reverse, so the two are compared as text.
   */
  channel?: number | string;
  signal?: number | string;
  auth_type?: string;
  wireless_mode?: string;
};

/** `utilization` is in percent. */
export type BandSurvey = { scanResult?: HeardNetwork[]; summary?: { channel: number | string; utilization?: number }[] };

type SurveyAnswer = { data?: { deviceResponse?: { siteSurveyResult?: Partial<Record<SurveyBand, BandSurvey>> } } };

export const { useRunSiteSurveyMutation } = api.injectEndpoints({
  endpoints: (build) => ({
    runSiteSurvey: build.mutation<SurveyAnswer, LocationIds & { deviceId: string; radio: SurveyBand }>({
      query: post("v1/wifi/sitesurvey"),
    }),
  }),
});
