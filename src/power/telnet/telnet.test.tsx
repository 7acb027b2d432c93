/*
 * Drives the telnet switch on a unit's configure page against a simulated service. The tests
 * prepare the service or the device, open the page with `openUnit`, and compare what the screen
 * shows with the service's own record or with the requests it received. What they hold fast is
 * that the switch follows what the unit has taken, and not merely what was clicked.
 */
import { screen, waitFor } from "@testing-library/react";
import { expect, it, vi } from "vitest";
import { telnetOf } from "~service/power/telnet.routes";
import { openUnit } from "~test/powerUnits";
import { passTime } from "~test/render";
import { changeDevice, service } from "~test/service";
import { loadTabAnew } from "~test/tabs";
import { storedTelnet } from "./telnet.slice";

const READ = "GET /v1/voltaro/telnet";
const WARNING = /^Device will reboot to apply the new settings/;

const toggle = () => screen.getByLabelText("Telnet Control");

it("keeps the switch where it is until the unit has taken the change", async () => {
  // The returned function ends the refusal, so the second click below meets a service that accepts
  // the same write.
  const mend = service.refuse("PUT /v1/voltaro/telnet");
  const { user } = await openUnit("pdu-1/configure", WARNING);
  await user.click(await screen.findByLabelText("Telnet Control"));
  await screen.findByText("Unable to change Telnet settings.");
  expect(toggle()).not.toBeChecked();
  mend();
  await user.click(toggle());
  await screen.findByText("Changes applied successfully");
  await waitFor(() => expect(toggle()).toBeChecked());
  expect(telnetOf(service.world, "pdu-1").unencryptedApi).toBe(true);

  // It restarts with it.
  await passTime(20_000);
  // The switch is locked while the unit restarts, but goes on showing the last known setting and
  // doesn't fall back to off.
  await waitFor(() => expect(toggle()).toBeDisabled());
  expect(toggle()).toBeChecked();
});

it("goes by the unit when the page is loaded anew before it is known whether the last change was taken", async () => {
  const { user } = await openUnit("pdu-1/configure", WARNING);
  service.pace.reportSeconds = 20;
  await user.click(await screen.findByLabelText("Telnet Control"));
  await waitFor(() => expect(toggle()).toBeChecked());
  await vi.dynamicImportSettled();
  // The service carries out the write, but its answer never arrives, so the page can't learn the
  // outcome.
  service.intercept("PUT /v1/voltaro/telnet", async (_request, pass) => {
    await pass();
    return new Promise(() => {});
  });
  await user.click(toggle());
  // The reload has to come after the service has taken the write, or the old value would be the
  // right one.
  await waitFor(() => expect(telnetOf(service.world, "pdu-1").unencryptedApi).toBe(false));
  loadTabAnew();
  expect((await storedTelnet("pdu-1").read()).unencryptedApi).toBe(false);
});

it("asks nothing of a unit that is away, and turns the dismissed warning into a tooltip for good", async () => {
  changeDevice("pdu-1", { connectionState: "STATE3" });
  const { user } = await openUnit("pdu-1/configure", WARNING);
  expect(screen.getByText(WARNING).closest("[role]")).toHaveAttribute("role", "note");
  expect(toggle()).toBeDisabled();
  await user.click(screen.getByLabelText("close"));
  expect(screen.queryByLabelText("close")).toBeNull();
  await user.hover(screen.getByLabelText("More information"));
  expect(await screen.findByRole("tooltip")).toHaveTextContent(WARNING);
  expect(localStorage.getItem("VOLTARO_TELNET_ALERT_DISMISSED")).toBe("true");
  expect(service.requests(READ)).toEqual([]);
});

it("offers no switching when the record lacks the setting", async () => {
  // With `unencryptedApi` undefined the setting is neither on nor off, so there is nothing to
  // switch from.
  service.answer(READ, { deviceId: "pdu-1" });
  await openUnit("pdu-1/configure", WARNING);
  expect(await screen.findByLabelText("Telnet Control")).toBeDisabled();
});
