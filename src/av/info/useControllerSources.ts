import { useQueries } from "@tanstack/react-query";
import { apiClient } from "~/services/apiClient";
import { type CastlineReceiver, type CastlineTransmitter, type CastlineVideoWall, isInWall } from "../controller/castlineRecords";
import { CONTROLLER_SOURCE_KEY, patchAnswer } from "../controller/systemQueries";
import { updatePairedTx } from "../endpoints/group";
import { updateVideoWall } from "../video-walls/vidwall";

type SourceAnswer = {
  receivers?: CastlineReceiver[] | null;
  transmitters?: CastlineTransmitter[] | null;
  vidWalls?: CastlineVideoWall[] | null;
};

export type ControllerSources = ReturnType<typeof useControllerSources>;

/** The controller's lists, merged from the paths that the widget's node names, and the two ways to change a source in them. */
export function useControllerSources(deviceId: string, paths: string[] = []) {
  const keyOf = (path: string) => [CONTROLLER_SOURCE_KEY, path, deviceId];
  const reads = useQueries({
    queries: paths.map((path) => ({
      queryKey: keyOf(path),
      queryFn: async () => (await apiClient.get<SourceAnswer>(path, { params: { deviceId } })).data,
      retry: false,
    })),
  });
  const lists: SourceAnswer = Object.assign({}, ...reads.map(({ data }) => data));

  function patchList<Name extends keyof SourceAnswer>(name: Name, change: (list: NonNullable<SourceAnswer[Name]>) => SourceAnswer[Name]) {
    const holders = paths.filter((_path, index) => reads[index].data?.[name]);
    const patch = (answer: SourceAnswer) => ({ ...answer, [name]: answer[name] && change(answer[name]) });
    return Promise.all(holders.map((path) => patchAnswer(keyOf(path), patch)));
  }

  const showSource = (pairedTx: number, isAffected: (receiver: CastlineReceiver) => boolean) =>
    patchList("receivers", (receivers) => receivers.map((receiver) => (isAffected(receiver) ? { ...receiver, pairedTx } : receiver)));

  return {
    ...lists,
    isLoading: reads.some(({ isFetched }) => !isFetched),
    hasFailed: reads.some(({ isFetched, data }) => isFetched && !data),
    isReloading: reads.some(({ isFetching }) => isFetching),
    reload: () => Promise.all(reads.map(({ refetch }) => refetch())),

    async pairReceiver({ endpointId, videoEndpointId }: CastlineReceiver, txId: number, vidwallTx?: number | null) {
      await updatePairedTx({ deviceId, endpointId, txId, videoEndpointId, vidwallTx });
      await showSource(txId, (receiver) => receiver.endpointId === endpointId);
    },

    async pairWall(wall: CastlineVideoWall, paired_tx: number) {
      await updateVideoWall({ deviceId, vidwallId: wall.id, associations: { paired_tx } });
      await showSource(paired_tx, (receiver) => isInWall(wall, receiver));
      await patchList("vidWalls", (walls) =>
        walls.map((one) => (one.id === wall.id ? { ...one, associations: { ...one.associations, paired_tx } } : one)),
      );
    },
  };
}
