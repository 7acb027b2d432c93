/*
 * Tests how an automation account is presented: the time left on an invitation, the rows of people
 * with access, and the controller's account name and version. The first two call plain functions,
 * while the last needs an open workspace and a small component that draws what the hook returns.
 */
import { screen } from "@testing-library/react";
import { expect, it, vi } from "vitest";
import type { AutomationAccountRecord } from "~/services/slices/automationAccounts.slice";
import { service } from "~test/service";
import { openWorkspace } from "~test/workspace";
import { buildProjectAccessRows, formatInviteStatus } from "./invitation";
import { useControllerAccountInfo } from "./useControllerAccountInfo";

/**
 * Counted in minutes, so a day is 1440.
 */
const HOUR = 60;
const DAY = 24 * HOUR;

// Above one day the days are rounded up: 29 hours give 2 days. From exactly one day down, hours
// are counted with the current one included: 1440 minutes give 25 hours, 1439 give 24 and 30 give
// 1.
it.each([
  [2 * DAY, "Pending (2 days left)"],
  [DAY + 5 * HOUR, "Pending (2 days left)"],
  [DAY, "Pending (25 hours left)"],
  [DAY - 1, "Pending (24 hours left)"],
  [30, "Pending (1 hour left)"],
  [-1, "Expired"],
])("an invitation with %i minutes left is %s", (minutes, text) => {
  // With the clock at zero, the expiry is simply the given minutes after the epoch, or before it
  // for -1.
  vi.spyOn(Date, "now").mockReturnValue(0);
  expect(formatInviteStatus({ inviteStatus: "PENDING", inviteInfo: { approxExpiry: new Date(minutes * 60_000).toISOString() } })).toBe(
    text,
  );
});

it("lists the invited customer after the app's users, and only once invited", () => {
  const account: AutomationAccountRecord = { locationId: "l", hasRegisteredController: true, projectType: "ORRIN", email: "own@a.example" };
  const users = [{ connectUserId: "u", username: "u@a.example", status: "ENABLED", oculinView: true }];
  // Without an `inviteStatus` the account's own email makes no row.
  expect(buildProjectAccessRows(account)).toEqual([]);
  expect(buildProjectAccessRows({ ...account, inviteStatus: "PENDING" }, users)).toEqual([
    { id: "u", email: "u@a.example", projectType: "Velmora Connect + Oculin View", projects: ["connect"], status: "ENABLED" },
    { id: "l-ORRIN-acct", email: "own@a.example", projectType: "Orrin", projects: ["kt"], status: "Pending" },
  ]);
});

/**
 * Draws nothing until the data is there. The brackets make an empty account name visible as "[]".
 */
function Info({ deviceId }: { deviceId: string }) {
  const { accData } = useControllerAccountInfo(deviceId);
  return accData && `[${accData.accountName}] ${accData.osVersion}`;
}

// The "-res" suffix is cut from the version, and a version without one stays whole.
it.each([
  { deviceId: "manor-main", osVersion: "3.4.3.700112-res", text: "[manor] 3.4.3.700112" },
  { deviceId: "manor-second", osVersion: "4.0.0.1234", text: "[] 4.0.0.1234" },
])("describes $deviceId as $text", async ({ deviceId, osVersion, text }) => {
  service.answer("GET /v1/drivers/osversions", { driversOSVersions: [{ deviceId, osVersion }] });
  openWorkspace("/customers/ashgrove/manor", { page: <Info deviceId={deviceId} /> });
  await screen.findByText(text);
});

// `Info` draws no error itself, so the message must come from elsewhere in the workspace.
it("says when the account cannot be read", async () => {
  openWorkspace("/customers/ashgrove/loft", { page: <Info deviceId="loft-main" /> });
  await screen.findByText("Unable to retrieve account information.");
});
