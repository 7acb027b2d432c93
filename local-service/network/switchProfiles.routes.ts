/*
 * Serves the profiles that a switch's ports can be in: Castline, those the device offers, and AV
 * profiles with their VLANs. Membership stands on the ports, while the definitions, VLAN ids, IGMP
 * flag and time of saving stand in avSettingsOf, so a change to AV profiles has to keep the two in
 * step. assignProfile does the port side for the PUTs, and describePorts derives type and VLAN
 * from the definitions.
 */
import type { AvPort, AvProfileChange } from "~/network/av-profiles/avProfile";
import type { PortOption } from "~/network/ports/NetworkPort";
import { type Call, ok, Refusal, type Routes } from "../answers";
import { reachableDevice } from "../records";
import { stateById, type World } from "../world";
import { checkList } from "./routerRefusals";
import { CASTLINE_PROFILE, type SwitchPort, switchPortsOf } from "./switchPorts";

/**
 * The access ports have to match sampleProfile, which starts ports 9 to 12 in "dante"; otherwise
 * the definition and the ports would disagree from the outset.
 */
const SAMPLE_PROFILE = {
  avProfile: "Dante",
  vlanName: "Dante",
  vlanID: 20,
  isIgmpQuerier: true,
  accessPorts: [9, 10, 11, 12],
  trunkPorts: [25],
};

/** Which profile a port is in stands on the port. */
export const avSettingsOf = stateById((deviceId, world) => ({
  profiles: (world.devices.get(deviceId)?.avProfiles ? [SAMPLE_PROFILE] : []) as AvProfileChange[],
  vlanIds: new Set([1, 20, 30]),
  igmp: false,
  lastSaved: "2025-03-07T16:05:00Z",
}));

/** Puts exactly the chosen ports into the profile. A port's id is its place in the list, from 1. */
function assignProfile(ports: SwitchPort[], name: string, isChosen: (port: SwitchPort, portId: number) => boolean) {
  // A chosen port moves in even from another profile, but a port left out is freed only if it was
  // in this one. With "dante" and ports 9 and 10 chosen, port 11 loses its profile while port 13
  // keeps "castlinev3".
  ports.forEach((port, index) => {
    if (isChosen(port, index + 1)) port.avProfile = { name };
    else if (port.avProfile?.name === name) port.avProfile = undefined;
  });
}

function describePorts(ports: SwitchPort[], profiles: AvProfileChange[]): AvPort[] {
  return ports.map(({ name, seen, isSfp, isUp }, index) => {
    const portId = index + 1;
    // Trunk ports decide the type and access ports the VLAN. With the sample profile, port 9 is
    // access in VLAN 20, port 25 is trunk in VLAN 1, and a port in neither list is access in VLAN
    // 1.
    const type = profiles.some(({ trunkPorts }) => trunkPorts.includes(portId)) ? "trunk" : "access";
    const vlanID = Number(profiles.find(({ accessPorts }) => accessPorts.includes(portId))?.vlanID ?? 1);
    // Networking gear is assumed behind an SFP port that is up, or where the switch sees more than
    // one device, as on port 4 with its two.
    return { portId, name, type, vlanID, deviceName: seen[0]?.deviceName, isNetworkDevice: Boolean(isSfp && isUp) || seen.length > 1 };
  });
}

