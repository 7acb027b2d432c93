/*
 * Gives the ports card a default list, a current list, a fresh read and a write, whichever of two
 * sources is in force. All four queries are called on each render, as hooks must be, and the flag
 * decides which pair is skipped. It also picks the stored record that reads and writes go through,
 * while the request a write sends is the same in both cases.
 */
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
} from "~/services/slices/portScanSettings.slice";
import { ON_OPENING } from "~/services/useReadOnOpening";
import { storedLocationPorts } from "../scans/portScan";

/** The flag says who tells the lists, the location or its agent. They are always sent to the agent. */
export function usePortLists({ deviceId = "", locationId = "" }: DeviceFacts) {
  const [isByLocation] = useSplitTreatment(FeatureFlag.newPortScanSettings);
  // An empty id skips the queries too, so no request goes out for a blank device.
  const ofAgent = { ...ON_OPENING, skip: isByLocation || !deviceId };
  const ofLocation = { ...ON_OPENING, skip: !isByLocation || !locationId };
  const agentDefaults = useGetHubPortscansettingsV1Query({ deviceId, selection: "DEFAULT" }, ofAgent);
  const agentPorts = useGetHubPortscansettingsV1Query({ deviceId, selection: "CURRENT" }, ofAgent);
  const locationDefaults = useGetLocationsPortscansettingsDefaultportsV1Query(undefined, ofLocation);
  const locationPorts = useGetLocationsLocationIdPortscansettingsV1Query({ locationId }, ofLocation);
  const [putPorts] = usePutHubPortscansettingsV1Mutation();
  const stored = isByLocation ? storedLocationPorts(locationId) : storedAgentPorts(deviceId);

  return {
    defaults: isByLocation ? locationDefaults : agentDefaults,
    current: isByLocation ? locationPorts : agentPorts,
    read: stored.read,
    // `unwrap` makes a failed mutation reject; otherwise the promise would resolve with an error
    // inside.
    write: (ports: ScannedPort[]) => stored.write(() => putPorts({ deviceId, locationId, ports }).unwrap()),
  };
}
