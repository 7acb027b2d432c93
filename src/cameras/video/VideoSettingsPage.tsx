/*
 * Shows a card for each displayed stream of the chosen channel, with a channel select where there
 * is a choice. `useVideoSettings` supplies the data and takes the changes; the page picks the
 * streams and builds the profile list that the cards share.
 */
import Box from "@mui/material/Box";
import { PageLoadingIndicator } from "~/ui/feedback/PageLoadingIndicator";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { PageBase } from "~/ui/page/PageBase";
import { choicesOf, inWords } from "../controls/choices";
import { SettingSelect } from "../controls/SettingSelect";
import { useVideoSettings } from "./useVideoSettings";
import { VideoStreamCard } from "./VideoStreamCard";
import { VIDEO_CHANNELS } from "./videoOptions";

/**
 * Stream 3 is hidden on every channel and stream 4 on channel 4 alone, so channel 1 still shows
 * stream 4.
 */
const isShown = (streamId: number, channelId: number) => streamId !== 3 && !(streamId === 4 && channelId === 4);

export function VideoSettingsPage() {
  const { read, channelId, hasChannelChoice, streams, chooseChannel, changeStream } = useVideoSettings();
  // Collected from all the streams, including hidden ones. The empty array drops a missing profile
  // and the set drops repeats: "main", none, "high", "main" leaves "main" and "high".
  const profiles = choicesOf([...new Set(streams.flatMap(({ profile }) => profile || []))], inWords);

  // The wait or failure message appears only while there is no data, so it doesn't cover settings
  // already loaded.
  return (
    <PageBase page="video-settings" title="Video Settings">
      {hasChannelChoice && (
        <SettingSelect
          label="Channel ID"
          options={choicesOf(VIDEO_CHANNELS)}
          value={channelId}
          onChange={chooseChannel}
          sx={{ width: { md: "20%" }, mb: 4 }}
        />
      )}
      {!read.currentData && <WaitOrFailure read={read} text="The video settings could not be read." wait={<PageLoadingIndicator />} />}
      {/* Keyed, so that a number that still waits is sent to the channel for which it was typed. */}
      <Box key={channelId} sx={{ display: "grid", gap: 3 }}>
        {streams
          .filter(({ streamId }) => isShown(streamId, channelId))
          .map((stream) => (
            <VideoStreamCard key={stream.streamId} stream={stream} profiles={profiles} onChange={changeStream} />
          ))}
      </Box>
    </PageBase>
  );
}
