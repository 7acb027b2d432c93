import type { Colours, Pixels } from "../../decoder/media";

export const MediaFormat = { yuv420: 0, jpeg: 1, pcm16: 2 } as const;

/** After a fault no picture will come. */
export const MessageType = { measurement: 0, fault: 1 } as const;

/** `data` may be the browser's own frame, which the receiver must close. */
export type DecodedPicture = { data: Pixels; format: number; width: number; height: number; colours?: Colours };

/** `val` is 0, or -1 when the decoder could not do it. */
type Result = { val: number };
type Nothing = Record<string, never>;

export type Orders = {
  Init: Nothing;
  /** The whole DESCRIBE reply. */
  OpenDecoder: { sdpBuf: Uint8Array; length: number };
  CloseDecoder: Nothing;
  Decode: { videoBuf: Uint8Array; length: number };
  PlayVideo: Nothing;
  PlayAudio: Nothing;
  MsgCallback: Nothing;
  DecodeVideo: Nothing;
  DecodeAudio: Nothing;
};

export type Answers = {
  Init: Nothing;
  OpenDecoder: Result;
  CloseDecoder: Result;
  Decode: Result;
  PlayVideo: DecodedPicture;
  /** 16-bit mono samples at 16 kHz. */
  PlayAudio: { data: Uint8Array; size: number; format: number };
  /** `Type` is a `MessageType`. */
  MsgCallback: { Type: number; Msg: string };
};

type MessageOf<Table> = { [Type in keyof Table]: { type: Type; data: Table[Type] } }[keyof Table];

export type Order = MessageOf<Orders>;
/** "init" says that the worker has loaded. */
export type Answer = MessageOf<Answers & { init: Nothing }>;
