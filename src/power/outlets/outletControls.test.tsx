/*
 * Drives the outlet controls and their dialogs through the whole app against a simulated service,
 * with time under the test's control. openOutlets opens a device's details page and waits for the
 * pump's card; the cases then click, answer the dialog and let polls go by. Several of them make
 * the service refuse, delay or lose an answer, to check what the cards show until the next good
 * read.
 */
import { fireEvent, screen, waitFor, within } from "@testing-library/react";
import { expect, it } from "vitest";
import { outletsOf } from "~service/power/outlets";
import { detailsTab, outletControls } from "~service/widgetNodes";
import { openApp } from "~test/openApp";
import { controlTime, passTime } from "~test/render";
import { changeDevice, service } from "~test/service";

const STATUS = "GET /v1/voltaro/status";
/**
 * Passing this much time lets the next status poll happen.
 */
const POLL_MS = 15_000;

const card = (label: string) => within(screen.getByLabelText(label));
const pump = () => card("3 Pump").getByLabelText("Pump");

async function openOutlets(deviceId = "pdu-1", phone = false) {
  controlTime();
  const { user } = openApp(`/customers/harbour/pier-7/device/${deviceId}/details`, { phone });
  await screen.findByText("3 Pump");
  // Looks inside the dialog alone, because a card can carry the same label, such as "Reset".
  const confirm = (label: string) => user.click(within(screen.getByRole("dialog")).getByText(label));
  return { user, confirm };
}

it("turns an outlet off after asking and on without, and stays busy through a poll", async () => {
  const { user, confirm } = await openOutlets();
  expect(card("3 Pump").getByText("3.5A | 420W")).toBeVisible();

  // Keeps the answer back until `release` is called, so a whole poll passes while the command is
  // under way.
  const release = service.hold("POST /v1/voltaro/outletoff");
  await user.click(pump());
  expect(screen.getByText('Are you sure you want to turn off "Pump"?')).toBeVisible();
  await confirm("Turn Off");
  await passTime(POLL_MS);
  // The poll still reports the outlet as on; it must neither change the switch nor make it usable
  // again.
  expect(pump()).toBeChecked();
  expect(pump()).toBeDisabled();

  release();
  await waitFor(() => expect(pump()).toBeEnabled());
  expect(pump()).not.toBeChecked();
  expect(screen.getByText("Outlet 3 turned off successfully.")).toBeInTheDocument();
  expect(screen.getByText("Reset All Outlets")).toBeDisabled();

  // Turning on opens no dialog, so the click alone sends the command.
  await user.click(pump());
  await waitFor(() => expect(pump()).toBeChecked());
  // Exactly one request went out, and it names the outlet by its number, not by its index.
  expect(service.bodies("POST /v1/voltaro/outleton")).toEqual([{ deviceId: "pdu-1", outlet: 3 }]);
});

it("shows a reset outlet going off and coming back, and then all of them", async () => {
  const { user, confirm } = await openOutlets();
  await user.click(card("3 Pump").getByText("Reset"));
  await confirm("Reset");
  await card("3 Pump").findByText("OFF");
  // The status is read again 7000 ms after a reset, which finds the outlet on.
  await passTime(7000);
  await card("3 Pump").findByText("3.5A | 420W");

  await user.click(screen.getByText("Reset All Outlets"));
  await confirm("Reset All");
  await screen.findByText("All outlets have been reset successfully.");
  await waitFor(() => expect(screen.getAllByText("OFF")).toHaveLength(6));
});

it("says that a reset without an answer may be under way, since another would cut the power again", async () => {
  // The service carries out the reset, but its answer is replaced by a 504, so the app can't know
  // that the power was cut.
  service.intercept("POST /v1/voltaro/outletreset", async (_request, pass) => {
    await pass();
    return new Response("Gateway Timeout", { status: 504 });
  });
  const { user, confirm } = await openOutlets();
  await user.click(card("3 Pump").getByText("Reset"));
  await confirm("Reset");
  await screen.findByText("Unable to reset outlet 3. Please try again. There was no answer: it may be under way already.");
});

