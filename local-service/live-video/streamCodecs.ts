import type { CameraVideoStream } from "~/cameras/video/videoSettings.slice";

type Channels = CameraVideoStream[][];

/** A fisheye camera's windows are the main streams of its channels 2 to 4. */
const CHANNEL_OF_WINDOW: Record<number, number | undefined> = { 7: 2, 9: 3, 11: 4 };

/** The video settings of the stream that a player asks for. A floodlight counts its main stream as 0, all others as 1. */
function settingsOf(channels: Channels, streamIndex: number): CameraVideoStream | undefined {
  const channelId = CHANNEL_OF_WINDOW[streamIndex];
  return channelId ? channels[channelId - 1]?.[0] : channels[0][Math.max(streamIndex, 1) - 1];
}

export const sendsH265 = (channels: Channels, streamIndex: number) => settingsOf(channels, streamIndex)?.videoCompression === "H265";

/** A sample camera's `h265Streams` names the streams that are set to H.265 at first. */
export function withH265Streams(channels: Channels, h265Streams: number[] = []) {
  for (const streamIndex of h265Streams) Object.assign(settingsOf(channels, streamIndex) ?? {}, { videoCompression: "H265" });
  return channels;
}
