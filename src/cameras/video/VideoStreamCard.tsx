/*
 * Lays out one video stream as a card of selects and number boxes. `bindFields` connects the
 * editable ones to the stream's values, and each change gets the stream's id before it goes to
 * `onChange`. The stream's number and bitrate type decide which fields appear and which can be
 * edited.
 */
import Box from "@mui/material/Box";
import { bindFields } from "../controls/bindFields";
import { asItIs, type Choice, choicesOf } from "../controls/choices";
import { SettingSelect } from "../controls/SettingSelect";
import { TitledCard } from "../controls/TitledCard";
import { NumberSettingField } from "./NumberSettingField";
import { BITRATE_TYPES, MOST_SECONDS_PER_KEY_FRAME, VIDEO_COMPRESSIONS, VIDEO_QUALITIES } from "./videoOptions";
import type { CameraVideoStream, StreamChange } from "./videoSettings.slice";

type Props = { stream: CameraVideoStream; profiles: Choice[]; onChange(change: StreamChange): void };

/**
 * Other streams are headed by their number, so stream 4 appears as "Stream 4".
 */
const HEADINGS: Record<number, string | undefined> = { 1: "Main Stream", 2: "Sub Stream" };

export function VideoStreamCard({ stream, profiles, onChange }: Props) {
  // These defaults serve the limits below. The frame rate box is bound to the stream itself and
  // doesn't receive the 1.
  const { streamId, frameRate = 1, frameRateLimit = 30 } = stream;
  // `||` also replaces blank text, so a stream with no type is treated as "CBR" and its bitrate
  // isn't closed on account of the type.
  const bitrateType = stream.bitrateType || "CBR";
  // The fallbacks are part of the bound values, so the selects show the same type by which the
  // fields below are disabled.
  const field = bindFields({ ...stream, bitrateType, videoQuality: stream.videoQuality || "lowest" }, (change) =>
    onChange({ streamId, ...change }),
  );
  const isLocked = streamId === 2;
  // Stream 4 gets no I-frame interval, compression or profile.
  const hasEncoderFields = streamId !== 4;

  // The I-frame interval counts frames, so its limits move with the frame rate: at 15 frames a
  // second it starts at 15, one second, and ends at 15 times `MOST_SECONDS_PER_KEY_FRAME`. The
  // profile is shown for information and is always disabled.
  return (
    <TitledCard title={HEADINGS[streamId] ?? `Stream ${streamId}`}>
      <Box sx={{ display: "grid", gridTemplateColumns: { xs: "1fr", sm: "repeat(2, 1fr)", md: "repeat(4, 1fr)" }, gap: 4 }}>
        <SettingSelect label="Resolution" options={choicesOf(stream.resolutionList, asItIs)} disabled={isLocked} {...field("resolution")} />
        <SettingSelect
          label="Video Quality"
          options={choicesOf(VIDEO_QUALITIES)}
          disabled={bitrateType === "CBR" && !isLocked}
          {...field("videoQuality")}
        />
        <NumberSettingField label="Frame Rate" min={1} max={frameRateLimit} disabled={isLocked} {...field("frameRate")} />
        {hasEncoderFields && (
          <NumberSettingField
            label="I-Frame Interval"
            min={frameRate}
            max={MOST_SECONDS_PER_KEY_FRAME * frameRate}
            disabled={isLocked}
            {...field("frameInterval")}
          />
        )}
        <SettingSelect label="Bitrate Type" options={choicesOf(BITRATE_TYPES)} disabled={isLocked} {...field("bitrateType")} />
        {hasEncoderFields && (
          <SettingSelect
            label="Video Compression"
            options={choicesOf(VIDEO_COMPRESSIONS)}
            disabled={isLocked}
            {...field("videoCompression")}
          />
        )}
        <SettingSelect
          label="Bitrate (KBPS)"
          options={choicesOf(stream.bitrateList)}
          disabled={bitrateType === "VBR" || isLocked}
          {...field("bitrate")}
        />
        {hasEncoderFields && <SettingSelect label="Profile" options={profiles} value={stream.profile} disabled />}
      </Box>
    </TitledCard>
  );
}
