type Option<Value> = { value: Value; label: string };

export type OrrinOutput = {
  /** Addresses the output in every write. */
  currentBindingId?: number;
  name?: string;
  /** Empty while the output is in no room. */
  roomId?: string;
  volume?: number;
  defaultVolume?: number;
  maxVolume?: number;
  delay?: number;
  muted?: boolean;
  monoSum?: boolean;
  /** In dB. */
  testToneVolume?: number;
  testToneTargets?: Option<string>[];
  /** `assignment` is the `value` of one of the `triggerOptions`. */
  trigger?: { index: number; assignment: number };
};

export type HdmiOutput = { currentBindingId: number; videoResolution?: string };

export type OrrinOutputSettings = { outputs: OrrinOutput[]; hdmi?: HdmiOutput[]; hasSpeaker?: boolean; triggerOptions?: Option<number>[] };

export type LevelChannel = "surroundLeft" | "surroundRight" | "sub";
export type DistanceChannel = "soundbar" | "surroundLeft" | "surroundRight" | "surroundSub";
export type LevelRange = { minimum: number; maximum: number; multipleOf: number };

/** Levels are in dB, distances in centimetres. */
export type SpeakerSet = {
  output?: number;
  gain?: Partial<Record<LevelChannel, number>>;
  metadata?: { gain?: LevelRange };
  distance?: Partial<Record<DistanceChannel, number>>;
};

export type OrrinSpeakerSettings = SpeakerSet[];

/** Each control with the key of the setting that it writes. */
export const OutputControl = {
  DefaultVolume: "defaultVolume",
  OutputVolume: "volume",
  OutputDelay: "delay",
  MaximumVolume: "maxVolume",
  TestSignalVolume: "testToneVolume",
  Muted: "muted",
  MonoSum: "monoSum",
  TestTone: "testToneEnabled",
} as const;

export type OutputKey = (typeof OutputControl)[keyof typeof OutputControl];

type OutputsRead = { currentData?: { setting: { value: OrrinOutputSettings } }; error?: unknown; isLoading: boolean; isFetching: boolean };

export type OutputsSelection = ReturnType<typeof selectOutputs>;

/** Without an answer `zones` is the empty list, which draws no card. */
export function selectOutputs({ currentData, error, isLoading, isFetching }: OutputsRead) {
  const { outputs = [], hdmi, hasSpeaker = false, triggerOptions } = currentData?.setting.value ?? {};
  return {
    error: Boolean(error),
    isLoading,
    outputsDisabled: !currentData || isFetching || Boolean(error),
    outputSettings: outputs.length === 1 ? outputs[0] : undefined,
    zones: !currentData || outputs.length > 1 ? outputs : undefined,
    hdmiSettings: hdmi?.[0],
    hasSpeaker,
    triggerOptions,
  };
}
