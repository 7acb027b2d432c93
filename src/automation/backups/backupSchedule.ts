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

/**
 * Shown beside a checkbox that is ticked and disabled, as the project's data is part of the backup
 * whatever else is chosen.
 */
export const PROJECT_DATA_LABEL = "Project Data (drivers, connections, meshes, programming)";

/**
 * The keys follow from the table above, so a new row there makes TypeScript ask for its option in
 * each complete BackupOptions object.
 */
export type BackupOptions = Record<"hasDrivers" | (typeof backupContents)[number]["option"], boolean>;

type IncludeOptions = Partial<Record<"personalInfo" | "media" | "announcements" | "wallpaper", boolean>>;

/**
 * The common shape between the two stored forms and the page. Its field names double as form field
 * names: the `scheduled` paths in backupContents, such as "includeOptions.media", point into it.
 */
export type BackupSchedule = {
  enabled?: boolean;
  /**
   * Holds the `value` codes from weekdays, such as "mon", for both forms.
   */
  days: string[];
  /**
   * From 0 to 23, and undefined when the stored schedule names no time. Test for undefined rather
   * than falsiness, since 0 is midnight.
   */
  hour?: number;
  includeOptions: IncludeOptions;
  /** Only the location form knows these two. */
  hasCoverArt?: boolean;
  hasScreensaver?: boolean;
};

export type LocationScheduleForm = {
  backupSettings: {
    backupOptions?: Partial<BackupOptions>;
    backupDays?: Record<string, boolean>;
    backupTime?: string;
    backupEnabled?: boolean;
  };
};

export type ControllerScheduleForm = {
  enabled?: boolean;
  schedule: { days?: string; hour?: number; minute?: number; second?: number };
  includeOptions?: IncludeOptions;
};

/** Whose schedule it is decides the form in which it travels. */
export type ScheduleOwner = { locationId: string } | { deviceId: string };

/** Throws for an answer that holds no schedule. */
export function toBackupSchedule(stored: LocationScheduleForm | ControllerScheduleForm): BackupSchedule {
  // The presence of backupSettings tells the two forms apart. Anything else is taken for the
  // controller form, and destructuring its missing schedule is what throws.
  if (!("backupSettings" in stored)) {
    const { enabled, schedule, includeOptions = {} } = stored;
    const { days = "", hour } = schedule;
    // Splitting an empty text gives [""], so the filter is needed to turn "no days" into [].
    // "mon,thu" becomes ["mon", "thu"].
    return { enabled, days: days.split(",").filter(Boolean), hour: hour === undefined ? undefined : Number(hour), includeOptions };
  }
  // Of the time only the part before the first colon is read: "03:30:00" gives 3. The minutes are
  // lost here, which is why toLocationForm needs the stored answer.
  const { backupOptions: options = {}, backupDays = {}, backupTime, backupEnabled } = stored.backupSettings;
  return {
    enabled: backupEnabled,
    days: weekdays.filter(({ field }) => backupDays[field]).map(({ value }) => value),
    hour: backupTime ? Number.parseInt(backupTime, 10) : undefined,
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

/** What the page doesn't offer, such as another minute than 0, goes back as it is `stored`. */
export function toLocationForm(schedule: BackupSchedule, stored: LocationScheduleForm = { backupSettings: {} }): LocationScheduleForm {
  const { enabled, days, hour, includeOptions, hasCoverArt, hasScreensaver } = schedule;
  const { backupSettings } = stored;
  // The spreads come first and the page's own values after them, so unknown keys survive and
  // offered ones are overwritten: a stored day "holiday" stays, while each of the seven weekdays
  // is set to true or false. With "03:30:00" stored, hour 3 sends that text back unchanged and
  // hour 5 sends "05:00:00".
  return {
    backupSettings: {
      ...backupSettings,
      backupOptions: {
        ...backupSettings.backupOptions,
        hasPersonalInfo: includeOptions.personalInfo,
        hasMediainfo: includeOptions.media,
        hasAnnouncements: includeOptions.announcements,
        hasWallpaper: includeOptions.wallpaper,
        hasCoverArt,
        hasScreensaver,
        hasDrivers: true,
      },
      backupDays: {
        ...backupSettings.backupDays,
        ...Object.fromEntries(weekdays.map(({ value, field }) => [field, days.includes(value)])),
      },
      backupTime: hour === toBackupSchedule(stored).hour ? backupSettings.backupTime : `${String(hour).padStart(2, "0")}:00:00`,
      backupEnabled: enabled,
    },
  };
}

export function toControllerForm(schedule: BackupSchedule, stored: ControllerScheduleForm = { schedule: {} }): ControllerScheduleForm {
  const { enabled, days, hour, includeOptions } = schedule;
  // An unchanged hour adds nothing, so a stored 3:30 keeps its minute 30. Another hour resets
  // minute and second to 0, or choosing 5 would give 5:30 where the page said 5:00.
  const newTime = hour === toBackupSchedule(stored).hour ? {} : { hour, minute: 0, second: 0 };
  // `days` stands last to win over the stored text, and the codes are joined in the order in which
  // the form holds them. hasCoverArt and hasScreensaver are left out, as this form has no fields
  // for them.
  return { enabled, schedule: { ...stored.schedule, ...newTime, days: days.join(",") }, includeOptions };
}
