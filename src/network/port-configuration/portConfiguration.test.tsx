/*
 * Drives the port configuration page through the app against a simulated service and checks what
 * that service holds or was sent after a save. The tests open the page for one device, change
 * fields by row id and label, and save with a helper that waits for the form to be ready. Some
 * change the service's data after the page has read it, to prove that a save leaves alone what the
 * user did not touch.
 */
import { fireEvent, screen, waitFor, within } from "@testing-library/react";
import { expect, it } from "vitest";
import { accessPointPortsOf } from "~service/network/accessPointPorts.routes";
import { poeSettingsOf } from "~service/network/switchPoe.routes";
import { switchPortsOf } from "~service/network/switchPorts";
import { setFlags } from "~test/flags";
import { gridRow } from "~test/grid";
import { openApp } from "~test/openApp";
import { currentPath } from "~test/render";
import { changeDevice, service } from "~test/service";

const field = (rowId: string, label: string | RegExp) => within(gridRow(rowId)).getByLabelText(label);
/**
 * Sets the whole value in one change event, for text fields and selects alike.
 */
const enter = (rowId: string, label: string | RegExp, value: string) => fireEvent.change(field(rowId, label), { target: { value } });
const saveButton = () => screen.getByText("Save").closest("button") as HTMLElement;

async function openPage(deviceId: string) {
  const { user } = openApp(`/customers/harbour/pier-7/device/${deviceId}/port-configuration`);
  await screen.findByText("Save");
  // The button may still be disabled while the form catches up, and a click would then do nothing.
  async function save() {
    await waitFor(() => expect(saveButton()).toBeEnabled());
    await user.click(saveButton());
  }
  async function confirmByTyping(word: string) {
    await user.click(await screen.findByText("Yes, Continue"));
    await user.type(screen.getByPlaceholderText(word), `${word}{Enter}`);
  }
  return { user, save, confirmByTyping };
}

it("saves a switch's names, links and PoE, and keeps what was changed of other ports meanwhile", async () => {
  // Half duplex is seeded so that the later step to 1G forces a switch to full.
  Object.assign(switchPortsOf(service.world, "switch-1")[1], { setSpeed: "100M", duplex: "HALF" });
  const { save } = await openPage("switch-1");
  // Row ids count through the full LAN list from 0, while the visible number restarts in each
  // section: `lan-8` is the first uplink.
  expect(within(gridRow("lan-8")).getByText("1")).toBeInTheDocument();

  // The # is outside the allowed symbols, so the label turns into the hint and the save is barred.
  enter("lan-8", /^Name/, "Up #1");
  await screen.findByLabelText(/allowed symbols/);
  await waitFor(() => expect(saveButton()).toBeDisabled());
  enter("lan-8", /^Name/, "Up 1_a.b");
  enter("lan-1", "Link Speed", "1G");
  await waitFor(() => expect(field("lan-1", "Duplex")).toBeDisabled());
  enter("lan-2", "PoE Allocation", "30W");
  // These edits come after the page has read its data, like those of another user. The form still
  // holds the older values and must not write them back.
  poeSettingsOf(service.world, "switch-1")[0].maxPowerAllocation = "DISABLED";
  Object.assign(switchPortsOf(service.world, "switch-1")[4], { name: "Gate", setSpeed: "100M" });
  await save();

  await screen.findByText("Settings saved");
  // Spreading the array into an object lets toMatchObject check chosen indexes; an array would
  // have to match in length.
  expect({ ...switchPortsOf(service.world, "switch-1") }).toMatchObject({
    1: { setSpeed: "1G", duplex: "FULL" },
    4: { name: "Gate", setSpeed: "100M" },
    8: { name: "Up 1_a.b" },
  });
  expect(
    poeSettingsOf(service.world, "switch-1")
      .map((port) => port.maxPowerAllocation)
      .slice(0, 3),
  ).toEqual(["DISABLED", "AUTO", "30W"]);
  await waitFor(() => expect(currentPath()).toMatch(/configure$/));
});

it("saves beside names that it would not take itself, and leaves them as they are", async () => {
  const ports = switchPortsOf(service.world, "switch-1");
  // Neither the apostrophe nor an empty name passes the pattern, yet both are stored names and so
  // must not block the save.
  ports[0].name = "Odile's tablet";
  ports[1].name = "";
  const { save } = await openPage("switch-1");
  enter("lan-2", /^Name/, "Stage");
  await save();
  await screen.findByText("Settings saved");
  expect(ports.slice(0, 3).map(({ name }) => name)).toEqual(["Odile's tablet", "", "Stage"]);
});

