/*
 * Makes a sample camera from a name and a model.
 */
import { sampleCamera } from "./cameraModels";

export default sampleCamera("Harbour PTZ camera", "OC-820-PTZ");
