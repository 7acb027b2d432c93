/*
 * The record of `display.device` with nothing but the name changed.
 */
import type { DeviceRecord } from "../world";
import display from "./display.device";

export default { ...display, name: "Poolside display" } satisfies DeviceRecord;
