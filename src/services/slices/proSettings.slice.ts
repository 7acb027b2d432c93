import { api } from "../api";
import { get } from "../requests";

/** The periodic jobs of a location's on-site agent. */
export type ProSettings = {
  /** `deviceId` is the agent that scans, which counts as the location's primary one. */
  deviceDiscovery?: { deviceId?: string };
};

export const { useGetProSettingsQuery } = api.enhanceEndpoints({ addTagTypes: ["proSettings"] }).injectEndpoints({
  endpoints: (build) => ({
    getProSettings: build.query<ProSettings, string>({
      query: (locationId) => get("v1/locations/prosettings")({ locationId }),
      providesTags: ["proSettings"],
    }),
  }),
});
