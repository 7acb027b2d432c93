/*
 * Checks that two writes in quick succession don't undo each other while the service is slow to
 * report the first. lateCase and changeTwice take a stored record and a function that builds each
 * body from the record as just read and from the time, 1 or 2. The second body therefore shows
 * whether that reading already had the first change in it. Afterwards what the app shows is
 * compared with what the service holds.
 */
import { expect, it } from "vitest";
import { readWanSummary } from "~/device-page/record/networkReads";
import { send } from "~test/endpoints";
import { changed, changeTwice, including, lateCase, losesNothing } from "~test/lateReports";
import { storedAvProfiles } from "./av-profiles/avProfiles.slice";
import { storedAccessPointPorts } from "./ports/accessPointPorts.slice";
import { storedPoeSettings } from "./ports/poe.slice";
import { storedPortConfig } from "./ports/ports.slice";
import { storedContentFiltering } from "./routers/content-filtering/contentFiltering.slice";
import { storedDhcpOptions } from "./routers/dhcp-options/dhcpOptions.slice";
import { storedFirewall } from "./routers/firewall/firewall.slice";
import { storedPortForwarding } from "./routers/forwarding/portForwarding.slice";
import { storedDhcpServers, storedReservations, storedVlans } from "./routers/lan/lan.slice";
import { wanPortsToSend } from "./routers/wan/wanSettings";
import { storedWanSettings } from "./routers/wan/wanSettings.slice";

const router = "farmhouse-router";

it.each([
  lateCase({
    deviceId: router,
    stored: storedPortForwarding,
    write: "putRouterPortforwardingV1",
    // The older page sends no sources.
    body: ({ rules }, time) => ({
      rules: time === 1 ? rules.slice(1).map(({ source: _source, ...rule }) => rule) : changed(rules, 0, { enabled: true }),
    }),
    held: {
      rules: [
        { description: "Intercom", enabled: true },
        { description: "Games console", source: "uPnP" },
      ],
    },
  }),
  lateCase({
    deviceId: router,
    stored: storedFirewall,
    write: "putRouterFirewallV1",
    // Each write sends the whole configuration with one more switch turned off. Built on an old
    // reading, the second would turn enableSPI on again.
    body: ({ firewallConfig }, time) => ({ firewallConfig: { ...firewallConfig, [time === 1 ? "enableSPI" : "blockWAN"]: false } }),
    held: { firewallConfig: { enableSPI: false, blockWAN: false } },
  }),
  lateCase({
    deviceId: router,
    stored: storedVlans,
    write: "putRouterVlansV1",
    // The first write cuts the list to two VLANs, and the second adds VLAN 40 as a copy of the
    // second entry. An old list would bring back what was cut, so exactly 1, 20 and 40 must
    // remain.
    body: ({ vlanConfig }, time) => ({
      vlanConfig: time === 1 ? vlanConfig.slice(0, 2) : [...vlanConfig, { ...vlanConfig[1], vlanID: 40, description: "Sauna" }],
    }),
    held: { vlanConfig: [{ vlanID: 1 }, { vlanID: 20 }, { vlanID: 40 }] },
  }),
  lateCase({
    deviceId: router,
    stored: storedReservations,
    write: "putRouterDhcpreservationsV1",
    // The times 1 and 2 change the entries at 0 and 1, so both new descriptions have to be in the
    // list at the end.
    body: ({ reservations }, time) => ({ reservations: changed(reservations, time - 1, { description: `Tablet ${time}` }) }),
    held: { reservations: including({ description: "Tablet 1" }, { description: "Tablet 2" }) },
  }),
  lateCase({
    deviceId: router,
    stored: storedContentFiltering,
    write: "putDevicesContentfilteringV1",
    // Turning the filter off sends no option, and the earlier "STRICT" has to outlive that. The
    // write and the read name the on/off field differently.
    body: (_fresh, time) =>
      time === 1
        ? { enableContentFiltering: true, contentFilteringOption: "STRICT" }
        : { enableContentFiltering: false, contentFilteringOption: undefined },
    held: { isContentFilteringEnabled: false, contentFilteringOption: "STRICT" },
  }),
  lateCase({
    deviceId: router,
    stored: storedWanSettings,
    write: "putRouterWansettingsV2",
    // Both writes change the same port, but different fields of it: the MTU of the first must
    // still be there when the second adds keepAlive.
    body: ({ wanPorts, ...rest }, time) => ({
      wanPorts: wanPortsToSend({
        ...rest,
        multiWanEnabledUI: true,
        wanPorts: changed(wanPorts, 0, time === 1 ? { mtu: 1400 } : { keepAlive: true }),
      }),
    }),
    held: { wanPorts: [{ mtu: 1400, keepAlive: true }] },
  }),
  lateCase({
    deviceId: "access-point-1",
    stored: storedAccessPointPorts,
    write: "putWapPortconfigV1",
    // The write calls "ports" what the read calls "etherPortConfs". It sends the whole map, so
    // LAN1 has to be in the reading from which the second body is made.
    body: ({ etherPortConfs }, time) => ({ ports: { ...etherPortConfs, [`LAN${time}`]: { speed: "Auto", duplexMode: "Half" } } }),
    settingsOf: ({ etherPortConfs }) => etherPortConfs,
    held: { etherPortConfs: { LAN1: { duplexMode: "Half" }, LAN2: { duplexMode: "Half" } } },
  }),
])("$write, twice in a row, loses nothing", losesNothing);

