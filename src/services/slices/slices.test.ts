/*
 * Runs the slices' endpoints by name against the test service. The first table sends a change and
 * looks for it in a cached read, the second only checks the answers. The remaining tests cover
 * what a table can't: the timing of the repeated device read, the match of tags with and without
 * an id, and a setting that the agent applies later.
 */
import { waitFor } from "@testing-library/react";
import { beforeEach, expect, it } from "vitest";
import { zoneIdOf } from "~service/locations/timeZones.routes";
import { SAMPLE_PASSWORD } from "~service/seed/people";
import { type CachedChange, send, showsInCachedRead } from "~test/endpoints";
import { controlTime, passTime } from "~test/render";
import { service } from "~test/service";
import { api } from "../api";
import { get } from "../requests";
import { store } from "../store";
import { powerUnitStatusApi } from "./powerUnitStatus.slice";

// Loads all slices at once, since an endpoint exists in the shared `api` only after its module has
// run. Without this, names of slices that aren't imported above would be unknown to `send`.
import.meta.glob("./*.slice.ts", { eager: true });

const pier = { locationId: "pier-7" };
const boathouse = { locationId: "boathouse" };
const hub = { deviceId: "hub-1" };
const ports = [{ desc: "Stream", port: 554, protocol: "RAW" }];

// Each test starts signed in.
beforeEach(() => service.signIn());

// biome-ignore format: one case a line
it.each<CachedChange>([
  ["postCustomersV2", { displayAs: "Nia", location: { name: "Mill" } }, "getCustomersV2", { search: "Nia" }, { totalCount: 1 }],
  ["putCustomersV2", { customerId: "solo", displayAs: "Sam S." }, "getCustomersV2", { filter: "customerId:solo" }, { items: [{ name: "Sam S." }] }],
  ["deleteCustomersV2", { customerId: "solo", confirmDelete: "DELETE CUSTOMER" }, "getCustomersV2", { filter: "customerId:solo" }, { items: [] }],
  ["postLocationsV2", { customerId: "empty", name: "Loft" }, "getLocationsV2", { customerId: "empty" }, { items: [{ name: "Loft" }] }],
  ["postLocationsV3", { customerId: "empty", name: "Loft", timezoneId: zoneIdOf("Etc/UTC") }, "getLocationsV2", { customerId: "empty" }, { items: [{ timeZoneId: zoneIdOf("Etc/UTC") }] }],
  ["putLocationsV2", { ...pier, name: "Pier 8" }, "getLocationsV3", pier, { items: [{ name: "Pier 8" }] }],
  ["deleteLocationsV2", { ...boathouse, confirmDelete: "DELETE LOCATION" }, "getLocationsV2", { customerId: "harbour" }, { items: [pier] }],
  ["updateLocationAutoClaim", { locationId: "seven-3", disable: true }, "getLocationsLocationIdDiscoveredDevicesV1", { locationId: "seven-3" }, { unclaimedDevicesNumber: 2 }],
  ["deleteAccountsDealermappingV1", { username: "brightwire" }, "getUsersMydetailsV1", undefined, { hasKTPartnerMapping: false }],
  ["putLocationsLocationIdPortscansettingsV1", { ...pier, ports }, "getLocationsLocationIdPortscansettingsV1", pier, { ports }],
])("%s shows in the cached read", showsInCachedRead);

// biome-ignore format: one case a line
it.each<[name: string, argument: object | undefined, answer: object]>([
  ["postAccountsDealermappingV1", { username: "second", password: SAMPLE_PASSWORD }, { message: { code: 200 } }],
  ["deleteAccountsDealermappingV1", { username: "brightwire" }, { message: { code: 200 } }],
  ["getKeysteadSnapshotV1", { ...hub, async: true }, { message: { code: 200 } }],
  ["patchAccountsAutomationLocationIdV1", { ...pier, excludeAssist: true }, { message: { code: 200 } }],
  ["postHubPerformactionV1", { action: "testpage", protocol: "SNMP", hubDeviceId: "hub-1", targetDeviceId: "discovered-1" }, { message: { code: 200 } }],
  ["getLocationsPortscansettingsDefaultportsV1", undefined, { ports: expect.arrayContaining([expect.objectContaining({ port: 443 })]) }],
])("%s is answered", async (name, argument, answer) => expect(await send(name, argument)).toMatchObject(answer));

it("reads the device again at once and 10 s after its protocol data was saved", async () => {
  // A query made for this test provides the tag, so that its requests count the refetches and
  // nothing else.
  api.enhanceEndpoints({ addTagTypes: ["devicesDetailsV1"] }).injectEndpoints({
    endpoints: (build) => ({ watchedDetails: build.query({ query: get("v1/watched"), providesTags: ["devicesDetailsV1"] }) }),
  });
  // The clock must be under control before the save starts its timer, or `passTime` couldn't move
  // it.
  controlTime();
  service.answer("GET /v1/watched", {});
  await send("watchedDetails");
  // An empty `persistData` is enough, as the refetches don't depend on what was saved.
  await send("putHubPersistdataV1", { hubDeviceId: "hub-1", targetDeviceId: "discovered-1", persistData: [] });
  await passTime(8000);
  // One request is the first read, the other the refetch right after the save. At 8 s the delayed
  // one is still to come.
  expect(service.requests("GET /v1/watched")).toHaveLength(2);
  // 8000 + 2000 ms make up the hub's delay of 10,000 ms.
  await passTime(2000);
  await waitFor(() => expect(service.requests("GET /v1/watched")).toHaveLength(3));
});

// A tag with an id reaches only the read with that `cacheKey`, where a missing key counts as
// "default". A tag without an id reaches both.
it.each([
  { tag: { type: "voltaroStatusV1", id: "default" }, again: [undefined] },
  { tag: { type: "voltaroStatusV1", id: "restore" }, again: ["restore"] },
  { tag: { type: "voltaroStatusV1" }, again: ["restore", undefined] },
] as const)("reads the power unit's status again by the tag $tag", async ({ tag, again }) => {
  await send("getVoltaroStatusV1", { deviceId: "pdu-1" });
  // The same device with another argument is a cache entry of its own, so both reads go to the
  // service.
  await send("getVoltaroStatusV1", { deviceId: "pdu-1", cacheKey: "restore" });
  store.dispatch(powerUnitStatusApi.util.invalidateTags([tag]));
  // Leaves out the two first reads, so that only the repeated ones remain.
  const repeated = () => service.requests("GET /v1/voltaro/status").slice(2);
  // The refetches may come in either order, hence the sorting. `sort` puts undefined last, which
  // is why the expected list is "restore", undefined.
  await waitFor(() =>
    expect(
      repeated()
        .map(({ query }) => query.cacheKey)
        .sort(),
    ).toEqual(again),
  );
});

it("the agent shows a written list of ports once it has applied it", async () => {
  await send("putHubPortscansettingsV1", { ...hub, ports });
  // The written list isn't current until the agent has applied it, so the service's own clock is
  // moved on by 30 s before the read.
  service.world.clock.advance(30_000);
  expect(await send("getHubPortscansettingsV1", { ...hub, selection: "CURRENT" })).toMatchObject({ ports });
});
