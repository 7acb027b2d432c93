import { sampleCamera } from "./cameraModels";

/** Its ePTZ page shows both codecs at once. */
export default { ...sampleCamera("Chandlery fisheye", "OC-820-FISHEYE"), fisheyeInstallationMethod: "Ceiling", h265Streams: [11] };
