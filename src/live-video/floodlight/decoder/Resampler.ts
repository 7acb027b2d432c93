import type { DecodedAudioFrame } from "../../decoder/media";

const OUTPUT_RATE = 16_000;

/** Makes 16-bit mono at 16 kHz of any 16-bit sound, without a seam between two blocks. */
export class Resampler {
  /** The end of the last block. */
  private history: number[] = [];
  /** Of the next output sample, in input samples from the start of the next block. */
  private position = 0;

  convert({ buffer, channels, sampleRate }: Pick<DecodedAudioFrame, "buffer" | "channels" | "sampleRate">) {
    const step = sampleRate / OUTPUT_RATE;
    // The mean over one step damps what is too high for the output and would fold back into it.
    const width = Math.max(1, Math.round(step));
    const block = mixDown(new Int16Array(buffer.buffer), channels);
    const input = [...this.history, ...block];
    const smoothedAt = (index: number) => {
      let sum = 0;
      for (let back = 0; back < width; back++) sum += input[this.history.length + index - back] ?? 0;
      return sum / width;
    };

    const output: number[] = [];
    for (; this.position <= block.length - 1; this.position += step) {
      const index = Math.floor(this.position);
      const share = this.position - index;
      output.push(Math.round(smoothedAt(index) * (1 - share) + smoothedAt(index + 1) * share));
    }
    this.position -= block.length;
    this.history = input.slice(-width);
    return new Uint8Array(Int16Array.from(output).buffer);
  }
}

function mixDown(samples: Int16Array, channels: number) {
  return Array.from({ length: Math.floor(samples.length / channels) }, (_, frame) => {
    const values = samples.subarray(frame * channels, (frame + 1) * channels);
    return values.reduce((sum, value) => sum + value, 0) / channels;
  });
}
