/** One connector, or stream, that an input can take its sound from. Only those of TV audio have a `label`. */
export type OrrinBinding = { id: number; class: string; label?: string };

export type OrrinInput = {
  name: string;
  /** The binding that the name is attached to. */
  currentBindingId?: number;
  bindings: OrrinBinding[];
  metadata?: { name?: { readOnly?: boolean; readOnlyBindings?: boolean; canDelete?: boolean } };
  gain?: number;
  delay?: number;
  mode?: number;
  arc?: { currentValue?: number; options: { value: number; label: string }[] };
  cec?: boolean;
};

/** A `currentBindingId` of 0, or none, is off. */
export type TvAudioSettings = { currentBindingId?: number; bindings: OrrinBinding[] };

export type OrrinInputSettings = { tvAudio?: TvAudioSettings; inputs: OrrinInput[] };

export function sortInputs({ inputs = [], tvAudio }: Partial<OrrinInputSettings> = {}) {
  const firstWith = (...classes: string[]) => inputs.find(({ bindings }) => bindings.some((binding) => classes.includes(binding.class)));
  return {
    analogSettings: firstWith("STEREO"),
    digitalSettings: firstWith("DIGITAL_COAX", "DIGITAL_OPTICAL"),
    hdmiSettings: firstWith("HDMI"),
    airplaySettings: firstWith("driver-airplay2.ktz"),
    tvAudioSettings: tvAudio,
  };
}

type SortedInputs = ReturnType<typeof sortInputs>;

/** The input whose section stands under the TV audio switch. */
export function tvInput({ analogSettings, digitalSettings, hdmiSettings, tvAudioSettings }: SortedInputs) {
  const tvBindingId = tvAudioSettings?.currentBindingId;
  if (!analogSettings || !tvBindingId) return undefined;
  return [analogSettings, digitalSettings, hdmiSettings].find((input) => input?.bindings.some(({ id }) => id === tvBindingId));
}

export function canNameHdmi({ hdmiSettings, tvAudioSettings }: SortedInputs) {
  if (tvAudioSettings?.currentBindingId === undefined) return true;
  const { currentBindingId, bindings } = tvAudioSettings;
  return bindings.some((binding) => binding.id === currentBindingId && binding.class === hdmiSettings?.bindings[0].class);
}

/** The amplifier keeps the name of whatever feeds TV audio on its HDMI binding. */
export function bindingToName(bindingId: number, input: OrrinInput, all?: OrrinInputSettings): OrrinBinding {
  const hdmi = all?.inputs.flatMap(({ bindings }) => bindings).find((binding) => binding.class.toLowerCase() === "hdmi");
  if (hdmi && bindingId && bindingId === all?.tvAudio?.currentBindingId) return hdmi;
  return input.bindings.find(({ id }) => id === bindingId) ?? { id: bindingId, class: "" };
}
