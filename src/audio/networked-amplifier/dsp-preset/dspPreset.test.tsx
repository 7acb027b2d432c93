/*
 * Drives the preset page as a user would, against the test service, and then compares what that
 * service has stored. The profiles function returns the service's own list, so changes made to it
 * before the page opens are what the page reads, and later calls show what was saved. The cases
 * cover switching between presets, saving, adding and failed reads.
 */
import { screen } from "@testing-library/react";
import { expect, it } from "vitest";
import { audioProfilesOf } from "~service/audio/audioProfiles.routes";
import { findLabelled, openAtHall, type } from "~test/amplifiers";
import { service } from "~test/service";

const PATH = "/v1/castline/audioprofiles";
const profiles = () => audioProfilesOf(service.world, "hall-controller");
const gainOf = async (band: string) => (await findLabelled(band)).getByLabelText("GAIN (+/- 12 dB)");

it("keeps a preset's edits and its own shelves while another is looked at, and saves them", async () => {
  const secondChannel = { biquads: [] };
  // A save sends the profile whole, so this channel, which the page does not edit, must come back
  // unchanged.
  profiles()[0].channels.push(secondChannel);
  const { user } = openAtHall("hall-amp/configure");
  await user.click(await screen.findByText("Description of Room EQ widget"));
  type(await gainOf("EQ 4"), 2);
  type(await gainOf("High Shelf (Treble)"), -4);
  const select = screen.getByLabelText("Select Room EQ Preset");
  await user.selectOptions(select, "Bright");
  // Bright's shelf is shown here and must not leak into Warm, whose saved low shelf is still 4
  // below.
  expect(await gainOf("Low Shelf (Bass)")).toHaveValue(-3);
  await user.selectOptions(select, "Warm");
  await user.click(screen.getByText("Edit Preset"));
  await screen.findByText("Successfully updated Audio Profile");

  const [first, ...others] = profiles()[0].channels;
  // The first three bands are skipped; EQ 4 is "peaking" because a gain of 2 is enough for
  // toSavedBand.
  expect(first.biquads.slice(3).map(({ type, gain }) => `${type} ${gain}`)).toEqual(["peaking 2", "lowshelf 4", "highshelf -4"]);
  expect(others).toEqual([secondChannel]);
});

it("saves no shelf that only another preset has, and keeps bands of a type that it doesn't know", async () => {
  const notch = { type: "notch", freq: 60, q: 3, gain: 0 } as never;
  const [first] = profiles()[1].channels;
  // Bright now has no shelf, so bandsOf goes on showing those of the preset before, and saving
  // must leave them out.
  first.biquads = [...first.biquads.slice(0, 3), notch];
  const { user } = openAtHall("hall-amp/room-eq");
  await user.selectOptions(await screen.findByLabelText("Select Room EQ Preset"), "Bright");
  type(await gainOf("EQ 2"), 5);
  await user.click(screen.getByText("Edit Preset"));
  await screen.findByText("Successfully updated Audio Profile");
  expect(profiles()[1].channels[0].biquads.map(({ type, gain }) => `${type} ${gain}`)).toEqual([
    "peaking -2",
    "peaking 5",
    "peaking 3",
    "notch 0",
  ]);
});

it("takes no edits while a preset is saved, which would miss them", async () => {
  const { user } = openAtHall("hall-amp/room-eq");
  const gain = await gainOf("EQ 4");
  // Held before the click, so the save stays under way while the inert state is checked.
  const release = service.hold(`PUT ${PATH}`);
  await user.click(screen.getByText("Edit Preset"));
  expect(gain.closest("[inert]")).not.toBeNull();
  release();
  await screen.findByText("Successfully updated Audio Profile");
});

it("creates the first preset, which can then be edited, and refuses empty and taken names", async () => {
  profiles().length = 0;
  const { user } = openAtHall("hall-amp/room-eq");
  const name = await screen.findByLabelText("New EQ Preset Name");
  async function add(text: string, message: string) {
    type(name, text);
    await user.click(screen.getByText("Add Preset"));
    await screen.findByText(message);
  }
  expect(screen.queryByText("Edit Preset")).toBeNull();
  await add("  ", "Preset Name cannot be empty");
  // The trailing space is kept, so the same text is refused as taken next time.
  await add("Night ", "Successfully created a new Audio Profile");
  await add("Night ", "This Preset Name already exists");
  await user.click(screen.getByText("Edit Preset"));
  await screen.findByText("Successfully updated Audio Profile");
  // One profile in all, so the refused names stored nothing. Its bands are still zeros, hence
  // "allpass".
  expect(profiles().map((profile) => [profile.name, profile.channels[0].biquads[0].type])).toEqual([["Night ", "allpass"]]);
});

it.each([
  ["GET /v1/castline/unit", "Could not find CASTLINE controller"],
  [`GET ${PATH}`, "Could not find Audio Profiles for this device"],
])("offers no saving after a failed %s", async (route, message) => {
  // Without the unit's answer the profile query does not start; in both cases no editor is
  // mounted, so there is nothing to save with.
  const stop = service.refuse(route, 404);
  const { user } = openAtHall("hall-amp/room-eq");
  await screen.findByText(message);
  expect(screen.queryByText("Add Preset")).toBeNull();
  stop();
  await user.click(screen.getByText("Reload"));
  await screen.findByText("Edit Preset");
});
