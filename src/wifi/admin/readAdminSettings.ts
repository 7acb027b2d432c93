import { afterTurns } from "~/services/requestOrder";
import type { AppDispatch } from "~/services/store";
import { READ_ONCE } from "~/services/storedRecord";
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
  sonosCompatibility: boolean;
};

export type AdminSettings = Awaited<ReturnType<typeof readAdminSettings>>;

export const NO_CONTROLLER = "none";

/** A save is several requests, and for a moment leaves the site without a schedule: a tab opened meanwhile waits for its end. */
export const adminSaveTurn = (locationId: string) => `wifiAdminSave ${locationId}`;

async function readGroup(dispatch: AppDispatch, deviceId: string) {
  const [priority, optimization, mesh, compatibility] = await Promise.all([
    dispatch(managedControllerApi.endpoints.getOrbMasterPriority.initiate({ deviceId }, READ_ONCE)).unwrap(),
    dispatch(managedControllerApi.endpoints.getOrbChannelOptimization.initiate({ deviceId }, READ_ONCE)).unwrap(),
    dispatch(groupSettingsApi.endpoints.getOrbMesh.initiate({ deviceId }, READ_ONCE)).unwrap(),
    dispatch(groupSettingsApi.endpoints.getSonosCompatibility.initiate({ deviceId }, READ_ONCE)).unwrap(),
  ]);
  return { priority, countryCode: optimization.countryCode, mesh, sonosCompatibility: compatibility.sonosCompatibility };
}

/** What the admin form starts from, and what its save compares with. */
export async function readAdminSettings(dispatch: AppDispatch, site: { locationId: string; controllerId: string; hasSchedule: boolean }) {
  const { locationId, controllerId, hasSchedule } = site;
  const [group, schedule] = await afterTurns(adminSaveTurn(locationId), () =>
    Promise.all([
      controllerId ? readGroup(dispatch, controllerId) : undefined,
      hasSchedule
        ? dispatch(wifiAdminApi.endpoints.getChannelOptimizationSchedule.initiate({ locationId }, READ_ONCE)).unwrap()
        : undefined,
    ]),
  );
  return { group, schedule };
}
