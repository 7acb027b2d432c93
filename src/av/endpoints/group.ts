import { getVideoWall } from "../video-walls/vidwall";
import { getCastlineEndpoint } from "./castlineEndpoint";
import { type EndpointWrite, putEndpoint, putVideoRx } from "./supported";

export type GroupKind = "group_rx" | "group_tx";

type GroupAddress = { deviceId: string; endpointId: number };

/**
 * A receiver of a wall shows its part of the picture only while it has the wall's own source, and must be told so before it is
 * re-paired. Answers how to take that back when the pairing is refused.
 */
async function setWallMode(deviceId: string, videoEndpointId: number, enabled: boolean) {
  const { settings } = await getCastlineEndpoint({ controllerDeviceId: deviceId, endpoint: videoEndpointId, type: "video_rx" });
  const write = (isOn?: boolean) => putVideoRx({ deviceId, endpointId: videoEndpointId, settings: { vidwall: { enabled: isOn } } });
  await write(enabled);
  return () => write(settings.vidwall?.enabled);
}

async function prepareForSource({ deviceId, endpointId }: GroupAddress, txId: number) {
  const { associations } = await getCastlineEndpoint({ controllerDeviceId: deviceId, endpoint: endpointId, type: "group_rx" });
  if (!associations?.vidwall || !associations.video_rx) return;
  const wall = await getVideoWall(deviceId, associations.vidwall);
  return setWallMode(deviceId, associations.video_rx, wall.associations.paired_tx === txId);
}

async function putGroup(type: GroupKind, write: EndpointWrite<GroupKind>, resetWallMode?: () => Promise<void>) {
  try {
    await putEndpoint(type, write);
  } catch (failure) {
    await resetWallMode?.().catch(() => {});
    throw failure;
  }
}

export async function updateEndpoint({ type, ...write }: EndpointWrite<GroupKind> & { type: GroupKind }) {
  const txId = write.associations?.paired_tx;
  await putGroup(type, write, type === "group_rx" && txId ? await prepareForSource(write, txId) : undefined);
}

export function renameEndpoint({ deviceId, endpointId, name, type }: GroupAddress & { name: string; type: GroupKind }) {
  return putEndpoint(type, { deviceId, endpointId, settings: { name } });
}

/** `vidwallTx` is the source of the wall that holds the receiver, for a caller that knows it. */
type Pairing = GroupAddress & { txId: number; videoEndpointId?: number; vidwallTx?: number };

export async function updatePairedTx({ deviceId, endpointId, txId, videoEndpointId, vidwallTx }: Pairing) {
  const resetWallMode = vidwallTx && videoEndpointId ? await setWallMode(deviceId, videoEndpointId, txId === vidwallTx) : undefined;
  await putGroup("group_rx", { deviceId, endpointId, associations: { paired_tx: txId } }, resetWallMode);
}
