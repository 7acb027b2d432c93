/*
 * Drives the outlet tiles through the whole app against a simulated service, with time under the
 * test's control. openTiles gives pdu-1 the controls widget, opens its details page and waits for
 * the pump; the cases then click, let time pass and look at the tile. What is changed in the
 * service before openTiles is there for the first read, while a later change shows only after
 * another read.
 */
import { fireEvent, screen, waitFor, within } from "@testing-library/react";
import { expect, it } from "vitest";
import { outletsOf } from "~service/power/outlets";
import { detailsTab, outletControls } from "~service/widgetNodes";
import { setFlags } from "~test/flags";
import { openApp } from "~test/openApp";
import { controlTime, passTime } from "~test/render";
import { changeDevice, service } from "~test/service";

const TURN_OFF = "POST /v1/voltaro/outletoff";
const RESET_ALL = "POST /v1/voltaro/resetalloutlets";

/**
 * Labels join number and name, and the queries stay inside that one tile.
 */
const tile = (label = "3 Pump") => within(screen.getByLabelText(label));
const pump = () => tile().getByLabelText("Pump");
/**
 * Outlet 3 sits at index 2. This is the service's own object, so writing to it changes what later
 * reads report.
 */
const pumpOutlet = () => outletsOf(service.world, "pdu-1")[2];

/**
 * Leaving `actions` undefined keeps the widget's addresses, while an empty object gives a widget
 * that has none.
 */
async function openTiles({ actions = outletControls.actions as object, phone = false } = {}) {
  // Comes before openApp, so that timers started by the app already run on the controlled clock.
  controlTime();
  setFlags({ newDeviceDetails: false });
  changeDevice("pdu-1", { widgets: [detailsTab({ ...outletControls, actions: { ...actions } })] });
  const { user } = openApp("/customers/harbour/pier-7/device/pdu-1/details", { phone });
  await screen.findByText("Pump");
  const confirm = async () => user.click(await screen.findByText("Confirm"));
  return { user, confirm };
}

it("turns an outlet off after asking and on without, at the widget's addresses", async () => {
  const { user, confirm } = await openTiles();
  expect(screen.getByLabelText("3 Pump")).toHaveTextContent("3.5A | 420W");
  expect(screen.getByLabelText("Router")).toBeDisabled();
  await user.click(pump());
  expect(tile().getByText("Turn Off “Pump”?")).toBeVisible();
  await confirm();
  await tile().findByText("OFF");
  // One outlet that is off is enough to disable Reset All.
  expect(screen.getByText("Reset All Outlets")).toBeDisabled();

  // The tile stays busy until the status has been read after the command, so the next click has to
  // wait for that.
  await waitFor(() => expect(tile().queryByLabelText("Working")).toBeNull());
  // No confirm follows, because turning on asks nothing.
  await user.click(pump());
  await waitFor(() => expect(pump()).toBeChecked());
  expect(service.bodies("POST /v1/voltaro/outleton")).toEqual([{ deviceId: "pdu-1", outlet: 3 }]);
});

const generic = 'An unexpected error occurred while attempting to turn "Pump" off. Please try again in a few moments.';

// Each row gives the case, its preparation, the widget's actions, the expected message, and
// whether the pump still shows as on afterwards. Only the unanswered command counts as done, so
// only there does the tile show off.
it.each<[string, () => unknown, object | undefined, string | RegExp, boolean]>([
  ["is refused", () => service.refuse(TURN_OFF), undefined, generic, true],
  ["is barred by the mode", () => service.refuse(TURN_OFF, 409, "", { code: 2004 }), undefined, /^Unable to turn off outlet 3\./, true],
  ["has no address", () => {}, {}, generic, true],
  ["is never answered", () => service.disconnect(TURN_OFF), undefined, "The command was sent.", false],
])("tells of a command that %s", async (_, prepare, actions, message, isShownOn) => {
  prepare();
  const { user, confirm } = await openTiles({ actions });
  await user.click(pump());
  await confirm();
  await screen.findByText(message);
  await waitFor(() => expect(tile().queryByLabelText("Working")).toBeNull());
  expect(pump()).toHaveProperty("checked", isShownOn);
});

