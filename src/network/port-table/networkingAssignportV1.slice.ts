/*
 * Adds the mutation that reports which device is plugged into a port. Its three tags also cover
 * both port config versions, so cached queries that provide any of them are refetched or dropped
 * after an assignment.
 */
import { api } from "~/services/api";
import { post } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";

/** Names either a device seen on the port or an unmanaged one. */
type PortAssignment = {
  deviceId: string;
  interface: string;
  deviceIdAttached?: string;
  mac?: string;
  isUnmanagedDevice?: true;
  name?: string;
};

const tags = ["networkingAssignportV1", "networkingPortconfigV1", "networkingPortconfigV2"] as const;

const networkingAssignportV1Api = api.enhanceEndpoints({ addTagTypes: tags }).injectEndpoints({
  endpoints: (build) => ({
    postNetworkingAssignportV1: build.mutation<ServiceAnswer, PortAssignment>({
      query: post("v1/networking/assignport"),
      invalidatesTags: tags,
    }),
  }),
});

export const { usePostNetworkingAssignportV1Mutation } = networkingAssignportV1Api;
