export const VIDEO_CHANNELS = [1, 2, 3, 4];
export const VIDEO_QUALITIES = ["lowest", "lower", "medium", "higher", "highest"];
export const BITRATE_TYPES = ["CBR", "VBR"];
export const VIDEO_COMPRESSIONS = ["H264", "H265"];

/** The longest time between two key frames. */
export const MOST_SECONDS_PER_KEY_FRAME = 60;
