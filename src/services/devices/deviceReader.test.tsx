/*
 * Runs the device list read and the location hook through the real store against the test service,
 * and checks the requests sent as well as the answers. The plain reads dispatch straight to the
 * store. The hook tests render small components that turn the hook's state into text or into a
 * record of states. The restore tests also go through local storage, where the marker decides
 * which devices count as restoring and for how long.
 */
import { screen, waitFor } from "@testing-library/react";
import { beforeEach, describe, expect, it } from "vitest";
import { controlTime, passTime, renderInApp } from "~test/render";
import { service } from "~test/service";
import { type DevicesQuery, getDevicesV1 } from "../slices/devices.slice";
import { store } from "../store";
import { rememberRestore } from "./restoreMarker";
import { useLocationDevices } from "./useLocationDevices";

const MARKER = "deviceIdsInConfigBulkRestore";
const read = (query: DevicesQuery) => store.dispatch(getDevicesV1.initiate(query));
const sentQueries = () => service.requests("GET /v1/devices").map(({ query }) => query);

beforeEach(() => service.signIn());

describe("reading", () => {
  it("delivers each device once, from a count and then all pages", async () => {
    const filter = "locationId:campus-main";
    const { data } = await read({ filter, limit: 800, monitored: true });
    expect(new Set(data?.items.map(({ deviceId }) => deviceId)).size).toBe(2000);
    expect(data).toMatchObject({ totalCount: 2000, offset: 0, limit: 800 });
    // The request with limit 1 is there for the total. For 2000 devices in pages of 800 the
    // offsets are then 0, 800 and 1600, and the last page is a short one.
    expect(sentQueries()).toEqual([
      { filter, monitored: "true", sort: "deviceId:asc", limit: "1", offset: "0" },
      ...["0", "800", "1600"].map((offset) => ({ filter, monitored: "true", limit: "800", offset })),
    ]);
  });

  // The asked 5000 goes out as 2000, and the caller's sort goes with the count as well as with the
  // page.
  it("answers the inventory without a filter, in the caller's order and never in larger pages than the service gives", async () => {
    const { data } = await read({ sort: "name:desc", limit: 5000 });
    expect(data?.items.map(({ deviceId }) => deviceId)).toEqual(expect.arrayContaining(["spare-switch", "spare-pdu"]));
    expect(data?.items.filter(({ locationId }) => locationId)).toEqual([]);
    expect(sentQueries().map(({ sort, limit }) => [sort, limit])).toEqual([
      ["name:desc", "1"],
      ["name:desc", "2000"],
    ]);
  });

  // Each row pairs a filter with the id that the message quotes: an empty id shows as "(empty)",
  // spaces around it are dropped, and the location is found behind another pair too.
  it.each([
    ["locationId:", "(empty)"],
    ["locationId: null ", "null"],
    ["type:HUB,locationId:undefined", "undefined"],
  ])("sends nothing for the filter %s", async (filter, id) => {
    const { error } = await read({ filter });
    // The refusal arrives as the result's error and is not thrown, so a caller has to look at
    // `error`.
    expect(error).toEqual({ status: "CUSTOM_ERROR", error: "Valid Location ID is required", data: `Invalid locationId: "${id}"` });
    expect(sentQueries()).toEqual([]);
  });

  it("does not pass a list with a missing page for the whole", async () => {
    // Query values arrive as text, hence "2" in quotes. With a limit of 2 that is the second page,
    // so the count and the first page succeed and the read must still fail.
    service.intercept("GET /v1/devices", ({ query }, pass) => (query.offset === "2" ? new Response("{}", { status: 500 }) : pass()));
    expect((await read({ filter: "locationId:boathouse", limit: 2 })).isError).toBe(true);
  });
});

/**
 * Shows the hook's state as text that a test can wait for. Devices without the mark add an empty
 * array, which `flatMap` drops, so only the restoring ids appear.
 */
function Boathouse({ skip }: { skip?: boolean }) {
  const { data, isLoading, isFetching } = useLocationDevices("boathouse", skip);
  if (!data) return isLoading || isFetching ? "loading" : "idle";
  return `restoring [${data.flatMap((device) => (device.isApplyingNewConfig ? device.deviceId : []))}]`;
}

it("reads and polls with the skip flag too, which only idles the loading flags", async () => {
  controlTime();
  renderInApp(<Boathouse skip />);
  expect(screen.getByText("idle")).toBeVisible();
  await screen.findByText("restoring []");
  // One read is two requests, the count and a single page. The poll after 120 s repeats both,
  // which makes four; the extra 100 ms let it get under way.
  expect(sentQueries()).toHaveLength(2);
  await passTime(120_100);
  expect(sentQueries()).toHaveLength(4);
});

/**
 * Notes the state of every render, including those too brief to be seen on screen. A set keeps the
 * order of first appearance, so a short "a failure" between the other two would show up in the
 * comparison.
 */
function Watched({ seen }: { seen: Set<string> }) {
  const { data, isLoading } = useLocationDevices("boathouse");
  seen.add(data ? "devices" : isLoading ? "loading" : "a failure");
  return null;
}

it("never looks as if it had failed before it has been asked", async () => {
  const seen = new Set<string>();
  renderInApp(<Watched seen={seen} />);
  await waitFor(() => expect([...seen]).toEqual(["loading", "devices"]));
});

describe("the restore marker", () => {
  // At the start the three restores are 100 s, 30 s and 0 s old, so the first is already past its
  // 90 s. The second has 60 s left and is gone after 61 s; the third is gone after 91 s in all.
  // With the last one the key itself is removed, not left as an empty object.
  it("lets each restore lapse 90 s after its own start", async () => {
    controlTime();
    localStorage.setItem(MARKER, JSON.stringify({ [Date.now() - 100_000]: ["boathouse-hub"], [Date.now() - 30_000]: ["offline-switch"] }));
    rememberRestore(["outdated-pdu"]);
    renderInApp(<Boathouse />);
    await screen.findByText("restoring [offline-switch,outdated-pdu]");

    await passTime(61_000);
    await screen.findByText("restoring [outdated-pdu]");
    await passTime(30_000);
    await screen.findByText("restoring []");
    expect(localStorage.getItem(MARKER)).toBeNull();
  });

  // An unreadable text yields no restores, so no lapse is scheduled that could rewrite or remove
  // the key.
  it("leaves a broken text alone", async () => {
    localStorage.setItem(MARKER, "{broken");
    renderInApp(<Boathouse />);
    await screen.findByText("restoring []");
    expect(localStorage.getItem(MARKER)).toBe("{broken");
  });
});
