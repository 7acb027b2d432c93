/*
 * Checks the hooks that read a device's record, against a test service whose answers can be
 * changed, refused or held back. A probe component runs each hook and copies its latest result
 * into a plain object, and the tests wait until that object matches what they expect. Tests that
 * depend on polling take control of the clock before they render, then move it on by multiples of
 * the poll interval.
 */
import { act, screen, waitFor } from "@testing-library/react";
import { describe, expect, it } from "vitest";
import { useGetLocationsHeaderV1Query } from "~/services/slices/locationHeader.slice";
import { useGetSwitchPoesettingsV1Query } from "~/services/slices/poeSettings.slice";
import { wanPortsOf } from "~service/network/routerWans";
import { controlTime, passTime, renderInApp } from "~test/render";
import { changeDevice, service } from "~test/service";
import { useDevice } from "../DeviceContext";
import { DeviceProvider } from "../DeviceProvider";
import { useToggleRebootSchedule } from "../reboot-schedule/useToggleRebootSchedule";
import { DEVICE_POLL_MS } from "./deviceQueryOptions";
import { useDeviceDetailsData } from "./useDeviceDetailsData";
import { useDeviceNetworkClientLists } from "./useDeviceNetworkClientLists";
import { useDeviceRecord } from "./useDeviceRecord";
import { useDeviceWidgetDetails } from "./useDeviceWidgetDetails";
import { usePowerUnitStatus } from "./usePowerUnitStatus";

/**
 * Hands the hook's result out on each render, so `result.current` is what the latest render
 * returned. A value taken out of it earlier does not follow later renders.
 */
function Probe<Result>({ useHook, result }: { useHook: () => Result; result: { current: Result } }) {
  result.current = useHook();
  return null;
}

/** Runs a hook, inside the provider of `openDeviceId` if one is given. */
function watch<Result>(useHook: () => Result, openDeviceId?: string) {
  const result = {} as { current: Result };
  const probe = <Probe useHook={useHook} result={result} />;
  renderInApp(openDeviceId ? <DeviceProvider deviceId={openDeviceId}>{probe}</DeviceProvider> : probe);
  return result;
}

/**
 * `toMatchObject` passes over fields that are not listed, so a test names only those it is about.
 */
const until = (result: { current: unknown }, expected: object) => waitFor(() => expect(result.current).toMatchObject(expected));
const STATUS = "GET /v1/voltaro/status";

