/*
 * Checks the two tile builders as plain data, then `DetailItem` and `ConnectionPowerDetailCards`
 * as rendered text. The cases dwell on values that are missing, empty or zero, where a tile may
 * vanish or must stay.
 */
import { screen } from "@testing-library/react";
import { expect, it } from "vitest";
import { renderInApp } from "~test/render";
import { ConnectionPowerDetailCards } from "./ConnectionPowerDetailCards";
import type { DetailCardItem } from "./DetailCard";
import { DetailItem } from "./DetailItem";
import { buildConnectionDetailItems, buildDisplayDetailItems } from "./detailCardItems";

/**
 * A missing health joins as an empty text, and `trim` removes the blank it leaves, so "TV Powered"
 * and "On" read "TV Powered On".
 */
const read = (items: DetailCardItem[]) => items.map(({ title, value, valueHealth }) => [title, value, valueHealth].join(" ").trim());

// An unknown `isAuthenticated` gives no tiles even if the power is on. In the last case
// `lampHours: 0` must come through as "0" and not be dropped as empty.
it.each([
  { status: { isPoweredOn: true }, items: [] },
  { status: { isAuthenticated: false, isPoweredOn: true }, items: ["Authenticated No Limited"] },
  { status: { isAuthenticated: true }, items: ["Authenticated Yes", "TV Powered Off"] },
  {
    status: {
      isAuthenticated: true,
      isPoweredOn: true,
      currentlyPlaying: "HDMI 1",
      arcState: "not_ready",
      lampHours: 0,
      firmwareVersion: "2.1",
    },
    items: [
      "Authenticated Yes",
      "Currently Playing HDMI 1",
      "TV Powered On",
      "Arc State Not Ready",
      "Device Hours 0",
      "Firmware Version 2.1",
    ],
  },
])("a display with $status has the tiles $items", ({ status, items }) => expect(read(buildDisplayDetailItems(status))).toEqual(items));

// This builder gives both tiles or none: 0 watts counts as a reading, while a missing wattage or
// an empty status clears the list.
it.each([
  { status: { connectionStatus: "NORMAL", powerConsumptionWatts: 0 }, items: ["Connection NORMAL", "Power Consumption 0 W"] },
  { status: { connectionStatus: "NORMAL" }, items: [] },
  { status: { connectionStatus: "", powerConsumptionWatts: 5 }, items: [] },
])("a connection with $status has the tiles $items", ({ status, items }) =>
  expect(read(buildConnectionDetailItems(status))).toEqual(items),
);

// With a value of 0 even the title is left out. `hasMultipleMacs` changes nothing for a plain
// text.
it.each([
  { props: { value: 0 }, text: "" },
  { props: { value: "AA", visible: false }, text: "" },
  { props: { value: "AA", hasMultipleMacs: true }, text: "MACAA" },
  { props: { value: { AA: false, BB: true }, hasMultipleMacs: true }, text: "MACAABB (Active)" },
])("a detail with $props reads '$text'", ({ props, text }) => {
  renderInApp(<DetailItem title="MAC" {...props} />);
  expect(document.body.textContent).toBe(text);
});

it("shows a sample bulb's tiles only with its record", async () => {
  // Both cards share an id and so a cache entry. The text below appears once, which shows that the
  // card without `details` stays empty although the data is there.
  renderInApp(
    <>
      <ConnectionPowerDetailCards deviceId="tirelle-mock" />
      <ConnectionPowerDetailCards deviceId="tirelle-mock" details={{}} />
    </>,
  );
  // The query answers asynchronously, so the whole text can be compared only after a tile has
  // appeared.
  await screen.findByText("5 W");
  expect(document.body.textContent).toBe("OnlineConnection5 WPower Consumption");
});
