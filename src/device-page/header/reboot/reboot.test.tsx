/*
 * Tests the reboot from the device header and from a list row against the test service. The tests
 * check which path reaches each kind of device, what the user sees after success, a refusal or a
 * lost answer, and when the list is told. `posts` collects the orders that went out, so a test can
 * also prove that none did.
 */
import { screen, waitFor } from "@testing-library/react";
import { expect, it, vi } from "vitest";
import { DeviceListContext } from "~/devices/list/DeviceListContext";
import { DialogProvider } from "~/ui/dialogs/DialogProvider";
import { activitiesOf } from "~service/devices/activities";
import type { Device } from "~service/world";
import { openDeviceHeader } from "~test/deviceHeader";
import { controlTime, passTime, renderInApp } from "~test/render";
import { service } from "~test/service";
import { DEVICE_POLL_MS } from "../../record/deviceQueryOptions";
import { useRebootDeviceDialog } from "./useRebootDeviceDialog";

const DISCONNECTED = "Device is disconnected from Velmora";
const posts = () => service.requests().filter(({ method, path }) => method === "POST" && path.startsWith("/v1/"));

// A row holds a device, the fields changed on it and the expected path. The access point appears
// twice: its `rebootAction` "/v1/wap/reboot" doesn't contain "ORB", so `sendReboot` passes over
// the Wi-Fi controller and uses the general reset.
it.each<[string, Partial<Device>, string]>([
  ["lighting-bridge-1", {}, "/v1/lutron/rebootdevice"],
  ["video-receiver-1", {}, "/v1/castline/unit/reboot"],
  ["managed-access-point-1", {}, "/v1/orb/reboot"],
  ["managed-access-point-1", { rebootAction: "/v1/wap/reboot" }, "/v1/devices/reset"],
  ["discovered-1", {}, "/v1/hub/rebootdevice"],
])("reaches %s with %j through %s", async (deviceId, fields, path) => {
  const { press } = await openDeviceHeader(deviceId, fields);
  await press("reboot device");
  await press("Confirm");
  await screen.findByText("Device reboot signal was sent");
  // Compares the whole list, so an additional order by another way would fail the test too.
  expect(posts().map((request) => request.path)).toEqual([path]);
  expect(service.world.devices.get(deviceId)?.connectionState).toBe("STATE4");
});

it("sends no other order while nobody can tell which controller reaches an access point", async () => {
  // With this read refused the controller stays unknown. Falling back to the general reset would
  // show up as a POST below.
  service.refuse("GET /v1/orb/waps");
  const { press } = await openDeviceHeader("managed-access-point-1");
  await press("reboot device");
  await press("Confirm");
  await screen.findByText("Device couldn't be rebooted, please try again.");
  expect(posts()).toEqual([]);
});

it("shows the device as gone at once, takes no second order, and sees it come back", async () => {
  // Time is taken over before the header opens, so that `passTime` can drive the waits below.
  controlTime();
  const { press } = await openDeviceHeader("switch-1");
  await press("reboot device");
  await press("Confirm");
  await screen.findByText(DISCONNECTED);
  await passTime(1000);
  // The device is shown as disconnected by now, so `handleRebootDevice` returns before it opens
  // the question.
  await press("reboot device");
  await passTime(1000);
  expect(screen.queryByText("Reboot Device?")).toBeNull();

  // Two intervals, so that at least one whole poll falls within the wait.
  await passTime(2 * DEVICE_POLL_MS);
  await waitFor(() => expect(screen.queryByText(DISCONNECTED)).toBeNull());
  // The newest activity comes first: the device was rebooted, then connected.
  expect(activitiesOf(service.world, "switch-1").map(({ display }) => display)).toEqual(["Device connected", "Device rebooted"]);
});

it("shows the device as connected again when the order is refused", async () => {
  service.refuse("POST /v1/devices/reset");
  const { press } = await openDeviceHeader("switch-1");
  await press("reboot device");
  await press("Confirm");
  await screen.findByText("Device couldn't be rebooted, please try again.");
  // The reset marks the device as disconnected before its answer arrives, and the refusal has to
  // take that back.
  expect(screen.queryByText(DISCONNECTED)).toBeNull();
});

it("says that the device may be restarting when there was no answer", async () => {
  service.loseAnswer("POST /v1/devices/reset");
  const { press } = await openDeviceHeader("switch-1");
  await press("reboot device");
  await press("Confirm");
  await screen.findByText(/There was no answer: it may be under way already/);
});

/**
 * The button sits inside a row that opens on click, which shows whether the button's click travels
 * up to the row.
 */
function Row({ openRow }: { openRow: () => void }) {
  const reboot = useRebootDeviceDialog();
  return (
    <table>
      <tbody>
        <tr onClick={openRow}>
          <td>
            <input
              type="button"
              value="Reboot"
              onClick={(click) => reboot(click, { deviceId: "lighting-bridge-1", class: "LUTRON", name: "Bridge" })}
            />
          </td>
        </tr>
      </tbody>
    </table>
  );
}

it("resets a lighting device from a list, without opening its row, and tells the list 5 s later", async () => {
  controlTime();
  const [onRebootDevice, openRow] = [vi.fn(), vi.fn()];
  const { user } = renderInApp(
    <DialogProvider>
      <DeviceListContext value={{ onRebootDevice }}>
        <Row openRow={openRow} />
      </DeviceListContext>
    </DialogProvider>,
  );
  await user.click(await screen.findByRole("button", { name: "Reboot" }));
  await user.click(await screen.findByRole("button", { name: "Confirm" }));
  await screen.findByText("Device reboot signal was sent.");
  // `sendReboot` has no case for the lighting class, so the list reaches this bridge by the
  // general reset, while the header sends the same device to /v1/lutron/rebootdevice.
  expect(posts()).toMatchObject([{ path: "/v1/devices/reset", body: { deviceId: "lighting-bridge-1" } }]);
  // The order has been accepted, but the list must not hear of it before the delay is over.
  expect(onRebootDevice).not.toHaveBeenCalled();
  await passTime(5000);
  expect(onRebootDevice).toHaveBeenCalledExactlyOnceWith("lighting-bridge-1");
  expect(openRow).not.toHaveBeenCalled();
});
