import { toBase64 } from "~/services/format/base64";

/** A camera behind a recorder's channel or a bridge's slot, or one that could be. */
export type LinkedCamera = {
  /** The camera's own; empty for one that the service doesn't know. */
  deviceId?: string;
  name?: string;
  macAddress?: string;
  ipAddress?: string;
  port?: number | string;
  model?: string;
  protocolType?: string;
  /** From 1. */
  channelNumber?: number;
  subChannelId?: string | number;
  /** A recorder says "online" or "offline"; a bridge says "operating" of a camera that is up. */
  status?: string;
  /** Not 0 when the recorder powers the camera over PoE. */
  power?: number;
  roomName?: string;
  defaultUser?: string;
  defaultPassword?: string;
  snapshotSupported?: boolean;
  firmware?: string;
  platform?: string;
  hasActivationUsers?: boolean;
  /** A bridge's slot, from 0. */
  index?: number;
  driverName?: string;
  driverId?: number;
};

export type LinkedCameraData = {
  numberOfChannels: number;
  linkedCameras: LinkedCamera[];
  availableCameras: LinkedCamera[];
  /** Notices for the user, about cameras that the service has claimed by itself. */
  autoclaimedDevices: string[];
  isPackageDetectionEnabled: boolean;
};

export const NvrAddOption = { ADD_TO_NVR: "Add Camera", ADD_TO_NVR_WITH_CREDENTIALS: "Add Camera with Credentials" } as const;
export type NvrAddOption = (typeof NvrAddOption)[keyof typeof NvrAddOption];

export type CameraLogin = { username: string; password: string };

const CAMERA_FIRMWARE_NEEDING_UPDATE = ["4.0.0", "4.1.0", "4.2.0", "4.2.1"];

export const needsFirmwareUpdate = ({ firmware = "" }: LinkedCamera) => CAMERA_FIRMWARE_NEEDING_UPDATE.includes(firmware);

export const needsActivationUsers = (camera: LinkedCamera) =>
  camera.platform === "R70" && !camera.hasActivationUsers && !needsFirmwareUpdate(camera);

export const isCurrentGeneration = (protocolType?: string) => Boolean(protocolType?.includes("70"));

/** The lenses of one camera share its MAC address. */
export const availableCameraId = ({ macAddress, subChannelId }: LinkedCamera) => `${macAddress ?? ""}${subChannelId ?? ""}`;

/** The login as a recorder takes it with a new camera: the typed one, even if empty, else the one that the service holds. */
export function loginForAdding(camera: LinkedCamera, typed?: CameraLogin): CameraLogin {
  const { username, password } = typed ?? { username: camera.defaultUser ?? "", password: camera.defaultPassword ?? "" };
  return { username, password: toBase64(password.trim()) };
}
