/*
 * Defines the requests that enable, bootstrap, patch, register, unregister and clear a
 * controller's project, and the read of partner accounts. Each write names the cached reads it
 * makes stale through the tag groups at the top. Bootstrapping is the exception: it leaves the
 * project's reads alone on success, because the registration that follows refreshes them. Clearing
 * also notes its time in storage, from which a later set-up can tell how long to wait for the
 * director.
 */
import { api } from "~/services/api";
import { isOutcomeUnknown } from "~/services/failure";
import { forgetWrites } from "~/services/lateReports";
import { del, get, post } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import type { DirectorInfo } from "../controller/controllerFacts.slice";
import { noteRestart } from "./directorRestart";

type OnController = { deviceId: string };

/** `commonName` is empty until the account is bound to a controller. */
export type PartnerAccount = { csAccountId: number; csAccountName: string; commonName: string };

/** `directorDeviceId` is above 0 when the director holds a project. */
export type BootstrapAnswer = ServiceAnswer & { executionStatus?: string; directorDeviceId?: number };

/** Without `csAccountId`, the partner account to link, the project is a new one. */
type Registration = OnController & { projectType: string; csAccountId?: string };

/**
 * The reads that registering, unregistering and clearing all make stale; the two lists below
 * extend it.
 */
const projectTags = [
  "accountsAutomationV2",
  "automationControllersV1",
  "devicesDetailsV1",
  "locationsLocationIdAccountRequiredActionV1",
] as const;
/**
 * A registration can bind a partner account, so the account list, with its `commonName`, goes
 * stale as well.
 */
const registrationTags = [...projectTags, "accountsV1", "keysteadCustomersV1"] as const;
const clearedTags = [...projectTags, "keysteadStatusV1", "locationsRoomsV1", "keysteadRoutinesDeviceIdV1"] as const;
const ownTags = ["keysteadEnabledirectorV1", "keysteadBootstrapcontrollerV2", "keysteadPatchV1", "keysteadSyncagentV1"] as const;

/**
 * `projectTags` arrives twice through the two spreads; tag types are plain names, so the
 * repetition changes nothing.
 */
const registrationApi = api.enhanceEndpoints({ addTagTypes: [...registrationTags, ...clearedTags, ...ownTags] }).injectEndpoints({
  endpoints: (build) => ({
    postKeysteadEnabledirectorV1: build.mutation<ServiceAnswer, OnController>({
      query: post("v1/keystead/enabledirector"),
      invalidatesTags: ["keysteadEnabledirectorV1"],
    }),
    postKeysteadBootstrapcontrollerV2: build.mutation<BootstrapAnswer, OnController>({
      // Written as a `queryFn` because one call may need a second request to find out how the
      // first one ended.
      async queryFn(controller, _context, _options, send) {
        const { data, error } = await send(post("v2/keystead/bootstrapcontroller")(controller));
        // An answer with the status "FAILED" also leaves here as data, which is why
        // `invalidatesTags` checks the status besides the error.
        if (!error) return { data: data as BootstrapAnswer };
        // It takes minutes, in which the line or a gateway may give up although the work gets done.
        const info = isOutcomeUnknown(error) ? (await send(get("v1/keystead/directorinfo")(controller))).data : undefined;
        // With a `directorDeviceId` of 7 the lost answer is replaced by a "PENDING" one. With 0,
        // or if this second request fails too, the caller gets the error of the first.
        const directorDeviceId = (info as DirectorInfo | undefined)?.directorInfo?.directorDeviceId;
        return directorDeviceId ? { data: { executionStatus: "PENDING", directorDeviceId } } : { error };
      },
      // The registration that follows has them read. Two reads between the two writes could each tell another state.
      invalidatesTags: (answer, failure) => [
        "keysteadBootstrapcontrollerV2",
        ...(failure || answer?.executionStatus === "FAILED" ? projectTags : []),
      ],
    }),
    postKeysteadPatchV1: build.mutation<ServiceAnswer, OnController>({
      query: post("v1/keystead/patch"),
      invalidatesTags: ["keysteadPatchV1"],
    }),
    postKeysteadSyncagentV1: build.mutation<ServiceAnswer, OnController>({
      query: post("v1/keystead/syncagent"),
      invalidatesTags: ["keysteadSyncagentV1"],
    }),
    postV2AccountsAutomationRegistration: build.mutation<ServiceAnswer, Registration>({
      query: post("v2/accounts/automation/registration"),
      invalidatesTags: registrationTags,
    }),
    deleteV2AccountsAutomationRegistration: build.mutation<ServiceAnswer, OnController>({
      query: del("v2/accounts/automation/registration"),
      invalidatesTags: registrationTags,
    }),
    clearProject: build.mutation<ServiceAnswer, OnController>({
      query: post("v1/keystead/clearproject"),
      onQueryStarted({ deviceId }, mutation): void {
        // Both steps wait for success, since after a failed clearing the project may still be
        // there. The empty second handler keeps that failure from surfacing as an unhandled
        // rejection; the mutation's caller gets it anyway.
        mutation.queryFulfilled.then(
          () => {
            forgetWrites(deviceId);
            // The time is taken when the answer arrives, not when the request leaves, and
            // `untilRestarted` measures its 10 seconds from there.
            noteRestart(deviceId);
          },
          () => {},
        );
      },
      invalidatesTags: clearedTags,
    }),
    getAccountsV1: build.query<{ data: PartnerAccount[] }, { dCode: string }>({
      query: get("v1/accounts"),
      providesTags: ["accountsV1"],
    }),
  }),
});

/**
 * The API object itself is not exported, so these hooks are the way to its endpoints.
 */
export const {
  usePostKeysteadEnabledirectorV1Mutation,
  usePostKeysteadBootstrapcontrollerV2Mutation,
  usePostKeysteadPatchV1Mutation,
  usePostKeysteadSyncagentV1Mutation,
  usePostV2AccountsAutomationRegistrationMutation,
  useDeleteV2AccountsAutomationRegistrationMutation,
  useClearProjectMutation,
  useGetAccountsV1Query,
} = registrationApi;
