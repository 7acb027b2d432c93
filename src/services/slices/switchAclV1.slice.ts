/*
 * Reads the access control lists of a switch. `items` may be missing, so a reader has to allow for
 * that as well as for an empty list.
 */
import { api } from "../api";
import { get } from "../requests";

/** `interfaces` is one text: "1/0/3, 1/0/4". */
export type SwitchAcl = { ACLName: string; interfaces?: string };

export const switchAclV1Api = api.enhanceEndpoints({ addTagTypes: ["switchAclV1"] }).injectEndpoints({
  endpoints: (build) => ({
    getSwitchAclV1: build.query<{ items?: SwitchAcl[] }, { deviceId: string }>({
      query: get("v1/switch/acl"),
      providesTags: ["switchAclV1"],
    }),
  }),
});

export const { useGetSwitchAclV1Query } = switchAclV1Api;
