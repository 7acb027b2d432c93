/*
 * Checks the header of a device: renaming it in place, going back, and the line that sums up its
 * health. Renaming is followed through the field, the list held in the store and the world of the
 * simulated service, since all of them must end with the same name. The health line is tested
 * directly as a function on plain findings, and then through the header for the findings that have
 * to be read from the service first.
 */
import { screen, waitFor } from "@testing-library/react";
import { describe, expect, it } from "vitest";
import { selectDeviceItems } from "~/services/devices/useLocationDevices";
import { getDevicesV1 } from "~/services/slices/devices.slice";
import { store } from "~/services/store";
import { openDeviceHeader } from "~test/deviceHeader";
import { currentPath } from "~test/render";
import { service } from "~test/service";
import { type HealthFindings, healthLine } from "./healthLine";

describe("renaming", () => {
  it("checks the name as it is typed, and saves it", async () => {
    const { user, chooseFromMenu } = await openDeviceHeader("switch-1");
    await chooseFromMenu("Edit Name");
    const field = await screen.findByPlaceholderText("Device name");
    expect(field).toHaveValue("Rack switch");

    await user.clear(field);
    await screen.findByText("Device name cannot be empty");
    // The field is empty and still has the focus after clearing, so the pasted text is all it
    // holds.
    await user.paste("a/b");
    await screen.findByText("Some characters are not allowed");
    await user.clear(field);
    // One character too many: 32 are refused here, and the 31 left after the Backspace below are
    // sent and saved.
    await user.paste("x".repeat(32));
    await screen.findByText("Must be less then 31 characters");
    // Refuses the name with the service's own message, which the user must get to see. The
    // function it returns lifts the refusal, so the second Enter sends the same draft again and
    // succeeds.
    const accept = service.refuse("PUT /v1/devices", 409, "Another device has this name.");
    await user.keyboard("{Backspace}{Enter}");
    await screen.findByText("Another device has this name.");
    accept();
    await user.keyboard("{Enter}");

    await screen.findByText("Device name updated successfully.");
    expect(screen.getByTestId("Title")).toHaveTextContent("x".repeat(31));
    expect(service.world.devices.get("switch-1")?.name).toBe("x".repeat(31));
  });

  it("shows the new name in the list at once; a failure takes it back and keeps the draft", async () => {
    const { user } = await openDeviceHeader("spare-switch", {}, { state: { doEditName: true } });
    // Fills the list in the store before the renaming, because without a loaded row there would be
    // nothing to change at once.
    await store.dispatch(getDevicesV1.initiate({}));
    // Reads the store anew at each call, so that it shows the row before, during and after the
    // request.
    const row = () => selectDeviceItems({})(store.getState() as never)?.find((item) => item.deviceId === "spare-switch");
    let refuse = () => {};
    // The request stays unanswered until refuse is called. This makes the moment visible in which
    // the list already has the new name and the service has not yet agreed.
    service.intercept(
      "PUT /v1/devices",
      () =>
        new Promise((resolve) => {
          refuse = () => resolve(Response.json({}, { status: 500 }));
        }),
    );

    await user.type(screen.getByPlaceholderText("Device name"), " B{Enter}");
    // Both name fields of the row have to change together.
    await waitFor(() => expect(row()).toMatchObject({ name: "Spare switch B", deviceName: "Spare switch B" }));
    refuse();

    await screen.findByText("Unable to update device name, please try again.");
    // The list is back at the old name while the field keeps what was typed, so the user can try
    // again without typing it anew. Canceling then drops the draft, and the title shows the old
    // name.
    expect(row()?.name).toBe("Spare switch");
    expect(screen.getByPlaceholderText("Device name")).toHaveValue("Spare switch B");
    await user.click(screen.getByLabelText("Cancel"));
    expect(screen.getByTestId("Title")).toHaveTextContent(/^Spare switch$/);
  });
});

it("goes back to where the user came from, also from a protocol's tab", async () => {
  const { press } = await openDeviceHeader("discovered-1");
  // Opening this device leads on to its SNMP tab. Going back must leave the device altogether and
  // not stop at the address that led to the tab.
  await waitFor(() => expect(currentPath()).toMatch(/SNMP$/));
  await press("navigate back");
  await waitFor(() => expect(currentPath()).toBe("/start"));
});

describe("the health line", () => {
  // Each row gives findings, then the expected health and text; a row with findings alone expects
  // no line at all. Several rows hold two findings to fix which one is named: a lost connection
  // comes before over-current, and the battery comes before both a temperature alarm and the
  // undetected state. The last row shows the number of active alarms, 2, going into the text.
  it.each<[HealthFindings, string?, string?]>([
    [{ connectionState: "STATE1" }],
    [{ connectionState: "STATE3", overCurrent: true }, "Limited", "This device is disconnected from Velmora"],
    [{ connectionState: "STATE1", overCurrent: true }, "Limited", "This device is in Over Current Protection mode."],
    [{ connectionState: "STATE1", notifyPoe: true }, "Limited", "PoE power needs attention"],
    [{ connectionState: "STATE2" }, "Limited", "This device was not detected by the Velmora Pro Agent"],
    [{ connectionState: "STATE4" }, "Critical", "This device is not detected"],
    [{ connectionState: "STATE4", batteryNeedsAttention: true, tempSensorActiveAlarms: 1 }, "Critical", "Battery needs attention"],
    [{ tempSensorActiveAlarms: 2, doesSolvaneNeedAuthentication: true }, "Limited", "2 temperature actions have been activated"],
  ])("%j", (findings, health, text) => expect(healthLine(findings)).toEqual(health && { health, text }));

  it("reads a power unit's battery from its status", async () => {
    // The battery's health comes from a status request of its own and not from the device's
    // record, so the answer is set before the header opens.
    service.answer("GET /v1/voltaro/status", { batteryHealth: "bad" });
    await openDeviceHeader("ups-1");
    expect(await screen.findByText("Battery needs attention")).toBeVisible();
  });

  it("asks for a display's key while it is locked", async () => {
    await openDeviceHeader("display-1");
    expect(await screen.findByText("Enter authorization key")).toBeVisible();
  });
});
