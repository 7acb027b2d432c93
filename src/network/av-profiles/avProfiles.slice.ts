/*
 * Adds the reads and writes of a switch's AV profiles, IGMP state and Castline ports to the shared
 * api. Each write does two things: it hands patchOnSuccess the patches that bring cached reads in
 * line with what was sent, and it marks the tags of CHANGED_BY_ANY_SAVE as stale. The patches also
 * reach the port lists, through the helpers of the ports slice, because a port names the profile
 * it is in.
 */
import { api } from "~/services/api";
import { patchOne, patchOnSuccess, reportedLate } from "~/services/cachePatches";
import { get, put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { storedRecord } from "~/services/storedRecord";
import { readPortsLater, showCastlinePorts, showProfilePorts } from "../ports/ports.slice";
import type { AvProfileChange, AvProfileConfiguration } from "./avProfile";

type OfSwitch = { deviceId: string };

/**
 * One save shows in several reads: the Castline set, for example, is read from the ACLs or from
 * the port configuration, depending on the switch. The literal types of "as const" let the list
 * serve both as tag types and as tags.
 */
const CHANGED_BY_ANY_SAVE = [
  "switchAvprofilesV1",
  "switchIgmpV1",
  "switchAclV1",
  "networkingPortconfigV1",
  "networkingPortconfigV2",
] as const;

const avProfilesApi = api.enhanceEndpoints({ addTagTypes: CHANGED_BY_ANY_SAVE }).injectEndpoints({
  endpoints: (build) => ({
    getSwitchAvprofilesV1: build.query<AvProfileConfiguration, OfSwitch>({
      query: get("v1/switch/avprofiles"),
      providesTags: ["switchAvprofilesV1"],
    }),
    /** Takes the whole list; an empty one deletes. */
    putSwitchAvprofilesV1: build.mutation<ServiceAnswer, OfSwitch & { avProfiles: AvProfileChange[]; isIgmpQuerier?: false }>({
      query: put("v1/switch/avprofiles"),
      // The body may use avProfilesApi, which is still being defined here, because it runs only
      // once a write starts. The written return type keeps TypeScript from inferring it in a
      // circle.
      onQueryStarted({ deviceId, avProfiles }, mutation): void {
        const patch = patchOne(avProfilesApi.endpoints.getSwitchAvprofilesV1, { deviceId }, (answer) => {
          // The write carries bare port numbers where the read has objects, so names are looked up
          // in the ports of the cached answer. A number that isn't listed gets an undefined name.
          const named = (ids: number[]) =>
            ids.map((portId) => ({ portId, name: answer.ports?.find((port) => port.portId === portId)?.name }));
          // The new list replaces the old one whole, as the write does. isNewProfile must not get
          // into the cache: toAvProfileForm would pass it on, and the next save would overwrite
          // the VLAN's name with the profile's.
          answer.avProfiles = avProfiles.map(({ isNewProfile: _isNew, accessPorts, trunkPorts, ...profile }) => {
            return { ...profile, accessPorts: named(accessPorts), trunkPorts: named(trunkPorts) };
          });
        });
        patchOnSuccess(
          mutation,
          reportedLate(patch, { itemKey: ["avProfile"] }),
          // The ports name their profiles in lower case.
          ...avProfiles.flatMap(({ avProfile, accessPorts }) => showProfilePorts(deviceId, avProfile.toLowerCase(), accessPorts)),
        );
        readPortsLater(mutation);
      },
      invalidatesTags: CHANGED_BY_ANY_SAVE,
    }),
    getSwitchIgmpV1: build.query<{ igmp?: boolean }, OfSwitch>({ query: get("v1/switch/igmp"), providesTags: ["switchIgmpV1"] }),
    putSwitchCastlineportsV1: build.mutation<
      ServiceAnswer,
      OfSwitch & { igmpQuerier: boolean; interfaces: { interface: string; VLAN: "1" }[] }
    >({
      query: put("v1/switch/castlineports"),
      onQueryStarted({ deviceId, igmpQuerier, interfaces }, mutation): void {
        const ports = interfaces.map((port) => port.interface);
        // The write names another querier on the network. Without one, the switch itself is the querier that the read tells of.
        const querier = patchOne(avProfilesApi.endpoints.getSwitchIgmpV1, { deviceId }, (answer) => {
          // igmpQuerier false gives igmp true, and with that the Castline form starts with its
          // confirmation given.
          answer.igmp = !igmpQuerier;
        });
        patchOnSuccess(mutation, ...showCastlinePorts(deviceId, ports), reportedLate(querier));
      },
      invalidatesTags: CHANGED_BY_ANY_SAVE,
    }),
    putSwitchAvprofileportsV1: build.mutation<ServiceAnswer, OfSwitch & { profile: string; ports: number[] }>({
      query: put("v1/switch/avprofileports"),
      // The profile is passed on as it was sent, so it must already be spelled as the ports spell
      // it, such as "castlinev3".
      onQueryStarted: ({ deviceId, profile, ports }, mutation) => patchOnSuccess(mutation, ...showProfilePorts(deviceId, profile, ports)),
      invalidatesTags: CHANGED_BY_ANY_SAVE,
    }),
  }),
});

export const { usePutSwitchAvprofilesV1Mutation, usePutSwitchCastlineportsV1Mutation, usePutSwitchAvprofileportsV1Mutation } =
  avProfilesApi;

/**
 * The argument is the same { deviceId } that the patches above use, so both mean the same cache
 * entry.
 */
export const storedAvProfiles = (deviceId: string) => storedRecord(avProfilesApi.endpoints.getSwitchAvprofilesV1, { deviceId });
export const storedIgmp = (deviceId: string) => storedRecord(avProfilesApi.endpoints.getSwitchIgmpV1, { deviceId });
