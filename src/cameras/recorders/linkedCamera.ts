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
  /** From 1. A recorder may take a minute to tell on which channel it has put a new camera. */
  channelNumber?: number;
  /** The channel by which a recorder reboots the camera. */
  number?: number;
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

export const NO_LOGIN: CameraLogin = { username: "", password: "" };

/** The login as a recorder takes it with a new camera: the typed one, else the one that the service holds. */
export function loginForAdding({ defaultUser = "", defaultPassword = "" }: LinkedCamera, typed = NO_LOGIN): CameraLogin {
  // A typed user name alone is that of a camera without a password.
  const isTyped = Boolean(typed.username || typed.password);
  return { username: typed.username || defaultUser, password: toBase64((isTyped ? typed.password : defaultPassword).trim()) };
}

/** How a recorder reaches one of its cameras. */
export type CameraConnection = CameraLogin & { ipAddress: string; ipPort: number };

/** What a form about a linked camera starts from. What the service doesn't know is empty, or 0. */
export const connectionOf = ({ ipAddress = "", port = 0, defaultUser = "", defaultPassword = "" }: LinkedCamera): CameraConnection => ({
  ipAddress,
  ipPort: Number(port),
  username: defaultUser,
  password: defaultPassword,
});

/** What a form says of a connection. The recorder keeps its own where a value was neither read nor typed. */
export function connectionChange(typed: CameraConnection, read: CameraConnection): Partial<CameraConnection> {
  // The service's user name need not be that of a password which only the recorder knows.
  const keepsLogin = !read.password && typed.username === read.username && typed.password === read.password;
  const fields = ["ipAddress", "ipPort", ...(keepsLogin ? [] : ["username", "password"])] as (keyof CameraConnection)[];
  return Object.fromEntries(fields.filter((field) => typed[field] || read[field]).map((field) => [field, typed[field]]));
}
