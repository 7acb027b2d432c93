import { beforeEach, describe, expect, it, vi } from "vitest";
import { addDevice } from "~service/deviceKinds";
import { zoneIdOf } from "~service/locations/timeZones.routes";
import { SAMPLE_PASSWORD } from "~service/seed/people";
import { controlTime, passTime } from "~test/render";
import { service } from "~test/service";
import { api } from "../api";
import { get } from "../requests";
import { store } from "../store";
import type { BackupRecord } from "./devicesConfigBackupsV1.slice";
import { voltaroStatusV1Api } from "./voltaroStatusV1.slice";

import.meta.glob("./*.slice.ts", { eager: true });

type Endpoint = { initiate: (argument: unknown) => never; select: (argument: unknown) => (state: unknown) => { data?: unknown } };
const endpoint = (name: string) => (api.endpoints as Record<string, Endpoint>)[name];
const call = (name: string, argument?: unknown) =>
  store.dispatch<{ unwrap: () => Promise<unknown> }>(endpoint(name).initiate(argument)).unwrap();
const cached = (name: string, argument?: unknown) => endpoint(name).select(argument)(store.getState()).data;

const pier = { locationId: "pier-7" };
const boathouse = { locationId: "boathouse" };
const hub = { deviceId: "hub-1" };
const display = { deviceId: "display-1" };
const ports = [{ desc: "Stream", port: 554, protocol: "RAW" }];

beforeEach(() => service.signIn());

// biome-ignore format: one case a line
it.each<[write: string, change: object, read: string, argument: object, after: object]>([
  ["postCustomersV2", { displayAs: "Nia", location: { name: "Mill" } }, "getCustomersV2", { search: "Nia" }, { totalCount: 1 }],
  ["putCustomersV2", { customerId: "solo", displayAs: "Sam S." }, "getCustomersV2", { filter: "customerId:solo" }, { items: [{ name: "Sam S." }] }],
  ["deleteCustomersV2", { customerId: "solo", confirmDelete: "DELETE CUSTOMER" }, "getCustomersV2", { filter: "customerId:solo" }, { items: [] }],
  ["postLocationsV2", { customerId: "empty", name: "Loft" }, "getLocationsV2", { customerId: "empty" }, { items: [{ name: "Loft" }] }],
  ["postLocationsV3", { customerId: "empty", name: "Loft", timezoneId: zoneIdOf("Etc/UTC") }, "getLocationsV2", { customerId: "empty" }, { items: [{ timeZoneId: zoneIdOf("Etc/UTC") }] }],
  ["putLocationsV2", { ...pier, name: "Pier 8" }, "getLocationsV3", pier, { items: [{ name: "Pier 8" }] }],
  ["deleteLocationsV2", { ...boathouse, confirmDelete: "DELETE LOCATION" }, "getLocationsV2", { customerId: "harbour" }, { items: [pier] }],
  ["putOculinHandoffV1", pier, "getLocationsHeaderV1", pier, { isHubOnline: true, surveillance: { isHandoffComplete: true } }],
  ["postLocationsLocationIdAccountRequiredActionV1", { ...boathouse, requiredActionType: "DEALER_OF_RECORD_CHANGE" }, "getLocationsLocationIdAccountRequiredActionV1", boathouse, expect.not.objectContaining({ requiredAction: expect.anything() })],
  ["postKeysteadCustomersExternalAccountIdRequiredActionV1", { externalAccountId: "5002", projectType: "KT", resolutionType: "DEALER_OF_RECORD_CHANGE" }, "getKeysteadCustomersV1", { includeRequiredAction: true }, { customers: expect.not.arrayContaining([expect.objectContaining({ externalAccountId: "5002", requiredAction: expect.anything() })]) }],
  ["postKeysteadQrwifiV1", { ...hub, action: "install" }, "getKeysteadQrwifiV1", hub, { actions: ["configure", "uninstall"] }],
  ["postDevicesConfigExportV1", { deviceId: "pdu-1", notes: "Spring" }, "getDevicesConfigBackupsV1", pier, { list: [{ notes: "Spring" }] }],
  ["putLocationsLocationIdPortscansettingsV1", { ...pier, ports }, "getLocationsLocationIdPortscansettingsV1", pier, { ports }],
  ["postSolvaneAuthkeyV1", { ...display, authKey: "123456" }, "getSolvaneStatusV2", display, { isAuthenticated: true }],
  ["postSolvaneInputsV1", { ...hub, hdmi2: "Console" }, "getSolvaneInputsV1", hub, { hdmi2: "Console" }],
])("%s shows in the cached read", async (write, change, read, argument, after) => {
  expect(await call(read, argument)).not.toMatchObject(after);
  await call(write, change);
  await vi.waitFor(() => expect(cached(read, argument)).toMatchObject(after));
});

