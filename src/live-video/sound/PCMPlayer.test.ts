/*
 * Runs the player on recorded audio contexts and a fake clock, so start times and samples can be
 * compared as plain numbers. Tests set the context's currentTime or state by hand, hand over
 * blocks and read what was scheduled. Durations follow from the default 16000 frames a second.
 */
import { expect, it, onTestFinished, vi } from "vitest";
import { recordAudio } from "~test/liveVideo";
import { type PCMOptions, PCMPlayer } from "./PCMPlayer";

/**
 * The timers are faked first, because the constructor already starts the flush interval.
 */
function open(options?: PCMOptions) {
  vi.useFakeTimers();
  const contexts = recordAudio();
  const player = new PCMPlayer(options);
  onTestFinished(() => player.destroy());
  return { player, contexts };
}

/** Half of full scale; 160 frames last 10 ms. */
const block = (frames = 160) => new Int16Array(frames).fill(16384);

// The byte 0x80 is read as signed: -128 / 128 is -1. An unknown encoding is read as 16 bits, so 0
// and 64 make 16384, or 0.5, and the third byte is left out.
it.each([
  { encoding: "16bitInt", data: Int16Array.of(16384, -32768), floats: [0.5, -1] },
  { encoding: "8bitInt", data: Uint8Array.of(0x80, 64), floats: [-1, 0.5] },
  { encoding: "32bitInt", data: Int32Array.of(-(2 ** 30)), floats: [-0.5] },
  { encoding: "32bitFloat", data: Float32Array.of(0.25), floats: [0.25] },
  { encoding: "24bitInt", data: Uint8Array.of(0, 64, 7), floats: [0.5] },
])("reads $encoding", ({ encoding, data, floats }) => {
  expect([...open({ encoding }).player.getFormatedValue(data)]).toEqual(floats);
});

it("fades each block in and out", () => {
  const { player, contexts } = open();
  player.play(block());
  player.play(block(11));
  const [long, short] = contexts[0].blocks.map(({ channels }) => channels[0]);
  expect([0, 25, 50, 109, 134, 159].map((frame) => long[frame])).toEqual([0, 0.25, 0.5, 0.5, 0.25, 0]);
  // With 11 frames the two ramps overlap, so frame 10 is scaled by both.
  expect(short[10]).toBeCloseTo(0.5 * (10 / 50) * (40 / 50));
});

it("plays blocks back to back, and a late one at once", () => {
  const { player, contexts } = open();
  player.play(block());
  // At 0.001 s the first block still runs until 0.01; by 3 s the queue has run dry.
  for (const currentTime of [0.001, 3]) {
    contexts[0].currentTime = currentTime;
    player.play(block());
  }
  expect(contexts[0].blocks.map(({ startsAt }) => startsAt)).toEqual([0, 0.01, 3]);
});

it("flushes what was fed as one block, with its channels apart", () => {
  const { player, contexts } = open({ channels: 2, flushingTime: 200 });
  const stereo = Int16Array.from({ length: 200 }, (_, index) => (index % 2 ? -8192 : 16384));
  for (const data of [stereo, [1, 2], new Int16Array(), stereo]) player.feed(data);
  // Three flushes pass; the last two find nothing and add no block.
  vi.advanceTimersByTime(600);
  expect(contexts[0].blocks).toHaveLength(1);
  expect(contexts[0].blocks[0].channels.map((samples) => [samples.length, samples[100]])).toEqual([
    [200, 0.5],
    [200, -0.25],
  ]);
});

it("opens the output only for a block that would be heard, and never after its end", () => {
  const { player, contexts } = open();
  player.volume(0);
  player.play(block());
  expect(contexts).toEqual([]);

  player.volume(2);
  player.play(block());
  contexts[0].currentTime = 4;
  expect([contexts[0].output.gain.value, player.getTimestamp()]).toEqual([2, 4]);

  player.destroy();
  player.play(block());
  expect(contexts.map(({ state }) => state)).toEqual(["closed"]);
  expect([player.getTimestamp(), vi.getTimerCount()]).toEqual([0, 0]);
});

it("waits for a click without piling up sound, but stays paused through one", () => {
  const { player, contexts } = open();
  player.play(block(1600));
  contexts[0].state = "suspended";
  // Blocks last 100 ms, so waits of 0, 100 and 200 ms pass, and 300 exceeds the suspended limit of
  // 250.
  for (let count = 0; count < 100; count++) player.play(block(1600));
  expect(contexts[0].blocks).toHaveLength(3);
  document.body.click();
  expect(contexts[0].state).toBe("running");

  player.pause();
  document.body.click();
  expect(contexts[0].state).toBe("suspended");
  player.resume();
  expect(contexts[0].state).toBe("running");
});

// With 450, waits of 0 to 400 ms pass and the sixth block's 500 does not.
it.each([
  { maxDelay: undefined, played: 20 },
  { maxDelay: 450, played: 5 },
])("plays $played of a burst of 20 blocks when the delay may be $maxDelay", ({ maxDelay, played }) => {
  const { player, contexts } = open({ maxDelay });
  for (let count = 0; count < 20; count++) player.play(block(1600));
  expect(contexts[0].blocks).toHaveLength(played);
});
