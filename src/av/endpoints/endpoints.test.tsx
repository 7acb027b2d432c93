/*
 * Calls the endpoint functions directly against the simulated controller and checks which writes
 * arrive, in which order, and what is stored afterwards. The first tests cover pairing and its tie
 * to wall mode, the next the list of link sources and what each kind of endpoint is sent. The last
 * renders a small component to observe a hook that gathers a unit's endpoints. `castlineWrites`
 * gives the writes in the order they were made, which several checks rely on.
 */
import { screen } from "@testing-library/react";
import { beforeEach, expect, it } from "vitest";
import { barSystem, CONTROLLER, castlineWrites, storedDisplay, storedGroup } from "~test/castline";
import { renderInApp } from "~test/render";
import { service } from "~test/service";
import { renameEndpoint, updateEndpoint, updatePairedTx } from "./group";
import { baudRateOptions, cecModeOptions, dataBitsOptions, parityOptions, stopBitsOptions, timeoutOptions } from "./options";
import { getSerialIrSources } from "./serialIrSources";
import { changeAudioLatency, putIrRx, putIrTx, putSerialRx, putSerialTx, putVideoRx, putVideoTx } from "./supported";
import { useCastlineUnitEndpoints } from "./useCastlineUnitEndpoints";

beforeEach(() => service.signIn());

const deviceId = CONTROLLER;
/**
 * Finds an endpoint's id through the group it belongs to, so tests can speak of names. The result
 * is spread into the arguments of a call.
 */
const endpointOf = (name: string, kind: keyof ReturnType<typeof storedGroup>["associations"]) => ({
  deviceId,
  endpointId: Number(storedGroup(name).associations[kind]),
});

// Wall 1 leaves wall mode for one source and keeps it for the other, and `video_rx` is written
// before `group_rx` both times. Pairing it with nothing leaves the mode alone, and Booth TV gets
// no wall write at all.
it.each([
  { receiver: "Wall 1", source: "Signage player", writes: ["PUT video_rx", "PUT group_rx"], isInWallMode: false },
  { receiver: "Wall 1", source: "Cable box", writes: ["PUT video_rx", "PUT group_rx"], isInWallMode: true },
  { receiver: "Wall 1", source: undefined, writes: ["PUT group_rx"], isInWallMode: true },
  { receiver: "Booth TV", source: "Signage player", writes: ["PUT group_rx"], isInWallMode: false },
])("pairs $receiver with $source", async ({ receiver, source, writes, isInWallMode }) => {
  // 0 stands for no source.
  const paired_tx = source ? storedGroup(source).id : 0;
  await updateEndpoint({ deviceId, endpointId: storedGroup(receiver).id, type: "group_rx", associations: { paired_tx } });
  expect(castlineWrites()).toEqual(writes);
  expect(storedDisplay(receiver).settings.vidwall.enabled).toBe(isInWallMode);
  expect(storedGroup(receiver).associations.paired_tx).toBe(paired_tx);
});

it("does not re-pair a receiver that could not be taken out of wall mode", async () => {
  service.refuse("PUT /v1/castline/video_rx");
  // With `txId` 0 and `vidwallTx` 7 the wall mode is written first. Its refusal must end the call
  // there, or the receiver would change source while still in wall mode.
  const pairing = { deviceId, endpointId: storedGroup("Wall 1").id, txId: 0, videoEndpointId: storedDisplay("Wall 1").id, vidwallTx: 7 };
  await expect(updatePairedTx(pairing)).rejects.toThrow();
  expect(castlineWrites()).toEqual(["PUT video_rx"]);
});

it("lists the sources in the controller's order, and closes the links with following the pairing", async () => {
  const names = (sources: { name?: string }[]) => sources.map(({ name }) => name);
  expect(names(await getSerialIrSources(deviceId))).toEqual(["Cable box", "Signage player", "Follow Paired TX"]);
  // One unit that cannot be read fails the whole list, so a shortened list is never taken for a
  // full one.
  service.refuse("GET /v1/castline/unit");
  await expect(getSerialIrSources(deviceId)).rejects.toThrow();
});

it("sends associations only for the two links, and a latency only to audio", async () => {
  // Passed to all six `put` calls below, to show which of them send it on.
  const associations = { paired_tx: 0 };
  // The values come from the option lists themselves, so this also shows that the requests take
  // what those lists offer.
  const serial = { baud_rate: baudRateOptions[0].value, data_bits: dataBitsOptions[0].value, stop_bits: stopBitsOptions[1].value };
  const signal_lost = { method: cecModeOptions[1].value, timeout: timeoutOptions[1].value };
  await putIrRx({ ...endpointOf("Bar TV", "ir_rx"), settings: {}, associations });
  await putSerialRx({ ...endpointOf("Bar TV", "serial_rx"), settings: { ...serial, parity: parityOptions[1].value }, associations });
  await putVideoRx({ ...endpointOf("Bar TV", "video_rx"), settings: { signal_lost }, associations });
  await putIrTx({ ...endpointOf("Cable box", "ir_tx"), settings: {}, associations });
  await putSerialTx({ ...endpointOf("Cable box", "serial_tx"), settings: {}, associations });
  await putVideoTx({ ...endpointOf("Cable box", "video_tx"), settings: { edid: { video_format: "1080p60" } }, associations });
  // Both rounds name the same audio endpoint and differ only in `type`; the `video_tx` round must
  // send nothing.
  for (const type of ["audio_tx", "video_tx"]) await changeAudioLatency({ ...endpointOf("Cable box", "audio_tx"), type, delay: 40 });
  await renameEndpoint({ deviceId, endpointId: storedGroup("Cable box").id, type: "group_tx", name: "Satellite" });

  // The `instanceof` test comes first because `in` throws on a body that is not an object, such as
  // that of a read.
  const linked = service.requests().filter(({ body }) => body instanceof Object && "associations" in body);
  expect(linked.map(({ path }) => path)).toEqual(["/v1/castline/ir_rx", "/v1/castline/serial_rx"]);
  // The six `put` calls account for the first six writes. Of the two latency calls and the rename,
  // two writes remain.
  expect(castlineWrites().slice(6)).toEqual(["PUT audio_tx", "PUT group_tx"]);
  // Looking the group up as Satellite also proves that the new name was stored.
  expect(barSystem().endpoint("audio_tx", storedGroup("Satellite").associations.audio_tx).settings.delay).toBe(40);
});

/**
 * Puts the hook's result into one line of text. It renders nothing while loading, so the test can
 * only find the finished state.
 */
function Amplifier() {
  const [isLoading, { settings, group_rx, audio_tx }, unanswered] = useCastlineUnitEndpoints("sports-bar-amplifier", "info");
  return !isLoading && <p>{[settings?.name, group_rx?.settings.name, audio_tx?.type, unanswered.length].join("|")}</p>;
}

it("merges a unit with the last endpoint of each kind, and names the read that failed", async () => {
  service.refuse("GET /v1/castline/audio_tx");
  renderInApp(<Amplifier />);
  // The gap between the last two bars is the refused `audio_tx`, since `join` writes undefined as
  // nothing. The 2 counts the unanswered reads.
  expect(await screen.findByText("Bar amplifier|Zone 2||2")).toBeVisible();
  // The hook was given the amplifier's id, yet the endpoints must be asked of its controller.
  expect(service.requests("GET /v1/castline/group_rx")[0].query.deviceId).toBe(CONTROLLER);
});
