/** `value` is the day's code in the controller form, `field` its name in the location form. */
export const weekdays = [
  { value: "sun", field: "sunday", label: "Sun" },
  { value: "mon", field: "monday", label: "Mon" },
  { value: "tue", field: "tuesday", label: "Tue" },
  { value: "wed", field: "wednesday", label: "Wed" },
  { value: "thu", field: "thursday", label: "Thu" },
  { value: "fri", field: "friday", label: "Fri" },
  { value: "sat", field: "saturday", label: "Sat" },
];

/** What a backup can hold besides the project's data, in the order in which it is offered. */
export const backupContents = [
  { option: "hasPersonalInfo", scheduled: "includeOptions.personalInfo", label: "Personal Data (passwords, favorites)" },
  { option: "hasMediainfo", scheduled: "includeOptions.media", label: "Media Artwork (album/movie art, channel/station logos)" },
  { option: "hasAnnouncements", scheduled: "includeOptions.announcements", label: "Announcements (audio files)" },
  { option: "hasWallpaper", scheduled: "includeOptions.wallpaper", label: "Wallpaper (backgrounds, photos)" },
  { option: "hasCoverArt", scheduled: "hasCoverArt", label: "CoverArt (cover art for music, movies, etc.)" },
  { option: "hasScreensaver", scheduled: "hasScreensaver", label: "Screensavers (screensaver images)" },
] as const;

export const PROJECT_DATA_LABEL = "Project Data (drivers, connections, meshes, programming)";

export type BackupOptions = Record<"hasDrivers" | (typeof backupContents)[number]["option"], boolean>;

type IncludeOptions = Record<"personalInfo" | "media" | "announcements" | "wallpaper", boolean>;

export type BackupSchedule = {
  enabled: boolean;
  days: string[];
  hour: number;
  includeOptions: IncludeOptions;
  /** Only the location form knows these two. */
  hasCoverArt?: boolean;
  hasScreensaver?: boolean;
};

export type LocationScheduleForm = {
  backupSettings: { backupOptions: BackupOptions; backupDays: Record<string, boolean>; backupTime: string; backupEnabled: boolean };
};

export type ControllerScheduleForm = {
  enabled: boolean;
  schedule: { days: string; hour: number; minute: number; second: number };
  includeOptions: IncludeOptions;
};

/** Whose schedule it is decides the form in which it travels. */
export type ScheduleOwner = { locationId: string } | { deviceId: string };

/** Throws for an answer that holds no schedule. */
export function toBackupSchedule(stored: LocationScheduleForm | ControllerScheduleForm): BackupSchedule {
  if (!("backupSettings" in stored)) {
    const { enabled, schedule, includeOptions } = stored;
    return { enabled, days: schedule.days.split(",").filter(Boolean), hour: Number(schedule.hour), includeOptions };
  }
  const { backupOptions: options, backupDays, backupTime, backupEnabled } = stored.backupSettings;
  return {
    enabled: backupEnabled,
    days: weekdays.filter(({ field }) => backupDays[field]).map(({ value }) => value),
    hour: Number.parseInt(backupTime, 10),
    includeOptions: {
      personalInfo: options.hasPersonalInfo,
      media: options.hasMediainfo,
      announcements: options.hasAnnouncements,
      wallpaper: options.hasWallpaper,
    },
    hasCoverArt: options.hasCoverArt,
    hasScreensaver: options.hasScreensaver,
  };
}

export function toLocationForm({ enabled, days, hour, includeOptions, ...artwork }: BackupSchedule): LocationScheduleForm {
  return {
    backupSettings: {
      backupOptions: {
        hasPersonalInfo: includeOptions.personalInfo,
        hasMediainfo: includeOptions.media,
        hasAnnouncements: includeOptions.announcements,
        hasWallpaper: includeOptions.wallpaper,
        hasCoverArt: Boolean(artwork.hasCoverArt),
        hasScreensaver: Boolean(artwork.hasScreensaver),
        hasDrivers: true,
      },
      backupDays: Object.fromEntries(weekdays.map(({ value, field }) => [field, days.includes(value)])),
      backupTime: `${String(hour).padStart(2, "0")}:00:00`,
      backupEnabled: enabled,
    },
  };
}

export function toControllerForm({ enabled, days, hour, includeOptions }: BackupSchedule): ControllerScheduleForm {
  return { enabled, schedule: { days: days.join(","), hour, minute: 0, second: 0 }, includeOptions };
}