// biome-ignore format: one case a line
it.each<[name: string, argument: object | undefined, answer: object]>([
  ["postAccountsDealermappingV1", { username: "second", password: SAMPLE_PASSWORD }, { message: { code: 200 } }],
  ["deleteAccountsDealermappingV1", { username: "brightwire" }, { message: { code: 200 } }],
  ["getKeysteadSnapshotV1", { ...hub, async: true }, { message: { code: 200 } }],
  ["patchAccountsAutomationLocationIdV1", { ...pier, excludeAssist: true }, { message: { code: 200 } }],
  ["postHubPerformactionV1", { action: "testpage", protocol: "SNMP", hubDeviceId: "hub-1", targetDeviceId: "discovered-1" }, { message: { code: 200 } }],
  ["getAccountsV1", { dCode: "D10442" }, { data: expect.arrayContaining([{ csAccountId: 5003, csAccountName: "tate-residence", commonName: "" }]) }],
  ["getAccountsCertificatesCommonNameConnectStatusV1", { commonName: "ks5-boathouse" }, { connectTierState: "UNSET" }],
  ["getSubscriptionsV1", { dCode: "D10442" }, { subscriptions: [{ sku: "KT-CONNECT" }, {}, {}] }],
  ["getSystemsubscriptionsV1", pier, { systemSubscriptions: [{ subscriptionType: { name: "Keystead Connect" } }] }],
  ["getLocationsLocationIdLegacySubscriptionsV1", boathouse, { licenses: [{ name: "Farview" }] }],
  ["postDevicesPinghostV1", { ...hub, host: "down.invalid" }, { packetLoss: 100 }],
  ["postDevicesTraceroutehostV1", { ...hub, host: "up.example" }, { raw: expect.stringContaining("3  up.example") }],
  ["getLocationsPortscansettingsDefaultportsV1", undefined, { ports: expect.arrayContaining([expect.objectContaining({ port: 443 })]) }],
  ["getSolvaneOutputV1", hub, { response: { mute: false } }],
])("%s is answered", async (name, argument, answer) => expect(await call(name, argument)).toMatchObject(answer));

it("brings over the devices of the chosen location only", async () => {
  const here = { locationId: "seven-3" };
  await call("putLocationsTakeoverfinishV1", { ...here, fromLocationIds: ["seven-4"] });
  expect(service.world.devices.get("seven-4-1")).toMatchObject(here);
  expect(await call("getLocationsTakeoverstatusV1", here)).toMatchObject({
    found: { locations: [{ locationId: "seven-5" }], deviceTotal: 4 },
  });
  expect(await call("getLocationsLocationIdDiscoveredDevicesV1", here)).toMatchObject({ claimedDevicesNumber: 4 });
});

it("reads an upgrade invitation again after resending it, but not after the first sending", async () => {
  const status = "getAccountsAutomationLegacyUpgradesLocationIdV1";
  await call(status, boathouse);
  await call("postAccountsAutomationLegacyUpgradesV1", boathouse);
  expect(service.requests("GET /v1/accounts/automation/legacy-upgrades/boathouse")).toHaveLength(1);
  await call("patchAccountsAutomationLegacyUpgradesLocationIdV1", { ...boathouse, resendInvite: true });
  await vi.waitFor(() => expect(cached(status, boathouse)).toMatchObject({ status: "PENDING" }));
});

