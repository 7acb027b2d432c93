/*
 * Drives the details page of a controller through the whole workspace against a simulated service.
 * The tests cover the order of the signals, the backup limit with its question, a failed deletion,
 * registration, and the cases in which no action is offered. They check both what the user sees
 * and what the service holds or was asked for.
 */
import { screen, waitFor } from "@testing-library/react";
import { expect, it } from "vitest";
import { backupsOf } from "~service/automation/projectBackups";
import { changeDevice, service } from "~test/service";
import { openWorkspace } from "~test/workspace";

/**
 * The device id is made of the site and the kind, so open("manor") leads to manor-main and
 * open("manor", "second") to manor-second.
 */
const open = (site: string, which = "main") => openWorkspace(`/customers/ashgrove/${site}/device/${site}-${which}/details`).user;
/**
 * Reads the service's own state, so it shows what was really kept and not what the page claims.
 */
const manualBackups = () => backupsOf(service.world, "manor-main").manual.map(({ backupId }) => backupId);

it("lists the strongest signal first, and sends the orders", async () => {
  const user = open("manor");
  await user.click(await screen.findByText("refresh navigators"));
  await screen.findByText("Success");
  const signals = screen.getAllByLabelText(/ signal$/).map((glyph) => glyph.getAttribute("aria-label"));
  expect(signals).toEqual(["Strong signal", "Fair signal", "Weak signal", "No signal"]);
  // Refused only after the refresh has succeeded, so one visit shows both the success and the
  // error message.
  service.refuse("GET /v1/keystead/checkin");
  await user.click(screen.getByText("force check-in with keystead"));
  await screen.findByText("Unexpected Error");
});

it("deletes the oldest backup only at the limit, and only with consent", async () => {
  const user = open("manor");
  await user.click(await screen.findByText("backup"));
  await screen.findByText("Success");
  // The first backup went through without a question and brought the store to its limit, so this
  // second click has to ask.
  await user.click(await screen.findByText("backup"));
  await screen.findByText(/^The maximum number backups has been reached. The oldest backup from \w{3} \d+, \d{4} will be deleted.$/);
  await user.click(screen.getByText("Cancel"));
  expect(manualBackups()).toEqual(["backup-5", "backup-3", "backup-2"]);

  // The cancelled dialog must be gone first, or the search for Continue below could find its
  // button instead of the new one's.
  await waitFor(() => expect(screen.queryByText("Continue")).toBeNull());
  await user.click(screen.getByText("backup"));
  await user.click(await screen.findByText("Continue"));
  // Consent removes backup-2, which stood last as the oldest, and puts backup-6 in front, so the
  // number kept is still three.
  await waitFor(() => expect(manualBackups()).toEqual(["backup-6", "backup-5", "backup-3"]));
});

it("takes no backup after a failed deletion", async () => {
  // Taking one directly in the service reaches the limit before the page opens, so the first click
  // already leads to the question.
  backupsOf(service.world, "manor-main").takeManual();
  service.refuse("DELETE /v1/keystead/backup");
  const user = open("manor");
  await user.click(await screen.findByText("backup"));
  await user.click(await screen.findByText("Continue"));
  await screen.findByText("Unexpected Error Deleting Backup");
  // Reading this path is what takes a backup, so an empty list of requests proves that none was
  // ordered.
  expect(service.requests("GET /v1/keystead/backup")).toEqual([]);
});

it("leads an unregistered controller to its registration", async () => {
  const user = open("studio");
  const link = await screen.findByText("Register Controller");
  // Without a certificate, backup is blocked while refreshing the navigators is not, as it needs
  // none.
  expect(screen.getByLabelText("backup")).toBeDisabled();
  expect(screen.getByLabelText("refresh navigators")).toBeEnabled();
  expect(screen.getByText("Next Backup Scheduled").closest("tr")).toHaveTextContent("N/A");
  await user.click(link);
  const register = await screen.findByText("Register");
  await waitFor(() => expect(register).toBeEnabled());
  await user.click(register);
  await screen.findByText("Controller successfully registered");
});

it.each([
  { site: "manor", which: "second", text: "See Primary controller for device list" },
  { site: "loft", text: /^This system is being managed by another/ },
  { site: "manor", change: { connectionState: "STATE4" }, text: "Zigbee Devices" },
  { site: "manor", change: { director: "parsing" }, text: "Zigbee Devices" },
])("offers no action: $site $which $change", async ({ site, which, change = {}, text }) => {
  // The change goes to manor-main in each row, and rows without one pass an empty object. It is
  // made before the page opens, so the first read already sees it.
  changeDevice("manor-main", change);
  open(site, which);
  // Waits for text that belongs to the finished page, because the button is also absent while the
  // page is still loading and the check below would pass too early.
  await screen.findByText(text);
  expect(screen.queryByText("refresh navigators")).toBeNull();
});
