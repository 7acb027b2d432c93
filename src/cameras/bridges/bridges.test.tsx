/*
 * Drives a bridge's details and configure screens against a simulated service, and checks both the
 * messages on screen and what was written. The slot tests start with cameras in slots 0 and 2,
 * which leaves 1 and 3 to fill. Several tests change, slow down, refuse or hold the service
 * midway, to show how the screens cope with answers that are late or have gone stale.
 */
import { screen, within } from "@testing-library/react";
import { expect, it } from "vitest";
import { bridgeOf } from "~service/cameras/bridge.routes";
import { expectBodies, openCamera } from "~test/cameras";
import { findRow, PIT } from "~test/recorders";
import { changeDevice, service } from "~test/service";

const deviceId = "older-bridge";
const BRIDGE = `${PIT}/${deviceId}`;
const WRITE = "POST /v1/oculinbridge/linkedcamera";

/**
 * The bridge is looked up in the simulated world on each call, so a check after a write sees the
 * slots as they are then.
 */
const storedBridge = () => bridgeOf(service.world, deviceId);
async function checkboxOf(name: string) {
  // When several drivers share the name, the first match is taken. The checkbox is then found
  // through the table row around that text.
  const [cell] = await screen.findAllByText(`${name} driver`);
  return within(cell.closest("[role=row]") as HTMLElement).getByRole("checkbox");
}

it("fills the slots that are free by now, in the order of the selection, and frees one", async () => {
  const { user } = openCamera(`${BRIDGE}/details`);
  await user.click(await checkboxOf("Ramp"));
  await user.click(await checkboxOf("Office"));
  // Another camera takes slot 1 after the page has read the list. Only slot 3 is left, so Ramp as
  // the first one selected gets it, and Office finds no channel.
  storedBridge().slots[1] = "pit-scale";
  await user.click(screen.getByText("Assign"));
  await screen.findByText("Unable to assign Office driver, no free channels");
  await screen.findByText("Successfully assigned Ramp driver");
  expect(storedBridge().slots).toEqual(["pit-gate", "pit-scale", "pit-crusher", "pit-ramp"]);

  await user.click((await findRow("Linked Cameras", 3)).getByRole("checkbox"));
  await user.click(screen.getByText("Unassign"));
  await screen.findByText("Successfully unassigned Crusher driver");
  expect(service.bodies(WRITE).at(-1)).toEqual({
    deviceId,
    index: 2,
    linkedCameraName: "",
    linkedCameraDriverId: 0,
    linkedCameraDeviceId: "",
  });
});

it("a second camera leaves the first one in its slot, which the bridge doesn't tell of yet", async () => {
  // The service's reports lag behind, so Office can only avoid slot 1 if the cached list already
  // shows Ramp there. Ramp takes 1 and Office 3.
  service.pace.reportSeconds = 20;
  const { user } = openCamera(`${BRIDGE}/details`);
  for (const [name, count] of [
    ["Ramp", 3],
    ["Office", 4],
  ]) {
    await user.click(await checkboxOf(String(name)));
    await user.click(screen.getByText("Assign"));
    await screen.findByText(`Linked Cameras (${count}/4)`);
  }
  expect(storedBridge().slots).toEqual(["pit-gate", "pit-ramp", "pit-crusher", "pit-office"]);
});

it("assigns only the chosen one of two cameras whose drivers share a name", async () => {
  // Now two unlinked cameras are called Ramp. A choice kept by name would send two writes, so the
  // count of one shows that the cameras are told apart.
  changeDevice("pit-office", { name: "Ramp" });
  const { user } = openCamera(`${BRIDGE}/details`);
  await user.click(await checkboxOf("Ramp"));
  await user.click(screen.getByText("Assign"));
  await screen.findByText("Successfully assigned Ramp driver");
  expect(service.bodies(WRITE)).toHaveLength(1);
});

it("assigns nothing while the slots can't be read", async () => {
  // The slots are read again before assigning, and with that read refused no write may go out,
  // since it could replace a linked camera.
  service.refuse("GET /v1/oculinbridge/linkedcameras");
  const { user } = openCamera(`${BRIDGE}/details`);
  await user.click(await checkboxOf("Ramp"));
  await user.click(screen.getByText("Assign"));
  await screen.findByText("Unable to assign Ramp driver");
  expect(service.bodies(WRITE)).toEqual([]);
});

it.each([
  ["R70", "camera-3/areas-of-interest"],
  ["R60", "areas-of-interest/3"],
])("an %s bridge's operating cameras lead to %s", async (platform, page) => {
  changeDevice(deviceId, { platform });
  // With this state the Gate camera gets no link. Crusher sits in slot 2, and both forms of the
  // address count from one, hence the 3.
  changeDevice("pit-gate", { connectionState: "STATE4" });
  openCamera(`${BRIDGE}/details`);
  expect(await screen.findByText("Crusher driver")).toHaveAttribute("href", `#${BRIDGE}/${page}`);
  expect(screen.getByText("Gate driver")).not.toHaveAttribute("href");
});

it("keeps both of two quick changes of the detection", async () => {
  // The first write is held open so that the second change is made while it is under way. The
  // second body must still carry `personDetection: false`, or the later write would undo the
  // earlier one.
  const release = service.hold("PUT /v1/oculinbridge/detectionconfig");
  const { user } = openCamera(`${BRIDGE}/configure`);
  await user.click(await screen.findByRole("switch", { name: "Person Detection", checked: true }));
  await user.click(screen.getByLabelText("Vehicle Detection"));
  expect(screen.getByLabelText("Vehicle Detection")).toBeChecked();
  release();
  await expectBodies(
    "PUT /v1/oculinbridge/detectionconfig",
    { deviceId, personDetection: false, vehicleDetection: false },
    { deviceId, personDetection: false, vehicleDetection: true },
  );
});

it("cannot give a camera a second slot while the list still shows it", async () => {
  const { user } = openCamera(`${BRIDGE}/details`);
  await user.click(await checkboxOf("Ramp"));
  // The list of unlinked cameras is held back once the write has invalidated it. Ramp's slot is
  // already counted by then, yet Assign has to stay disabled.
  service.hold("GET /v1/oculinbridge/unlinkedcameras");
  await user.click(screen.getByText("Assign"));
  await screen.findByText("Linked Cameras (3/4)");
  expect(screen.getByText("Assign")).toBeDisabled();
});
