import { apiClient } from "~/services/apiClient";
import type { EndpointAssociations, EndpointKind, EndpointSettings } from "./castlineEndpoint";

/** `deviceId` is the controller's. The service merges what is sent into the endpoint. */
export type EndpointWrite<Kind extends EndpointKind> = {
  deviceId: string;
  endpointId: number;
  settings?: EndpointSettings[Kind];
  associations?: EndpointAssociations;
};

export async function putEndpoint<Kind extends EndpointKind>(kind: Kind, write: EndpointWrite<Kind>) {
  await apiClient.put(`/v1/castline/${kind}`, write);
}

function settingsWriter<Kind extends EndpointKind>(kind: Kind) {
  return ({ deviceId, endpointId, settings }: EndpointWrite<Kind>) => putEndpoint(kind, { deviceId, endpointId, settings });
}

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

/** Latencies that are tried out reach their unit in order, but wait for no save. */
export const latencyTurns = (deviceId: string) => `castline latency ${deviceId}`;

export async function changeAudioLatency({ deviceId, endpointId, type, delay }: LatencyChange) {
  if (type === "audio_rx") await putAudioRx({ deviceId, endpointId, settings: { delay } });
  if (type === "audio_tx") await putAudioTx({ deviceId, endpointId, settings: { delay } });
}
