/*
 * Supplies a sample floodlight of the model without Wi-Fi.
 */
import { sampleCamera } from "./cameraModels";

export default sampleCamera("Car park floodlight", "OC-620-FLOOD");
