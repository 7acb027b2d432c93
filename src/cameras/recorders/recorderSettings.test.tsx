/*
 * Checks on the recorder's configuration page that a failed read hides the switches until a reload
 * succeeds, and that a refused write puts a switch back.
 */
import { screen, waitFor } from "@testing-library/react";
import { expect, it } from "vitest";
import { openCamera } from "~test/cameras";
import { PIT, storedRecorder } from "~test/recorders";
import { service } from "~test/service";

it("writes nothing that was not read, and takes a refused change back", async () => {
  // The refusal has to stand before the page opens, because opening it starts the read.
  const mend = service.refuse("GET /v1/oculin/recordersettings");
  const { user } = openCamera(`${PIT}/small-recorder/configure`);
  const failure = await screen.findByText("The recorder's settings could not be read.");
  expect(screen.queryByLabelText("Overwrite Hard Drive")).not.toBeInTheDocument();
  mend();
  await user.click(screen.getByText("Reload"));
  await waitFor(() => expect(failure).not.toBeInTheDocument());
  await user.click(await screen.findByLabelText("Overwrite Hard Drive"));
  await screen.findByText("Hard drive overwriting enabled");
  // One switch was clicked, yet both flags are sent, so the stored enableRecording must still be
  // true.
  expect(storedRecorder().settings).toEqual({ enableRecording: true, overwriteHardDrive: true });

  // This refusal is never lifted, so the box can't be checked again through a later successful
  // write.
  service.refuse("POST /v1/oculin/recordersettings");
  await user.click(screen.getByLabelText("Enable Recording"));
  await screen.findByText("Unable to disable recording. Please try again.");
  await waitFor(() => expect(screen.getByLabelText("Enable Recording")).toBeChecked());
});