// Each row of the table names a device, the fields that its merged record must come to hold, and
// one request that must not be made for it. Network settings, for instance, must not be asked for
// a device of class DISCOVERED or PROXY.
describe("the merged record", () => {
  // biome-ignore format: one case a line
  it.each<[deviceId: string, fields: object, unasked: string]>([
    ["switch-1", { hubDeviceId: "hub-1", name: "Rack switch", webPagePort: 80, dhcpEnabled: true }, STATUS],
    ["discovered-1", { hubDeviceId: "hub-1", class: "DISCOVERED" }, "GET /v2/devices/networksettings"],
    ["amplifier-1", { class: "PROXY" }, "GET /v2/devices/networksettings"],
    ["managed-access-point-1", { name: "Terrace access point", state: "up", defaultGateway: "192.168.1.1" }, "GET /v2/devices/networksettings"],
    ["spare-switch", { name: "Spare switch" }, "GET /v1/locations/header"],
  ])("of %s", async (deviceId, fields, unasked) => {
    const result = watch(() => useDeviceDetailsData(deviceId));
    await until(result, { data: fields, isLoading: false });
    // None of these three fields may reach the merged record.
    expect(Object.keys(result.current.data ?? {}).filter((name) => ["dateTime", "message", "lastSeenTime"].includes(name))).toEqual([]);
    expect(service.requests(unasked)).toEqual([]);
  });

  it("takes the primary WAN port, and goes on without a read that fails", async () => {
    service.refuse("GET /v2/devices/networksettings");
    // Reversing the ports changes which one comes first, so the summary has to find the primary
    // port by its status and not by its place.
    wanPortsOf(service.world, "router-1").reverse();
    // The two empty objects match any two ports, since `toMatchObject` compares the length of an
    // array but only the listed fields of its entries. The empty second DNS server is what
    // `readWanSummary` gives for one that is not set.
    const summary = { defaultGateway: "203.0.113.1", dhcpEnabled: true, dnsServers: ["203.0.113.53", ""], wanPorts: [{}, {}] };
    await until(
      watch(() => useDeviceDetailsData("router-1")),
      { data: summary },
    );
  });

  it("has no WAN summary for other router models", async () => {
    // The pattern in `hasWanSummary` wants one digit and then 10 after "QV-". In "QV-320" the 3 is
    // followed by 20, so the device gets no summary although it is still a router.
    changeDevice("router-1", { model: "QV-320" });
    await until(
      watch(() => useDeviceDetailsData("router-1")),
      { data: { model: "QV-320" } },
    );
    // A missing summary could also mean that its read had not ended yet, so the test checks that
    // the request was not made at all.
    expect(service.requests("GET /v1/router/wansettings")).toEqual([]);
  });

  it("lets a power unit's status win, which the lighter record does not", async () => {
    // The status answer below has no `isHubIdle`, so this marker must survive the merge, while
    // `international` must come from the status in the merged record only.
    changeDevice("pdu-1", { isHubIdle: "record" });
    service.answer(STATUS, { international: true, ocpTriggered: [false, true] });
    await until(
      watch(() => ({ merged: useDeviceDetailsData("pdu-1").data, light: useDeviceRecord("pdu-1").data })),
      {
        merged: { isHubIdle: "record", international: true, isOcpTriggered: true },
        light: { international: false, isOcpTriggered: true },
      },
    );
  });

  it("asks nothing for a sample bulb group", async () => {
    const deviceId = "tirelle-group-mock-1";
    const result = watch(() => ({
      ...useDeviceDetailsData(deviceId),
      widget: useDeviceWidgetDetails(deviceId, { sources: ["/v1/tirelle/status"] }),
    }));
    await until(result, { data: { deviceId, name: "Tirelle Bulb Group" }, widget: { isLoading: false } });
    // Without a name, `requests` covers all calls, so even the source named for the widget must
    // not be asked.
    expect(service.requests()).toEqual([]);
  });

  it("follows onUpdateDevice, with the widgets' sources, and takes saved network settings", async () => {
    const node = { sources: ["/v1/devices/details", "/v1/voltaro/status"] };
    const result = watch(() => ({ device: useDevice(), widget: useDeviceWidgetDetails("ups-1", node).data }), "ups-1");
    await until(result, { device: { powerLost: false }, widget: { powerLost: false } });

    // Both answers change before the one update, so the name from the record and `powerLost` from
    // the status must both be read again, for the device and for the widget.
    changeDevice("ups-1", { name: "Cellar" });
    service.answer(STATUS, { powerLost: true });
    act(result.current.device.onUpdateDevice);
    await until(result, { device: { name: "Cellar", powerLost: true }, widget: { name: "Cellar", powerLost: true } });

    // The saved settings leave out `webPagePort`, which must still be 80 afterwards.
    act(() => result.current.device.updateNetworkSettings({ interfaces: [{ isConfigurable: true, dhcpEnabled: false }] }));
    await until(result, { device: { dhcpEnabled: false, webPagePort: 80 } });
  });
});

// A discovered device's `connected` must follow the connection state of its hub.
it.each([
  ["STATE1", true],
  ["STATE4", false],
])("with the hub in %s, a discovered device is connected: %s", async (connectionState, connected) => {
  changeDevice("boathouse-hub", { connectionState });
  // The header query runs beside the hook so that the wait can tell when the header has arrived.
  // Until then the device's own record may decide, as the next test shows.
  const result = watch(() => ({ header: useGetLocationsHeaderV1Query({ locationId: "boathouse" }), ...useDeviceRecord("muted-printer") }));
  await until(result, { header: { isSuccess: true }, data: { locationId: "boathouse", connected } });
});

it("believes a discovered device's own record while nothing is known of the agent", async () => {
  service.refuse("GET /v1/locations/header");
  const result = watch(() => ({ header: useGetLocationsHeaderV1Query({ locationId: "boathouse" }), ...useDeviceRecord("muted-printer") }));
  await until(result, { header: { isError: true }, data: { locationId: "boathouse", connected: true } });
});

it("stops reading a power unit's status after a failure, except once for each command", async () => {
  controlTime();
  const result = watch(() => usePowerUnitStatus("pdu-1"));
  await until(result, { data: { isOcpTriggered: false } });
  const mend = service.refuse(STATUS);
  // One interval and a second more lets the next poll run. It fails, and the data of the earlier
  // read must go.
  await passTime(DEVICE_POLL_MS + 1000);
  await until(result, { isError: true, isLoading: false, data: undefined });

  const readsBefore = service.requests(STATUS).length;
  act(result.current.releaseLatch);
  // Four intervals make 60 seconds, enough for four polls if polling went on. One more request
  // than before means that only the command caused a read.
  await passTime(4 * DEVICE_POLL_MS);
  await until(result, { isError: true });
  expect(service.requests(STATUS)).toHaveLength(readsBefore + 1);

  mend();
  // With the service answering again, the read that follows a command clears the error.
  act(result.current.releaseLatch);
  await until(result, { isError: false, data: { deviceId: "pdu-1" } });
});

