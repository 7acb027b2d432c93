/*
 * Opens the camera list of the Gate camera and checks that its video quality reaches the right
 * cameras, or none when it has no quality to copy.
 */
import { screen } from "@testing-library/react";
import { expect, it } from "vitest";
import { openCamera, storedCamera } from "~test/cameras";
import { PIT } from "~test/recorders";
import { service } from "~test/service";

const PAGE = `${PIT}/pit-gate/cameras`;
const WRITE = "PUT /v1/oculin/cameraconfig";

it("copies the quality to the selected cameras, or to all that are connected", async () => {
  // The source gets a value that the others can be told apart by.
  storedCamera("pit-gate").config.videoQuality = "low";
  const { user } = openCamera(PAGE);
  await user.click(await screen.findByText("Ramp"));
  await user.click(screen.getByText("Apply to selected"));
  await screen.findByText("Selected cameras updated");
  expect(service.bodies(WRITE)).toEqual([{ deviceId: "pit-ramp", videoQuality: "low" }]);

  await user.click(screen.getByText("Apply to all"));
  await screen.findByText("Cameras updated");
  // Office is connected and takes over "low", while Pond keeps its "high" because applying to all
  // leaves out cameras that aren't connected.
  expect(["pit-office", "pit-pond"].map((id) => storedCamera(id).config.videoQuality)).toEqual(["low", "high"]);
});

it("sends nothing without a profile", async () => {
  storedCamera("pit-gate").config.videoQuality = undefined;
  const { user } = openCamera(PAGE);
  await screen.findByText("Ramp");
  await user.click(screen.getByText("Apply to all"));
  await screen.findByText("Cameras failed to update");
  // The missing profile has to be noticed before the first write, so not even one body may be
  // there.
  expect(service.bodies(WRITE)).toEqual([]);
});
