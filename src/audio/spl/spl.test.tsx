/*
 * Runs the wall plate cards and the read rate page against a simulated service, from opening the
 * device page to the request that is sent. The tests change `service.world` directly to stand for
 * changes that the page has not read, and hold or refuse requests to look at the states in
 * between. They then check either the plate kept by the service or the bodies it received.
 */
import { screen, waitFor, within } from "@testing-library/react";
import { expect, it } from "vitest";
import { wallPlateOf } from "~service/audio/wallPlates";
import { openDevicePage } from "~test/devicePage";
import { changeDevice, service } from "~test/service";

const deviceId = "spl-plate-1";
const plate = () => wallPlateOf(service.world, deviceId);
const brightness = () => screen.findByRole("combobox", { name: /Brightness/ });

it("sends a linked zone whole and as it is by then, also for the second of two quick changes", async () => {
  const { user } = openDevicePage(`${deviceId}/configure`);
  await user.click(await screen.findByText("Data Read Rate"));
  const bar = within(await screen.findByRole("group", { name: /Bar/ }));
  const [time, threshold] = bar.getAllByRole("combobox");
  expect(time).toHaveDisplayValue("5 minutes");
  // Changed behind the page's back: a save built from the zone as first shown would put the old
  // retention back.
  plate().linkedDspZones[1].dataRetentionDays = 21;
  // A copy, since the zone itself may be altered by the writes that follow.
  const before = { ...plate().linkedDspZones[1] };

  // Holding the first post makes the second choice arrive while the first is still under way.
  const release = service.hold("POST /v1/aurix/spldatareadrate");
  await user.selectOptions(time, "360 minutes");
  await user.selectOptions(threshold, "+100");
  // The post is still held, so this value can only come from the change asked for.
  expect(time).toHaveDisplayValue("360 minutes");
  release();
  // "360 minutes" is the fifth option, so its code is 4, while the threshold is sent as the level
  // itself. Both must be there along with the 21 days, so neither write may undo the other.
  await waitFor(() => expect(plate().linkedDspZones[1]).toEqual({ ...before, dataReadRate: 4, thresholdLevelAlert: 100 }));
});

it("shows an unknown brightness as Off, keeps it after a refusal, and saves another", async () => {
  // The options run from 0 to 3, so 7 matches none of them.
  plate().spl.ledBrightness = 7;
  const mend = service.refuse("POST /v1/aurix/spl");
  const { user } = openDevicePage(`${deviceId}/configure`);
  const select = await brightness();
  // On the second call this also waits for the refused "High" to give way to "Off" again; choosing
  // earlier would test nothing new.
  async function chooseHigh() {
    await waitFor(() => expect(select).toBeEnabled());
    await waitFor(() => expect(select).toHaveDisplayValue("Off"));
    await user.selectOptions(select, "High");
  }
  await chooseHigh();
  await screen.findByText("Unable to update. Please try again");
  mend();
  await chooseHigh();
  await screen.findByText("Successfully updated");
  expect(service.bodies("POST /v1/aurix/spl").at(-1)).toEqual({ ledBrightness: 3, deviceId });
});

it("locks the brightness and the zone of a disconnected plate", async () => {
  changeDevice(deviceId, { connectionState: "STATE4" });
  openDevicePage(`${deviceId}/configure`);
  expect(await screen.findByDisplayValue("Medium")).toBeDisabled();
  expect(await screen.findByDisplayValue("Dining room")).toBeDisabled();
});

it("maps the plate to another zone", async () => {
  const { user } = openDevicePage(`${deviceId}/configure`);
  await user.selectOptions(await screen.findByDisplayValue("Dining room"), "Terrace");
  await screen.findByDisplayValue("Terrace");
  // Compares the whole list of bodies, so a second post would fail the test too.
  expect(service.bodies("POST /v1/aurix/splmaptozone")).toEqual([{ deviceId, id: 2 }]);
});
