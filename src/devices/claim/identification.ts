import { apiClient } from "~/services/apiClient";
import { DeviceApiPath } from "~/services/devices/DeviceApiPath";
import { DevicesActions } from "~/services/facades/DevicesActions";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import type { ClaimInfo, FoundDevice } from "./FoundDevice";

const BRIDGE_IDENTIFIED = "Identification complete";

type Proof = { deviceId: string };

/** Fails for a device that is claimed already, with the device in the failure's body. `searchOrigin` is a location's id or "INVENTORY". */
export async function lookUpDevice(macAddress: string, searchOrigin: string): Promise<FoundDevice> {
  return (await apiClient.get<FoundDevice>(DeviceApiPath.FindDevices, { params: { macAddress, searchOrigin } })).data;
}

/** Answers the device's id. The service takes whichever of the two fields the device is known by. */
export async function confirmByValue(macAddress: string, value: string): Promise<string> {
  return (await DevicesActions.confirmDevices<Proof>({ macAddress, serviceTag: value, serialNumber: value })).data.deviceId;
}

/** Answers the device's id once its button has been pressed. */
export async function confirmByWindow(macAddress: string, { type, attemptId }: ClaimInfo): Promise<string | undefined> {
  if (type === "lutron") {
    const { data } = await apiClient.post<ServiceAnswer & { data?: Proof }>("/v1/lutron/identify", { macAddress });
    return data.message?.description === BRIDGE_IDENTIFIED ? data.data?.deviceId : undefined;
  }
  if (!attemptId) return undefined;
  const { data } = await DevicesActions.confirmDeviceStatus<{ status: string }>({ macAddress, attemptId });
  if (data.status !== "READY") return undefined;
  return (await DevicesActions.confirmDevices<Proof>({ macAddress, attemptId })).data.deviceId;
}
