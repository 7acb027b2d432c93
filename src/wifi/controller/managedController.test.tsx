import { act, screen, waitFor } from "@testing-library/react";
import { describe, expect, it } from "vitest";
import { localJson } from "~/services/storage/useStorage";
import { orbModelMetadata } from "~service/wifi/wifiModels";
import { controlTime, passTime } from "~test/render";
import { changeDevice, service } from "~test/service";
import { watchHook } from "~test/watchHook";
import { wifiAt, wifiPath } from "~test/wifi";
import { buildOrbBandMetadata } from "./buildOrbBandMetadata";
import { useManagedWifiController } from "./useManagedWifiController";
import { useWifiModelMetadata } from "./useWifiModelMetadata";

const METADATA_KEY = "SkylaneNetworksMetadata-villa";

async function watchVilla() {
  const hook = watchHook(wifiPath("villa", ""), () => useManagedWifiController("villa"));
  await hook.until({ isLoading: false, controllerId: "villa-hall", devices: { length: 3 } });
  return hook;
}

it("joins the site's access points and networks with what the controller holds, whatever the case of a MAC address", async () => {
  const study = changeDevice("villa-study", { macAddress: "02:5a:aa:bb:cc:dd" });
  Object.assign(wifiAt("villa").orb.networks[1], { mac: [study.macAddress], wlanBind5G: false });
  wifiAt("villa").orb.hasDedicatedMaster = true;
  const { result } = await watchVilla();

  expect(result.current).toMatchObject({ channelOptimizationMode: "compatibility", countryCode: "US", isSetupInProgress: false });
  expect(result.current.devices.map(({ isDedicatedMaster }) => isDedicatedMaster)).toEqual([true, undefined, undefined]);
  expect(result.current.devices[1]).toMatchObject({
    deviceName: "Study AP",
    currentSettingsOrb: { bandSetting: "Dual", radio: { 1: { txPower: "25", channelization: "80" } } },
    metadata: { band6: { orb_power: { length: 5 } } },
  });
  expect(result.current.ssidItems[1]).toMatchObject({
    cloudSsidTemplateId: "skylane-network-2",
    radios: "2.4",
    isGuestNetwork: true,
    currentSettingsOrb: { password: "sample-guest-key", vlan: { vlanId: "30" } },
    ssidDevices: [{ deviceId: "villa-study" }],
  });
});

it("asks nothing of a controller at a site that has none", async () => {
  const { until } = watchHook(wifiPath("hotel", ""), () => useManagedWifiController("hotel"));
  await until({ isLoading: false, controllerId: "", devices: [], ssidItems: [] });
  expect(service.requests().filter(({ path }) => path.startsWith("/v1/orb"))).toEqual([]);
});

it("sends preferred controllers and login only when they differ, and rejects what the controller refuses", async () => {
  const { result, until } = await watchVilla();
  const settings = () => result.current.masterControllerCredentials.data;
  const { orb } = wifiAt("villa");
  const masterMac = orb.entries[1].mac;

  await act(() => settings().updateMasterPriority({ masterMac: "", secondMasterMac: "none" }));
  await act(() => settings().updateDeviceCredentials(orb.login));
  expect(service.requests().filter(({ method }) => method === "PUT")).toEqual([]);

  await act(() => settings().updateMasterPriority({ masterMac, secondMasterMac: "none" }));
  await act(() => settings().updateDeviceCredentials({ username: "tech", password: "Second-2!" }));
  await until({ masterControllerCredentials: { data: { masterMac, secondMasterMac: "", username: "tech", password: "Second-2!" } } });

  orb.login.password = "changed by a colleague";
  await expect(settings().updateDeviceCredentials({ username: "tech", password: "Third-3!" })).rejects.toThrow("Failed to update system");
  await expect(settings().updateMasterPriority({ masterMac: "unknown" })).rejects.toThrow("Failed to update master priority");
});

