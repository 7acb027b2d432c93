/*
 * Runs the audio API slices in the app's real store against a simulated service and checks what
 * the cache holds around a write. The first tests read a list, hold the write, look at the patch
 * already made in the cache, and in two cases release the write to see the patch undone. Holding
 * the read as well keeps a refetch from hiding whether the patch or its undo did the work. The
 * later tests check that a refused write still leads to a new read, and that a malformed answer
 * counts as an error.
 */
import { waitFor } from "@testing-library/react";
import { expect, it } from "vitest";
import { store } from "~/services/store";
import { audioSystemOf } from "~service/audio/audioSystem";
import { service } from "~test/service";
import { bluetoothApi } from "./bluetooth/bluetooth.slice";
import { messagesApi } from "./messages/messages.slice";
import { mixesApi } from "./mixes/mixes.slice";
import { prioritiesApi } from "./priorities/priorities.slice";
import { remoteApi } from "./remote/remote.slice";
import { scenesApi } from "./scenes/scenes.slice";
import { sourcesApi } from "./sources/sources.slice";
import { biquadsApi } from "./zone-dsp/biquads.slice";
import { zonesApi } from "./zones/zones.slice";

const deviceId = "dsp-amplifier-1";
const { dispatch } = store;
/**
 * The cast lets one state getter fit the selectors of every slice used here.
 */
const getState = () => store.getState() as never;
const system = () => audioSystemOf(service.world, deviceId);

it("patches only the crossover of a zone write that carries one, and takes a refused write back", async () => {
  service.signIn();
  // Starts without a crossover, so that the undo at the end has a distinct state to return to.
  system().zones[2].crossover = undefined;
  const { getAurixZonesV1, postAurixZoneV1 } = zonesApi.endpoints;
  const zone = () => getAurixZonesV1.select({ deviceId })(getState()).data?.zones[2];
  await dispatch(getAurixZonesV1.initiate({ deviceId }));
  // Held only after the first read has finished. From here on, a change in the cached zone comes
  // from the patch or its undo.
  service.hold("GET /v1/aurix/zones");
  const release = service.hold("POST /v1/aurix/zone");

  // The service takes only a whole crossover.
  dispatch(postAurixZoneV1.initiate({ deviceId, id: "2", name: "Deck", crossover: { frequency: 200 } }));
  // Just the frequency was sent; the patch fills the other three fields with false, 0 and 0.
  await waitFor(() => expect(zone()?.crossover).toEqual({ enabled: false, frequency: 200, crossoverSlope: 0, crossoverFilterType: 0 }));
  // "Deck" went out in the same write, but a crossover in the write keeps the name out of the
  // patch.
  expect(zone()?.name).toBe("Terrace");
  release();
  // The read is still held, so the missing crossover proves an undo and not a refetch.
  await waitFor(() => expect(zone()?.crossover).toBeUndefined());
});

it("patches only the first field of a source write, and never puts the defaults over a listed source", async () => {
  service.signIn();
  const { getAurixSourcesV1, saveAurixSource } = sourcesApi.endpoints;
  const sources = () => getAurixSourcesV1.select({ deviceId })(getState()).data?.sources;
  await dispatch(getAurixSourcesV1.initiate({ deviceId }));
  service.hold("POST /v1/aurix/source");
  // Source 0 is already listed. Were it treated as a new slot, its name would turn into the
  // default "Source 1".
  dispatch(saveAurixSource.initiate({ deviceId, id: 0, isActive: true }));
  // Gain comes first and is patched to 5; delay comes second, so the cache keeps 0 instead of 9.
  dispatch(saveAurixSource.initiate({ deviceId, id: 0, gain: 5, delay: 9 }));
  await waitFor(() => expect(sources()?.[0]).toMatchObject({ name: "Host microphone", gain: 5, delay: 0 }));
});

it("sends bands in threes, patches them by their id, and fails when one is refused", async () => {
  service.signIn();
  system().deadBands.add("0-4");
  const { getAllBiquadsV1, putAllBiquadsV1 } = biquadsApi.endpoints;
  const zone = { deviceId, zoneId: "0" };
  const gains = () =>
    getAllBiquadsV1
      .select(zone)(getState())
      .data?.biquads.map(({ biquadId, gain }) => `${biquadId}:${gain}`);
  await dispatch(getAllBiquadsV1.initiate(zone));
  const before = gains();
  // Band 4 is absent, so from there on a band's position differs from its id: index 4 holds band
  // 5. A patch by position would change the wrong bands.
  expect(before).toEqual(["0:0", "1:4", "2:2", "3:0", "5:0", "6:0", "7:3", "8:0", "9:-2"]);

  service.hold("GET /v1/aurix/zonebiquad");
  const release = service.hold("PUT /v1/aurix/zonebiquad");
  // Seven bands, each with its id as its new gain. Band 2 already had gain 2, and band 9 lies
  // outside the slice.
  const biquads = system()
    .bands[0].slice(2, 9)
    .map((band) => ({ ...band, gain: band.biquadId }));
  const write = dispatch(putAllBiquadsV1.initiate({ ...zone, biquads }));
  await waitFor(() => expect(service.requests("PUT /v1/aurix/zonebiquad")).toHaveLength(3));
  // The whole write is patched at once, though just three of its seven requests are out.
  expect(gains()).toEqual(["0:0", "1:4", "2:2", "3:3", "5:5", "6:6", "7:7", "8:8", "9:-2"]);

  release();
  expect((await write).error).toMatchObject({ status: 504 });
  // One refusal fails the write as a whole but does not stop the remaining bands from being sent.
  expect(service.requests("PUT /v1/aurix/zonebiquad")).toHaveLength(7);
  await waitFor(() => expect(gains()).toEqual(before));
});

const messages = messagesApi.endpoints;
const priorities = prioritiesApi.endpoints;
const ofZone = { deviceId, zoneId: "1" };

it.each([
  ["audiofiles", messages.fetchAurixAudioFiles, "DELETE", messages.deleteAurixAudioFile],
  ["messages", messages.fetchAurixMessages, "POST", messages.saveAurixMessage],
  ["mixes", mixesApi.endpoints.fetchAurixMixes, "POST", mixesApi.endpoints.saveAurixMix],
  ["zonepriorities", priorities.fetchAurixZonePriorities, "POST", priorities.saveAurixZonePriorities],
  ["zonepriorities", priorities.fetchAurixZonePriorities, "DELETE", priorities.deleteAurixZonePriority],
  ["remote", remoteApi.endpoints.fetchAurixRemote, "POST", remoteApi.endpoints.saveAurixRemote],
  ["bluetooth", bluetoothApi.endpoints.getAurixBluetoothV1, "POST", bluetoothApi.endpoints.postAurixBluetoothV1],
])("reads %s again even after a refused write", async (path, read, method, write) => {
  // One body with all four lists serves every row of the table.
  service.answer(`GET /v1/aurix/${path}`, { audioFiles: [], messages: [], mixes: [], priorities: [] });
  service.refuse(`${method} /v1/aurix/${path}`);
  await dispatch(read.initiate(ofZone) as never);
  await dispatch(write.initiate({ deviceId, zoneId: 1, audioEntities: [] } as never) as never);
  // The first request is the read started above; the second can only follow from the refused
  // write.
  await waitFor(() => expect(service.requests(`GET /v1/aurix/${path}`)).toHaveLength(2));
});

it("takes an answer without its list for a failure", async () => {
  service.answer("GET /v1/aurix/scenes", {});
  expect((await dispatch(scenesApi.endpoints.fetchAurixScenes.initiate({ deviceId }))).isError).toBe(true);
});
