import { DeviceSource } from "~/services/devices/deviceDetails";

/** What a form with `TransferTargetField` and `TransferDestinationFields` holds. The last two are ids. */
export type TransferValues = { target: "inventory" | "customer"; customer: string; location: string };

/** These are sites' agents, which an installer carries from site to site however the service came to know them. */
const ALWAYS_TRANSFERABLE_TYPES = ["HUB", "ROUTER_HUB"];

type Candidate = { deviceId?: string; class?: string; type?: string; isVirtualDevice?: boolean };

export function canBeTransferred({ deviceId, class: source, type = "", isVirtualDevice }: Candidate, hubDeviceId?: string): boolean {
  if (!isVirtualDevice && source !== DeviceSource.Discovered) return true;
  return (Boolean(hubDeviceId) && hubDeviceId === deviceId) || ALWAYS_TRANSFERABLE_TYPES.includes(type);
}
