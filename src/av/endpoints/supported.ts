/*
 * Sends endpoint writes to the controller and works out what the stored copy should look like
 * afterwards. The put functions all end in `putEndpoint`, which gives the stored endpoint's
 * `writeNow` both the request and a prediction made by `withWrite`. That prediction relies on
 * `merged` treating changes as the service does, so fields that were not sent keep their values.
 * Writes to groups go on to update the controller's lists.
 */
import { apiClient } from "~/services/apiClient";
import { type GroupWrite, showGroupInLists } from "../controller/controllerLists";
import {
  type CastlineEndpoint,
  type EndpointAssociations,
  type EndpointKind,
  type EndpointSettings,
  storedEndpoint,
} from "./castlineEndpoint";

/** `deviceId` is the controller's. The service merges what is sent into the endpoint. */
export type EndpointWrite<Kind extends EndpointKind> = {
  deviceId: string;
  endpointId: number;
  settings?: EndpointSettings[Kind];
  associations?: EndpointAssociations;
};

type Fields = Record<string, unknown>;

/**
 * Arrays are objects too; leaving them out makes `merged` replace a list whole instead of merging
 * it by position.
 */
const isFields = (value: unknown): value is Fields => typeof value === "object" && value !== null && !Array.isArray(value);

/** A video format is sent as its `requestValue` and kept as its record. */
function keptValue(value: unknown, supported: unknown) {
  const records = Array.isArray(supported) ? supported.filter(isFields) : [];
  // Without a record whose `requestValue` matches, as with a plain list of supported values, the
  // sent value itself is kept.
  return records.find(({ requestValue }) => requestValue === value) ?? value;
}

/** What the controller makes of a write: it merges at every depth, and what has no value was never sent. */
export function merged<Stored extends object>(stored: Stored, changes: object = {}): Stored {
  const fields = stored as Fields;
  // Null passes this filter and overwrites the stored value; only undefined is dropped.
  const sent = Object.entries(changes).filter(([, value]) => value !== undefined);
  const kept = sent.map(([name, value]) => {
    const before = fields[name];
    // A stored { a: { b: 1, c: 2 } } with the change { a: { b: 3 } } becomes { a: { b: 3, c: 2 }
    // }. Where no object was stored before, the merge starts from an empty one.
    return [name, isFields(value) ? merged(isFields(before) ? before : {}, value) : keptValue(value, fields[`supported_${name}`])];
  });
  return { ...stored, ...Object.fromEntries(kept) };
}

/** The endpoint as the controller holds it after the write. */
export function withWrite<Kind extends EndpointKind>(
  endpoint: CastlineEndpoint<Kind>,
  { settings, associations }: Pick<EndpointWrite<Kind>, "settings" | "associations">,
) {
  return {
    ...endpoint,
    settings: merged(endpoint.settings, settings),
    associations: merged(endpoint.associations ?? {}, associations),
  } as typeof endpoint;
}

export async function putEndpoint<Kind extends EndpointKind>(type: Kind, write: EndpointWrite<Kind>) {
  const stored = storedEndpoint({ controllerDeviceId: write.deviceId, endpoint: write.endpointId, type });
  // If this rejects, the lists below are left as they were.
  await stored.writeNow(
    () => apiClient.put(`/v1/castline/${type}`, write),
    (endpoint) => withWrite(endpoint, write),
  );
  if (type === "group_rx" || type === "group_tx") showGroupInLists(type, write as GroupWrite);
}

/**
 * Picks the fields by name, so associations or extra properties on a caller's object are not sent.
 */
function settingsWriter<Kind extends EndpointKind>(kind: Kind) {
  return ({ deviceId, endpointId, settings }: EndpointWrite<Kind>) => putEndpoint(kind, { deviceId, endpointId, settings });
}

/**
 * Lets associations through as well, for the kinds whose links are set by a write.
 */
function linkWriter<Kind extends EndpointKind>(kind: Kind) {
  return ({ deviceId, endpointId, settings, associations }: EndpointWrite<Kind>) =>
    putEndpoint(kind, { deviceId, endpointId, settings, associations });
}

export const putAudioRx = settingsWriter("audio_rx");
export const putAudioTx = settingsWriter("audio_tx");
export const putIrRx = linkWriter("ir_rx");
export const putIrTx = settingsWriter("ir_tx");
export const putSerialRx = linkWriter("serial_rx");
export const putSerialTx = settingsWriter("serial_tx");
export const putVideoRx = settingsWriter("video_rx");
export const putVideoTx = settingsWriter("video_tx");

type LatencyChange = { deviceId: string; endpointId: number; type: string; delay: number };

/**
 * A `type` other than the two audio kinds sends nothing and still resolves.
 */
export async function changeAudioLatency({ deviceId, endpointId, type, delay }: LatencyChange) {
  if (type === "audio_rx") await putAudioRx({ deviceId, endpointId, settings: { delay } });
  if (type === "audio_tx") await putAudioTx({ deviceId, endpointId, settings: { delay } });
}
