/*
 * Plays the automation page against a simulated service, from the switch through search, install,
 * stream and write to uninstall. The tests also act on the service's driver record directly:
 * setting driverId installs a driver, clearing it plays a colleague's uninstall, and calling an
 * entry of listeners or hangUps sends an event or ends the stream. They wait for something the
 * stream has brought before doing so, as there is no listener until it is open.
 */
import { fireEvent, screen, waitFor, within } from "@testing-library/react";
import { expect, it } from "vitest";
import { driverOf } from "~service/automation/drivers.routes";
import { addDevice } from "~service/deviceKinds";
import { DEALER_COMPANY } from "~service/seed/people";
import { PIER_DEVICES } from "~test/devicePage";
import { openApp } from "~test/openApp";
import { service } from "~test/service";

const PAGE = `${PIER_DEVICES}/projector-1/automation`;
const STREAM = "GET /v1/drivers/read/sse";
const NOT_CONNECTED = "Failed to connect to device automation service";
/**
 * A function, so each use looks the driver up in the service's world of that moment.
 */
const driver = () => driverOf(service.world, "projector-1");

/**
 * The switch is disabled until the details are read and while the stream connects, and a click in
 * that time would be lost.
 */
async function enabledSwitch() {
  await waitFor(() => expect(screen.getByRole("switch", { name: "Automation" })).toBeEnabled());
  return screen.getByRole("switch", { name: "Automation" });
}

/**
 * The driver has to be there before the page opens, so that the first read of the details finds
 * it.
 */
function openInstalled() {
  driver().driverId = "driver-1";
  return openApp(PAGE);
}

it("searches and installs a driver, writes to it, and shows nothing of it on the next device", async () => {
  addDevice(service.world, "projector", { deviceId: "projector-2", companyId: DEALER_COMPANY, locationId: "pier-7" });
  const { user, goTo } = openApp(PAGE);
  await user.click(await enabledSwitch());
  await user.type(screen.getByLabelText("Search Driver"), "project{Enter}");
  await screen.findByText("No driver found for this device");
  // The field still has the focus, so its text becomes "projector " with a space at the end. The
  // driver is found because the name is trimmed before it is sent.
  await user.keyboard("or {Enter}");
  const install = await screen.findByText("Install");
  // Both clicks are fired without waiting for the install's answer. Only one request may come of
  // them, which is counted below.
  fireEvent.click(install);
  fireEvent.click(install);

  await user.type(await screen.findByLabelText("Display Name"), " 2");
  await user.click(screen.getByText("Run Self Test"));
  await screen.findByDisplayValue(/^Driver started\sSelf test passed/);
  expect(driver().data.name.value).toBe("Projector 2");
  expect(service.requests("POST /v1/drivers/install")).toHaveLength(1);

  await goTo(`${PIER_DEVICES}/projector-2/automation`);
  // Leaving the page must abort the stream, or the service would keep a listener nobody reads.
  await waitFor(() => expect(driver().listeners.size).toBe(0));
  await user.click(await enabledSwitch());
  expect(screen.getByLabelText("Search Driver")).toBeVisible();
});

// A failed read leaves enabled at its default of false. A switch drawn from that would claim there
// is no driver, so it must be absent.
it("doesn't show an unread driver as switched off", async () => {
  service.refuse("GET /v1/drivers/details");
  openInstalled();
  await screen.findByText("The driver's details could not be read.");
  expect(screen.queryByRole("switch", { name: "Automation" })).toBeNull();
});

it("uninstalls only once that is confirmed", async () => {
  const { user } = openInstalled();
  await screen.findByLabelText("Display Name");
  await user.click(await enabledSwitch());
  // The last button of the dialog is the confirming one.
  await user.click(
    within(await screen.findByRole("dialog"))
      .getAllByRole("button")
      .at(-1) as HTMLElement,
  );
  await screen.findByText("Driver uninstalled");
  await waitFor(() => expect(screen.getByRole("switch", { name: "Automation" })).not.toBeChecked());
  expect(screen.queryByLabelText("Display Name")).toBeNull();
});

it("says when the stream is refused or unreadable, and connects again only when asked", async () => {
  const answerAgain = service.refuse(STREAM);
  const { user } = openInstalled();
  await screen.findByText(NOT_CONNECTED);
  answerAgain();
  await user.click(screen.getByText("Retry?"));
  await screen.findByLabelText("Display Name");
  expect(screen.queryByText(NOT_CONNECTED)).toBeNull();

  // Text that can't be parsed ends the reading with an error, although the connection itself was
  // fine.
  for (const send of driver().listeners) send("update", "{broken");
  await screen.findByText(NOT_CONNECTED);
  // The refused try and the pressed retry make two. The broken update must not add a third.
  expect(service.requests(STREAM)).toHaveLength(2);
});

