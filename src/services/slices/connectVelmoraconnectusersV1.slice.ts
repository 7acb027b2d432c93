import { api } from "../api";
import { getList } from "../requests";

/** An account of the end-user app. It belongs to one customer. */
export type EndUserAppUser = {
  connectUserId: string;
  /** The e-mail address with which the person signs in. */
  username: string;
  /** "ENABLED" or "DISABLED"; while invited, among others, "VALIDATING" or "EXPIRED". */
  status: string;
  /** The account also has the camera app. */
  oculinView: boolean;
  locationsAccess?: { allLocations?: boolean; locations?: string[] };
};

export const connectVelmoraconnectusersV1Api = api.enhanceEndpoints({ addTagTypes: ["connectVelmoraconnectusersV1"] }).injectEndpoints({
  endpoints: (build) => ({
    getConnectVelmoraconnectusersV1: build.query<{ items: EndUserAppUser[] }, { customerId: string }>({
      query: getList("v1/connect/velmoraconnectusers"),
      providesTags: ["connectVelmoraconnectusersV1"],
    }),
  }),
});

export const { useGetConnectVelmoraconnectusersV1Query } = connectVelmoraconnectusersV1Api;
