import { useQuery } from "@tanstack/react-query";
import { type CastlineVideoWall, isInWall } from "../controller/castlineRecords";
import { type CastlineReceiverOption, castlineQueryOptions } from "../controller/systemQueries";
import { getCastlineEndpoint, type Moninfo } from "../endpoints/castlineEndpoint";
import { setReceiverBezel } from "./vidwall";
import type { WallCell } from "./wallCells";

export const NO_BEZEL: Moninfo = [0, 0, 0, 0];

/** For what the page starts from: read once for each visit, so that no later answer replaces what is being edited. */
export const onceForEachVisit = { ...castlineQueryOptions, gcTime: 0, staleTime: "static" } as const;

async function readBezel(controllerDeviceId: string, endpoint: number) {
  const { settings } = await getCastlineEndpoint({ controllerDeviceId, endpoint, type: "video_rx" });
  return settings.vidwall?.moninfo ?? NO_BEZEL;
}

/** All displays of a wall have the same correction, so the first one speaks for them. */
export function useWallBezel(controllerId: string, wall?: CastlineVideoWall, options?: CastlineReceiverOption[]) {
  const endpoint = wall && options?.find((option) => option.videoEndpointId && isInWall(wall, option))?.videoEndpointId;
  return useQuery({
    ...onceForEachVisit,
    queryKey: ["vidwallBezel", controllerId, endpoint],
    enabled: Boolean(endpoint),
    queryFn: () => readBezel(controllerId, endpoint ?? 0),
  });
}

export async function applyWallBezel(cells: WallCell[], moninfo: Moninfo, controllerId: string, options: CastlineReceiverOption[]) {
  const displays = options.flatMap(({ endpointId, videoEndpointId }) =>
    videoEndpointId && cells.includes(endpointId) ? [videoEndpointId] : [],
  );
  await Promise.all(displays.map((display) => setReceiverBezel(controllerId, display, moninfo)));
}