it("ends a rebuild after its window, once the controller is back, also across a reload and a failing list", async () => {
  controlTime();
  const { result, until, reload } = await watchVilla();
  wifiAt("villa").orb.reboot(240_000);
  act(() => result.current.startRebuild());
  await passTime(100_000);
  act(() => result.current.startRebuild({ timeout: 900_000 }));
  reload();
  await until({ isRebuilding: true, hasError: true });

  await passTime(100_000);
  expect(result.current.isRebuilding).toBe(true);
  await passTime(75_000);
  await until({ isRebuilding: false, hasError: false, ssidItems: { length: 2 } });
  expect(localStorage.getItem("rebuild-location-villa")).toBeNull();
});

it("gives up a rebuild half an hour after its window", async () => {
  controlTime();
  wifiAt("villa").orb.reboot(36_000_000);
  const startedTimeStamp = Date.now() - 32 * 60_000;
  const record = { isRebuilding: true, isInTimeout: false, rebuildTimeout: 180_000, rebuildPollingInterval: 15_000, startedTimeStamp };
  localJson.write("rebuild-location-villa", record);
  const { result, until } = watchHook(wifiPath("villa", ""), () => useManagedWifiController("villa"));
  await until({ isRebuilding: true });
  await passTime(50_000);
  expect(result.current.isRebuilding).toBe(true);
  await passTime(15_000);
  await until({ isRebuilding: false });
});

describe("model metadata", () => {
  const asked = () => service.requests("GET /v1/orb/metadata").map(({ query }) => `${query.model} ${query.firmware}`);

  it("is asked once for each pair, and replaces what was stored", async () => {
    localJson.write(METADATA_KEY, { "SN-830-AP|9.0": {} });
    changeDevice("villa-study", { model: "SN-830-AP" });
    changeDevice("villa-pool", { firmware: "" });
    const { result, reload, until } = watchHook(wifiPath("villa", ""), () => useWifiModelMetadata("villa"));
    await waitFor(() => expect(Object.keys(localJson.read(METADATA_KEY) ?? {})).toEqual(["SN-830-AP|10.4.1", "SN-975-APO"]));

    reload();
    await waitFor(() => expect(service.requests("GET /v1/orb/waps")).toHaveLength(2));
    await until({ isLoading: false });
    expect(asked()).toEqual(["SN-830-AP 10.4.1", "SN-975-APO *"]);
    expect(result.current.getMetadataForDevice("SN-975-APO", "11.0").maxSsid).toBe(8);
    expect(result.current.getMetadataForDevice("SN-975-APO", "")).toEqual({});
  });

  it("does not hide the access points when it fails, and is asked again on the next visit", async () => {
    const mend = service.refuse("GET /v1/orb/metadata");
    const { result, reload, until } = await watchVilla();
    expect(result.current.devices[0].metadata.band5?.orb_power).toEqual([]);
    expect(screen.queryByRole("alert")).toBeNull();

    mend();
    reload();
    await until({ devices: { 0: { metadata: { band5: { orb_power: { length: 5 } } } } } });
  });

  it("becomes the option tables of each band", () => {
    const { band24, band5, band6 } = buildOrbBandMetadata(orbModelMetadata("SN-830-AP"));
    const names = (options?: { displayName: string }[]) => options?.map(({ displayName }) => displayName);
    expect(names(band24?.orb_power)).toEqual(["Full", "-3dB", "-6dB", "Min"]);
    expect(names(band5?.orb_power)).toContain("AP-Group");
    expect(Object.keys(band5?.orb_channelization ?? {})).toEqual(["default", "compatibility", "interoperability", "performance"]);
    expect(names(band5?.orb_channelization?.compatibility)).toEqual(["20 MHz", "40 MHz", "80 MHz"]);
    expect(band24?.orb_channels?.STANDARD[0]).toContain(11);
    expect(band6).toBeUndefined();
  });
});
