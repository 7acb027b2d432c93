import { apiClient } from "~/services/apiClient";
import type { CastlineVideoWall } from "../controller/castlineRecords";
import type { Moninfo } from "../endpoints/castlineEndpoint";
import { putVideoRx } from "../endpoints/supported";

// Every `deviceId` here is the controller's.

const PATH = "/v1/castline/vidwall";

type WallAddress = { deviceId: string; vidwallId: number };
type WallFields = { settings?: Partial<CastlineVideoWall["settings"]>; associations?: CastlineVideoWall["associations"] };

export async function getVideoWall(deviceId: string, vidwallId: number | string) {
  return (await apiClient.get<CastlineVideoWall>(PATH, { params: { deviceId, vidwallId } })).data;
}

export async function createVideoWall(wall: { deviceId: string } & WallFields) {
  await apiClient.post(PATH, wall);
}

export async function updateVideoWall(change: WallAddress & WallFields) {
  await apiClient.put(PATH, change);
}

export async function deleteVideoWall(wall: WallAddress) {
  // The service wants the ids twice: in the query and in the body.
  await apiClient.delete(PATH, { params: wall, data: wall });
}

/** `endpointId` is a `video_rx`. */
export function setReceiverBezel(deviceId: string, endpointId: number, moninfo: Moninfo) {
  return putVideoRx({ deviceId, endpointId, settings: { vidwall: { moninfo } } });
}
