/*
 * Supplies a sample turret, a model with deterrence but no pan and tilt.
 */
import { sampleCamera } from "./cameraModels";

export default sampleCamera("Gate camera", "OC-820-TURRET");
