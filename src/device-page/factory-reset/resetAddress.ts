/*
 * Finds the address to which a widget's reset is posted, a "set" action winning over a "run"
 * action, and sends the device's id there.
 */
import { apiClient } from "~/services/apiClient";
import { actionPath, type WidgetDescriptor } from "~/services/devices/WidgetDescriptor";
import { forgetWrites } from "~/services/lateReports";

export const resetAddress = (node: WidgetDescriptor) => actionPath(node, "set") ?? actionPath(node, "run");

/**
 * The device's writes are forgotten only after the post has succeeded; if it throws, they are kept
 * and the caller gets the error.
 */
export async function requestReset(address: string, deviceId: string) {
  await apiClient.post(address, { deviceId });
  forgetWrites(deviceId);
}
