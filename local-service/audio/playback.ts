/*
 * Holds the sample playback state of an audio processor and hands it out by device id. The literal
 * inside playbackOf builds the starting state, whose parts refer to each other by id: messages
 * name audio files, while priorities, remote options and scene configs name zones. Callers go
 * through playbackToRead or playbackToWrite, which look the device up in different ways and then
 * reach the same state.
 */
import type { AurixAudioFile, AurixMessage } from "~/audio/messages/messages.slice";
import type { AurixZonePriority } from "~/audio/priorities/priorities.slice";
import type { AurixRemote } from "~/audio/remote/remote.slice";
import type { AurixScene } from "~/audio/scenes/scene";
import type { AurixCastlineTx } from "~/audio/tables/tables.slice";
import type { Call } from "../answers";
import { ownDevice, reachableDevice } from "../records";
import { stateById, type World } from "../world";

type Playback = {
  audioFiles: AurixAudioFile[];
  messages: AurixMessage[];
  /** By the zone's id. */
  priorities: Record<number, AurixZonePriority[]>;
  remote: AurixRemote;
  scenes: AurixScene[];
  castlineTxs: AurixCastlineTx[];
};

/**
 * A zone's id is its position in this list, so Bar is zone 1. Reordering the names also changes
 * which zones sampleMessage enables, because it enables the ids below 2.
 */
const zoneNames = ["Dining room", "Bar", "Terrace"];

export const samplePriority = { id: 0, order: 0, playbackType: 2, playbackId: 0, holdTime: 2, threshold: -40, duckAmount: -20 };

/**
 * Importers share this one object, so playbackOf stores a structuredClone of it. Without the deep
 * copy, changing a device's message, even inside audioEntities, would alter the sample for
 * everyone.
 */
export const sampleMessage: AurixMessage = {
  id: 1,
  name: "Last orders",
  order: 1,
  isActive: true,
  preDelay: 1,
  postDelay: 1,
  ducking: -30,
  repeats: 1,
  playbackZones: zoneNames.map((name, zoneId) => ({ zoneId, name, volume: 0, enabled: zoneId < 2 })),
  audioEntities: [
    { order: 0, audioFileId: 1, volume: -6, postGapDuration: 2 },
    { order: 1, audioFileId: 2, volume: 0, postGapDuration: 0 },
  ],
};

/** What an audio processor plays, and when. */
export const playbackOf = stateById(
  (): Playback => ({
    audioFiles: [
      { id: 1, name: "chime.wav", duration: 4000 },
      { id: 2, name: "last-orders.wav", duration: 6000 },
    ],
    messages: [structuredClone(sampleMessage)],
    priorities: { 0: [{ ...samplePriority }, { ...samplePriority, id: 3, order: 1, playbackType: 1, playbackId: 1 }] },
    remote: {
      enabled: true,
      active: false,
      inverted: false,
      action: 1,
      messageToPlay: 1,
      sourceToPlay: 0,
      sceneToRun: 0,
      volumeType: 0,
      playbackOptions: zoneNames.map((name, id) => ({ id, name, volume: -20, isMuted: false })),
    },
    scenes: [
      {
        id: 0,
        name: "Evening",
        zoneConfigs: [
          { id: 0, enabled: true, sourceId: 2, volume: -20 },
          { id: 1, enabled: true, sourceId: -1, volume: -12 },
          { id: 2, enabled: false, sourceId: 0, volume: 0 },
        ],
      },
      { id: 1, name: "Terrace party", zoneConfigs: [{ id: 2, enabled: true, sourceId: 1, volume: -10 }] },
    ],
    castlineTxs: [
      { id: 0, source: 1 },
      { id: 1, source: 255 },
    ],
  }),
);

export const playbackToRead = (call: Call, world: World) => playbackOf(world, ownDevice(call, world, call.req.query("deviceId")).deviceId);

/**
 * A refusal from reachableDevice is thrown before the caller holds any state that it could change.
 */
export const playbackToWrite = (call: Call, world: World, deviceId: unknown) =>
  playbackOf(world, reachableDevice(call, world, deviceId).deviceId);
