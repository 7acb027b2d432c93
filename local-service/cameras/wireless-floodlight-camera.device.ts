/*
 * Builds one sample camera from its name and model with sampleCamera.
 */
import { sampleCamera } from "./cameraModels";

export default sampleCamera("Jetty floodlight", "OC-620-FLOOD-W");
