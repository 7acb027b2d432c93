import type { DeviceFacts } from "~/services/devices/deviceDetails";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import {
  type ScannedPort,
  storedAgentPorts,
  useGetHubPortscansettingsV1Query,
  useGetLocationsLocationIdPortscansettingsV1Query,
  useGetLocationsPortscansettingsDefaultportsV1Query,
  usePutHubPortscansettingsV1Mutation,
  usePutLocationsLocationIdPortscansettingsV1Mutation,
} from "~/services/slices/portScanSettings.slice";
import { ON_OPENING } from "~/services/useReadOnOpening";
import { agentPortsOf, storedLocationPorts } from "../scans/portScan";

function useAgentLists(deviceId: string, skip: boolean) {
  const defaults = useGetHubPortscansettingsV1Query({ deviceId, selection: "DEFAULT" }, { ...ON_OPENING, skip });
  const current = useGetHubPortscansettingsV1Query({ deviceId, selection: "CURRENT" }, { ...ON_OPENING, skip });
  const [putPorts] = usePutHubPortscansettingsV1Mutation();
  const stored = storedAgentPorts(deviceId);

  return {
    defaults,
    current,
    read: stored.read,
    entriesOf: agentPortsOf,
    write: (ports: ScannedPort[]) => stored.write(() => putPorts({ deviceId, ports }).unwrap()),
  };
}

function useLocationLists(locationId: string, skip: boolean) {
  const defaults = useGetLocationsPortscansettingsDefaultportsV1Query(undefined, { ...ON_OPENING, skip });
  const current = useGetLocationsLocationIdPortscansettingsV1Query({ locationId }, { ...ON_OPENING, skip });
  const [putPorts] = usePutLocationsLocationIdPortscansettingsV1Mutation();
  const stored = storedLocationPorts(locationId);

  return {
    defaults,
    current,
    read: stored.read,
    entriesOf: (ports: ScannedPort[]) => ports,
    async write(ports: ScannedPort[]) {
      await stored.write(() => putPorts({ locationId, ports }).unwrap());
      // The write stands whether or not this answers.
      await stored.read().catch(() => {});
    },
  };
}

/** The flag says who keeps the list, the location or its agent. It is written where it is read. */
export function usePortLists({ deviceId = "", locationId = "" }: DeviceFacts) {
  const [isByLocation] = useSplitTreatment(FeatureFlag.newPortScanSettings);
  const ofAgent = useAgentLists(deviceId, isByLocation || !deviceId);
  const ofLocation = useLocationLists(locationId, !isByLocation || !locationId);
  return isByLocation ? ofLocation : ofAgent;
}
