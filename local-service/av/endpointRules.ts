/*
 * Decides which changes to an endpoint are allowed and carries them out. `changeEndpoint` checks
 * the pairing, then lets `mergedSettings` check the settings, each value against a fixed rule or
 * the `supported_…` entry stored beside it. It writes only after all checks have passed, so a
 * refused request leaves the endpoint unchanged.
 */
import type { EndpointAssociations, EndpointKind } from "~/av/endpoints/castlineEndpoint";
import { Refusal } from "../answers";
import type { CastlineSystem, Endpoint, Settings } from "./CastlineSystem";

const isRecord = (value: unknown): value is Settings => typeof value === "object" && value !== null && !Array.isArray(value);

const refusal = (name: string, value: unknown) => new Refusal(400, `${JSON.stringify(value)} is not a valid value for ${name}.`);

/** For the settings that have no `supported_…` beside them. */
const fixedRules: Record<string, ((value: unknown) => boolean) | undefined> = {
  name: (name) => typeof name === "string" && name.length <= 32,
  // 0 is allowed, although `nextIndex` starts at 1.
  index: (index) => Number.isInteger(index) && Number(index) >= 0,
  baud_rate: Number.isInteger,
  data_bits: Number.isInteger,
  stop_bits: Number.isInteger,
  timeout: Number.isInteger,
  static_routing: (isOn) => typeof isOn === "boolean",
  moninfo: (values) => Array.isArray(values) && values.length === 4 && values.every((value) => typeof value === "number" && value >= 0),
};

/** The value as it is stored: a video format is sent as its `requestValue` and kept as its record. */
function accepted(name: string, value: unknown, supported: unknown): unknown {
  // Only `false` refuses; a name without a rule gives undefined and goes on to the checks below.
  if (fixedRules[name]?.(value) === false) throw refusal(name, value);
  if (isRecord(supported) && supported.range) {
    // Both ends belong to the range.
    const [min, max] = supported.range;
    if (typeof value !== "number" || value < min || value > max) throw refusal(name, value);
  }
  const choices = isRecord(supported) ? supported.list : supported;
  if (!Array.isArray(choices)) return value;
  // A list is checked entry by entry against the same choices, so one wrong entry refuses it all.
  if (Array.isArray(value)) return value.map((entry) => accepted(name, entry, choices));
  const choice = choices.find((one) => (isRecord(one) ? one.requestValue : one) === value);
  if (choice === undefined) throw refusal(name, value);
  return choice;
}

/** The stored settings with the changes merged in at every depth. Refuses all of them for one that is wrong. */
export function mergedSettings<Stored extends Settings>(stored: Stored, changes: Settings = {}): Stored {
  // A copy, so that an error halfway through leaves the stored settings intact.
  const merged: Settings = { ...stored };
  for (const [name, value] of Object.entries(changes)) {
    if (name.startsWith("supported_")) throw new Refusal(400, `${name} can't be changed.`);
    const supported = stored[`supported_${name}`];
    // A record without a `supported_…` entry is merged one level down: `{ edid: { preferred: 105 }
    // }` changes that field and keeps the rest of `edid`.
    merged[name] = isRecord(value) && !supported ? mergedSettings(stored[name] ?? {}, value) : accepted(name, value, supported);
  }
  return merged as Stored;
}

/** A display shows only video; an audio output plays the sound of any input. */
export function sourcesFor(system: CastlineSystem, needsVideo: boolean) {
  return system
    .all("group_tx")
    .filter(({ associations }) => !needsVideo || associations.video_tx)
    .map(({ id, settings }) => ({ id, name: settings.name }));
}

export function checkSource(system: CastlineSystem, txId: unknown, needsVideo: boolean) {
  // 0 unpairs and is allowed. The comparison is strict, so "101" as a string is refused.
  if (txId !== 0 && !sourcesFor(system, needsVideo).some(({ id }) => id === txId)) throw refusal("paired_tx", txId);
}

export function changeEndpoint(system: CastlineSystem, endpoint: Endpoint, settings?: Settings, associations: EndpointAssociations = {}) {
  const { paired_tx, ...others } = associations;
  // Only `paired_tx` may change, and only on an endpoint that already has it; receiver groups are
  // created with it as 0.
  if (Object.keys(others).length > 0 || (paired_tx !== undefined && !("paired_tx" in endpoint.associations))) {
    throw new Refusal(400, "These associations can't be changed.");
  }
  // A group with video needs a transmitter with video. Other endpoints need one of their own
  // family: `audio_rx` looks for an `audio_tx`. Here 0 skips the lookup.
  if (endpoint.type === "group_rx" && paired_tx !== undefined) checkSource(system, paired_tx, Boolean(endpoint.associations.video_rx));
  else if (paired_tx) system.endpoint(endpoint.type.replace("_rx", "_tx") as EndpointKind, paired_tx);
  // Called only for its refusal when no such `video_rx` exists.
  if (settings?.edid?.preferred) system.endpoint("video_rx", settings.edid.preferred);

  endpoint.settings = mergedSettings(endpoint.settings, settings);
  // The status repeats the first source, so it must follow each change of the settings.
  if (endpoint.type === "audio_tx") endpoint.status = { ...endpoint.status, source: endpoint.settings.source[0] };
  Object.assign(endpoint.associations, associations);
}
