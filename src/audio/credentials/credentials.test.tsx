/*
 * Walks through the credentials page in one visit, against a test service that first refuses both
 * the read and the write. The steps build on each other: the read is mended before the password
 * can be edited, and the write only after its refusal was seen.
 */
import { screen, waitFor } from "@testing-library/react";
import { expect, it } from "vitest";
import { audioSystemOf } from "~service/audio/audioSystem";
import { openDevicePage } from "~test/devicePage";
import { service } from "~test/service";

const deviceId = "dsp-amplifier-1";
const setButton = () => screen.getByRole("button", { name: "Set credentials to device" });
const password = () => screen.getByLabelText("Password");

it("sets nothing that was not read or is empty, copies the stored password, and keeps a refused one", async () => {
  const mendRead = service.refuse("GET /v1/aurix/credentials");
  const mendWrite = service.refuse("POST /v1/aurix/credentials");
  const { user } = openDevicePage(`${deviceId}/aurix-credentials`);
  await screen.findByText("The credentials could not be read.");
  expect(screen.queryByLabelText("Password")).toBeNull();
  mendRead();
  await user.click(screen.getByText("Reload"));
  await waitFor(() => expect(password()).toHaveValue("dining-room-sound"));
  await user.clear(password());
  expect(setButton()).toBeDisabled();

  await user.type(password(), "new-one");
  // The first button with this name copies the username, the second the password.
  await user.click(screen.getAllByRole("button", { name: "Copy to clipboard" })[1]);
  await screen.findByText("Password is copied");
  // The field holds "new-one" by now, yet the stored password is what gets copied.
  expect(await navigator.clipboard.readText()).toBe("dining-room-sound");

  await user.click(setButton());
  await screen.findByText("Failed to save credentials");
  mendWrite();
  // Nothing is typed again, so this succeeds with "new-one" only if the refusal left the field
  // alone.
  await user.click(setButton());
  await screen.findByText("Credentials saved");
  expect(audioSystemOf(service.world, deviceId).credentials).toEqual({ username: "admin", password: "new-one" });
});
