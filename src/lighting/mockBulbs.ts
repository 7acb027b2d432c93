import { waitSeconds } from "~/services/waitSeconds";

// Sample bulbs (ids with "tirelle-mock" or "tirelle-group-mock") are unknown to the service; these answer in its place.

async function answerAfter(seconds: number, succeeds: boolean, failure: string) {
  await waitSeconds(seconds);
  if (!succeeds) throw new Error(failure);
  return true;
}

/** @unlinked Every bulb is rebooted through the service. */
export const mockBulbReboot = (_device: unknown, succeeds = true) => answerAfter(5, succeeds, "Unable to reboot bulb");
/** @unlinked Every bulb is rebooted through the service. */
export const mockQuickBulbReboot = (_device: unknown, succeeds = true) => answerAfter(0.5, succeeds, "Unable to reboot bulb");
export const mockFactoryReset = (succeeds = true) => answerAfter(0.5, succeeds, "Factory reset failed.");
export const mockBulbStatus = async () => ({ connectionStatus: "DEVICE_STATUS_ONLINE", powerConsumptionWatts: 5 });