it("says why a command was refused, and learns the outlet's new mode", async () => {
  const { user, confirm } = await openOutlets();
  // Changed after the page has read the configuration, so the app still offers to turn the outlet
  // off and the service refuses.
  outletsOf(service.world, "pdu-1")[2].config.outletMethod = "RESET_ONLY";
  await user.click(pump());
  await confirm("Turn Off");
  await screen.findByText(/^Unable to turn off outlet 3\. Its mode does not allow it\./);
  // A refusal makes the configuration stale as well as the status. The new mode arrives with the
  // next read: reset is allowed, switching is not.
  await waitFor(() => expect(card("3 Pump").getByText("Reset")).toBeEnabled());
  expect(pump()).toBeChecked();
  expect(pump()).toBeDisabled();
});

it("reads the status after a command, and goes on polling, although an earlier read has failed", async () => {
  const { user, confirm } = await openOutlets();
  const mend = service.refuse(STATUS);
  // One poll fails while the status is refused.
  await passTime(POLL_MS);
  await passTime(100);
  mend();

  await user.click(pump());
  await confirm("Turn Off");
  await card("3 Pump").findByText("OFF");

  // The header's read has a `cacheKey`.
  const ownReads = () => service.requests(STATUS).filter(({ query }) => !query.cacheKey).length;
  // Lets the reads that follow the command finish, so that they aren't counted as polls below.
  await passTime(1000);
  const before = ownReads();
  await passTime(POLL_MS);
  expect(ownReads()).toBeGreaterThan(before);
});

// Outlets need both the status and the configuration, so either one missing must hold them back.
it.each([STATUS, "GET /v1/voltaro/alloutletsconfig"])("draws no outlet while %s has never answered, and asks again", async (read) => {
  changeDevice("pdu-1", { widgets: [detailsTab(outletControls)] });
  const mend = service.refuse(read);
  const { user } = openApp("/customers/harbour/pier-7/device/pdu-1/details");
  await screen.findByText("The outlets could not be read.");
  // Without a status each outlet would count as off, so a card drawn too early would say "OFF"
  // about an outlet that may be on.
  expect(screen.queryByText("OFF")).toBeNull();

  mend();
  await user.click(screen.getByText("Reload"));
  await screen.findByText("3.5A | 420W");
});

it("bars the outlets of a unit that has gone, whatever its last status said", async () => {
  await openOutlets();
  // The status reads may still say "connected". The device's own lost connection has to win over
  // them, as overlayReads arranges.
  changeDevice("pdu-1", { connectionState: "STATE4" });
  await passTime(POLL_MS);
  await waitFor(() => expect(pump()).toBeDisabled());

  fireEvent.click(screen.getByText("Reset All Outlets").parentElement as HTMLElement);
  expect(screen.getByText("3 Pump")).toBeVisible();
});

it("opens a card on a phone, where a tripped outlet explains itself and can be turned on", async () => {
  // Index 6 is outlet 7, the heater.
  outletsOf(service.world, "ups-1")[6].isOcpTriggered = true;
  const { user } = await openOutlets("ups-1", true);
  sessionStorage.setItem("OVER_CURRENT_HELP_URL", "https://help.velmora.example/over-current");
  // On a phone the trip stays hidden until the outlet's card is opened.
  expect(card("3 Pump").getByText("420W")).toBeVisible();
  expect(screen.queryByText("OCP TRIGGERED")).toBeNull();

  await user.click(screen.getByText("7 Heater"));
  expect(screen.getByText("OCP TRIGGERED")).toBeVisible();
  expect(screen.getByText("Learn More")).toBeVisible();
  // Turning a tripped outlet on again needs no confirmation; its readings return with the status.
  await user.click(screen.getByLabelText("Heater"));
  await card("7 Heater").findByText("8.3A | 1900W");
});
