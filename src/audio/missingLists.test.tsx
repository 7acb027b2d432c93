/*
 * Checks that pages still draw when the service's records lack a list the page works with. Each
 * case removes one named list from one answer, opens the page and looks for a text that belongs to
 * it.
 */
import { screen } from "@testing-library/react";
import { expect, it } from "vitest";
import { openDevicePage } from "~test/devicePage";
import { service } from "~test/service";

it.each([
  ["dsp-amplifier-1/create-zones", "/v1/aurix/zones", "physicalOutput", "Add Another zone"],
  ["dsp-amplifier-1/configure-mixes", "/v1/aurix/mixes", "sources", "Late bar"],
  ["dsp-amplifier-1/details", "/v1/aurix/scenes", "zoneConfigs", "Terrace party"],
  ["dsp-amplifier-1/audio-files-and-messages", "/v1/aurix/messages", "audioEntities", "Last orders"],
  ["dsp-amplifier-1/remote-settings", "/v1/aurix/remote", "playbackOptions", "Playback Volume"],
  ["streaming-amplifier-1/inputs-outputs", "/v1/orrin/streaming-amplifier-1/settings/inputs", "bindings", "Airplay Settings"],
  ["amplifier-1/room-eq", "/v1/castline/audioprofiles", "channels", "Edit Preset"],
])("draws %s though the records of %s have no %s", async (page, path, list, text) => {
  // `pass` fetches the usual answer, so everything but the removed list stays realistic.
  service.intercept(`GET ${path}`, async (_request, pass) => {
    const answer = await (await pass()).text();
    // A reviver that returns undefined drops the property, at whatever depth the name occurs.
    return Response.json(JSON.parse(answer, (name, value) => (name === list ? undefined : value)));
  });
  openDevicePage(page);
  expect(await screen.findByText(text)).toBeInTheDocument();
});
