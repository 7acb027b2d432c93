/*
 * Drives firmware updates through the rendered access point screen against a simulated service,
 * with time under the tests' control. The first test takes several devices from the bulk trigger
 * to the end of polling. The second updates one device from its card, where the release notes
 * cannot be read and the first attempt is refused.
 */
import { screen, waitFor } from "@testing-library/react";
import { expect, it } from "vitest";
import { answerDialog, card, openAccessPoints } from "~test/accessPoints";
import { press } from "~test/buttons";
import { setFlags } from "~test/flags";
import { columnTexts } from "~test/grid";
import { controlTime, passTime } from "~test/render";
import { changeDevice, service } from "~test/service";

it("updates in bulk, with release notes once a model, and follows the update to its end", async () => {
  controlTime();
  changeDevice("annex-attic", { hasFirmwareUpdate: true, model: "TN-630-AP" });
  const { user } = await openAccessPoints("annex");
  await user.click(await screen.findByTestId("bulk-firmware-update-trigger"));
  // Three devices are listed below but only two cards appear, because devices of the same model
  // share their notes.
  expect(await screen.findAllByText("Release Notes")).toHaveLength(2);
  expect(columnTexts("name", screen.getByRole("dialog"))).toEqual(["Attic AP", "Hall AP", "Landing AP"]);
  await answerDialog(user, "Apply updates");
  await screen.findByText("Devices are updating");
  await card("Hall AP").findByText("Update queued");
  expect(screen.getByTestId("bulk-firmware-update-trigger")).toBeDisabled();
  expect(screen.queryByTestId("firmware-update-trigger")).toBeNull();

  // The list is polled every 20 seconds while an update is under way, so 41 seconds leave room for
  // two polls.
  await passTime(41_000);
  await waitFor(() => expect(screen.queryByText("Firmware update required")).toBeNull());
  // Counted after the update has ended: another 41 seconds must add no read, which shows that
  // polling has stopped.
  const reads = service.requests("GET /v1/wifi/firmware").length;
  await passTime(41_000);
  expect(service.requests("GET /v1/wifi/firmware")).toHaveLength(reads);
});

it("updates a Wi-Fi 7 model from its card, without release notes and after a failure", async () => {
  controlTime();
  setFlags({ wifiManagementTarnelWifi6And7: false });
  for (const deviceId of ["hotel-ballroom", "hotel-garden"]) changeDevice(deviceId, { hasFirmwareUpdate: true });
  service.refuse("GET /v1/firmware", 404);
  const mend = service.refuse("POST /v1/wifi/firmware");
  const { user } = await openAccessPoints("hotel");
  expect(screen.queryByTestId("bulk-firmware-update-trigger")).toBeNull();
  await user.click(card("Garden AP").getByTestId("firmware-update-trigger"));
  await press(user, "Apply updates");
  await screen.findByText("Device failed to update");
  expect(screen.queryByText("Release Notes")).toBeNull();

  // For this family the list is skipped until an update has been seen, and the refused attempt did
  // not start one.
  expect(service.requests("GET /v1/wifi/firmware")).toEqual([]);

  // Lifts the refusal of the POST only. The dialog is still open after the failure, so the same
  // button is pressed again.
  mend();
  await answerDialog(user, "Apply updates");
  expect(await card("Garden AP").findByText("Update queued")).toBeVisible();
  await waitFor(() => expect(service.requests("GET /v1/wifi/firmware")).not.toEqual([]));
  await passTime(41_000);
  await waitFor(() => expect(card("Garden AP").queryByText("Firmware update required")).toBeNull());
});
