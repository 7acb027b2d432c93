/*
 * Serves the settings of streaming amplifiers, one path per setting. The tables pair a path with a
 * function that reads or changes the state, and the default export at the end turns every entry
 * into a route. For a write, toldAmplifier finds the amplifier and unwraps the value, the table's
 * function checks and stores it, and the route then answers without content of its own. A check
 * throws before its write stores anything, so a refused request leaves the settings as they were.
 */
import { sortInputs } from "~/audio/streaming-amplifier/inputs/inputSettings";
import { ok, type Routes } from "../answers";
import type { World } from "../world";
import { amplifierToRead, inRange, known, oneOf, type StreamingAmplifier, toldAmplifier } from "./streamingAmplifiers";

// biome-ignore lint/suspicious/noExplicitAny: each write checks the value that it takes
type Write = (amplifier: StreamingAmplifier, value: any, world: World) => unknown;

const TV_AUDIO_MS = 1000;
const TONE_MS = 5000;
const ON_OFF = [true, false];

/**
 * The stored assignment is the position in this list, 0 to 3. Reordering the labels would change
 * what existing assignments mean; a label added at the end widens the range that the triggers
 * write accepts.
 */
const triggerOptions = ["Off", "Always on", "While playing", "While TV audio plays"].map((label, value) => ({ value, label }));
/**
 * Each key becomes both a read and a write route, and must also exist in the amplifier's named
 * record for the read to have a value.
 */
const namedChoices = { statusLight: ["true", "false"], standbyDelay: ["0", "15", "60"] };

/**
 * The arc and cec writes change the object found here, so it has to be the stored input itself and
 * not a copy.
 */
const hdmiInput = (amplifier: StreamingAmplifier) => known("input", sortInputs(amplifier).hdmiSettings);

/**
 * Binding 0 stands for the HDMI input. Other ids are matched with the binding in use, not with the
 * possible ones: 3002 gives a 404 until the name write selects it for its input.
 */
const inputOf = (amplifier: StreamingAmplifier, bindingId: unknown) =>
  bindingId === 0
    ? hdmiInput(amplifier)
    : known(
        "input",
        amplifier.inputs.find(({ currentBindingId }) => currentBindingId === bindingId),
      );

function outputOf({ outputs }: StreamingAmplifier, bindingId: unknown) {
  const output = outputs.find(({ currentBindingId }) => currentBindingId === bindingId);
  return known("output", output);
}

const reads: Record<string, (amplifier: StreamingAmplifier) => unknown> = {
  inputs: ({ tvAudio, inputs }) => ({ tvAudio, inputs }),
  outputs: ({ outputs }) => outputs.map(({ currentBindingId, volume }) => ({ currentBindingId, volume })),
  "outputs/v2": ({ outputs, hdmi, speakers, triggers }) => ({
    outputs: outputs.map((output, index) => ({ ...output, trigger: { index, ...triggers[index] } })),
    hdmi,
    hasSpeaker: Boolean(speakers),
    triggerOptions,
  }),
  speakers: ({ speakers }) => [known("speaker set", speakers)],
  triggers: ({ triggers }) => ({ triggers, options: triggerOptions }),
};

const inputWrites: Record<string, Write> = {
  // Switched on without an input, the amplifier takes one of its own choice.
  async tvaudio({ tvAudio }, { enabled, bindingId = tvAudio.bindings.at(-1)?.id }) {
    // The new binding is checked before the wait, so a refusal comes at once. Until the second has
    // passed, reads still give the old binding. Switching off stores 0, and any bindingId sent
    // along is ignored.
    const ids = tvAudio.bindings.map(({ id }) => id);
    const next = oneOf("state", enabled, ON_OFF) ? oneOf("binding", bindingId, ids) : 0;
    await new Promise((resolve) => setTimeout(resolve, TV_AUDIO_MS));
    tvAudio.currentBindingId = next;
  },
  name({ inputs, tvAudio }, { bindingId, bindingClass, name, delete: isDeleted = false }) {
    // Id and class must belong to the same binding. The search covers all possible bindings,
    // because this write is also what puts an unused input into use.
    const input = inputs.find(({ bindings }) => bindings.some((binding) => binding.id === bindingId && binding.class === bindingClass));
    // The only allowed value is whether the name is empty, so a deletion needs an empty name and
    // an empty name needs a deletion.
    oneOf("deletion", isDeleted, [name === ""]);
    Object.assign(known("input", input), { name, currentBindingId: isDeleted ? undefined : bindingId });
    // Whatever feeds TV audio has the name that is kept on the HDMI binding.
    const tvInput = inputs.find(({ bindings }) => bindings.some(({ id }) => id === tvAudio.currentBindingId));
    // With TV audio on 3001, naming the HDMI binding "Cinema" renames both Television and
    // Turntable.
    if (tvInput && bindingClass === "HDMI") tvInput.name = name;
  },
  // The arguments are evaluated before Object.assign runs: an unknown input gives its 404 first,
  // then a bad gain its 400, and only then is the input changed.
  gain: (amplifier, { bindingId, gain }) => Object.assign(inputOf(amplifier, bindingId), { gain: inRange("gain", gain, -12, 12) }),
  delay: (amplifier, { bindingId, delay }) => Object.assign(inputOf(amplifier, bindingId), { delay: inRange("delay", delay, 0, 200) }),
  mode: (amplifier, { bindingId, mode }) => Object.assign(inputOf(amplifier, bindingId), { mode: oneOf("mode", mode, [1, 2]) }),
  arc: (amplifier, value) => Object.assign(known("ARC", hdmiInput(amplifier).arc), { currentValue: oneOf("ARC mode", value, [0, 1, 2]) }),
  cec: (amplifier, value) => Object.assign(hdmiInput(amplifier), { cec: oneOf("state", value, ON_OFF) }),
};