// The steps on the core switch share its state and run in order, so each starts from what the one
// before it has left.
it("a switch keeps the names of two ports, PoE off on another, and its AV profile", async () => {
  const core = { deviceId: "core-switch-1" };
  // The time is also the place in the list: the second and the third port are renamed, one in each
  // write.
  const ports = await changeTwice(storedPortConfig(core.deviceId), ({ lanPorts = [] }, time) =>
    send("putNetworkingPortconfigV1", { ...core, lanPorts: changed(lanPorts, time, { name: `Stage ${time}` }) }),
  );
  expect(ports.shown.lanPorts).toEqual(ports.held.lanPorts);
  expect(ports.held.lanPorts).toEqual(including({ name: "Stage 1" }, { name: "Stage 2" }));

  const poe = await changeTwice(storedPoeSettings("switch-1"), ({ settings }, time) =>
    send("putSwitchPoesettingsV1", { deviceId: "switch-1", settings: changed(settings, time, { maxPowerAllocation: "DISABLED" }) }),
  );
  // The first four ports are enough: those at 1 and 2 were turned off, and their neighbours show
  // that nothing else was.
  const allocations = ({ settings }: typeof poe.held) => settings.slice(0, 4).map(({ maxPowerAllocation }) => maxPowerAllocation);
  expect([poe.shown, poe.held].map(allocations)).toEqual(Array(2).fill(["AUTO", "DISABLED", "DISABLED", "AUTO"]));

  const profile = { avProfile: "Dante", vlanName: "Stage", vlanID: 20, isIgmpQuerier: true, accessPorts: [10], trunkPorts: [] };
  // What was read isn't needed, since this write replaces the whole list. The first deletes every
  // profile, and the second creates one, which must not vanish when the late report of the
  // deletion comes in.
  const av = await changeTwice(storedAvProfiles(core.deviceId), (_fresh, time) =>
    send("putSwitchAvprofilesV1", { ...core, avProfiles: time === 1 ? [] : [profile] }),
  );
  expect(av.shown.avProfiles).toEqual(av.held.avProfiles);
  expect(av.held.avProfiles).toMatchObject([{ vlanName: "Stage", accessPorts: [{ portId: 10 }] }]);

  // The access ports are [1, 9] and then [2, 9]. Port 1 has to leave the profile again, port 9
  // stays, and so 2 and 9 are expected.
  const inProfile = await changeTwice(storedPortConfig(core.deviceId), (_fresh, time) =>
    send("putSwitchAvprofilesV1", { ...core, avProfiles: [{ ...profile, accessPorts: [time, 9] }] }),
  );
  // Gives the numbers of the ports in a profile, counted from their place in the list: place 1 is
  // port 2.
  const portsOf =
    (profile: string) =>
    ({ lanPorts = [] }: typeof inProfile.held) =>
      lanPorts.flatMap(({ avProfile }, place) => (avProfile?.name === profile ? place + 1 : []));
  // The profile was sent as "Dante", but the ports name it in lower case, in the patched cache as
  // well as in the service.
  expect([inProfile.shown, inProfile.held].map(portsOf("dante"))).toEqual(Array(2).fill([2, 9]));

  // Each write sends a set of one port, first 1/0/1 and then 1/0/2, and the later set replaces the
  // earlier. Port 2 was in the Dante profile a step ago and must now read castlinev3.
  const inCastline = await changeTwice(storedPortConfig(core.deviceId), (_fresh, time) =>
    send("putSwitchCastlineportsV1", { ...core, igmpQuerier: false, interfaces: [{ interface: `1/0/${time}`, VLAN: "1" }] }),
  );
  expect([inCastline.shown, inCastline.held].map(portsOf("castlinev3"))).toEqual(Array(2).fill([2]));
});

