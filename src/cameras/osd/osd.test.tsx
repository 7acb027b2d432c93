/*
 * Runs the OSD page against a test service and checks what is sent, what the form shows afterwards
 * and how the snapshot follows. The cases cover a normal save, refused requests, and a record that
 * changes while the page is open.
 */
import { screen, waitFor, within } from "@testing-library/react";
import { expect, it } from "vitest";
import { openCamera, setField, storedCamera } from "~test/cameras";
import { service } from "~test/service";

const WRITE = "PUT /v1/oculin/osd";

/**
 * Looks the button up at each call, since it appears only after the page has loaded.
 */
const saveButton = () => screen.getByRole("button", { name: "Save" });

it("moves only the text that was moved, and shows the result in a new snapshot", async () => {
  // A field that the form does not know. It has to come back unchanged in the write below.
  Object.assign(storedCamera("camera-1").osd.timeFormat, { font: "large" });
  const { user } = openCamera("camera-1/osd-settings");
  // The address of the first snapshot, kept so that a renewed one can be told apart from it.
  const before = (await screen.findByAltText("Snapshot")).getAttribute("src");
  expect(saveButton()).toBeDisabled();

  setField(screen.getByLabelText("OSD Name Placement"), "Top Right");
  // The name has just been moved to the top right, so the date must not be offered that corner,
  // while others remain open.
  const dateOption = (name: string) => within(screen.getByLabelText("OSD Date Placement")).getByText(name);
  expect(dateOption("Top Right")).toBeDisabled();
  expect(dateOption("Bottom Left")).toBeEnabled();
  setField(screen.getByLabelText("Camera Display Name"), "Porch");
  await waitFor(() => expect(saveButton()).toBeEnabled());
  await user.click(saveButton());

  await screen.findByText("OSD Settings updated successfully.");
  // The name takes the coordinates of its new corner. The date stays at 0.02 and 0.03 instead of
  // jumping to the 0.001 of "Top Left".
  expect(service.bodies(WRITE)).toEqual([
    {
      channelId: "0",
      deviceId: "camera-1",
      deviceName: { enabled: true, value: "Porch", x: 0.7, y: 0.001, position: "Top Right" },
      timeFormat: { enabled: true, value: "month-day-year", x: 0.02, y: 0.03, position: "Top Left", font: "large" },
    },
  ]);
  await waitFor(() => expect(screen.getByAltText("Snapshot")).not.toHaveAttribute("src", before));
  // With the saved values as defaults the form has nothing left to save.
  await waitFor(() => expect(saveButton()).toBeDisabled());
});

it("keeps the user's changes after a failed save, and offers a failed snapshot again", async () => {
  // This refusal is not lifted during the test, unlike that of the snapshot, so the save below has
  // to fail.
  service.refuse(WRITE);
  const mend = service.refuse("GET /v1/oculin/snapshot");
  const { user } = openCamera("camera-1/osd-settings");
  await screen.findByText("Snapshot failed to load");
  mend();
  await user.click(screen.getByLabelText("Reload snapshot"));
  await screen.findByAltText("Snapshot");

  await user.click(screen.getByLabelText("Enable Name"));
  // The name changes on the camera after the form was filled. The user has not touched that field,
  // so the new name should appear while the user's own switch stays off.
  storedCamera("camera-1").osd.deviceName.value = "Porch";
  await user.click(saveButton());
  await screen.findByText("Failed to update OSD Settings. Please try again.");
  await screen.findByDisplayValue("Porch");
  expect(screen.getByLabelText("Enable Name")).not.toBeChecked();
  await waitFor(() => expect(saveButton()).toBeEnabled());
});

it("leaves the text alone that a colleague has changed since the page was opened", async () => {
  const { user } = openCamera("camera-1/osd-settings");
  await user.click(await screen.findByLabelText("Enable Name"));
  // Two fields of the date change behind the open page. The form still holds the old ones, and
  // sending those would undo the colleague's work.
  Object.assign(storedCamera("camera-1").osd.timeFormat, { enabled: false, value: "day-month-year" });
  await user.click(saveButton());
  await screen.findByText("OSD Settings updated successfully.");
  expect(storedCamera("camera-1").osd).toMatchObject({
    deviceName: { enabled: false },
    timeFormat: { enabled: false, value: "day-month-year" },
  });
});
