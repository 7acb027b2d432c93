/*
 * Checks that a settings page opened in the middle of a save shows the saved values and not those
 * from before it. Each test changes a value, starts the save, and reopens a page while the first
 * write is held back. Once the write is released, the page must show the new value, although it
 * was opened when the service still had the old one.
 */
import { screen, waitFor, within } from "@testing-library/react";
import { expect, it } from "vitest";
import { PIER_DEVICES } from "~test/devicePage";
import { openUnit } from "~test/powerUnits";
import { passTime } from "~test/render";
import { service } from "~test/service";

type Unit = Awaited<ReturnType<typeof openUnit>>;

/** Presses the button that saves, and opens `page` while the first of the save's writes is still out. */
async function openDuringSave({ press, goTo }: Unit, button: string, firstWrite: string, page: string) {
  // The hold has to be in place before the button is pressed, or the write could be answered at
  // once.
  const release = service.hold(firstWrite);
  await press(button);
  // Waits until the write has really gone out, so that the navigation happens during the save and
  // not before it.
  await waitFor(() => expect(service.requests(firstWrite)).toHaveLength(1));
  // Going through the notes first unmounts the form, so the page opened next starts afresh instead
  // of keeping the user's edits.
  await goTo(`${PIER_DEVICES}/ups-1/notes`);
  await goTo(`${PIER_DEVICES}/ups-1/${page}`);
  await screen.findByRole("heading", { level: 1, name: /^(UPS Settings|Temperature Sensor|Power Performance)/ });
  // Gives the reopened page time to take up outdated values while the write is still out, which is
  // the situation under test.
  await passTime(500);
  release();
}

it("the UPS form waits for the configuration that follows the alarm", async () => {
  const unit = await openUnit("ups-1/configure-ups", "Wide Range");
  await unit.user.click(screen.getByText("Wide Range"));
  await openDuringSave(unit, "Save", "PUT /v1/voltaro/upsalarmsettings", "configure-ups");
  expect(await screen.findByRole("radio", { name: /Wide Range/ })).toBeChecked();
});

it("the temperature form waits for the unit that follows the actions", async () => {
  const unit = await openUnit("ups-1/configure-temperature-sensor", "Degrees");
  await unit.user.click(screen.getByLabelText("Celsius (°C)"));
  await openDuringSave(unit, "Apply Settings", "PUT /v1/voltaro/temperatureactions", "configure-temperature-sensor");
  expect(await screen.findByLabelText("Celsius (°C)")).toBeChecked();
});

// Unlike the other two, this one saves on one page and opens another, whose thresholds depend on
// the saved input voltage.
it("the thresholds wait for those that follow a new input voltage", async () => {
  const unit = await openUnit("ups-1/configure", "195V - 253V");
  await unit.choose(within(await screen.findByTestId("SafeVoltage-Select")).getByRole("combobox"), "Disabled");
  await openDuringSave(unit, "Confirm", "PUT /v1/voltaro/safevoltage", "configure-input-voltage");
  expect(await screen.findByLabelText("Voltage low threshold")).toHaveValue(85);
});
