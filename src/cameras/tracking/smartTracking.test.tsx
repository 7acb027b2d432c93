/*
 * Exercises the smart-tracking controls on the intrusion-zones page against a simulated service,
 * checking both what the user sees and what is sent. `storedCamera`, `ptzOf` and `service` arrange
 * or inspect the service's side. `writes` reduces the request log to an ordered list of calls, on
 * which the home-position cases rest.
 */
import { fireEvent, screen, waitFor } from "@testing-library/react";
import { expect, it } from "vitest";
import { ptzOf } from "~service/cameras/ptzSettings.routes";
import { flagsOf } from "~service/outside/flags";
import { expectBodies, openCamera, setField, storedCamera } from "~test/cameras";
import { service } from "~test/service";

const deviceId = "ptz-camera-1";
const PAGE = `${deviceId}/intrusion-zones`;
const HOME_SWITCH = "Enable Smart Tracking Home Position and Lock PTZ Controls";

/**
 * Reads are dropped and paths shortened, so "/v1/oculin/ptz/presets" becomes "ptz/presets"; the
 * order of the requests is kept.
 */
const writes = () =>
  service
    .requests()
    .filter(({ method, path }) => method !== "GET" && path.startsWith("/v1/oculin"))
    .map(({ path }) => path.replace("/v1/oculin/", ""));

/**
 * A control can be on the page while its data still loads, and a click on it would do nothing
 * while it is disabled.
 */
async function findEnabled(label: string) {
  const control = await screen.findByLabelText(label);
  await waitFor(() => expect(control).toBeEnabled());
  return control;
}

it("enables, locks and then stores the home preset; switching off stores none", async () => {
  // With the flag off the page shows the two separate cards, whose switches have other labels; the
  // last check confirms that the settings card is absent.
  flagsOf(service.world).ptzSmartTracking = false;
  const { user } = openCamera(PAGE);
  await user.click(await findEnabled("Smart Tracking Home Position"));
  await screen.findByText("Smart Tracking Home Position has been enabled.");
  expect(ptzOf(service.world, deviceId).presets.find(({ id }) => id === 89)?.presetName).toBe("SmartTrack");
  await user.click(screen.getByLabelText("Smart Tracking Home Position"));
  await screen.findByText("Smart Tracking Home Position has been disabled.");
  // Switching on makes three writes with the preset last, and switching off makes two.
  expect(writes()).toEqual(["smarttrackinghome", "ptzlock", "ptz/presets", "smarttrackinghome", "ptzlock"]);
  expect(storedCamera(deviceId).ptzLock).toBe(false);

  await user.click(screen.getByLabelText("PTZ Smart Tracking"));
  await expectBodies("PUT /v1/oculin/intrusionzone", { deviceId, ptzSmartTracking: true });
  expect(screen.queryByText("Smart Tracking Settings")).toBeNull();
});

it("tells at once when the home position was set, though the camera reports late", async () => {
  // With the camera's report held back, the SET ON line has to come from the time patched into the
  // cache.
  service.pace.reportSeconds = 20;
  const { user } = openCamera(PAGE);
  await user.click(await findEnabled(HOME_SWITCH));
  await screen.findByText("Smart Tracking Home Position has been enabled.");
  await screen.findByText("SET ON:");
});

it("keeps the stored home view when a double click switches it off", async () => {
  storedCamera(deviceId).ptzLock = true;
  openCamera(PAGE);
  const toggle = await findEnabled(HOME_SWITCH);
  // `fireEvent` sends both clicks with no wait between them. If the second were accepted, it would
  // switch the position on again and store a new view.
  for (const click of [fireEvent.click, fireEvent.click]) click(toggle);
  await screen.findByText("Smart Tracking Home Position has been disabled.");
  expect(await findEnabled(HOME_SWITCH)).not.toBeChecked();
  expect(writes()).toEqual(["smarttrackinghome", "ptzlock"]);
});

it("ends at a failed step, and shows the lock as the camera has it", async () => {
  // The refusal hits the second of three steps: the home position has already been sent, and the
  // preset must not follow. The switch ends unchecked because it shows the lock.
  service.refuse("PUT /v1/oculin/ptzlock");
  const { user } = openCamera(PAGE);
  await user.click(await findEnabled(HOME_SWITCH));
  await screen.findByText("The Smart Tracking Home Position could not be updated. Please try again.");
  expect(writes()).toEqual(["smarttrackinghome", "ptzlock"]);
  await waitFor(() => expect(screen.getByLabelText(HOME_SWITCH)).not.toBeChecked());
});

it("shows the home's time in Eastern time, and opens the durations once tracking is on", async () => {
  storedCamera(deviceId).smartTrackingHomePositionTime = "2026-07-01T03:05:00+02:00";
  const { user } = openCamera(PAGE);
  // The dot before PM accepts any character, as some versions of the locale data put a narrow
  // no-break space there.
  await screen.findByText(/^June 30, 2026.* 9:05.PM EDT$/);
  // Tracking starts switched off, so the mode can be seen but not changed.
  expect(await screen.findByLabelText("Tracking Mode")).toBeDisabled();
  expect(screen.queryByText("MANUAL CONTROL RTH")).toBeNull();

  await user.click(await findEnabled("Enable PTZ Smart Tracking"));
  setField(await findEnabled("Tracking Mode"), "manual");
  await screen.findByText("MANUAL CONTROL RTH");
  await expectBodies("PUT /v1/oculin/smarttracking", { deviceId, smartTrackingMode: "manual" });
});