it("links a location to the account of its registered controller", async () => {
  const [read, home] = ["getLocationsLocationIdAccountMappingsStateV1", { locationId: "solo-home" }] as const;
  const controller = { type: "KEYSTEAD", registered: true, accountName: "tate-residence" };
  addDevice(service.world, "hub", { deviceId: "kt", companyId: "brightwire", ...home, ...controller });
  expect(await call(read, home)).toMatchObject({ state: "ELIGIBLE" });
  await call("postLocationsVelmoraLocationIdAccountMappingsV1", { velmoraLocationId: "solo-home", ...home });
  await vi.waitFor(() => expect(cached(read, home)).toMatchObject({ state: "LOCATION_MAPPED" }));
});

describe("the template flag", () => {
  const lists = [pier, { dealerId: "brightwire" }];
  const read = "getDevicesConfigBackupsV1";
  const backups = () => lists.flatMap((list) => (cached(read, list) as { list: BackupRecord[] }).list);
  const shown = () => backups().map(({ notes, metadata }) => `${notes} ${metadata.deviceConfig.isTemplate}`);

  it.each([
    { notes: "Rack", patched: "Rack true" },
    { notes: "", patched: "Spring true" },
  ])("with notes '$notes' shows in every cached list until the service refuses", async ({ notes, patched }) => {
    await call("postDevicesConfigExportV1", { deviceId: "pdu-1", notes: "Spring" });
    await call("postDevicesConfigExportV1", { deviceId: "switch-1", notes: "Other" });
    await Promise.all(lists.map((list) => call(read, list)));
    service.refuse("PUT /v1/devices/config/templateflag");

    const saving = call("putDevicesConfigTemplateflagV1", { backupId: backups()[1].id, isTemplate: true, notes });
    expect(shown()).toEqual(["Other false", patched, "Other false", patched]);
    await expect(saving).rejects.toMatchObject({ status: 500 });
    await vi.waitFor(() => expect(shown()).toEqual(["Other false", "Spring false", "Other false", "Spring false"]));
  });
});

it("reads the device again at once and 10 s after its protocol data was saved", async () => {
  api.enhanceEndpoints({ addTagTypes: ["devicesDetailsV1"] }).injectEndpoints({
    endpoints: (build) => ({ watchedDetails: build.query({ query: get("v1/watched"), providesTags: ["devicesDetailsV1"] }) }),
  });
  controlTime();
  service.answer("GET /v1/watched", {});
  await call("watchedDetails");
  await call("putHubPersistdataV1", { hubDeviceId: "hub-1", targetDeviceId: "discovered-1", persistData: [] });
  await passTime(8000);
  expect(service.requests("GET /v1/watched")).toHaveLength(2);
  await passTime(2000);
  await vi.waitFor(() => expect(service.requests("GET /v1/watched")).toHaveLength(3));
});

it.each([
  { tag: { type: "voltaroStatusV1", id: "default" }, again: [undefined] },
  { tag: { type: "voltaroStatusV1", id: "restore" }, again: ["restore"] },
  { tag: { type: "voltaroStatusV1" }, again: ["restore", undefined] },
] as const)("reads the power unit's status again by the tag $tag", async ({ tag, again }) => {
  await call("getVoltaroStatusV1", { deviceId: "pdu-1" });
  await call("getVoltaroStatusV1", { deviceId: "pdu-1", cacheKey: "restore" });
  store.dispatch(voltaroStatusV1Api.util.invalidateTags([tag]));
  const repeated = () => service.requests("GET /v1/voltaro/status").slice(2);
  await vi.waitFor(() =>
    expect(
      repeated()
        .map(({ query }) => query.cacheKey)
        .sort(),
    ).toEqual(again),
  );
});

it("the agent shows a written list of ports once it has applied it", async () => {
  await call("putHubPortscansettingsV1", { ...hub, ports });
  service.world.clock.advance(30_000);
  expect(await call("getHubPortscansettingsV1", { ...hub, selection: "CURRENT" })).toMatchObject({ ports });
});
