/*
 * Runs the reports page against a simulated service, from the choice of route down to the buttons
 * in the table. Most tests open the page through `openSample`, which installs the fixed answer
 * below and waits until its first system is drawn. The others work with flags, or with answers
 * that change midway, and check the requests sent as well as the screen. `monthBefore` is also
 * tested by itself, with fixed dates.
 */
import { screen, waitFor, within } from "@testing-library/react";
import { expect, it } from "vitest";
import { setFlags } from "~test/flags";
import { columnTexts, gridRow } from "~test/grid";
import { watchNewTabs } from "~test/newTabs";
import { currentPath } from "~test/render";
import { openScreens } from "~test/screens";
import { service } from "~test/service";
import { ReportsPage } from "./ReportsPage";
import { monthBefore } from "./report";

const REPORT = "GET /v1/reports/customers";
const DOWNLOAD = `${REPORT}/download`;

/**
 * The gaps are deliberate cases: no trend for the total, a system without a location, one without
 * a customer, and one without an uptime.
 */
const results = {
  plan: { total: 12, totalMoM: 4, new: 3, newMoM: 50, newMoMTrend: -1, canceled: 1, upcoming30: 0, upcoming60: 5, upcoming90: 6 },
  ticket: { total: 20, opened: 10, escalated: 30, escalatedMoMTrend: 1, resolved: 60, resolvedMoMTrend: 1 },
  insights: [
    { systemId: "boathouse", customerId: "harbour", locationId: "boathouse", locationName: "Boathouse", uptime: 99.46, hasUpdates: true },
    { systemId: 2, customerId: "harbour", locationName: "Unplaced", uptime: 0, uptimeTrend: 1, hasUpdates: true, hideReport: true },
    { systemId: 3, locationName: "Orphan", deviceId: "d", uptime: 100 },
    { systemId: 4, customerId: "solo", locationId: "solo-home", locationName: "Home", hasUpdates: true },
  ],
};

const open = () => openScreens([{ path: "/reports/*", element: <ReportsPage /> }], { path: "/reports" });

async function openSample() {
  // The answer has to be in place before the page opens, because the first read starts with the
  // first drawing.
  service.answer(REPORT, { results });
  const view = open();
  await screen.findByText("Boathouse");
  return view;
}

const button = (row: string | number, name: string) => within(gridRow(row)).getByTitle(name);

// The two dates cover the step into the previous year and a day that February does not have.
it.each([
  { today: new Date(2025, 0, 15), period: { year: 2024, month: 11 } },
  { today: new Date(2025, 2, 31), period: { year: 2025, month: 1 } },
])("starts at $period", ({ today, period }) => expect(monthBefore(today)).toEqual(period));

// The addresses show where opening `/reports` ends: at the first tab available, or at the
// customers when neither flag is on.
it.each([
  { partner: true, subscriptions: true, path: "/reports/subscriptions" },
  { partner: true, subscriptions: false, path: "/reports/keystead-accounts" },
  { partner: false, subscriptions: false, path: "/customers" },
])("with partner reports $partner and subscriptions $subscriptions ends at $path", async ({ partner, subscriptions, path }) => {
  setFlags({ showKeysteadAccounts: partner, snowReportsScreen: subscriptions });
  open();
  await waitFor(() => expect(currentPath()).toBe(path));
});