it("leaves a port in a mode that it doesn't know, and one that tells nothing, as they are", async () => {
  const ports = switchPortsOf(service.world, "switch-1");
  ports[2].duplex = "CROSSED";
  for (const field of ["name", "setSpeed", "duplex"] as const) delete ports[3][field];
  // The copy is taken once the odd values are in place and leaves out the first two ports, of
  // which `lan-0` is renamed below.
  const before = structuredClone(ports.slice(2));
  const { save } = await openPage("switch-1");
  expect(field("lan-2", "Duplex")).toHaveValue("CROSSED");
  enter("lan-0", /^Name/, "Stage");
  ports[3].setSpeed = "100M";
  await save();
  await screen.findByText("Settings saved");
  expect(ports.slice(2)).toEqual([before[0], { ...before[1], setSpeed: "100M" }, ...before.slice(2)]);
});

it("asks before it changes a WAN's speed", async () => {
  setFlags({ advancedWanSpeed: true });
  changeDevice("router-1", { platform: "R70" });
  const { user, save, confirmByTyping } = await openPage("router-1");
  expect(screen.getByText("LAN Ports")).toBeInTheDocument();
  enter("wan-0", "Link Speed", "100M");
  const question = within(await screen.findByRole("dialog"));
  // getByText throws when the name is missing, so this line is a check in itself.
  question.getByText("WAN 1");
  // A cancelled change must not reach the form, so `wan-0` is still sent as AUTO below.
  await user.click(question.getByText("Cancel"));
  enter("wan-1", "Link Speed", "1G");
  await confirmByTyping("CHANGE SPEED");
  await save();
  await screen.findByText("Settings saved");
  expect(service.bodies("PUT /v1/networking/portconfig")).toMatchObject([{ wanPorts: [{ setSpeed: "AUTO" }, { setSpeed: "1G" }] }]);
});

it("asks only before it disables an access point's port", async () => {
  const { save, confirmByTyping } = await openPage("access-point-1");
  // This speed raises no question and is applied at once; `Disable` in the next step does raise
  // one.
  enter("wap-0", "Link Speed", "100Mbps");
  enter("wap-1", "Link Speed", "Disable");
  await confirmByTyping("DISABLE");
  await save();
  await screen.findByText("Settings saved");
  expect(accessPointPortsOf(service.world, "access-point-1").map(({ speed }) => speed)).toEqual(["100Mbps", "Disable"]);
});

it("keeps what was typed after a failed save, which the older page follows with its cooldown", async () => {
  setFlags({ newDeviceDetails: false });
  service.refuse("PUT /v1/networking/portconfig");
  const { save } = await openPage("router-1");
  enter("lan-0", /^Name/, "Office");
  await save();
  await screen.findByText("Unable to save settings, please try again later");
  await screen.findByRole("timer");
  expect(JSON.parse(localStorage["cooldown-port-configuration-pier-7"])).toMatchObject({ cooldownTimeSeconds: 35 });
  expect(field("lan-0", /^Name/)).toHaveValue("Office");
});

it("offers no save until the ports have been read, and sends no PoE settings that were not", async () => {
  // `mend` lifts the refusal of the port read; the PoE read stays refused to the end.
  const mend = service.refuse("GET /v2/networking/portconfig");
  service.refuse("GET /v1/switch/poesettings");
  const { user, save } = await openPage("switch-1");
  expect(screen.getByText("Failed to fetch ports for this device")).toBeInTheDocument();
  expect(saveButton()).toBeDisabled();
  mend();
  await user.click(screen.getByText("Reload"));
  await screen.findByText("The PoE settings could not be read.");
  await save();
  await screen.findByText("Settings saved");
  expect(service.requests("PUT /v1/switch/poesettings")).toEqual([]);
});

it("keeps what was typed while the PoE settings are read again", async () => {
  const mend = service.refuse("GET /v1/switch/poesettings");
  const { user, save } = await openPage("switch-1");
  // Typed before the reload, to show that the arrival of the PoE values does not reset the other
  // fields.
  enter("lan-0", /^Name/, "Gate");
  mend();
  await user.click(screen.getByText("Reload"));
  await waitFor(() => expect(field("lan-1", "PoE Allocation")).toHaveValue("AUTO"));
  enter("lan-2", "PoE Allocation", "30W");
  await save();
  await screen.findByText("Settings saved");
  expect(switchPortsOf(service.world, "switch-1")[0].name).toBe("Gate");
  expect({ ...poeSettingsOf(service.world, "switch-1") }).toMatchObject({
    1: { maxPowerAllocation: "AUTO" },
    2: { maxPowerAllocation: "30W" },
  });
});
