import { screen } from "@testing-library/react";
import { expect, it } from "vitest";
import { audioSystemOf } from "~service/audio/audioSystem";
import { playbackOf } from "~service/audio/playback";
import { wallPlateOf } from "~service/audio/wallPlates";
import { openDevicePage } from "~test/devicePage";
import { service } from "~test/service";

const deviceId = "dsp-amplifier-1";

it("locks a mix during its write, and keeps a colleague's change", async () => {
  const { user } = openDevicePage(`${deviceId}/configure-mixes`);
  const toggle = await screen.findByLabelText("Dinner service active");
  const [mix] = audioSystemOf(service.world, deviceId).mixes;
  mix.isMono = true;
  const release = service.hold("POST /v1/aurix/mixes");
  await user.click(toggle);
  expect(toggle).toBeDisabled();
  release();
  await screen.findByText("Mixes updated successfully.");
  expect(mix).toMatchObject({ isActive: false, isMono: true });
});

it("mutes one zone of the remote while its volumes are locked", async () => {
  const { user } = openDevicePage(`${deviceId}/remote-settings`);
  const mute = await screen.findByLabelText("Mute Dining room");
  expect(screen.getAllByRole("slider")[0]).toBeDisabled();
  await user.click(mute);
  await screen.findByText("Remote updated successfully");
  expect(playbackOf(service.world, deviceId).remote.playbackOptions.map(({ isMuted }) => isMuted)).toEqual([true, false, false]);
});

it("keeps both of two quick changes on one plate", async () => {
  const { user } = openDevicePage("xlr-plate-1/configure");
  const gain = await screen.findByDisplayValue("24db");
  const brightness = await screen.findByDisplayValue("Medium");
  const release = service.hold("POST /v1/aurix/xlr");
  await user.selectOptions(gain, "51db");
  await user.selectOptions(brightness, "Low");
  release();
  await expect
    .poll(() => wallPlateOf(service.world, "xlr-plate-1").xlr)
    .toEqual({ gain: -12, preampGain: 51, ledBrightness: 1, isPhantomPowerEnabled: true });
});