export default function switchProfileRoutes(routes: Routes, world: World) {
  function switchOf(call: Call, id: unknown) {
    const { deviceId, avProfiles } = reachableDevice(call, world, id);
    return { offered: (avProfiles ?? []) as PortOption[], ports: switchPortsOf(world, deviceId), settings: avSettingsOf(world, deviceId) };
  }

  routes.get("/v1/switch/acl", (call) => {
    const { ports } = switchOf(call, call.req.query("deviceId"));
    // Read from the ports on each call, so the list of items is empty once no port is in the
    // Castline profile.
    const interfaces = ports.filter(({ avProfile }) => avProfile?.name === CASTLINE_PROFILE).map((port) => port.interface);
    return ok(call, { items: interfaces.length ? [{ ACLName: "Shaping-100Mbps", interfaces: interfaces.join(", ") }] : [] });
  });

  routes.get("/v1/switch/igmp", (call) => ok(call, { igmp: switchOf(call, call.req.query("deviceId")).settings.igmp }));

  routes.put("/v1/switch/castlineports", async (call) => {
    const { deviceId, igmpQuerier, interfaces } = await call.req.json<{
      deviceId: string;
      igmpQuerier: boolean;
      interfaces: SwitchPort[];
    }>();
    const { ports, settings } = switchOf(call, deviceId);
    checkList("interfaces", interfaces);
    // Only the interface of each sent row counts. An empty list takes all ports out of Castline.
    assignProfile(ports, CASTLINE_PROFILE, (port) => interfaces.some((sent) => sent.interface === port.interface));
    // The flag is kept inverted: after igmpQuerier true, the igmp GET answers false.
    settings.igmp = !igmpQuerier;
    return ok(call);
  });

  routes.put("/v1/switch/avprofileports", async (call) => {
    const { deviceId, profile, ports: portIds } = await call.req.json();
    const { offered, ports, settings } = switchOf(call, deviceId);
    checkList("ports", portIds);
    if (!offered.some(({ requestValue }) => requestValue === profile)) throw new Refusal(400, `The switch has no profile ${profile}.`);
    // Only the ports change here. The definitions in settings.profiles stay, and with them the
    // type and VLAN that describePorts gives.
    assignProfile(ports, profile, (_, portId) => portIds.includes(portId));
    settings.lastSaved = world.clock.isoNow();
    return ok(call);
  });

  routes.get("/v1/switch/avprofiles", (call) => {
    const { offered, ports, settings } = switchOf(call, call.req.query("deviceId"));
    // Ids count from 1, so id 9 reads ports[8]. An id past the end of the list keeps its entry but
    // gets no name.
    const named = (portIds: number[]) => portIds.map((portId) => ({ portId, name: ports[portId - 1]?.name }));
    return ok(call, {
      ports: describePorts(ports, settings.profiles),
      avProfileMetadata: offered.map(({ displayName }) => ({ displayName })),
      vlans: [...settings.vlanIds].map((vlanID) => ({ vlanID })),
      avProfiles: settings.profiles.map((profile) => ({
        ...profile,
        accessPorts: named(profile.accessPorts),
        trunkPorts: named(profile.trunkPorts),
      })),
    });
  });

  routes.put("/v1/switch/avprofiles", async (call) => {
    const { deviceId, avProfiles } = await call.req.json<{ deviceId: string; avProfiles: AvProfileChange[] }>();
    const { ports, settings } = switchOf(call, deviceId);
    checkList("avProfiles", avProfiles);
    const accessIds = (profiles: AvProfileChange[]) => profiles.flatMap(({ accessPorts }) => accessPorts);

    // The old profiles will do here, since isNetworkDevice depends on the port alone.
    const described = describePorts(ports, settings.profiles);
    // There are two cases. New profiles may not take a port with networking gear as an access
    // port, so port 4 is refused. An empty list removes all profiles, and is refused while the
    // switch still sees a device on one of their access ports.
    const inTheWay = avProfiles.length
      ? accessIds(avProfiles).filter((portId) => described[portId - 1]?.isNetworkDevice)
      : accessIds(settings.profiles).filter((portId) => ports[portId - 1]?.seen.length);
    if (inTheWay.length) throw new Refusal(400, `Port ${inTheWay.join(", ")} has networking device(s) attached.`);

    // Clears the old profiles first, so that one missing from the new list leaves no port behind
    // in it. The names are lowered because ports carry "dante" where the definition says "Dante".
    for (const { avProfile } of settings.profiles) assignProfile(ports, avProfile.toLowerCase(), () => false);
    for (const { avProfile, accessPorts, vlanID } of avProfiles) {
      assignProfile(ports, avProfile.toLowerCase(), (_, portId) => accessPorts.includes(portId));
      // Ids are only added, so a VLAN outlives the profile that brought it. Number keeps "20" and
      // 20 from becoming two entries in the set.
      settings.vlanIds.add(Number(vlanID));
    }
    // Replaces the whole list, so this has to follow the clearing loop, which still needs the old
    // definitions. isNewProfile belongs to the request and isn't kept.
    settings.profiles = avProfiles.map(({ isNewProfile: _isNew, ...profile }) => profile);
    settings.lastSaved = world.clock.isoNow();
    return ok(call);
  });
}
