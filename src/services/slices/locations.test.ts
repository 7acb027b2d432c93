/*
 * Runs the location endpoints against the shared store and a test service that answers and records
 * requests. The tests cover the paged list of a customer's locations, the notification switch with
 * its patches and rollback, and the scan with its delayed second read of the header. Cached state
 * is read through `select`, which sends no request. The tests share one store and sign in before
 * each one, so each uses locations or customers of its own.
 */
import { waitFor } from "@testing-library/react";
import { beforeEach, expect, it } from "vitest";
import { controlTime, passTime } from "~test/render";
import { service } from "~test/service";
import { store } from "../store";
import { customersApi } from "./customers.slice";
import { locationHeaderApi } from "./locationHeader.slice";
import { locationsApi } from "./locations.slice";

const { getCustomersV2 } = customersApi.endpoints;
const { getLocationsHeaderV1, postLocationsScanV1 } = locationHeaderApi.endpoints;
const { getLocationsMorelocationsV1: moreLocations, putLocationsNotificationsV1 } = locationsApi.endpoints;

beforeEach(() => service.signIn());

it("reads a customer's locations page by page and joins them in order", async () => {
  const { data } = await store.dispatch(moreLocations.initiate({ customerId: "chain", limit: 25, sort: "name:asc" }));
  expect(data?.items.map(({ name }) => name)).toEqual(Array.from({ length: 60 }, (_, n) => `Café ${n + 1}`));
  // One location is asked for first, then the pages. With 60 locations and a limit of 25 the pages
  // start at 0, 25 and 50, and the last one brings the remaining 10.
  expect(service.requests().map(({ query }) => `${query.offset}+${query.limit}`)).toEqual(["0+1", "0+25", "25+25", "50+25"]);
});

it("switches a location in every cached list at once, takes it back on a refusal, and reads the customer again on success", async () => {
  // The two queries differ in their filter, so they fill two cache entries, and the switch has to
  // reach both.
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
  // The patched state lasts only until the refusal arrives, so the check polls without a pause.
  await waitFor(() => expect(switches()).toEqual([false, false]), { interval: 0 });
  // A mutation's promise resolves with an error instead of rejecting, so a refused write can
  // simply be awaited.
  await refused;
  expect(switches()).toEqual([true, true]);
  // Still the one read from the start: a refused switch must not make the customer stale.
  expect(service.requests("GET /v2/customers")).toHaveLength(1);

  accept();
  await switchOff();
  expect(switches()).toEqual([false, false]);
  await waitFor(() =>
    expect(getCustomersV2.select(customerQuery)(store.getState() as never).data?.items[0].hasNotificationsEnabled).toBe(false),
  );
});

it("marks the header as scanning and reads it again 3 s after the scan has started", async () => {
  // Time is taken over before the scan is sent, so that `passTime` can move the scan's timer.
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

  // 2500 ms is short of the 3000 ms delay, so there is still one read; 600 ms more makes 3100 ms
  // and brings the second.
  await passTime(2500);
  expect(service.requests("GET /v1/locations/header")).toHaveLength(1);
  await passTime(600);
  expect(service.requests("GET /v1/locations/header")).toHaveLength(2);
});
