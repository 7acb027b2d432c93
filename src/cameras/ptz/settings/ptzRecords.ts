export type PtzPreset = { id: number; presetName: string };
/** The camera stays at the preset for `presetHoldTime` seconds. */
export type PtzTraceStep = { presetId: number; presetHoldTime: number; presetSpeed: number };
export type PtzTrace = { traceId: number; traceName: string; presets: PtzTraceStep[] };
/** The camera numbers a new trace itself, and may take a minute to tell. */
export type ListedPtzTrace = Omit<PtzTrace, "traceId"> & Partial<Pick<PtzTrace, "traceId">>;
/** `index` counts from 1. Writing `traceId` 0 clears the slot. */
export type PtzGroupSlot = { index: number; traceId: number; traceName: string };
export type PtzPatrol = { patrolId: number; patrolName: string };
/** The times are "H:M" on the 24-hour clock, with one or two digits each. */
export type PtzTask = { ptzFunction: string; ptzFunctionId: number; startTime: string; endTime: string };
/** The camera returns to `location` `waitTime` seconds after a command. For a scanning kind, `number` is written as null. */
export type PtzHomePosition = { location?: string; number?: number | null; run?: boolean; waitTime?: number };

export const PTZ_FUNCTION_KINDS = ["Preset", "Trace", "Patrol", "Random Scanning", "Boundary Scanning"] as const;
export type PtzFunctionKind = (typeof PTZ_FUNCTION_KINDS)[number];
/** These name a stored record by its number; scanning needs none. */
export type NamedKind = Extract<PtzFunctionKind, "Preset" | "Trace" | "Patrol">;
export const isNamedKind = (kind: unknown): kind is NamedKind => kind === "Preset" || kind === "Trace" || kind === "Patrol";
export const isScanningKind = (kind: unknown) => kind === "Random Scanning" || kind === "Boundary Scanning";

export const HOLD_TIMES = [5, 10, 15, 30, 60, 120, 240];
export const MOST_TRACES = 8;
export const MOST_TRACE_STEPS = 8;
export const MOST_TASKS = 8;
export const GROUP_SLOTS = [1, 2, 3, 4, 5, 6, 7, 8];
export const PATROL_SLOTS = [1, 2, 3, 4];
export const NOT_SET = "Not set";
