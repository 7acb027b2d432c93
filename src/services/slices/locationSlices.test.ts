import { beforeEach, expect, it, vi } from "vitest";
import { controlTime, passTime } from "~test/render";
import { service } from "~test/service";
import { LocationsActions } from "../facades/LocationsActions";
import { store } from "../store";
import { customersV2Api } from "./customersV2.slice";
import { locationsHeaderV1Api } from "./locationsHeaderV1.slice";
import { locationsMorelocationsV1Api } from "./locationsMorelocationsV1.slice";
import { locationsNotificationsV1Api } from "./locationsNotificationsV1.slice";
import { locationsScanV1Api } from "./locationsScanV1.slice";

const { getCustomersV2 } = customersV2Api.endpoints;
const { getLocationsHeaderV1 } = locationsHeaderV1Api.endpoints;
const { getLocationsMorelocationsV1: moreLocations } = locationsMorelocationsV1Api.endpoints;
const { putLocationsNotificationsV1 } = locationsNotificationsV1Api.endpoints;
const { postLocationsScanV1 } = locationsScanV1Api.endpoints;

beforeEach(() => service.signIn());

it("reads a customer's locations page by page and joins them in order", async () => {
  const { data } = await store.dispatch(moreLocations.initiate({ customerId: "chain", limit: 25, sort: "name:asc" }));
  expect(data?.items.map(({ name }) => name)).toEqual(Array.from({ length: 60 }, (_, n) => `Café ${n + 1}`));
  expect(service.requests().map(({ query }) => `${query.offset}+${query.limit}`)).toEqual(["0+1", "0+25", "25+25", "50+25"]);
});

it("switches a location in every cached list at once, takes it back on a refusal, and reads the customer again on success", async () => {
  const queries = [{ customerId: "solo" }, { customerId: "solo", filter: "connected:true" }];
  const customerQuery = { filter: "customerId:solo" };
  await Promise.all([
    ...queries.map((query) => store.dispatch(moreLocations.initiate(query))),
    store.dispatch(getCustomersV2.initiate(customerQuery)),
  ]);
  const switches = () =>
    queries.map((query) => moreLocations.select(query)(store.getState() as never).data?.items[0].hasNotificationsEnabled);
  const switchOff = () => store.dispatch(putLocationsNotificationsV1.initiate({ locationId: "solo-home", enable: false }));

  const accept = service.refuse("PUT /v1/locations/notifications");
  const refused = switchOff();
  await vi.waitFor(() => expect(switches()).toEqual([false, false]), { interval: 0 });
  await refused;
  expect(switches()).toEqual([true, true]);
  expect(service.requests("GET /v2/customers")).toHaveLength(1);

  accept();
  await switchOff();
  expect(switches()).toEqual([false, false]);
  await vi.waitFor(() =>
    expect(getCustomersV2.select(customerQuery)(store.getState() as never).data?.items[0].hasNotificationsEnabled).toBe(false),
  );
});

it("marks the header as scanning and reads it again 3 s after the scan has started", async () => {
  controlTime();
  const location = { locationId: "pier-7" };
  service.answer("POST /v1/locations/scan", {});
  await store.dispatch(getLocationsHeaderV1.initiate(location));
  await store.dispatch(postLocationsScanV1.initiate(location));
  expect(getLocationsHeaderV1.select(location)(store.getState() as never).data).toMatchObject({
    isScanning: true,
    isHubIdle: false,
    isHubOnline: true,
  });

  await passTime(2500);
  expect(service.requests("GET /v1/locations/header")).toHaveLength(1);
  await passTime(600);
  expect(service.requests("GET /v1/locations/header")).toHaveLength(2);
});

it("replaces the facade's default list query with the caller's as a whole", async () => {
  await LocationsActions.readSimpleV2();
  const { data } = await LocationsActions.readSimpleV2({ filter: "hasVerifiedAddress:false" });
  expect(data.items.map(({ locationId }) => locationId)).toEqual(["seven-1"]);
  expect(service.requests().map(({ query }) => query)).toEqual([
    { limit: "100", offset: "0", sort: "name:asc" },
    { filter: "hasVerifiedAddress:false" },
  ]);
});
