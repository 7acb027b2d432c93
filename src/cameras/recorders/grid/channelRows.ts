import { availableCameraId, isCurrentGeneration, type LinkedCamera, type LinkedCameraData } from "../linkedCamera";

function cameraFields(camera: LinkedCamera) {
  return {
    cameraName: camera.name ?? "",
    deviceId: camera.deviceId ?? "",
    ipAddress: camera.ipAddress ?? "",
    model: camera.model ?? "",
    subChannelId: camera.subChannelId ?? "",
    room: camera.roomName ?? "",
    port: Number(camera.port ?? 0),
    power: camera.power ?? 0,
    protocol: camera.protocolType ?? "",
    status: camera.status,
    defaultUser: camera.defaultUser ?? "",
    defaultPassword: camera.defaultPassword ?? "",
  };
}

type CameraFields = ReturnType<typeof cameraFields>;
/** `channelNumber` is 0 until the recorder has told it. */
export type NvrChannelRow = CameraFields & { id: number; channelNumber: number; isLinked: boolean };
export type AvailableCameraRow = CameraFields & { id: string; macAddress: string; snapshotSupported: boolean };

const channelRow = (id: number, channelNumber: number, camera?: LinkedCamera): NvrChannelRow => ({
  id,
  channelNumber,
  isLinked: Boolean(camera),
  ...cameraFields(camera ?? {}),
  ...(!isCurrentGeneration(camera?.protocolType) && { defaultUser: "", defaultPassword: "" }),
});

/**
 * One row for each channel, below the cameras that the recorder has yet to place. Of two cameras that claim a channel the later one
 * shows; one beyond the last channel has no row, unless the recorder gives no number of channels.
 */
export function channelRowsOf({ numberOfChannels, linkedCameras }: LinkedCameraData): NvrChannelRow[] {
  const cameras = new Map(linkedCameras.map((camera) => [Number(camera.channelNumber ?? 0), camera]));
  const length = numberOfChannels || Math.max(0, ...cameras.keys());
  const channels = Array.from({ length }, (_, index) => channelRow(index + 1, index + 1, cameras.get(index + 1)));
  const unplaced = linkedCameras.filter(({ channelNumber }) => channelNumber === undefined);
  return [...unplaced.map((camera, index) => channelRow(-1 - index, 0, camera)), ...channels];
}

export const toAvailableRow = (camera: LinkedCamera): AvailableCameraRow => ({
  id: availableCameraId(camera),
  macAddress: camera.macAddress ?? "",
  snapshotSupported: Boolean(camera.snapshotSupported),
  ...cameraFields(camera),
});

/** A camera on one of the recorder's PoE ports stays on that port's channel. */
export const isRemovable = ({ channelNumber, isLinked, power }: NvrChannelRow) => isLinked && Boolean(channelNumber) && !power;

export const isValidCameraName = (name: string) => !/[!@#$%^&*()+=/\\[\]{}|;:`~'",.<>?-]/.test(name);