it("says when the service hangs up, and learns on the next try that the driver is gone", async () => {
  const { user } = openInstalled();
  await screen.findByLabelText("Display Name");
  // The details are read on opening and once more when they turn out enabled. If that second read
  // were still under way, it could notice the missing driver before the retry does.
  await waitFor(() => expect(service.requests("GET /v1/drivers/details")).toHaveLength(2));
  for (const hangUp of driver().hangUps) hangUp();
  const retry = await screen.findByText("Retry?");
  driver().driverId = undefined;
  await user.click(retry);
  await waitFor(() => expect(screen.getByRole("switch", { name: "Automation" })).not.toBeChecked());
  expect(screen.queryByText(NOT_CONNECTED)).toBeNull();
});

// Brightness starts at 70 and a press adds 5. The update arrives while the write of 75 is held
// back and doesn't mention brightness. Had it put the view back to 70, the second press would end
// at 75 instead of 80.
it("lets no update undo a change whose write is still under way", async () => {
  const release = service.hold("PUT /v1/drivers/write");
  const { user } = openInstalled();
  await user.click(await screen.findByLabelText("Increase"));
  for (const send of driver().listeners) send("update", JSON.stringify({ signal: { value: "strong" } }));
  await screen.findByText("Strong");
  await user.click(screen.getByLabelText("Increase"));
  release();
  await waitFor(() => expect(driver().data.brightness.value).toBe(80));
});

it("writes no old value back while the driver still reports it", async () => {
  const { user } = openInstalled();
  const increase = await screen.findByLabelText("Increase");
  const old = driver().data;
  const [report] = driver().listeners;
  // With its listeners cleared, the service can't report the new brightness. The kept listener
  // then sends the old 70 after 75 has been written, as a slow driver would.
  driver().listeners.clear();
  await user.click(increase);
  await waitFor(() => expect(driver().data.brightness.value).toBe(75));
  report("update", JSON.stringify({ ...old, signal: { value: "strong" } }));
  await screen.findByText("Strong");
  await user.type(screen.getByLabelText("Display Name"), "!{Tab}");
  // Each write carries the whole data, so changing the name would also write 70 back if the view
  // had believed the late report.
  await waitFor(() => expect(driver().data).toMatchObject({ name: { value: "Projector!" }, brightness: { value: 75 } }));
});

// Both clicks fall into one burst, of which only the last update is sent. That update has no
// action of its own, so the first one's must be carried over.
it("keeps a button's press when another change follows at once", async () => {
  openInstalled();
  fireEvent.click(await screen.findByText("Run Self Test"));
  fireEvent.click(screen.getByLabelText("Increase"));
  await screen.findByDisplayValue(/Self test passed/);
});

it("tells of a refused write", async () => {
  service.refuse("PUT /v1/drivers/write");
  const { user } = openInstalled();
  await user.click(await screen.findByLabelText("Increase"));
  await screen.findByText("Failed to update");
  // The press had shown 75. The refusal must bring back the driver's own 70.
  await waitFor(() => expect(screen.getByRole("slider")).toHaveValue("70"));
});

it("takes every one of several partial updates that arrive together", async () => {
  openInstalled();
  await screen.findByDisplayValue("Projector");
  // Both updates come before the view can render in between, and each holds one part. If the
  // second replaced the first instead of being merged, the name would be lost.
  for (const send of driver().listeners) {
    send("update", JSON.stringify({ name: { value: "Cinema" } }));
    send("update", JSON.stringify({ signal: { value: "strong" } }));
  }
  await screen.findByText("Strong");
  expect(screen.getByLabelText("Display Name")).toHaveValue("Cinema");
});

it("tells a failed search from an empty one, and offers the search again after a colleague's uninstall", async () => {
  const answerAgain = service.refuse("GET /v1/drivers/search");
  const { user, goTo } = openApp(PAGE);
  await user.click(await enabledSwitch());
  await user.type(screen.getByLabelText("Search Driver"), "projector{Enter}");
  await screen.findByText("The search failed. Please try again.");
  answerAgain();
  await user.keyboard("{Enter}");
  await user.click(await screen.findByText("Install"));
  await screen.findByLabelText("Display Name");

  await goTo(`${PIER_DEVICES}/pdu-1/details`);
  // The stream must be closed before the driver is taken away, so that the page learns of it from
  // the details on its return.
  await waitFor(() => expect(driver().listeners.size).toBe(0));
  driver().driverId = undefined;
  await goTo(PAGE);
  await waitFor(() => expect(screen.getByRole("switch", { name: "Automation" })).not.toBeChecked());
  await user.click(await enabledSwitch());
  // The install's shared state outlives the page. Had it not been reset once the details showed
  // the driver, it would still count as a driver and hide the search.
  expect(screen.getByLabelText("Search Driver")).toBeVisible();
});
