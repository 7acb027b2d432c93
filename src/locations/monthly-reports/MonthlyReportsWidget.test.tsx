/*
 * Checks the monthly reports widget on its own page against a simulated dashboard answer. It
 * covers the order and limit of the list, the empty state, and the timing of the window that a
 * click opens.
 */
import { screen, waitFor } from "@testing-library/react";
import { expect, it } from "vitest";
import { watchNewTabs } from "~test/newTabs";
import { service } from "~test/service";
import { openWorkspace } from "~test/workspace";
import { MonthlyReportsWidget } from "./MonthlyReportsWidget";

const DASHBOARD = "GET /v1/locations/dashboard";
const DOWNLOAD = "GET /v1/reports/customers/download";

/**
 * Called without a list, it leaves reports undefined, which the widget has to treat as no reports.
 */
function open(reports?: object[]) {
  service.answer(DASHBOARD, { items: { customerReports: { systemId: "pier-7", reports } } });
  return openWorkspace("/customers/harbour/pier-7", { page: <MonthlyReportsWidget /> });
}

it("lists the newest thirteen reports first", async () => {
  // Fourteen reports, oldest first, with years as both text and numbers. Months count from 0, so
  // the cut drops January 2023 and February 2023 comes thirteenth.
  open([...Array.from({ length: 12 }, (_, month) => ({ year: "2023", month })), { year: 2024, month: 0 }, { year: 2024, month: 1 }]);
  const titles = (await screen.findAllByRole("listitem")).map((item) => item.textContent);
  expect(titles.slice(0, 3)).toEqual(["February 2024 Insights", "January 2024 Insights", "December 2023 Insights"]);
  expect(titles.slice(12)).toEqual(["February 2023 Insights"]);
});

it("says when there are none", async () => {
  open();
  await screen.findByText("No reports found");
});

it("opens the window in the click and fills it later, or closes it when no address comes", async () => {
  const tabs = watchNewTabs();
  const release = service.hold(DOWNLOAD);
  const { user } = open([{ year: "2024", month: 0 }]);
  await user.click(await screen.findByText("January 2024 Insights"));
  // The answer is still held, so the window must have been opened before the address was known.
  expect(tabs).toHaveLength(1);
  release();
  await waitFor(() => expect(tabs[0].link?.href).toContain("/outside/downloads/"));
  expect(service.requests(DOWNLOAD)[0].query).toEqual({ year: "2024", month: "0", systemId: "pier-7" });

  service.answer(DOWNLOAD, { results: {} });
  await user.click(screen.getByText("January 2024 Insights"));
  await screen.findByText("Unable to get a report file. Please try again.");
  // The first window stays open, and the second is closed because its answer had no address.
  expect(tabs.map(({ closed }) => closed)).toEqual([false, true]);
});
