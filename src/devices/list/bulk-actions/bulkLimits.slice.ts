import { api } from "~/services/api";
import { get } from "~/services/requests";

type ServiceSettings = {
  /** The most devices that one bulk firmware update may take. */
  firmwareUpdatesMax?: number;
};

export const { useGetSettingsV1Query } = api.injectEndpoints({
  endpoints: (build) => ({ getSettingsV1: build.query<ServiceSettings, object>({ query: get("v1/settings") }) }),
});
