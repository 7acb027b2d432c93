import type { AurixAudioFile, AurixMessage } from "./messages.slice";

/** The device cannot delete a message: these values are written under its id instead. */
export const clearedMessage: Omit<AurixMessage, "id"> = {
  isActive: false,
  audioEntities: [],
  ducking: -60,
  name: "",
  preDelay: 0,
  postDelay: 0,
  repeats: 0,
  order: 0,
  playbackZones: [],
};

export const withoutCleared = (messages: AurixMessage[] = []) =>
  messages.filter(({ isActive, name, audioEntities }) => isActive || name || audioEntities.length);

export function playTimeMs({ audioEntities, preDelay = 0, postDelay = 0, repeats = 0 }: AurixMessage) {
  if (!audioEntities.length) return 0;
  const filesMs = audioEntities.reduce((sum, { duration, postGapDuration }) => sum + (duration ?? 0) + 1000 * (postGapDuration ?? 0), 0);
  return (filesMs + 1000 * (preDelay + postDelay)) * (repeats + 1);
}

export function formatDuration(ms: number) {
  const seconds = Math.round(ms / 1000);
  return `${Math.floor(seconds / 60)}:${String(seconds % 60).padStart(2, "0")}`;
}

/** `key` follows the entry through a drag. `gap` is the pause after it in seconds; only the last entry has none. */
export type FileEntry = { key: number; fileId: number | null; volume: number; gap: number | null };

export type MessageValues = Pick<AurixMessage, "name" | "preDelay" | "postDelay" | "ducking"> & {
  files: FileEntry[];
  /** Plays after the first. */
  playbacks?: number;
  enabledZones: AurixMessage["playbackZones"];
};

const oneAbove = (numbers: number[]) => Math.max(0, ...numbers) + 1;

export const blankEntry = (others: FileEntry[]): FileEntry => ({
  key: oneAbove(others.map(({ key }) => key)),
  fileId: null,
  volume: 0,
  gap: null,
});

/** After every change of the list: it is never empty, and gaps stand only between entries. */
export function settleFiles(files: FileEntry[]): FileEntry[] {
  if (!files.length) return [blankEntry([])];
  return files.map((file, index) => ({ ...file, gap: index === files.length - 1 ? null : (file.gap ?? 0) }));
}

export function toMessageValues(message: AurixMessage | undefined, zones: { id: number; name: string }[]): MessageValues {
  const { name, preDelay, postDelay, ducking, repeats, audioEntities, playbackZones } = message ?? clearedMessage;
  return {
    name,
    preDelay,
    postDelay,
    ducking,
    playbacks: repeats,
    files: settleFiles(
      audioEntities.map(({ audioFileId, volume, postGapDuration, ...others }, key) => ({
        ...others,
        key,
        fileId: audioFileId,
        volume,
        gap: postGapDuration,
      })),
    ),
    enabledZones: zones.map((zone) => {
      const stored = playbackZones.find(({ zoneId }) => zoneId === zone.id);
      return { volume: 0, enabled: !message, ...stored, zoneId: zone.id, name: zone.name };
    }),
  };
}

/**
 * `messages` includes the cleared ones, whose ids stay taken. What an edited message has beyond the form stays as it is stored. The
 * files' durations are for the list alone.
 */
export function toMessage(
  { files, playbacks, enabledZones, ...settings }: MessageValues,
  messages: AurixMessage[],
  audioFiles: AurixAudioFile[],
  editedId?: number,
): AurixMessage {
  const stored = withoutCleared(messages).find(({ id }) => id === editedId);
  const otherZones = stored?.playbackZones.filter(({ zoneId }) => !enabledZones.some((zone) => zone.zoneId === zoneId)) ?? [];
  return {
    ...stored,
    ...settings,
    isActive: true,
    id: editedId ?? oneAbove(messages.map(({ id }) => id)),
    order: stored?.order || oneAbove(messages.map(({ order = 0 }) => order)),
    repeats: playbacks,
    playbackZones: [...enabledZones, ...otherZones],
    audioEntities: files.map(({ key, fileId, volume, gap, ...others }, order) => ({
      ...others,
      order,
      audioFileId: fileId ?? null,
      volume,
      postGapDuration: gap ?? 0,
      duration: audioFiles.find(({ id }) => id === fileId)?.duration,
    })),
  };
}
