/*
 * Opens the source settings page against a simulated device and checks what reaches the device.
 * Some tests change the device's own record behind the open page, which shows whether a save
 * merges into the current record or writes back an old copy. Others cover refusals, invalid
 * numbers, a source that is still being added, and the cases with no blocks to show.
 */
import { fireEvent, screen, waitFor, within } from "@testing-library/react";
import { expect, it } from "vitest";
import { audioSystemOf } from "~service/audio/audioSystem";
import { openDevicePage, PIER_DEVICES } from "~test/devicePage";
import { send } from "~test/endpoints";
import { setFlags } from "~test/flags";
import { currentPath } from "~test/render";
import { service } from "~test/service";

const deviceId = "dsp-amplifier-1";
const mic = () => audioSystemOf(service.world, deviceId).sources[0];
const block = async (name: string) => within(await screen.findByRole("group", { name }));
const saveButton = () => screen.getByText("Save Source Settings");
const openPage = (sourceId = 0) => openDevicePage(`${deviceId}/source/${sourceId}/settings`);

it("saves the blocks into the source as it is by then, without one that the source lacks", async () => {
  // A record without this block must still lack it after a save in which it was not edited.
  Object.assign(mic(), { deesser: undefined });
  const { user } = openPage();
  const gate = await block("Noise-Gate");
  expect(saveButton()).toBeDisabled();
  await user.click(gate.getByRole("switch"));
  fireEvent.change(gate.getByRole("slider", { name: /Hold time/ }), { target: { value: 500 } });
  await user.click((await block("Compressor")).getByRole("switch"));
  // Changed after the page has read the source; a save built from the page's own copy would undo
  // it.
  mic().gain = -12;
  // Cloned because the save may alter this very object, and the comparison would then be with
  // itself.
  const before = structuredClone(mic());

  await user.click(saveButton());
  await screen.findByText("Source settings updated successfully.");
  expect(mic()).toEqual({
    ...before,
    gate: { ...before.gate, enabled: true, holdMs: 500 },
    compressor: { ...before.compressor, enabled: true },
  });
  await waitFor(() => expect(saveButton()).toBeDisabled());
});

it("never sends an emptied number, and keeps the form after a refusal", async () => {
  // Switched on beforehand, since the block's sliders are mounted only then.
  mic().deesser.enabled = true;
  service.refuse("POST /v1/aurix/source");
  const { user } = openPage();
  const deesser = await block("De-Esser");
  fireEvent.change(deesser.getByRole("slider", { name: /Sensitivity/ }), { target: { value: 70 } });
  await user.clear(deesser.getByRole("spinbutton", { name: "Reduction" }));
  await deesser.findByText("This field is required");
  expect(saveButton()).toBeDisabled();

  // Switching off resets the invalid Reduction to 6 but keeps the valid 70, so the form can be
  // saved again.
  await user.click(deesser.getByRole("switch"));
  expect(deesser.queryByRole("slider")).toBeNull();
  await waitFor(() => expect(saveButton()).toBeEnabled());
  await user.click(saveButton());
  await screen.findByText("Failed to update source settings.");
  expect(service.bodies("POST /v1/aurix/source")).toMatchObject([{ deesser: { enabled: false, sensitivity: 70, reduction: 6 } }]);
  await waitFor(() => expect(saveButton()).toBeEnabled());
});

it("waits for a source that was added a moment ago, but for no other", async () => {
  // The device takes four seconds of the simulated clock to tell of a new source.
  service.pace.reportSeconds = 4;
  const page = openPage(4);
  // Source 4 is not listed yet, so its 404 counts as a real failure and is not waited out.
  await screen.findByText("The source could not be read.");
  await send("saveAurixSource", { deviceId, id: 4, isActive: true });
  await page.user.click(screen.getByText("Reload"));
  // Makes sure the reload has asked at least once before the clock moves on.
  await waitFor(() => expect(service.requests("GET /v1/aurix/source").length).toBeGreaterThan(1));
  service.world.clock.advance(4000);
  // The page may pause before it looks again, so this allows more than the default timeout.
  await screen.findByText("Noise-Gate", {}, { timeout: 5000 });
});

it("has only the buttons for a stream", async () => {
  openPage(2);
  // Waiting for a button proves that the form is drawn; without it, the check for absence would
  // pass on an empty page.
  await screen.findByText("Add New Source");
  expect(screen.queryByText("Compressor")).toBeNull();
});

it("leaves without the flag", async () => {
  setFlags({ dspMlpPlus: false });
  openPage();
  await waitFor(() => expect(currentPath()).toBe(`${PIER_DEVICES}/${deviceId}/create-sources`));
});
