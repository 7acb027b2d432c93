import type { NetworkPort } from "../ports/NetworkPort";
import { castlineInterfaces } from "../ports/portRows";
import { storedAcls, storedPortConfig } from "../ports/ports.slice";
import { storedIgmp } from "./avProfiles.slice";

/** `id` and `value` are the port's interface. */
export type InterfaceOption = { id: string; label: string; value: string };

export type AvProfileConfig = { avProfile: string; portList: InterfaceOption[]; isOnlyIgmpQuerier: boolean };

export type CastlineSetup = { ports: InterfaceOption[]; portsByProfile: Record<string, InterfaceOption[] | undefined>; igmp: boolean };

export const NO_SETUP: CastlineSetup = { ports: [], portsByProfile: {}, igmp: false };

const toOptions = (ports: NetworkPort[]) => ports.flatMap(({ interface: id, name }) => (id ? [{ id, value: id, label: name || id }] : []));

export async function readCastlineSetup(deviceId: string, portIdEnabled: boolean, supportsAVProfiles: boolean): Promise<CastlineSetup> {
  const [config, acls, querier] = await Promise.all([
    storedPortConfig(deviceId, portIdEnabled).read(),
    // The first version of the port configuration names no profiles. There, only the ACL tells which ports are in the set.
    portIdEnabled ? undefined : storedAcls(deviceId).read(),
    supportsAVProfiles ? undefined : storedIgmp(deviceId).read(),
  ]);
  // A profile takes ports by their number alone, and a module's port has that of a built-in one.
  const lanPorts = (config.lanPorts ?? []).filter((port) => !supportsAVProfiles || port.interface?.includes("/0/") !== false);
  const inProfile = (name: string) => toOptions(lanPorts.filter(({ avProfile }) => avProfile?.name?.toLowerCase() === name));
  const ports = toOptions(lanPorts);
  // The set may hold more than the ports that are listed.
  const inSet = (id: string) => ports.find((port) => port.id === id) ?? (supportsAVProfiles ? [] : { id, value: id, label: id });
  const portsByProfile = acls
    ? { castlinev3: castlineInterfaces(acls.items).flatMap(inSet) }
    : { dante: inProfile("dante"), castlinev3: inProfile("castlinev3") };
  return { ports, portsByProfile, igmp: querier?.igmp ?? false };
}

/** `offered` are the profiles of the select. Without any, the ports are saved as the Castline set, so they start as that. */
export function startingValues({ portsByProfile, igmp }: CastlineSetup, offered: string[]): AvProfileConfig {
  const inUse = !portsByProfile.dante?.length && portsByProfile.castlinev3?.length ? "castlinev3" : "dante";
  const avProfile = offered.includes(inUse) ? inUse : (offered[0] ?? "castlinev3");
  return { avProfile, portList: portsByProfile[avProfile] ?? [], isOnlyIgmpQuerier: igmp };
}