it("finds a power unit again that has missed an answer", async () => {
  controlTime();
  const mend = service.refuse(STATUS);
  const result = watch(() => usePowerUnitStatus("pdu-1"));
  await until(result, { isError: true });
  mend();
  // No command is given here, so the hook must ask again by itself within 121 seconds, which is 8
  // × 15 seconds and one more.
  await passTime(8 * DEVICE_POLL_MS + 1000);
  await until(result, { isError: false, data: { deviceId: "pdu-1" } });
});

describe("a widget's sources", () => {
  it("are merged in order once all have ended, and outlast a lost poll", async () => {
    controlTime();
    service.answer("GET /v1/first", { a: 0, first: true, dateTime: "now" });
    service.answer("GET /v1/wap/status", { b: 2, sysInfo: { a: 1 } });
    service.refuse("GET /v1/broken");
    // While this one source is held back, the data must stay empty although the others can answer,
    // so that no widget sees a half-merged record.
    const release = service.hold("GET /v1/devices/autorebootschedule");
    const sources = ["/v1/first", "/v1/wap/status", "/v1/broken", "/v1/devices/autorebootschedule"];
    const result = watch(() => useDeviceWidgetDetails("router-1", { sources }));
    await passTime(100);
    expect(result.current.data).toEqual({});

    release();
    await until(result, { isLoading: false, isError: true });
    const { data } = result.current;
    const autoRebootSchedule = expect.objectContaining({ enabled: false });
    // `a` is 1 because the fields of `sysInfo` are lifted to the top, and the second source is
    // merged over the 0 of the first. `dateTime` is gone, the schedule sits under a key of its
    // own, and the refused source adds nothing but the error flag.
    expect(data).toEqual({ first: true, a: 1, b: 2, sysInfo: { a: 1 }, autoRebootSchedule, hasPoe: false });

    service.disconnect("GET /v1/first");
    await passTime(DEVICE_POLL_MS + 1000);
    // Proves that a poll was tried. Without it, unchanged data would show nothing.
    expect(service.requests("GET /v1/first").length).toBeGreaterThan(1);
    // `toBe` compares identity: after a lost poll the hook must return the very same object, not
    // an equal copy.
    expect(result.current.data).toBe(data);
  });

  it("stay while PoE settings that have failed are asked for again", async () => {
    const POE = "GET /v1/switch/poesettings";
    const mend = service.refuse(POE);
    const result = watch(() => ({
      ...useDeviceWidgetDetails("switch-1", { sources: ["/v1/devices/details"] }, "SWITCH"),
      poe: useGetSwitchPoesettingsV1Query({ deviceId: "switch-1" }),
    }));
    await until(result, { isLoading: false, poe: { isError: true } });

    mend();
    // The hold is not released, so the new request is still under way when the widget's result is
    // checked.
    service.hold(POE);
    // `void` drops the promise, so `act` does not wait for a request that is being held.
    act(() => void result.current.poe.refetch());
    await until(result, { poe: { isFetching: true } });
    expect(result.current).toMatchObject({ isLoading: false, data: { name: "Rack switch" } });
  });

  it.each([
    ["switch-1", true],
    ["core-switch-1", false],
    ["offline-switch", false],
  ])("of %s say hasPoe %s", async (deviceId, hasPoe) => {
    // The widget names no sources here, so `hasPoe` must be settled without them.
    await until(
      watch(() => useDeviceWidgetDetails(deviceId, {}, "SWITCH")),
      { isLoading: false, data: { hasPoe } },
    );
  });
});

it("switches the reboot schedule, and leaves it as it was when that fails", async () => {
  const result = watch(() => useToggleRebootSchedule("router-1"));
  await until(result, { data: { enabled: false } });
  await act(result.current.handleToggle);
  await screen.findByText("Auto-Reboot updated successfully");
  // The time and the days must come through a write that was meant to change `enabled` alone.
  await until(result, { data: { enabled: true, time: "03:00", weekdays: ["SUNDAY"] } });

  service.refuse("PUT /v1/devices/autorebootschedule");
  await act(result.current.handleToggle);
  await screen.findByText("Your changes couldn't be saved, please try again.");
  // The refused toggle would have switched the schedule off, so the value of the first toggle must
  // stand.
  expect(result.current.data?.enabled).toBe(true);
});

it("reads a router's client lists", async () => {
  await until(
    watch(() => useDeviceNetworkClientLists("router-1")),
    { isLoading: false, wirelessClients: expect.arrayContaining([expect.objectContaining({ Name: "Guest phone" })]) },
  );
});
