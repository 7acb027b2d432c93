import { api } from "~/services/api";
import { type CachePatch, patchOne, patchOnSuccess, refreshLater, reportedLate } from "~/services/cachePatches";
import { get, post, put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { type StoredRecord, storedRecord } from "~/services/storedRecord";
import { applyPortChanges, type NetworkPort, type PortConfig, type SwitchAcl, withAssignment } from "./NetworkPort";
import { CASTLINE_ACL } from "./portRows";

/** Names either a device seen on the port or an unmanaged one. */
type PortAssignment = {
  deviceId: string;
  interface: string;
  deviceIdAttached?: string;
  mac?: string;
  isUnmanagedDevice?: true;
  name?: string;
};

type PortConfigQuery = { deviceId: string; timestamp?: number };

const PORT_CONFIG = ["networkingPortconfigV1", "networkingPortconfigV2"] as const;

const FOUND_MS = [10_000, 60_000];

/** For what only the switch can tell, some time after it was asked. Its ports are not polled. */
export function readPortsLater(mutation: Parameters<typeof refreshLater>[0]) {
  for (const delayMs of FOUND_MS) refreshLater(mutation, [...PORT_CONFIG], delayMs);
}

const portsApi = api
  .enhanceEndpoints({ addTagTypes: [...PORT_CONFIG, "networkingAssignportV1", "networkingPortclearV1", "switchAclV1"] })
  .injectEndpoints({
    endpoints: (build) => ({
      getNetworkingPortconfigV1: build.query<PortConfig, PortConfigQuery>({
        query: get("v1/networking/portconfig"),
        providesTags: ["networkingPortconfigV1"],
      }),
      getNetworkingPortconfigV2: build.query<PortConfig & { avProfileLastSaved?: string }, PortConfigQuery>({
        query: get("v2/networking/portconfig"),
        providesTags: ["networkingPortconfigV2"],
      }),
      /** The one write, whichever version was read. It takes the lists whole: send it through `storedPortConfig`. */
      putNetworkingPortconfigV1: build.mutation<ServiceAnswer, PortConfig & { deviceId: string }>({
        query: put("v1/networking/portconfig"),
        invalidatesTags: PORT_CONFIG,
        onQueryStarted({ deviceId, ...written }, mutation): void {
          patchOnSuccess(mutation, ...patchConfig(deviceId, (config) => applyPortChanges(config, written)));
        },
      }),
      postNetworkingAssignportV1: build.mutation<ServiceAnswer, PortAssignment>({
        query: post("v1/networking/assignport"),
        invalidatesTags: ["networkingAssignportV1", ...PORT_CONFIG],
        onQueryStarted({ deviceId, interface: address, ...assigned }, mutation): void {
          const patches = patchConfig(deviceId, ({ lanPorts = [], wanPorts = [] }) => {
            const port = [...lanPorts, ...wanPorts].find((one) => one.interface === address);
            if (port) port.portDevices = withAssignment(port.portDevices, assigned);
          });
          patchOnSuccess(mutation, ...patches);
        },
      }),
      postNetworkingPortclearV1: build.mutation<ServiceAnswer, { deviceId: string; interfaces: string[] }>({
        query: post("v1/networking/portclear"),
        invalidatesTags: ["networkingPortclearV1", ...PORT_CONFIG],
        onQueryStarted: (_command, mutation): void => readPortsLater(mutation),
      }),
      getSwitchAclV1: build.query<{ items?: SwitchAcl[] }, { deviceId: string }>({
        query: get("v1/switch/acl"),
        providesTags: ["switchAclV1"],
      }),
    }),
  });

export const {
  useGetNetworkingPortconfigV1Query,
  useGetNetworkingPortconfigV2Query,
  usePutNetworkingPortconfigV1Mutation,
  usePostNetworkingAssignportV1Mutation,
  usePostNetworkingPortclearV1Mutation,
  useGetSwitchAclV1Query,
} = portsApi;

/** The port configuration, in the version that the device speaks. */
export function usePortConfig(deviceId: string, portIdEnabled = false) {
  // It is not polled, so what an earlier visit left in the cache won't do.
  const fresh = { refetchOnMountOrArgChange: 5 };
  const first = useGetNetworkingPortconfigV1Query({ deviceId }, { ...fresh, skip: !deviceId || portIdEnabled });
  const second = useGetNetworkingPortconfigV2Query({ deviceId }, { ...fresh, skip: !deviceId || !portIdEnabled });
  return portIdEnabled ? second : first;
}

const { getNetworkingPortconfigV1, getNetworkingPortconfigV2, getSwitchAclV1 } = portsApi.endpoints;
const configRead = (portIdEnabled: boolean) => (portIdEnabled ? getNetworkingPortconfigV2 : getNetworkingPortconfigV1);

/** Changes the port configuration in both versions, until the device reports it. */
function patchConfig(deviceId: string, change: (config: PortConfig) => void): CachePatch[] {
  return [getNetworkingPortconfigV1, getNetworkingPortconfigV2].map((read) => reportedLate(patchOne(read, { deviceId }, change)));
}

export function storedPortConfig(deviceId: string, portIdEnabled = false): StoredRecord<PortConfig> {
  return storedRecord(configRead(portIdEnabled), { deviceId });
}

/** Its timestamp takes it past every cache on the way. It waits for no write, so it may stand inside one. */
export function readPortConfigNow(deviceId: string, portIdEnabled = false): Promise<PortConfig> {
  return storedRecord(configRead(portIdEnabled), { deviceId, timestamp: Date.now() }).read();
}

export const storedAcls = (deviceId: string) => storedRecord(getSwitchAclV1, { deviceId });

const showInProfile = (deviceId: string, profile: string, isChosen: (port: NetworkPort, number: number) => boolean) =>
  patchConfig(deviceId, ({ lanPorts = [] }) => {
    for (const [place, port] of lanPorts.entries()) {
      if (isChosen(port, place + 1)) port.avProfile = { name: profile };
      else if (port.avProfile?.name === profile) delete port.avProfile;
    }
  });

/** For a write that makes these the ports of an AV profile. A port's number counts from 1. */
export const showProfilePorts = (deviceId: string, profile: string, numbers: number[]) =>
  showInProfile(deviceId, profile, (_port, number) => numbers.includes(number));

/** For a write that makes these the ports of the Castline set, which a current switch names as a profile too. */
export const showCastlinePorts = (deviceId: string, interfaces: string[]) => [
  reportedLate(
    patchOne(getSwitchAclV1, { deviceId }, (answer) => {
      const others = answer.items?.filter(({ ACLName }) => ACLName !== CASTLINE_ACL) ?? [];
      answer.items = interfaces.length ? [...others, { ACLName: CASTLINE_ACL, interfaces: interfaces.join(", ") }] : others;
    }),
    { itemKey: ["ACLName"] },
  ),
  ...showInProfile(deviceId, "castlinev3", (port) => interfaces.includes(port.interface ?? "")),
];