it("shows the figures, their trends and the systems", async () => {
  await openSample();
  const trendOf = (title: string) => screen.getByText(title).parentElement?.querySelector("svg");
  // The sample has no trend for the total, which counts as rising and so is green, while -1 for
  // the new subscriptions is red.
  expect(trendOf("Total Subscriptions")).toHaveClass("MuiSvgIcon-colorSuccess");
  expect(trendOf("New Subscriptions")).toHaveClass("MuiSvgIcon-colorError");
  expect(screen.getByText("Canceled Subscriptions")).not.toBeVisible();
  // The heading "0" and the text "30 days" stand side by side, which reads as "030 days".
  expect(screen.getByText("30 days").parentElement).toHaveTextContent("030 days");
  // Escalated and resolved tickets both rise, yet only the second rise is welcome, so the colours
  // differ.
  expect(document.getElementById("trending-up-1")).toHaveClass("MuiSvgIcon-colorError");
  expect(document.getElementById("trending-up-2")).toHaveClass("MuiSvgIcon-colorSuccess");

  // In row order: 99.46 is rounded, 0 counts as unknown, 100 gains a decimal, and the missing
  // value is unknown as well.
  expect(columnTexts("uptime")).toEqual(["99.5%", "--", "100.0%", "--"]);
  // The second system has no location and falls back to its customer's address; the third has no
  // customer and is no link, hence null.
  expect(["Boathouse", "Unplaced", "Orphan"].map((name) => screen.getByText(name).getAttribute("href"))).toEqual([
    "#/customers/harbour/boathouse/dashboard",
    "#/customers/harbour/more-locations",
    null,
  ]);
  expect(button(2, "Open report")).toBeDisabled();
});

it("asks for each choice, and never shows the last one's figures for one that failed", async () => {
  setFlags({ showKeysteadAccounts: false });
  const { user } = open();
  await screen.findByText("Pier 7");
  const choose = async (selector: string, name: string) => {
    await user.click(screen.getByRole("combobox", { name: selector }));
    await user.click(screen.getByRole("option", { name }));
  };
  // From here the service refuses, so the change of plan fails while the earlier figures are still
  // held in `data`.
  const stopRefusing = service.refuse(REPORT);
  await choose("Select Plan", "Assist");
  await screen.findByText("The report could not be loaded.");
  // The old plan's system must be gone, not merely dimmed.
  expect(screen.queryByText("Pier 7")).toBeNull();

  stopRefusing();
  service.answer(REPORT, { results: { ticket: { total: 0 } } });
  await choose("Select Year", "2023");
  await choose("Select Month", "January");
  await screen.findByText("No reports found");
  expect(screen.getByText("No tickets found")).toBeInTheDocument();
  // The last request carries all three choices, so picking a month has kept the plan and the year.
  // January is sent as 0.
  expect(service.requests(REPORT).at(-1)?.query).toEqual({ plan: "Assist", year: "2023", month: "0" });
});

it("finds the device to update, or says that there is none", async () => {
  const { user } = await openSample();
  await user.click(button(2, "Update device"));
  // Row 2 has neither a device nor a location to look one up by, so no request may go out.
  expect(service.requests(`${REPORT}/updateinfo`)).toEqual([]);
  // Row 4 has a location, but the lookup finds no device there, which brings up the message.
  await user.click(button(4, "Update device"));
  await screen.findByText("Error fetching device ID");
  await user.click(button("boathouse", "Update device"));
  await waitFor(() => expect(currentPath()).toBe("/customers/harbour/boathouse/device/outdated-pdu/update-firmware"));
});

it("opens a report without opener and referrer, and nothing that is no web page", async () => {
  const tabs = watchNewTabs();
  const { user } = await openSample();
  await user.click(button("boathouse", "Open report"));
  // Matching against a list of one also proves that a single tab was opened.
  await waitFor(() => expect(tabs).toMatchObject([{ opener: null, link: { rel: "noreferrer" } }]));
  expect(await (await fetch(tabs[0].link?.href ?? "")).text()).toContain("Boathouse: insights");

  // The second address is not a web page: its tab must be closed again without being given a link,
  // and the user told.
  service.answer(DOWNLOAD, { results: { url: "javascript:alert(1)" } });
  await user.click(button("boathouse", "Open report"));
  await screen.findByText("An unexpected error has occurred. Please try again later.");
  expect(tabs[1].closed).toBe(true);
  expect(tabs[1].link).toBeUndefined();
});
