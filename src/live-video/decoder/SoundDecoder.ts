import type { AudioUnit, DecodedAudioFrame } from "./media";

// The two expansions of ITU-T G.711, to 16 bits.
function fromAlaw(byte: number) {
  const code = byte ^ 0x55;
  const segment = (code >> 4) & 7;
  const step = ((code & 15) << 4) + 8;
  const magnitude = segment === 0 ? step : (step + 256) << (segment - 1);
  return code & 0x80 ? magnitude : -magnitude;
}

function fromUlaw(byte: number) {
  const code = ~byte;
  const magnitude = ((((code & 15) << 3) + 132) << ((code >> 4) & 7)) - 132;
  return code & 0x80 ? -magnitude : magnitude;
}

/** Turns sound into 16-bit PCM. In a browser without an AAC decoder, such a stream is silent. */
export class SoundDecoder {
  private aac?: AudioDecoder;

  constructor(private readonly onFrame: (frame: DecodedAudioFrame) => void) {}

  decode(unit: AudioUnit) {
    if (unit.codec === "aac") return this.decodeAac(unit);
    const samples = Int16Array.from(unit.bytes, unit.codec === "alaw" ? fromAlaw : fromUlaw);
    this.emit(samples, unit.timestamp, unit.channels, unit.sampleRate);
  }

  close() {
    if (this.aac?.state === "configured") this.aac.close();
  }

  private decodeAac({ bytes, timestamp, channels, sampleRate }: AudioUnit) {
    if (!("AudioDecoder" in globalThis)) return;
    // An error closes the browser's decoder for good. Every AAC frame can be the first of a new one.
    if (this.aac?.state !== "configured") {
      this.aac = new AudioDecoder({ output: (data) => this.takeAac(data), error() {} });
      this.aac.configure({ codec: "mp4a.40.2", numberOfChannels: channels, sampleRate });
    }
    this.aac.decode(new EncodedAudioChunk({ type: "key", timestamp: timestamp * 1000, data: bytes }));
  }

  private takeAac(data: AudioData) {
    const channels = data.numberOfChannels;
    const plane = new Float32Array(data.numberOfFrames);
    const samples = new Int16Array(plane.length * channels);
    for (let channel = 0; channel < channels; channel++) {
      // The one format that every browser must be able to give.
      data.copyTo(plane, { planeIndex: channel, format: "f32-planar" });
      plane.forEach((value, frame) => {
        samples[frame * channels + channel] = Math.max(-1, Math.min(1, value)) * 32767;
      });
    }
    this.emit(samples, Math.round(data.timestamp / 1000), channels, data.sampleRate);
    data.close();
  }

  private emit(samples: Int16Array<ArrayBuffer>, timestamp: number, channels: number, sampleRate: number) {
    this.onFrame({ buffer: new Uint8Array(samples.buffer), timestamp, channels, sampleRate, sampleFmt: 16 });
  }
}
