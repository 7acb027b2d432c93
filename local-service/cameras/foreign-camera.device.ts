/*
 * Supplies a camera of another brand, which reach in the camera state refuses.
 */
import { cardGroup, foreignDevice } from "../agent/protocolData";
import type { DeviceRecord } from "../world";

/**
 * The spread stands first, so the fields below win over those of foreignDevice.
 */
export default {
  ...foreignDevice,
  name: "Jetty camera",
  brand: "Clearlens",
  model: "CL-20",
  type: "CAMERA",
  protocols: { ONVIF: [cardGroup("CameraSnapshot", "Snapshots", [{ caption: "Jetty", internalPath: "/still.jpg" }])] },
} satisfies DeviceRecord;
