import type { DeviceFacts } from "~/services/devices/deviceDetails";
import { READ_ONCE } from "~/services/requestOrder";
import { type AutomationAccount, automationAccountsApi } from "~/services/slices/automationAccounts.slice";
import type { Customer } from "~/services/slices/Customer";
import { devicesApi } from "~/services/slices/devices.slice";
import { store } from "~/services/store";
import { getControllerRegistrationStatus } from "../project/controllerRows";

/** A project that a deletion would orphan, by its primary controller. */
export type AutomationProjectDetails = ReturnType<typeof projectDetails>;

export function projectDetails(device: DeviceFacts, answer: AutomationAccount, customer?: Customer) {
  const isRegistered = Boolean(answer.account?.hasRegisteredController);
  return {
    deviceId: device.deviceId ?? "",
    deviceName: device.name ?? "",
    deviceMacAddress: device.macAddress ?? "",
    deviceLanAddress: device.lanAddress ?? "",
    locationId: device.locationId ?? "",
    locationName: customer?.locations.find(({ locationId }) => locationId === device.locationId)?.name ?? "",
    customerId: customer?.customerId ?? "",
    customerName: customer?.name ?? "",
    status: getControllerRegistrationStatus(device, isRegistered, false, answer),
    projectType: answer.account?.projectType ?? "",
    isRegistered,
    isConnected: Boolean(device.connected),
    roomId: device.roomId ?? "",
  };
}

const BATCH_SIZE = 10;

async function readAccount(locationId = "") {
  const read = await store.dispatch(automationAccountsApi.endpoints.getAccountsAutomationV2.initiate({ locationId }, READ_ONCE));
  return read.isSuccess ? read.data : undefined;
}

async function readProject(answer: AutomationAccount | undefined, customer: Customer) {
  const deviceId = answer?.account?.hasRegisteredController && answer.account.controllerId;
  if (!deviceId) return undefined;
  const read = await store.dispatch(devicesApi.endpoints.getDevicesDetailsV1.initiate({ deviceId }, READ_ONCE));
  return read.data?.deviceId ? projectDetails(read.data, answer, customer) : undefined;
}

/**
 * The registered projects of all of a customer's locations, but for those that can't be read: the service itself refuses to delete a
 * location with a registered controller. Unregistered ones are left out: several projects can only be unregistered, not cleared, so
 * they would stand in the deletion's way for ever.
 */
export async function readCustomerProjects(customer: Customer): Promise<AutomationProjectDetails[]> {
  const answers: Awaited<ReturnType<typeof readAccount>>[] = [];
  for (let start = 0; start < customer.locations.length; start += BATCH_SIZE) {
    const batch = customer.locations.slice(start, start + BATCH_SIZE);
    answers.push(...(await Promise.all(batch.map(({ locationId }) => readAccount(locationId)))));
  }
  const found = await Promise.all(answers.map((answer) => readProject(answer, customer)));
  return found.filter((project) => project !== undefined);
}
