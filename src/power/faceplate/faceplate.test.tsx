/*
 * Drives the faceplate pages against a simulated service, covering the attached units, the LED
 * brightness and the buttons form. The tests open a page, act as a user would, and then check both
 * the screen and what the service received or stored. Delays such as polling, the brightness pause
 * and the rest after a trigger are passed with passTime, so those durations must agree with the
 * ones in the code under test.
 */
import { fireEvent, screen, waitFor, within } from "@testing-library/react";
import { describe, expect, it } from "vitest";
import { faceplateConfigOf } from "~service/power/faceplate.routes";
import { faceplateButtonsOf } from "~service/power/faceplateButtons.routes";
import { outletsOf } from "~service/power/outlets";
import { enter, openUnit } from "~test/powerUnits";
import { currentPath, passTime } from "~test/render";
import { changeDevice, service } from "~test/service";

const READ_ATTACHED = "GET /v1/voltaro/faceplateattached";
const WRITE_CONFIG = "PUT /v1/voltaro/faceplateconfig";

describe("the attached units", () => {
  // The name sits in one cell; the row around it is needed to check the other columns.
  const row = (name: string) => screen.getByText(name).closest("[role=row]");

  it("are read again only while one is being updated", async () => {
    await openUnit("kiln-faceplate/details", "Updating firmware");
    // The text of the cells runs together without spaces: number, name, health, current and
    // voltage.
    expect(row("Showroom power")).toHaveTextContent("2Showroom powerUpdating firmware6.5 A120.4 V");
    changeDevice("kiln-updating", { firmwareUpdateStatus: "COMPLETE" });
    // One polling interval, after which the page learns that the update is complete.
    await passTime(30_000);
    await waitFor(() => expect(row("Showroom power")).toHaveTextContent("Healthy"));
    // Counted after the last unit has finished, so later reads could come only from polling that
    // did not stop.
    const reads = service.requests(READ_ATTACHED).length;
    // Longer than two polling intervals of 30 seconds, so a poll still running would raise the
    // count.
    await passTime(65_000);
    expect(service.requests(READ_ATTACHED)).toHaveLength(reads);
  });

  it("come from the location's list, without readings, when the faceplate does not answer", async () => {
    service.refuse(READ_ATTACHED);
    await openUnit("kiln-faceplate/details", "Office UPS");
    // The two dashes take the place of current and voltage, which the location's list does not
    // supply.
    expect(row("Office UPS")).toHaveTextContent("1Office UPSHealthy——");
    expect(screen.getByText("The readings of the attached units could not be read.")).toBeVisible();
  });
});

describe("the LEDs", () => {
  it("take a typed brightness after a second, and go back to the stored one after a refusal", async () => {
    const { user } = await openUnit("faceplate-1/configure", "Set the brightness for the faceplate's LEDs");
    const box = screen.getByRole("spinbutton");
    await waitFor(() => expect(box).toHaveValue(61));
    // Entering and leaving the box without typing must write nothing; the check of the bodies
    // below would show an extra write.
    await user.click(box);
    await user.tab();
    enter(box, "100");
    await passTime(1000);
    await screen.findByText("LED has been set to 100% brightness.");
    expect(service.bodies(WRITE_CONFIG)).toEqual([{ deviceId: "faceplate-1", fpBrightness: 100 }]);

    // Holding the write gives time to change the device's state before the answer, so that the
    // request is refused after it was sent.
    const release = service.hold(WRITE_CONFIG);
    enter(box, "0");
    await passTime(1000);
    changeDevice("faceplate-1", { connectionState: "STATE4" });
    release();
    await screen.findByText("LED brightness could not be saved, please try again.");
    // The box returns to 100, the last value that was saved, and not to the 61 it opened with.
    expect(box).toHaveValue(100);
  });

  it("are dimmed from a unit's page by one write of the whole configuration", async () => {
    faceplateConfigOf(service.world, "faceplate-1").fpBrightness = 85;
    const { user } = await openUnit("pdu-1/configure", "Faceplate LED Dimming");
    await waitFor(() => expect(screen.getByLabelText("Increase")).toBeEnabled());
    // Both clicks fall within the one-second pause, so they are joined into a single write of the
    // final value.
    await user.click(screen.getByLabelText("Increase"));
    await user.click(screen.getByLabelText("Increase"));
    await passTime(1000);
    await screen.findByText("LED brightness set to 99%.");
    // fpSound was not touched on the page. Its presence shows that the write carries the rest of
    // the stored configuration along.
    expect(service.bodies(WRITE_CONFIG)).toEqual([{ deviceId: "faceplate-1", fpBrightness: 99, fpSound: true }]);
  });
});

