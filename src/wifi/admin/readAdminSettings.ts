import { afterTurns } from "~/services/requestOrder";
import { storedRecord } from "~/services/storedRecord";
import { managedControllerApi } from "../controller/managedController.slice";
import { groupSettingsApi, type MeshRadio } from "../group-settings/groupSettings.slice";
import type { WirelessFamily } from "../site/WirelessFamily";
import type { ScheduleValues } from "./optimizationSchedule";
import { wifiAdminApi } from "./wifiAdmin.slice";

export type WifiAdminFormValues = ScheduleValues & {
  deviceFamily: WirelessFamily;
  countryCode: string;
  masterMac: string;
  secondMasterMac: string;
  dedicatedControllerMode: boolean;
  isMeshEnabled: boolean;
  meshRadio: MeshRadio;
  /** The controller may say nothing of it. */
  sonosCompatibility?: boolean;
};

export type AdminSettings = Awaited<ReturnType<typeof readAdminSettings>>;

export const NO_CONTROLLER = "none";

/** A save is several requests, and for a moment leaves the site without a schedule: a tab opened meanwhile waits for its end. */
export const adminSaveTurn = (locationId: string) => `wifiAdminSave ${locationId}`;

async function readGroup(deviceId: string) {
  const [priority, optimization, mesh, compatibility] = await Promise.all([
    storedRecord(managedControllerApi.endpoints.getOrbMasterPriority, { deviceId }).read(),
    storedRecord(managedControllerApi.endpoints.getOrbChannelOptimization, { deviceId }).read(),
    storedRecord(groupSettingsApi.endpoints.getOrbMesh, { deviceId }).read(),
    storedRecord(groupSettingsApi.endpoints.getSonosCompatibility, { deviceId }).read(),
  ]);
  return { priority, countryCode: optimization.countryCode, mesh, sonosCompatibility: compatibility.sonosCompatibility };
}

/** What the admin form starts from, and what its save compares with. */
export async function readAdminSettings(site: { locationId: string; controllerId: string; hasSchedule: boolean }) {
  const { locationId, controllerId, hasSchedule } = site;
  const [group, schedule] = await afterTurns(adminSaveTurn(locationId), () =>
    Promise.all([
      controllerId ? readGroup(controllerId) : undefined,
      hasSchedule ? storedRecord(wifiAdminApi.endpoints.getChannelOptimizationSchedule, { locationId }).read() : undefined,
    ]),
  );
  return { group, schedule };
}
