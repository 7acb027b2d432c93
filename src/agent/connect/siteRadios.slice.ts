import { api } from "~/services/api";
import { getList } from "~/services/requests";

const siteRadiosApi = api.injectEndpoints({
  endpoints: (build) => ({
    getSiteRadios: build.query<{ items: { deviceId: string }[] }, { locationId: string }>({ query: getList("v1/cloudsettings/radios") }),
  }),
});

export const { useGetSiteRadiosQuery } = siteRadiosApi;
