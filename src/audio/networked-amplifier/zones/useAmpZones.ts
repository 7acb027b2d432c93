/*
 * Reads the controller's lists and keeps what belongs to the open amplifier. The general hook
 * polls one list and filters it by device; the zones hook uses it for the receivers and combines
 * them with the unit's zones into entries for the diagram. The receivers themselves are passed on
 * for the table.
 */
import { type UseQueryOptions, useQuery } from "@tanstack/react-query";
import type { CastlineReceiver } from "~/av/controller/castlineRecords";
import { receiversQuery } from "~/av/controller/systemQueries";
import { updatePairedTx } from "~/av/endpoints/group";
import { useDevice } from "~/device-page/DeviceContext";
import { DEVICE_POLL_MS } from "~/device-page/record/deviceQueryOptions";
import type { AmpZoneEntry } from "../channels/AmpChannelsDiagram";
import { configurationOf, isCenterless } from "../channels/zoneConfigurations";
import type { AmpUnit } from "../useAmpUnit";

/** `volume` is in percent. */
export type AmpReceiver = CastlineReceiver & { zoneConfig?: string; volume?: number };

/** The open amplifier's entries in one of its controller's lists. `read` is for `WaitOrFailure`. */
export function useOwnEntries<Entry extends { deviceId: string }>(query: UseQueryOptions<Entry[] | null, Error, Entry[] | null, string[]>) {
  const { deviceId } = useDevice();
  const { data, error, isFetching, refetch } = useQuery({ ...query, refetchInterval: DEVICE_POLL_MS });
  const entries = data?.filter((entry) => entry.deviceId === deviceId);
  // A null answer is no error to the query, so it is turned into one here. Before the first answer
  // data is undefined: error is then false and currentData undefined, which readers take as
  // loading.
  return { entries, read: { currentData: entries, error: error ?? data === null, isFetching, refetch } };
}

/** What the controller says of the amplifier's zones. */
export function useAmpZones({ controllerId, zones }: AmpUnit) {
  const { entries, read } = useOwnEntries(receiversQuery(controllerId));
  const audioRx: AmpReceiver[] = entries ?? [];

  // A type without a known configuration is left out. The receiver is matched by groupRxId, not by
  // position, and a missing or empty name gives way to the configuration's name.
  const zoneConfigurationData = zones.flatMap(({ type, groupRxId }): AmpZoneEntry[] => {
    const configuration = configurationOf(type);
    if (!configuration) return [];
    const { conf, subOut, bridged, passiveSub, bridgedSub } = configuration;
    const name = audioRx.find(({ endpointId }) => endpointId === groupRxId)?.name || configuration.name;
    return [{ name, channels: conf.speakersSize, subOuts: subOut, bridged, passiveSub, bridgedSub, isCenterless: isCenterless(type) }];
  });

  /** Rejects when the controller refuses. */
  const updateGroupRx = (endpointId: number, txId: number) => updatePairedTx({ deviceId: controllerId, endpointId, txId });

  return { read, audioRx, zoneConfigurationData, updateGroupRx };
}
