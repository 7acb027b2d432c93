/*
 * Builds the state of each streaming amplifier and gives the routes their ways to reach and check
 * it. A read goes through amplifierToRead; a write goes through toldAmplifier, which also unpacks
 * the new value from the body. The write then passes that value through inRange, oneOf or known,
 * which return it when it is acceptable and throw a Refusal otherwise, so they can stand directly
 * inside an assignment.
 */
import type { OrrinInputSettings } from "~/audio/streaming-amplifier/inputs/inputSettings";
import type { HdmiOutput, OrrinOutput, SpeakerSet } from "~/audio/streaming-amplifier/outputs/outputSettings";
import { type Call, Refusal } from "../answers";
import { ownDevice, reachableDevice } from "../records";
import { stateById, type World } from "../world";

/**
 * The four picked fields are required here because the output routes compare and compute with them
 * without a fallback.
 */
type Output = OrrinOutput & Required<Pick<OrrinOutput, "currentBindingId" | "volume" | "defaultVolume" | "maxVolume">>;

/** What one streaming amplifier holds. Output n uses trigger n. */
export type StreamingAmplifier = Required<OrrinInputSettings> & {
  outputs: Output[];
  hdmi: HdmiOutput[];
  speakers?: Required<SpeakerSet>;
  triggers: { assignment: number }[];
  /** The tone ends at `untilMs` unless it is asked for again. */
  testTone?: { channel: string; untilMs: number };
  named: Record<string, string>;
};

/**
 * Two inputs of every amplifier share this object, so a write must replace an input's metadata as
 * a whole and not change it in place.
 */
const editable = { name: { readOnly: false, canDelete: true } };

/**
 * A function rather than a constant, because writes change the inputs in place and each amplifier
 * needs objects of its own.
 */
const factoryInputs = (): Required<OrrinInputSettings> => ({
  tvAudio: {
    currentBindingId: 3004,
    bindings: [
      { id: 3004, class: "HDMI", label: "HDMI ARC" },
      { id: 3003, class: "DIGITAL_OPTICAL", label: "Optical" },
      { id: 3001, class: "STEREO", label: "Analog" },
    ],
  },
  inputs: [
    {
      name: "Turntable",
      currentBindingId: 3001,
      bindings: [{ id: 3001, class: "STEREO" }],
      metadata: editable,
      gain: 3,
      delay: 0,
      mode: 1,
    },
    {
      name: "",
      bindings: [
        { id: 3002, class: "DIGITAL_COAX" },
        { id: 3003, class: "DIGITAL_OPTICAL" },
      ],
      metadata: editable,
      gain: 0,
      mode: 0,
    },
    {
      name: "Television",
      currentBindingId: 3004,
      bindings: [{ id: 3004, class: "HDMI" }],
      metadata: { name: { readOnly: false } },
      gain: 0,
      delay: 20,
      arc: { currentValue: 0, options: ["Auto", "ARC", "eARC"].map((label, value) => ({ value, label })) },
      cec: true,
    },
    {
      name: "Lounge",
      currentBindingId: 3005,
      bindings: [{ id: 3005, class: "driver-airplay2.ktz" }],
      metadata: { name: { readOnly: false } },
    },
  ],
});

/**
 * The parameter order fits roomIds.map(newOutput), which passes the element and then its index.
 * The second room thus gets binding 4001 and the name "Output 2". An output without a room starts
 * at volume 0.
 */
const newOutput = (roomId: string, position: number): Output => ({
  currentBindingId: 4000 + position,
  name: `Output ${position + 1}`,
  roomId,
  volume: roomId ? 55 : 0,
  defaultVolume: 30,
  maxVolume: 80,
  delay: 0,
  muted: false,
});

/**
 * The fields after the spread of newOutput win over it, so the volume here is 55. The keys of gain
 * and distance differ: the subwoofer is sub in one and surroundSub in the other, and soundbar has
 * a distance only.
 */
const withSpeakerSet = (): Pick<StreamingAmplifier, "outputs" | "hdmi" | "speakers"> => ({
  outputs: [
    {
      ...newOutput("", 0),
      volume: 55,
      monoSum: false,
      testToneVolume: -20,
      testToneTargets: [
        { value: "soundbar", label: "Soundbar" },
        { value: "surroundLeft", label: "Left Surround" },
        { value: "surroundRight", label: "Right Surround" },
        { value: "sub", label: "Sub" },
      ],
    },
  ],
  hdmi: [{ currentBindingId: 5000, videoResolution: "1080p" }],
  speakers: {
    output: 1,
    gain: { surroundLeft: 0, surroundRight: 1.5, sub: -2 },
    metadata: { gain: { minimum: -10, maximum: 6, multipleOf: 0.5 } },
    distance: { soundbar: 305, surroundLeft: 180, surroundRight: 210, surroundSub: 250 },
  },
});

/** A device with `zoneRoomIds` has one output for each of them; any other has one output with a speaker set. */
export const streamingAmplifierOf = stateById((deviceId, world): StreamingAmplifier => {
  // An empty list still counts as a list and gives no outputs and no triggers. Without a list
  // there are two triggers beside the single output.
  const roomIds = world.devices.get(deviceId)?.zoneRoomIds as string[] | undefined;
  return {
    ...factoryInputs(),
    ...(roomIds ? { outputs: roomIds.map(newOutput), hdmi: [] } : withSpeakerSet()),
    triggers: Array.from({ length: roomIds?.length ?? 2 }, () => ({ assignment: 0 })),
    named: { statusLight: "true", standbyDelay: "15" },
  };
});

/** A read is answered from what the cloud last heard of the device. */
export const amplifierToRead = (call: Call, world: World) =>
  streamingAmplifierOf(world, ownDevice(call, world, call.req.param("deviceId")).deviceId);

/**
 * The device is looked up before the body is read, so its refusal comes ahead of any complaint
 * about the body.
 */
export async function toldAmplifier(call: Call, world: World) {
  const { deviceId } = reachableDevice(call, world, call.req.param("deviceId"));
  const { setting, ...others } = await call.req.json();
  // Only undefined counts as a missing value. Values such as 0 and false are real settings and go
  // on to the check of the write itself.
  if (setting?.value === undefined || Object.keys(others).length > 0) throw new Refusal(400, "The body must hold the setting and no more.");
  return { amplifier: streamingAmplifierOf(world, deviceId), value: setting.value };
}

/** The amplifier gives its reason under `errors`. */
const rejection = (reason: string) => new Refusal(400, "The amplifier rejected the setting.", { body: { errors: [{ reason }] } });

/**
 * Both bounds are allowed. A numeric string such as "5" is refused, not converted.
 */
export function inRange(name: string, value: unknown, min: number, max: number): number {
  if (typeof value !== "number" || value < min || value > max) throw rejection(`The ${name} must be between ${min} and ${max}.`);
  return value;
}

/**
 * The comparison does not convert types, so "1" does not match 1, and a field left out is refused
 * unless undefined is among the choices.
 */
export function oneOf<Value>(name: string, value: unknown, choices: readonly Value[]): Value {
  if (!choices.includes(value as Value)) throw rejection(`${JSON.stringify(value)} is not a valid ${name}.`);
  return value as Value;
}

/**
 * Anything falsy counts as not found, so 0 or an empty string passed as the item also gives the
 * 404.
 */
export function known<Item>(name: string, item: Item | undefined): Item {
  if (!item) throw new Refusal(404, `The ${name} could not be found.`);
  return item;
}
