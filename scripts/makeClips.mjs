// Makes the clips that the local service's cameras loop. They are kept in the repository. Needs ffmpeg.
import { execFileSync } from "node:child_process";
import { fileURLToPath } from "node:url";

const ffmpeg = (...options) => execFileSync("ffmpeg", ["-v", "error", "-y", ...options], { stdio: "inherit" });

/** As cameras send it: no B-frames, and each second a key unit with its parameter sets. A delimiter leads every unit. */
export function encodeVideo(filterGraph, { codec, rate, kilobits, file }) {
  const encoders = {
    h264: ["libx264", "-x264-params", `keyint=${rate}:scenecut=0:bframes=0:aud=1`, "-f", "h264"],
    h265: [
      "libx265",
      "-x265-params",
      `keyint=${rate}:scenecut=0:bframes=0:aud=1:repeat-headers=1:open-gop=0:info=0:log-level=error`,
      "-f",
      "hevc",
    ],
  };
  const quality = kilobits ? ["-b:v", `${kilobits}k`] : ["-crf", "26"];
  ffmpeg("-f", "lavfi", "-i", filterGraph, "-t", "2", "-pix_fmt", "yuv420p", ...quality, "-c:v", ...encoders[codec], file);
}

const RATE = 25;
const box = (x, y, height, colour) => `drawbox=x=${x}:y=${y}:w=160:h=${height}:t=fill:c=${colour}`;

// Four bars, a corner that changes colour every second, and a running square. e2e/testPicture.ts looks for these colours,
// which stop short of full strength so that a wrong conversion is not hidden by clamping.
const TEST_PICTURE = [
  `color=0x282828:s=640x480:r=${RATE}`,
  ...["0xC03030", "0x30C030", "0x3030C0", "0xE0E0E0"].map((colour, index) => box(index * 160, 0, 320, colour)),
  box(0, 320, 160, "0xC0C030"),
  `${box(0, 320, 160, "0x30C0C0")}:enable='gte(t,1)'[ground];color=white:s=48x48:r=${RATE}[square]`,
].join(",");
export const MOVING_PICTURE = `${TEST_PICTURE};[ground][square]overlay=x='180+390*(1-abs(t-1))':y=376`;
const FISHEYE_PICTURE = `${MOVING_PICTURE},v360=hequirect:fisheye:w=480:h=480:h_fov=180:v_fov=180,vignette=PI/4:dither=0,pad=640:480:80`;

// One soft pip in each round. Both lengths are a whole number of packets.
const pip = (sampleRate) => `aevalsrc='0.1*sin(2*PI*440*t)*sin(PI*min(t*5,1))':s=${sampleRate}:d=2.048`;

if (process.argv[1] === fileURLToPath(import.meta.url)) {
  process.chdir(fileURLToPath(new URL("../local-service/live-video/clips", import.meta.url)));
  for (const codec of ["h264", "h265"]) {
    encodeVideo(MOVING_PICTURE, { codec, rate: RATE, file: `bars.${codec}` });
    encodeVideo(FISHEYE_PICTURE, { codec, rate: RATE, file: `fisheye.${codec}` });
  }
  ffmpeg("-f", "lavfi", "-i", pip(16000), "-c:a", "aac", "-b:a", "24k", "-bitexact", "-f", "adts", "pip.aac");
  ffmpeg("-f", "lavfi", "-i", pip(8000), "-f", "alaw", "pip.alaw");
}
