/*
 * Builds the starting state for detection and alarms, which cameraOf spreads into the record of a
 * camera. Zones, line crossing, schedules, light, sound and tracking each become a field of that
 * record, and the routes read and change them there. Only the PTZ flag of the kind alters the
 * result.
 */
import { LONG_LIGHT_MODES, PHRASES, SHORT_LIGHT_MODES } from "~/cameras/alarms/alarmOptions";
import type { AlarmSound, CameraAudioAlarm, LightAlarmSettings } from "~/cameras/alarms/alarms.slice";
import { toVideoMasks } from "~/cameras/masks/videoMasks";
import { type EventScheduleItem, FIXED_SCHEDULES } from "~/cameras/schedule/weeklySchedule";
import type { SmartTrackingSettings } from "~/cameras/tracking/smartTracking.slice";
import {
  type ActivityZoneRecord,
  CLEARED_LINE,
  type IntrusionZoneRecord,
  type LineCrossingRecord,
  type ZoneRules,
} from "~/cameras/zones/zoneRecords";
import type { kindOf } from "./cameraModels";

/**
 * The size of the sensitivities table, which is read by row and then by column, both from 0.
 */
export const ACTIVITY_GRID = { rows: 18, columns: 22 };

/**
 * Draws two blocks that do not touch: level 4 in rows 11 to 15 and columns 2 to 9, level 8 in rows
 * 13 to 16 and columns 14 to 19. So row 13 gives 4 at column 2, 0 at column 10 and 8 at column 14.
 */
function sampleLevel(row: number, column: number) {
  if (row >= 11 && row < 16 && column >= 2 && column < 10) return 4;
  return row >= 13 && row < 17 && column >= 14 && column < 20 ? 8 : 0;
}

/**
 * A function and not a constant, so that the intrusion zone and the line crossing get their own
 * nested detection objects and a change to one does not show in the other.
 */
const zoneRules = (): ZoneRules => ({
  humanDetection: { sensitivity: 50, switch: true },
  vehicleDetection: { sensitivity: 50, switch: true },
  nonMotorVehicleDetection: { sensitivity: 50, switch: false },
  lightAlarm: false,
  audioAlarm: false,
  ptzSmartTracking: false,
  triggerSdCardSnapshot: true,
  triggerSdRecording: true,
  saveSourcePicture: true,
  saveTargetPicture: false,
});

/** What a camera watches, when, and how it answers. The sample cameras come with a few zones drawn. */
export function factoryDetection({ isPtz }: ReturnType<typeof kindOf>) {
  const { rows, columns } = ACTIVITY_GRID;
  // All five schedules point to this one list. Replace a schedule whole; an edit in place would
  // reach the others.
  const { always } = FIXED_SCHEDULES;
  // A PTZ camera gets the long list of light modes, no alarm schedules and no sound test; every
  // other kind gets the short list and has them.
  return {
    activityZones: {
      enabled: true,
      sensitivities: Array.from({ length: rows }, (_, row) => Array.from({ length: columns }, (_, column) => sampleLevel(row, column))),
      triggerSdCardSnapshot: false,
      triggerSdRecording: true,
    } as ActivityZoneRecord,
    intrusionZone: {
      intrusionDetectionEnabled: true,
      intrusionArea1: [
        { x: 1500, y: 2000 },
        { x: 5000, y: 1500 },
        { x: 5500, y: 5500 },
        { x: 1000, y: 5000 },
      ],
      intrusionArea2: [],
      intrusionArea3: [],
      intrusionArea4: [],
      ...zoneRules(),
    } as IntrusionZoneRecord,
    lineCrossing: {
      lineCrossingDetectionEnabled: false,
      lineCrossingArea1: { startPoint: { x: 6500, y: 6000 }, endPoint: { x: 9000, y: 2500 }, direction: "aToB" },
      lineCrossingArea2: CLEARED_LINE,
      lineCrossingArea3: CLEARED_LINE,
      lineCrossingArea4: CLEARED_LINE,
      ...zoneRules(),
    } as LineCrossingRecord,
    videoMask: toVideoMasks([], false),
    schedules: { activity: always, intrusion: always, sd: always, audio: always, light: always } as Record<string, EventScheduleItem[]>,
    lightAlarm: {
      lightMode: "flashing",
      lightModeAvailableValues: isPtz ? LONG_LIGHT_MODES : SHORT_LIGHT_MODES,
      duration: 10,
      frequency: "medium",
      daylightMode: "flashing",
      nightlightMode: "flashing",
      hasSchedule: !isPtz,
    } as LightAlarmSettings,
    audioAlarm: {
      voice: PHRASES[1],
      repeat: 2,
      volume: 60,
      availableVoices: PHRASES,
      hasAudioAlarmTest: !isPtz,
      hasSchedule: !isPtz,
    } as CameraAudioAlarm,
    /** What the speaker plays until the test is stopped. */
    audioAlarmTest: undefined as AlarmSound | undefined,
    smartTracking: {} as SmartTrackingSettings,
    smartTrackingHomePositionTime: undefined as string | undefined,
  };
}
