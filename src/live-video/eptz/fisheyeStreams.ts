/** The whole round picture. */
export const FISHEYE_STREAM = 1;

/** The sub-streams that show the PTZ windows 1, 2 and 3. */
const WINDOW_STREAMS = [7, 9, 11];

export const FISHEYE_STREAMS = [FISHEYE_STREAM, ...WINDOW_STREAMS];
export const PTZ_WINDOWS = [1, 2, 3];

export function windowOfStream(stream: number | undefined): number | undefined {
  return stream === undefined ? undefined : PTZ_WINDOWS[WINDOW_STREAMS.indexOf(stream)];
}

export function streamName(stream: number): string {
  return stream === FISHEYE_STREAM ? "Fisheye" : `PTZ ${windowOfStream(stream)}`;
}
