import { screen, waitFor } from "@testing-library/react";
import { expect, it } from "vitest";
import { openCamera } from "~test/cameras";
import { setFlags } from "~test/flags";
import { PIT, storedRecorder } from "~test/recorders";
import { currentPath } from "~test/render";
import { service } from "~test/service";

const RECORDER = `${PIT}/small-recorder`;

it("shows a change at once, keeps a colleague's other switch, and takes a refused change back", async () => {
  const { user } = openCamera(`${RECORDER}/configure`);
  await user.click(await screen.findByText("Push Notifications"));
  // Holding the answer means that the switch can only show as on because of the pending change.
  const release = service.hold("POST /v1/oculin/pushnotifications");
  const lineCrossing = await screen.findByLabelText("Line Crossing, channel 2");
  // Changed in the service's store after the page has read it, so the page still believes this
  // switch is off.
  storedRecorder().channels[1].notices.intrusionZone = true;
  await user.click(lineCrossing);
  await waitFor(() => expect(screen.getByLabelText("Line Crossing, channel 2")).toBeChecked());
  release();
  await screen.findByText("Successfully updated");
  expect(storedRecorder().channels[1].notices).toEqual({ lineCrossing: true, intrusionZone: true });

  // Intrusion Zone is on by now, so the click asks for off, and the refusal must bring it back to
  // on.
  service.refuse("POST /v1/oculin/pushnotifications");
  await user.click(screen.getByLabelText("Intrusion Zone, channel 2"));
  await screen.findByText("Unable to updated. Please try again");
  await waitFor(() => expect(screen.getByLabelText("Intrusion Zone, channel 2")).toBeChecked());
});

it("leaves the page while the flag is off", async () => {
  setFlags({ oculinNvrPushNotifications: false });
  openCamera(`${RECORDER}/configure-push-notifications`);
  await waitFor(() => expect(currentPath()).toBe(`${RECORDER}/details`));
});