describe("the buttons page", () => {
  // Reads the service's own state, so the tests see what was stored and not what the page shows.
  const buttons = () => faceplateButtonsOf(service.world, "faceplate-1");
  const customAction = (number: number) => within(screen.getByLabelText(`Custom action ${number}`));
  // A name may occur more than once in the list, so the first match is taken. The enclosing option
  // is the element that carries aria-disabled.
  const option = (name: string) => within(screen.getByRole("listbox")).getAllByText(name)[0].closest("[role=option]");

  it("adds a custom action on outlets and an action that no other row holds", async () => {
    const { user, press } = await openUnit("faceplate-1/configure-buttons", "Add Another Action");
    // The sole row cannot be deleted, as a custom action needs at least one.
    expect(screen.getByLabelText("delete")).toBeDisabled();
    await press("Add Another Action");
    await press("Add Another Action");
    await user.click(customAction(3).getByLabelText("delete"));
    // A detail of 2 marks the second click of a double click. It must not delete another row, and
    // the steps below still rely on row 2.
    fireEvent.click(customAction(2).getByLabelText("delete"), { detail: 2 });
    await user.click(customAction(2).getByLabelText(/^Action/));
    // Reset belongs to the first row, so a second row may not choose it.
    expect(option("Reset")).toHaveAttribute("aria-disabled", "true");
    await user.click(option("Turn Off") as HTMLElement);
    await user.click(customAction(2).getByLabelText("Outlets"));
    expect(option("Rack switch")).toHaveAttribute("aria-disabled", "true");
    // The test id ends in the outlet's id, built from its unit and number: ups-1 and 1 give
    // ups-1Outlet1.
    await user.click(screen.getByTestId("MultiSelectOption-ups-1Outlet1"));
    expect(screen.getByText("CHANGE OUTLET MODE")).toHaveAttribute("href", expect.stringMatching(/ups-1\/configure-outlets$/));
    await press("Save");
    await waitFor(() => expect(currentPath()).toMatch(/faceplate-1\/configure$/));
    expect(buttons()[0].rows).toEqual([
      { outletAction: "reset", outletIds: ["pdu-1Outlet1", "pdu-1Outlet2"] },
      { outletAction: "off", outletIds: ["ups-1Outlet1"] },
    ]);
  });

  it("names the row that gives an outlet a second action", async () => {
    const { user, press } = await openUnit("faceplate-1/configure-buttons", "Add Another Action");
    await press("Add Another Action");
    await press("Add Another Action");
    // Both new rows still have an empty action. Since equal actions do not block each other, the
    // same outlet can be chosen in both.
    for (const row of [2, 3]) {
      await user.click(customAction(row).getByLabelText("Outlets"));
      await user.click(screen.getByTestId("MultiSelectOption-ups-1Outlet1"));
      // Closes the list, so that the next row's list is the only one open.
      await user.keyboard("{Escape}");
    }
    await user.click(customAction(2).getByLabelText(/^Action/));
    await user.click(option("Turn On") as HTMLElement);
    await user.click(customAction(3).getByLabelText(/^Action/));
    await user.click(option("Turn Off") as HTMLElement);
    // A row is compared with the rows before it, so the clash is reported on row 3 while row 2
    // stays clear.
    await customAction(3).findByText(/already has another action/);
    expect(customAction(2).queryByText(/already has another action/)).toBeNull();
    expect(screen.getByText("Save")).toBeDisabled();
  });

  it("does not save while a tab that was left is incomplete, and drops the rows of a button that is no longer custom, beside a colleague's change", async () => {
    const { user, press } = await openUnit("faceplate-1/configure-buttons", "Add Another Action");
    await user.click(screen.getByLabelText("Reset All Outlets"));
    // A name that breaks the pattern makes B1 incomplete, which must still bar saving after the
    // switch to B2.
    enter(screen.getByLabelText("Button Name"), "-x");
    await screen.findByText("Some characters are not allowed");
    await user.click(screen.getByLabelText("B2"));
    expect(await screen.findByText("Complete B1 to save.")).toBeVisible();
    expect(screen.getByText("Save")).toBeDisabled();
    await user.click(screen.getByText("B1"));
    enter(screen.getByLabelText("Button Name"), "Restart");
    // Changes the second button behind the form's back, after the page has loaded it.
    buttons()[1].name = "Evening";
    await press("Save");
    await screen.findByText("Custom buttons has been updated successfully");
    // B1 loses its rows because its action is no longer custom. B2 was not edited in the form, so
    // the colleague's name survives the save.
    expect(buttons().slice(0, 2)).toEqual([
      { defaultName: "B1", name: "Restart", actionType: "reset", rows: [] },
      { defaultName: "B2", name: "Evening", actionType: "on", rows: [] },
    ]);
  });

  it("tells unit by unit when one of them fails, and stays", async () => {
    const { press } = await openUnit("kiln-faceplate/configure-buttons", "Add Another Action");
    expect(screen.queryByText("Trigger Saved Action")).toBeNull();
    // Nothing was edited here. Buttons that are still as loaded do not bar a save, so the request
    // goes out and the units answer.
    await press("Save");
    await screen.findByText("Unable to update Custom buttons for Showroom power. Please try again.");
    expect(screen.getByText("Custom buttons has been updated successfully for Office UPS")).toBeVisible();
    // The form closes after a full success only, so one failed unit keeps the user on the page.
    expect(currentPath()).toMatch(/configure-buttons$/);
  });

  it("fires a saved button, and rests for three seconds", async () => {
    changeDevice("faceplate-1", { isTrigger: true });
    const { user, press } = await openUnit("faceplate-1/configure-buttons", "Trigger Configuration");
    await press("Trigger Saved Action");
    await user.click(screen.getByText("All on"));
    await screen.findByText("All on action triggered");
    // Looks at the outlet in the service, which proves that the trigger took effect beyond the
    // message.
    expect(outletsOf(service.world, "ups-1")[6].isOn).toBe(true);
    expect(screen.getByText("Trigger Saved Action")).toBeDisabled();
    // Matches TRIGGER_REST_SECONDS, during which the trigger stays disabled.
    await passTime(3000);
    expect(screen.getByText("Trigger Saved Action")).toBeEnabled();
  });
});
