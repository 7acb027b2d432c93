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
export type NvrChannelRow = CameraFields & { id: number; channelNumber: number; isLinked: boolean };
export type AvailableCameraRow = CameraFields & { id: string; macAddress: string; snapshotSupported: boolean };

/** One row for each channel. Of two cameras that claim a channel the later one shows; one beyond the last channel has no row. */
export function channelRowsOf({ numberOfChannels, linkedCameras }: LinkedCameraData): NvrChannelRow[] {
  const cameras = new Map(linkedCameras.map((camera) => [camera.channelNumber, camera]));
  return Array.from({ length: numberOfChannels }, (_, index) => {
    const channelNumber = index + 1;
    const camera = cameras.get(channelNumber);
    return {
      id: channelNumber,
      channelNumber,
      isLinked: Boolean(camera),
      ...cameraFields(camera ?? {}),
      ...(!isCurrentGeneration(camera?.protocolType) && { defaultUser: "", defaultPassword: "" }),
    };
  });
}

export const toAvailableRow = (camera: LinkedCamera): AvailableCameraRow => ({
  id: availableCameraId(camera),
  macAddress: camera.macAddress ?? "",
  snapshotSupported: Boolean(camera.snapshotSupported),
  ...cameraFields(camera),
});

/** A camera on one of the recorder's PoE ports stays on that port's channel. */
export const isRemovable = ({ isLinked, power }: NvrChannelRow) => isLinked && !power;

export const isValidCameraName = (name: string) => !/[!@#$%^&*()+=/\\[\]{}|;:`~'",.<>?-]/.test(name);
