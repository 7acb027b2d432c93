/*
 * Walks a factory reset through three places that offer it: the card in a device's header, the
 * device's configure page and the lighting card. The simulated service is the shared state: a test
 * first puts a setting into its world that differs from the factory's, then drives the dialogs,
 * and finally reads the recorded requests, the world or the screen. Where the later reading of the
 * device matters, controlTime is called before the page opens and passTime moves the clock on.
 */
import { screen, waitFor } from "@testing-library/react";
import { describe, expect, it } from "vitest";
import { DialogProvider } from "~/ui/dialogs/DialogProvider";
import { timeZoneOf } from "~service/devices/timeSettings.routes";
import { schedulesOf } from "~service/power/schedules.routes";
import { detailsTab, maintenance } from "~service/widgetNodes";
import { openDeviceHeader } from "~test/deviceHeader";
import { openDevicePage } from "~test/devicePage";
import { setFlags } from "~test/flags";
import { controlTime, currentPath, passTime, renderInApp } from "~test/render";
import { service } from "~test/service";
import LightingGeneralSettingsWidget from "./WIDGET_TIRELLE_FACTORY_RESET";

const ROUTE = "POST /v1/devices/factoryreset";

describe("a device's card", () => {
  // A second card with plain content. Once its title is on the screen the tab has been drawn, so a
  // missing reset card really is missing.
  const widgets = [detailsTab(maintenance, { type: "KEY_VALUE_CARD", title: "Beside it", content: { a: 1 } })];

  // Goes through the whole dialog and stops right after the confirmation. RESET is typed at the
  // keyboard and not into a named field, so it arrives only if the dialog has put the focus in its
  // field.
  async function reset(deviceId: string) {
    controlTime();
    const page = await openDeviceHeader(deviceId, { widgets });
    await page.press("Reset");
    await page.press("Yes, Continue");
    await page.user.keyboard("RESET{Enter}");
    return page;
  }

  it("resets the device's settings and reads it again 5 s later", async () => {
    // Stored beforehand so that the later not.toBe proves that the reset changed the world and not
    // just the screen.
    Object.assign(timeZoneOf(service.world, "switch-1"), { name: "Pacific/Honolulu" });
    await reset("switch-1");
    await screen.findByText("Reset requested");
    expect(service.requests(ROUTE)).toMatchObject([{ body: { deviceId: "switch-1" } }]);
    expect(timeZoneOf(service.world, "switch-1").name).not.toBe("Pacific/Honolulu");
    // The page still shows the old record until this time has passed; the disconnected state comes
    // from the reading that follows.
    await passTime(5000);
    await screen.findByText("Device is disconnected from Velmora");
    await waitFor(() => expect(screen.getByText("Reset")).toBeDisabled());
  });

  it("leaves a camera's page for the device list", async () => {
    await reset("camera-1");
    await screen.findByText("Reset requested");
    await passTime(5000);
    await waitFor(() => expect(currentPath()).toBe("/customers/harbour/pier-7/devices"));
  });

  it("can be tried again after a failure", async () => {
    // Refused before the page opens, since reset() already sends the request.
    service.refuse(ROUTE);
    await reset("switch-1");
    await screen.findByText("There was an error while requesting the reset. Please try again.");
    expect(screen.getByText("Reset")).toBeEnabled();
  });

  it("is hidden for a camera without the flag", async () => {
    setFlags({ r70CameraFactoryReset: false });
    // Imported ahead of the page, so the card's absence is not just a module that is still
    // loading. queryByText looks only once, which is why the card beside it is awaited first.
    await import("./WIDGET_FACTORY_RESET");
    await openDeviceHeader("camera-1", { widgets });
    await screen.findByText("Beside it");
    expect(screen.queryByText("Reset to Factory Default Settings")).toBeNull();
  });
});

it("a reset device shows its factory settings once it is back", async () => {
  controlTime();
  // Switched on before the page reads it. The toggle must be seen checked first, otherwise its
  // unchecked state at the end would prove nothing.
  schedulesOf(service.world, "pdu-1").schedules[1].enabled = true;
  const { user } = openDevicePage("pdu-1/configure");
  expect(await screen.findByLabelText("Quiet nights")).toBeChecked();
  await user.click(screen.getByText("Reset"));
  await user.click(await screen.findByText("Yes, Continue"));
  await user.keyboard("RESET{Enter}");
  await screen.findByText("Reset requested");
  // 35 s in all, passed in three awaited steps and not one jump, so that what one step sets off
  // can settle before the next begins.
  for (const seconds of [5, 15, 15]) await passTime(seconds * 1000);
  await waitFor(() => expect(screen.getByLabelText("Quiet nights")).not.toBeChecked());
});

// The last column counts the requests that reach the service. A device whose id begins with
// tirelle-mock reports success with 0 requests, a widget without an address fails with 0, and the
// offline switch fails with 1 because there the refusal comes from the service. The address is
// accepted under "run" as well as under "set".
it.each([
  ["tirelle-mock-1", { run: "/v1/devices/factoryreset" }, "Reset to factory settings.", 0],
  ["lighting-bridge-1", { run: "/v1/devices/factoryreset" }, "Reset to factory settings.", 1],
  ["offline-switch", { set: "/v1/devices/factoryreset" }, "Error resetting factory settings: The device is not connected.", 1],
  ["tirelle-mock-1", {}, "Unable to reset factory settings. Please try again.", 0],
])("the lighting card of %s with actions %j says %s", async (deviceId, actions, text, requestCount) => {
  const { user } = renderInApp(
    <DialogProvider>
      <LightingGeneralSettingsWidget deviceId={deviceId} widgetData={{ actions }} />
    </DialogProvider>,
  );
  await user.click(await screen.findByText("Restore Factory Settings"));
  await user.click(await screen.findByText(/Yes, Continue/i));
  await user.type(await screen.findByRole("textbox"), "RESET");
  await user.click(screen.getByText("Reset Device"));
  await screen.findByText(text);
  expect(service.requests(ROUTE)).toHaveLength(requestCount);
});
