/*
 * Tests the client list on an opened router page against a simulated service, in its newer and
 * older form, and the older table's sorting on its own. The page tests press what a user would
 * press, then look at the page or at the reservations the service holds.
 */
import { screen, waitFor, within } from "@testing-library/react";
import { beforeEach, expect, it } from "vitest";
import { lanOf } from "~service/network/routerLan.routes";
import { setFlags } from "~test/flags";
import { openRouter } from "~test/routers";
import { service } from "~test/service";
import { sortClients } from "./older/sortClients";
import type { ReservableClient } from "./useRouterClients";

// The tab's chart would ask for a canvas.
beforeEach(() => void service.answer("GET /v1/router/usage", {}));

/**
 * Looks at the service and not the page, and is a function so that each retry of `waitFor` reads
 * the list afresh.
 */
const reservedNames = () => lanOf(service.world, "farmhouse-router").reservations.map(({ description }) => description);
/**
 * The grid marks a row by its role, the older table by `tr`. The text must occur once on the page,
 * as `findByText` rejects several matches.
 */
const rowOf = async (text: string) => within((await screen.findByText(text)).closest("[role=row], tr") as HTMLElement);

it.each([
  { dhcpClientListV2: true, reserve: "Reserve", release: "Release" },
  { dhcpClientListV2: false, reserve: "+ Reserve", release: "- Release" },
])("reserves and releases in one visit (newer: $dhcpClientListV2)", async ({ dhcpClientListV2, reserve, release }) => {
  setFlags({ dhcpClientListV2 });
  const { user } = openRouter("farmhouse", "clients");
  // Finds the row anew at each press, and waits because the buttons are disabled while an earlier
  // change is being saved.
  async function press(client: string, text: string) {
    const button = await (await rowOf(client)).findByText(text);
    await waitFor(() => expect(button).toBeEnabled());
    await user.click(button);
  }

  await press("laptop-7f3a", reserve);
  await waitFor(() => expect(reservedNames()).toEqual(["laptop-7f3a", "Kitchen tablet", "Label printer"]));
  // This release and the next are checked together: of three reservations, "Label printer" alone
  // may be left.
  await press("laptop-7f3a", release);
  // Its reservation spells the address in lower case.
  await press("Kitchen tablet", release);
  await waitFor(() => expect(reservedNames()).toEqual(["Label printer"]));
  await press("02:C1:00:00:00:03", reserve);
  await waitFor(() => expect(reservedNames()).toEqual(["02:C1:00:00:00:03", "Label printer"]));
  expect(screen.queryByText("New thermostat")).toBeNull();
});

it("shows no client as unreserved when the reservations could not be read", async () => {
  // Refuses the reservations alone, the case in which each client would otherwise look free.
  service.refuse("GET /v1/router/dhcpreservations");
  openRouter("farmhouse", "clients");
  await screen.findByText("The router's clients could not be read.");
  expect(screen.queryByText("Reserve")).toBeNull();
});

it("the older table remembers its sort", async () => {
  setFlags({ dhcpClientListV2: false });
  const { user, reload } = openRouter("farmhouse", "clients");
  await user.click(await screen.findByText("Device Name"));
  await user.click(screen.getByText("Device Name"));
  // What was pressed before is gone after this, so the order checked below has to come from
  // storage.
  reload();
  await screen.findByText("laptop-7f3a");
  expect(document.querySelector("tbody tr")).toHaveTextContent("02:C1:00:00:00:03");
});

it.each([
  { by: "ipAddress", values: ["10.0.0.9", "10.0.0.10", "10.0.1.1"] },
  { by: "reserved", values: [false, true] },
  { by: "deviceName", values: ["Gamma", "beta", "Alpha", undefined] },
] as const)("sorts by $by", ({ by, values }) => {
  const clients = values.map((value) => ({ [by]: value }) as unknown as ReservableClient);
  // The input is reversed, so returning it unsorted would fail.
  expect(sortClients(clients.toReversed(), by, "asc")).toEqual(clients);
  expect(sortClients(clients, by, "desc")).toEqual(clients.toReversed());
});
