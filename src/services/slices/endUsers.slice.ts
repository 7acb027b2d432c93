import { api } from "../api";
import { patchAll, patchOnSuccess } from "../cachePatches";
import { del, getList, post, put } from "../requests";
import type { ServiceAnswer } from "../serviceAnswer";

/** An account of the end-user app. It belongs to one customer. */
export type EndUserAppUser = {
  connectUserId: string;
  /** Only an account that was created with a password has one. */
  name?: string;
  /** The e-mail address with which the person signs in. */
  username: string;
  /** "ENABLED" or "DISABLED"; while invited, among others, "VALIDATING" or "EXPIRED". */
  status: string;
  /** The account also has the camera app. */
  oculinView: boolean;
  locationsAccess?: { allLocations?: boolean; locations?: string[] };
};

/** There is no value for the camera app alone. */
export type EndUserApplications = "connect" | "connect+oculin";

type LocationsAccess = { allLocations: boolean; locations: string[] };

export type EndUserInvitation = {
  username: string;
  applications: EndUserApplications;
  customerId: string;
  locationsAccess?: LocationsAccess;
};

/** Replaces the account's applications and locations. */
export type EndUserAppAccessUpdate = { connectUserId: string } & LocationsAccess & { applications: EndUserApplications };

export const endUsersApi = api.enhanceEndpoints({ addTagTypes: ["connectVelmoraconnectusersV1"] }).injectEndpoints({
  endpoints: (build) => ({
    getConnectVelmoraconnectusersV1: build.query<{ items: EndUserAppUser[] }, { customerId: string }>({
      query: getList("v1/connect/velmoraconnectusers"),
      providesTags: ["connectVelmoraconnectusersV1"],
    }),
    putConnectVelmoraconnectusersV1: build.mutation<ServiceAnswer, EndUserAppAccessUpdate>({
      query: put("v1/connect/velmoraconnectusers"),
      invalidatesTags: ["connectVelmoraconnectusersV1"],
    }),
    inviteEndUserAppUser: build.mutation<ServiceAnswer, EndUserInvitation>({
      query: post("v1/connect/velmoraconnectusers"),
      invalidatesTags: ["connectVelmoraconnectusersV1"],
    }),
    resendEndUserAppInvite: build.mutation<ServiceAnswer, { velmoraConnectUserId: string }>({
      query: post("v1/connect/velmoraconnectusers/resend"),
      invalidatesTags: ["connectVelmoraconnectusersV1"],
    }),
    /** Also withdraws an open invitation. */
    deleteEndUserAppUsers: build.mutation<ServiceAnswer, { ids: string[] }>({
      query: del("v1/connect/users"),
      invalidatesTags: ["connectVelmoraconnectusersV1"],
      onQueryStarted({ ids }, mutation): void {
        const removal = patchAll(endUsersApi.endpoints.getConnectVelmoraconnectusersV1, (answer) => {
          answer.items = answer.items.filter(({ connectUserId }) => !ids.includes(connectUserId));
        });
        patchOnSuccess(mutation, removal);
      },
    }),
  }),
});

export const {
  useGetConnectVelmoraconnectusersV1Query,
  usePutConnectVelmoraconnectusersV1Mutation,
  useResendEndUserAppInviteMutation,
  useDeleteEndUserAppUsersMutation,
} = endUsersApi;
