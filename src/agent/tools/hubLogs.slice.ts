import { api } from "~/services/api";
import { get } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";

const hubLogsApi = api.enhanceEndpoints({ addTagTypes: ["hubGetlogsV1"] }).injectEndpoints({
  endpoints: (build) => ({
    /** A command in a read's form: each call sends a mail, so it is never subscribed to. */
    getHubGetlogsV1: build.query<ServiceAnswer, { deviceId: string }>({ query: get("v1/hub/getlogs"), providesTags: ["hubGetlogsV1"] }),
  }),
});

export const { getHubGetlogsV1 } = hubLogsApi.endpoints;
