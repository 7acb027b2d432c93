/*
 * Answers the overview of a streaming amplifier's inputs, outputs and triggers, and the list of
 * its accessories. The io route derives inputs and zones from the stored state once, then shapes
 * the same values into the summary groups and the detailed lists, so the two cannot disagree.
 * Nothing here changes the amplifier.
 */
import { ok, type Routes } from "../answers";
import { automationSiteOf } from "../automation/automationSites";
import { reachableDevice } from "../records";
import type { World } from "../world";
import { amplifierToRead, streamingAmplifierOf } from "./streamingAmplifiers";

/**
 * Looked up with the class of an input's first binding only, so an input that offers coax and then
 * optical is shown as Digital.
 */
const inputTypes: Record<string, string> = { STEREO: "Analog", DIGITAL_COAX: "Digital", HDMI: "HDMI", "driver-airplay2.ktz": "AirPlay" };

export default function streamingIoRoutes(routes: Routes, world: World) {
  routes.get("/v1/orrin/:deviceId/io", (call) => {
    const { deviceId, locationId } = reachableDevice(call, world, call.req.param("deviceId"));
    const amplifier = streamingAmplifierOf(world, deviceId);
    // Without a location there are no rooms to search, and each zone's roomName falls back to an
    // empty string.
    const rooms = locationId ? automationSiteOf(world, locationId).rooms : [];

    const inputs = amplifier.inputs.map(({ name, bindings }) => {
      const type = inputTypes[bindings[0].class];
      // All bindings of an input are compared, not just the selected one. With TV audio on 3003
      // the second input plays, although it has no currentBindingId yet. When TV audio is off its
      // binding is 0, no input matches, and currentInput becomes "None".
      const isPlaying = bindings.some(({ id }) => id === amplifier.tvAudio.currentBindingId);
      return { name: name || type, type, state: isPlaying ? "Playing" : "Idle", resolution: isPlaying ? "48 kHz, 24-bit" : undefined };
    });
    const currentInput = inputs.find(({ state }) => state === "Playing")?.name ?? "None";
    // Muted is tested before the volume, so a muted zone at 55 shows "Muted" and is not active in
    // the summary. An unmuted zone at volume 0 gets an empty state.
    const zones = amplifier.outputs.map(({ name, roomId, volume, muted }) => ({
      label: name,
      roomId,
      roomName: rooms.find(({ id }) => id === roomId)?.name ?? "",
      state: muted ? "Muted" : volume ? "On" : "",
      volume,
    }));

    return ok(call, {
      summaryGroups: [
        { title: "Sources", items: inputs.map(({ name, type, state }) => ({ title: name, prefix: type, isActive: state === "Playing" })) },
        {
          title: "Listening",
          items: zones.map(({ label, roomName, state }) => ({ title: label, prefix: roomName, isActive: state === "On" })),
        },
        {
          title: "Triggers",
          items: amplifier.triggers.map(({ assignment }, n) => ({ title: `Trigger ${n + 1}`, isActive: assignment > 0 })),
        },
      ],
      zones,
      outputs: zones.map(({ roomId, roomName, volume }) => ({ roomId, roomName, currentInput, volume })),
      inputs,
    });
  });

  routes.get("/v1/orrin/:deviceId/accessories", (call) => {
    // An amplifier built from zoneRoomIds has no speakers, so it lists the remote control alone.
    const speakers = amplifierToRead(call, world).speakers ? ["Surround left", "Surround right", "Subwoofer"] : [];
    const remote = { name: "Remote control", type: "Remote", isConnected: false };
    return ok(call, { accessories: [...speakers.map((name) => ({ name, type: "Speaker", isConnected: true })), remote] });
  });
}
