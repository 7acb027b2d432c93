/*
 * Lists, adds and changes the audio profiles of a controller. They are kept by controller id, and
 * each list starts with "Warm" and "Bright". Both writes pass the body through `checkedFields`,
 * which lets only a name and channels into the store.
 */
import type { EqPresetBiquad } from "~/audio/eq/EqBandFields";
import type { AudioProfile } from "~/audio/networked-amplifier/dsp-preset/audioProfiles";
import { ok, Refusal, type Routes } from "../answers";
import { controlledSystem, toldSystem } from "../av/CastlineSystem";
import { stateById, type World } from "../world";

const PATH = "/v1/castline/audioprofiles";

/**
 * The peaking bands lie two octaves apart: three gains give 125, 500 and 2000 Hz. The allpass,
 * bass and treble bands follow in that order.
 */
function profile(id: number, name: string, gains: number[], bass: number, treble: number): AudioProfile {
  const biquads: EqPresetBiquad[] = [
    ...gains.map((gain, n) => ({ type: "peaking" as const, freq: 125 * 4 ** n, q: 1, gain })),
    { type: "allpass", freq: 0, q: 0, gain: 0 },
    { type: "lowshelf", freq: 100, q: 1, gain: bass },
    { type: "highshelf", freq: 10_000, q: 1, gain: treble },
  ];
  return { id, name, channels: [{ biquads }] };
}

/** By the controller's id. */
export const audioProfilesOf = stateById(() => [profile(1, "Warm", [3, 1, -2], 4, -1), profile(2, "Bright", [-2, 0, 3], -3, 5)]);

function checkedFields({ name, channels }: Partial<AudioProfile>) {
  if (!name?.trim() || !channels?.[0]?.biquads) throw new Refusal(400, "A profile needs a name and a channel.");
  return { name, channels };
}

export default function audioProfileRoutes(routes: Routes, world: World) {
  routes.get(PATH, (call) => ok(call, { profiles: audioProfilesOf(world, controlledSystem(call, world).controllerId) }));

  routes.post(PATH, async (call) => {
    const { system, body } = await toldSystem(call, world);
    const profiles = audioProfilesOf(world, system.controllerId);
    // The two starting profiles make the next id 3. This relies on profiles not being removed:
    // after a removal, the length could lead to an id still in use.
    const id = profiles.length + 1;
    profiles.push({ id, ...checkedFields(body) });
    return ok(call, { id });
  });

  routes.put(PATH, async (call) => {
    const { system, body } = await toldSystem(call, world);
    // The stored number is compared as text, so `profileId` must arrive as a string; the number 1
    // finds nothing.
    const stored = audioProfilesOf(world, system.controllerId).find(({ id }) => String(id) === body.profileId);
    if (!stored) throw new Refusal(404, "The profile could not be found.");
    Object.assign(stored, checkedFields(body));
    return ok(call);
  });
}
