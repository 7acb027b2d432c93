import type { VideoUnit } from "~/live-video/decoder/media";
import { openWasmEngine } from "~/live-video/decoder/wasmEngine";

// The H.265 library alone, planes copied: no socket, no queue, no drawing. Answers its pictures a second.
addEventListener("message", async ({ data: { units, runMs } }: MessageEvent<{ units: VideoUnit[]; runMs: number }>) => {
  let pictures = 0;
  const engine = await openWasmEngine({ onPicture: () => pictures++, onFree() {}, onFault() {} });
  const startedAt = performance.now();
  for (let count = 0; performance.now() - startedAt < runMs; count++) engine.decode({ ...units[count % units.length], timestamp: count });
  postMessage((pictures * 1000) / (performance.now() - startedAt));
});