type Output = StreamingAmplifier["outputs"][number];

/** Each answers the fields that it changes. */
const outputChanges: Record<string, (output: Output, value: Record<string, unknown>) => Partial<Output>> = {
  volume: ({ maxVolume }, { volume }) => ({ volume: inRange("volume", volume, 0, maxVolume) }),
  defaultVolume: ({ maxVolume }, { value }) => ({ defaultVolume: inRange("default volume", value, 0, maxVolume) }),
  // Keeps volume and defaultVolume at or below the maximum. With a volume of 55 and a default of
  // 30, a new maximum of 40 gives 40 and 30. Raising the maximum later does not bring the 55 back.
  maxVolume({ volume, defaultVolume }, value) {
    const maxVolume = inRange("maximum volume", value.maxVolume, 0, 100);
    return { maxVolume, volume: Math.min(volume, maxVolume), defaultVolume: Math.min(defaultVolume, maxVolume) };
  },
  delay: (_output, { delay }) => ({ delay: inRange("delay", delay, 0, 200) }),
  testToneVolume: (_output, { testToneVolume }) => ({ testToneVolume: inRange("test tone volume", testToneVolume, -50, 0) }),
  muted: (_output, { muted }) => ({ muted: oneOf("state", muted, ON_OFF) }),
  monoSum: (_output, { monoSum }) => ({ monoSum: oneOf("state", monoSum, ON_OFF) }),
  // The id is not compared with the rooms of the site; it only has to be present, and it is stored
  // as a string.
  room: (_output, { roomId }) => ({ roomId: String(known("room", roomId)) }),
};

const otherWrites: Record<string, Write> = {
  "outputs/testToneEnabled"(amplifier, { bindingId, testToneEnabled, channel }, { clock }) {
    // An output without test tone targets gets an empty list, so every channel is refused.
    const targets = outputOf(amplifier, bindingId).testToneTargets?.map(({ value }) => value) ?? [];
    // The tone is built before the state is looked at, so switching it off also needs a valid
    // channel. Asking again replaces the tone and moves its end to five seconds from now. An ended
    // tone stays stored, so untilMs has to be compared with the clock.
    const tone = { channel: oneOf("channel", channel, targets), untilMs: clock.now() + TONE_MS };
    amplifier.testTone = oneOf("state", testToneEnabled, ON_OFF) ? tone : undefined;
  },
  speakers(amplifier, { output, channel, gain, distance }) {
    const speakers = known("speaker set", amplifier.speakers);
    const { minimum = 0, maximum = 0 } = speakers.metadata.gain ?? {};
    const isLevel = gain !== undefined;
    // One path takes two kinds of write, and the presence of gain decides which. A level must name
    // the speaker set's own output, here 1, and a distance must name output 0.
    const values: Record<string, number> = isLevel ? speakers.gain : speakers.distance;
    oneOf("output", output, [isLevel ? speakers.output : 0]);
    // The channel must be a key of the chosen record, which keeps the assignment below from adding
    // new ones: soundbar is valid for a distance but refused for a level.
    oneOf("channel", channel, Object.keys(values));
    // Levels use the limits from the metadata, here -10 to 6. Without that metadata both limits
    // are 0, and no other level passes.
    values[channel] = isLevel ? inRange("level", gain, minimum, maximum) : inRange("distance in centimeters", distance, 0, 1000);
  },
  hdmi({ hdmi }, { bindingId, videoResolution }) {
    const output = hdmi.find(({ currentBindingId }) => currentBindingId === bindingId);
    known("HDMI output", output).videoResolution = oneOf("resolution", videoResolution, ["720p", "1080p", "4K"]);
  },
  triggers({ triggers }, { trigger, assignment }) {
    // The trigger is counted from 0, so trigger 1 belongs to the second output.
    known("trigger", triggers[trigger]).assignment = inRange("assignment", assignment, 0, triggerOptions.length - 1);
  },
};

export default function streamingSettingRoutes(routes: Routes, world: World) {
  function answerRead(path: string, read: (amplifier: StreamingAmplifier) => unknown) {
    routes.get(`/v1/orrin/:deviceId/settings/${path}`, (call) => ok(call, { setting: { value: read(amplifierToRead(call, world)) } }));
  }

  function answerWrite(path: string, write: Write) {
    routes.put(`/v1/orrin/:deviceId/settings/${path}`, async (call) => {
      const { amplifier, value } = await toldAmplifier(call, world);
      // The await matters for tvaudio: without it the answer would go out before the change, and a
      // refusal thrown in that async write would not reach the route.
      await write(amplifier, value, world);
      return ok(call);
    });
  }

  for (const [path, read] of Object.entries(reads)) answerRead(path, read);
  for (const [path, write] of Object.entries(otherWrites)) answerWrite(path, write);
  for (const [name, write] of Object.entries(inputWrites)) answerWrite(`inputs/${name}`, write);
  // Output changes share one lookup by bindingId. Only the fields that a change returns are
  // assigned, so bindingId and anything else in the value never end up on the output.
  for (const [name, change] of Object.entries(outputChanges)) {
    answerWrite(`outputs/${name}`, (amplifier, value) => {
      const output = outputOf(amplifier, value.bindingId);
      Object.assign(output, change(output, value));
    });
  }
  for (const [name, choices] of Object.entries(namedChoices)) {
    answerRead(name, ({ named }) => named[name]);
    answerWrite(name, ({ named }, value) => Object.assign(named, { [name]: oneOf(name, value, choices) }));
  }
}