it("DHCP options of both sides", async () => {
  const option = (time: number) => ({ code: String(100 + time), name: "", optionType: "Text", optionValue: `${time}` });
  for (const [side, name] of [
    ["lan", "LAN"],
    ["wan", "WAN1"],
  ] as const) {
    const { shown, held } = await changeTwice(storedDhcpOptions(router, side), ({ dhcpOptions }, time) => {
      // An interface's options are sent as a whole, so the new one is added to those that were
      // read. An interface without an entry starts with an empty list.
      const options = [...(dhcpOptions.find((entry) => entry.interface === name)?.options ?? []), option(time)];
      return send("putRouterDhcpoptionsV1", { deviceId: router, side, dhcpOptions: [{ interface: name, options }] });
    });
    expect(shown).toEqual(held);
    // Codes are sent as strings and read as numbers: "101" comes back as 101.
    expect(held.dhcpOptions[0].options).toEqual(including({ code: 101 }, { code: 102 }));
  }
});

it("DHCP servers, which are sent one by one", async () => {
  // The read gives a list, but each write takes a single server under the same name, "subnets".
  // The first deletes the server at the head of the list, so the second has to find the next one
  // there and rename that.
  const { shown, held } = await changeTwice(storedDhcpServers(router), ({ subnets }, time) =>
    time === 1
      ? send("deleteRouterDhcpserversV1", { deviceId: router, subnets: subnets[0] })
      : send("putRouterDhcpserversV1", {
          deviceId: router,
          subnets: { ...subnets[0], oldGatewayIP: subnets[0].gatewayIP, name: "Visitors" },
        }),
  );
  expect(shown).toEqual(held);
  expect(held.subnets).toMatchObject([{ vlanID: 20, name: "Visitors" }]);
});

it("a router's summary shows what either version of its WAN settings has written", async () => {
  // The writes go through the WAN settings, but what is compared is the summary, a different read.
  // The cast lets its type stand in for that of the settings.
  const { shown, held } = await changeTwice(
    { change: storedWanSettings(router).change, read: () => readWanSummary(router) as Promise<never> },
    ({ wanPorts, ...rest }, time) => {
      // The older version of the write sends just the DNS servers here. The fixed address from the
      // first write must still show in the summary afterwards.
      if (time === 2)
        return send("putRouterWansettingsV1", { deviceId: router, wanPorts: [{ dnsMode: "STATIC", dns1: "9.9.9.9", dns2: "0.0.0.0" }] });
      const fixed = changed(wanPorts, 0, { connection: "static", ip: "203.0.113.90", gateway: "203.0.113.65", mask: "255.255.255.192" });
      return send("putRouterWansettingsV2", {
        deviceId: router,
        wanPorts: wanPortsToSend({ ...rest, multiWanEnabledUI: true, wanPorts: fixed }),
      });
    },
  );
  expect(shown).toEqual(held);
  expect(held).toMatchObject({
    defaultGateway: "203.0.113.65",
    subnetMask: "255.255.255.192",
    dhcpEnabled: false,
    dnsServers: ["9.9.9.9", ""],
  });
});
