import { parseJson } from "~/services/json";

/** A request to the camera, or its reply, which carries the request's url. */
export type RelayEnvelope = { url: string; data?: unknown };

export const RelayUrl = {
  login: "/login/doLogin",
  keepAlive: "/login/keepAlive",
  streamStart: "/preview/videoStreamStart",
  windowPosition: "/fisheyePtz/getFisheyePtzPos",
  // These two are made by the player itself.
  watermark: "/SDPlaybackRec/showWatermark",
  playbackTime: "/SDPlaybackRec/setLocation",
} as const;

/** Where a fisheye camera's PTZ window lies, in ten-thousandths of the picture's width and height. */
export type WindowPosition = { ptzId: number; posX: number; posY: number };

const OPENING_BRACE = 0x7b;

/** UTF-8, without the zeros that end a text of the camera's firmware. */
export function buffer2str(bytes: ArrayBuffer | Uint8Array): string {
  return new TextDecoder().decode(bytes).split("\0", 1)[0];
}

/** Nothing for a media packet. Almost all buffers are, so only one that begins like a record is read as text. */
export function readReply(buffer: ArrayBuffer): { envelope: RelayEnvelope; text: string } | undefined {
  if (new Uint8Array(buffer)[0] !== OPENING_BRACE) return undefined;
  const text = buffer2str(buffer);
  const envelope = parseJson<RelayEnvelope>(text);
  return typeof envelope?.url === "string" ? { envelope, text } : undefined;
}