it("shows an outlet as on again when an unanswered command has not switched it off", async () => {
  service.disconnect(TURN_OFF);
  const { user, confirm } = await openTiles();
  await user.click(pump());
  await confirm();
  await tile().findByText("OFF");
  // The outlet never went off, so the tile's claim differs from the report. useShownOn drops such
  // a claim after one poll interval.
  await passTime(15_000);
  await waitFor(() => expect(pump()).toBeChecked());
});

it("keeps a reset outlet busy for its power-on delay, and drops the question when its protection trips", async () => {
  pumpOutlet().config.powerOnDelay = 5;
  const { user, confirm } = await openTiles();
  await user.click(tile().getByLabelText("Reset"));
  await confirm();
  await tile().findByText("OFF");
  expect(tile().getByLabelText("Working")).toBeVisible();
  // Seven seconds cover both waits: the 5 s power-on delay that keeps the tile busy, and the
  // status refresh 7000 ms after the reset.
  await passTime(7000);
  await waitFor(() => expect(pump()).toBeChecked());
  expect(tile().queryByLabelText("Working")).toBeNull();

  await user.click(tile().getByLabelText("Reset"));
  // Set while the question is open, so the trip reaches the tile with a later status read.
  pumpOutlet().isOcpTriggered = true;
  await passTime(15_000);
  await tile().findByText("OCP TRIGGERED");
  expect(screen.queryByText("Reset “Pump”?")).toBeNull();
  // A tripped outlet shows as off whatever its status says, but it can still be switched, which is
  // how it is turned on again.
  expect(pump()).not.toBeChecked();
  expect(pump()).toBeEnabled();
});

it("resets nothing on a double click, whose second half lands on Confirm", async () => {
  const { user } = await openTiles();
  await user.click(tile().getByLabelText("Reset"));
  // A `detail` of 2 marks the second click of a double click. The question must survive it, since
  // nobody has had time to read it.
  fireEvent.click(screen.getByText("Confirm"), { detail: 2 });
  expect(tile().getByText("Reset “Pump”?")).toBeVisible();
});

it("marks each outlet busy for its own delay after Reset All, and none when that fails", async () => {
  pumpOutlet().config.powerOnDelay = 30;
  // Refuses Reset All until `accept` is called.
  const accept = service.refuse(RESET_ALL);
  const { user, confirm } = await openTiles();
  await user.click(screen.getByText("Reset All Outlets"));
  await confirm();
  await screen.findByText(/attempting to reset the outlets\./);
  await waitFor(() => expect(screen.queryByLabelText("Working")).toBeNull());

  accept();
  // The failed attempt started a 30 s timer for the pump, and 25 s of it are used up before the
  // second attempt begins.
  await passTime(25_000);
  await user.click(screen.getByText("Reset All Outlets"));
  await confirm();
  await tile().findByText("OFF");
  // The first attempt's timer has run out by now, 35 s after its start. The pump must still be
  // busy, as its new mark is only 10 s old. getByLabelText also fails on a second match, so the
  // other outlets must be free again.
  await passTime(10_000);
  expect(screen.getByLabelText("3 Pump")).toContainElement(screen.getByLabelText("Working"));
  // This completes the 30 s of the second attempt.
  await passTime(20_000);
  expect(screen.queryByLabelText("Working")).toBeNull();
});

it("floats one control card at a time on a phone", async () => {
  const { user } = await openTiles({ phone: true });
  const openCards = () => [...document.querySelectorAll("form[aria-label]")].map((card) => card.getAttribute("aria-label"));
  await user.click(screen.getByText("Pump"));
  await user.click(screen.getByText("Amplifier"));
  expect(openCards()).toEqual(["4 Amplifier"]);
  // A second tap on the open outlet closes its card.
  await user.click(tile("4 Amplifier").getByText("Amplifier"));
  expect(openCards()).toEqual([]);

  await user.click(screen.getByText("Pump"));
  // Using the switch inside the card must leave the card open.
  await user.click(pump());
  expect(openCards()).toEqual(["3 Pump"]);
  // Turning a phone resizes the window, and that closes the card.
  fireEvent(window, new Event("resize"));
  expect(openCards()).toEqual([]);
});
