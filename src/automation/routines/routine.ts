import { failureKind } from "~/services/failure";
import { encodeSegment } from "~/services/requests";
import { type LocationIds, locationAddress } from "~/services/session/addresses";

export type Routine = {
  id: number;
  name: string;
  description?: string;
  /** The gallery routine that it was installed from. */
  routineName: string;
  enabled: boolean;
  category: string;
  eventTrigger: string;
  /** False while its settings need attention. */
  configComplete: boolean;
  /** Names, separated by commas. */
  devices: string;
  /** Only in the read of one routine. */
  configuration?: { sections?: RoutineSectionRecord[] };
};

export type RoutineSectionRecord = { label: string; hidden?: boolean; objects?: RoutineControl[] };

export type ControlValue = string | number | boolean | null;

export type RoutineControl = {
  id: string;
  /** The controller may know more kinds than are drawn here. */
  type: string;
  label: string;
  value?: ControlValue;
  command?: string;
  /** Controls of the same section whose values go along with a change. */
  extraParameters?: { name: string; objectLinkId: string }[];
  hidden?: boolean;
  readonly?: boolean;
  min?: number;
  max?: number;
  resolution?: number;
  mode?: "normal" | "password" | "numeric" | "alphanumeric";
  list?: { items?: { value?: string | number; text: string }[]; minSelections?: number; maxSelections?: number };
  maxTags?: number;
};

export type OneRoutine = { deviceId: string; routineId: number };

export type RoutineCommand = OneRoutine & {
  id: string;
  command?: string;
  value: ControlValue;
  extraParameters: { name: string; value: ControlValue }[];
};

export type RoutineGalleryItem = { displayName?: string; description: string; category: string; fileName: string };

/** A "lost" request got no answer at all. */
export function outcomeOf({ error }: { error?: unknown }): "done" | "refused" | "lost" {
  if (!error) return "done";
  return failureKind(error) === "answered" ? "refused" : "lost";
}

export const controlsOf = ({ configuration }: Routine): RoutineControl[] =>
  configuration?.sections?.flatMap(({ objects = [] }) => objects) ?? [];

export const routinesListAddress = (ids: LocationIds) => locationAddress(ids, "categories/control-automation/routines");

export const routinesGalleryAddress = (ids: LocationIds, deviceId: string) =>
  locationAddress(ids, `routines/${encodeSegment(deviceId)}/gallery`);

export const routineAddress = (ids: LocationIds, { deviceId, routineId }: OneRoutine) =>
  locationAddress(ids, `routines/${encodeSegment(deviceId)}/${routineId}`);
