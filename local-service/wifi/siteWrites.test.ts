/*
 * Checks through the client's own API calls how the local service stages, applies and delays Wi-Fi
 * changes. The tests run on the "hotel" and "villa" sample locations and move the service's clock
 * by hand, so pushes and restarts end without real waiting. They depend on the order and ids of
 * the sample data.
 */
import { beforeEach, expect, it } from "vitest";
import { apiClient } from "~/services/apiClient";
import { service } from "~test/service";

beforeEach(() => service.signIn());

const read = async (path: string, params: object) => (await apiClient.get(path, { params })).data;
const hotel = { locationId: "hotel" };
const controller = { deviceId: "villa-hall" };

it("stages a radio write until a push has ended, and takes no other meanwhile", async () => {
  const lobbyRadio = async () => (await read("/v1/wifi/radios", hotel)).items[0];
  const { cloudRadioTemplateId, currentSettingsAx: before } = await lobbyRadio();
  // Starts from the complete current settings because the route demands both bands and replaces
  // the staged settings as a whole.
  const write = { ...before, cloudRadioTemplateId, band24: { ...before.band24, channel: 11 } };
  await expect(apiClient.put("/v1/wifi/radios/qva", write)).rejects.toMatchObject({ response: { status: 404 } });
  await apiClient.put("/v1/wifi/radios/ax", write);
  expect(await lobbyRadio()).toMatchObject({ currentSettingsAx: before, pendingSettingsAx: { band24: { channel: 11 } } });

  await apiClient.post("/v1/wifi/push", hotel);
  await expect(apiClient.put("/v1/wifi/radios/ax", write)).rejects.toMatchObject({ response: { status: 409 } });
  // Matches the length of a push exactly; any less and the settings would still be pending.
  service.world.clock.advance(30_000);
  expect(await lobbyRadio()).toMatchObject({ currentSettingsAx: { band24: { channel: 11 } } });
  expect(await lobbyRadio()).not.toHaveProperty("pendingSettingsAx");
});

it("changes a controller's networks and radios at once, and counts the networks of each access point", async () => {
  const mac = service.world.devices.get("villa-hall")?.macAddress.toLowerCase();
  const network = { ...controller, ssid: "Studio", encryption: "wpa3", mac: [mac], wlanBind5G: true, usage: "user" };
  await apiClient.post("/v1/orb/networks", network);
  // The sample villa has networks "1" and "2", so the one just added is "3".
  await apiClient.put("/v1/orb/networks", { ...network, id: "3", ssid: "Studio 2" });
  expect((await read("/v1/orb/networks", controller)).items[2]).toMatchObject({ id: "3", name: "Studio 2", isGuest: false });
  // "Villa" is on both bands and "Studio 2" on 5 GHz alone, which makes 1 and 2. "Villa Guests" is
  // counted under the guest fields.
  expect((await read("/v1/wifi/accesspoints", { locationId: "villa" })).items[0].ssidCounts).toMatchObject({ radio24: 1, radio5: 2 });

  const radios = [{ radioType: "11na", channel: 149, channelization: "40", txPower: 19, vapEnabled: true }];
  await apiClient.put("/v1/orb/accesspoints", { ...controller, aps: [{ mac, name: "Entrance", enableLED: false, radios }] });
  // Numbers are sent but strings come back, and the 2.4 GHz radio, left out of the write, keeps
  // channel "0".
  expect((await read("/v1/orb/radios", controller)).currentSettingsOrb[0]).toMatchObject({
    devname: "Entrance",
    radio: [{ channelSelected: "0" }, { channelSelected: "149", channelizationSetting: "40", txPower: "19" }],
  });
});

it("restarts a controller's group for a new optimisation mode", async () => {
  await apiClient.put("/v1/orb/channeloptimization", { ...controller, compatibility: false, interoperability: false, performance: true });
  // The group can't be reached while it restarts, hence the 503 until the clock has moved on.
  await expect(read("/v1/orb/waps", { locationId: "villa" })).rejects.toMatchObject({ response: { status: 503 } });
  service.world.clock.advance(60_000);
  expect(await read("/v1/orb/channeloptimization", controller)).toMatchObject({ compatibility: false, performance: true });
});
