/*
 * Holds the data of a schema-driven screen in the store, with an entry for each pointer whose
 * schema is known. A screen starts with `createZintraEntries`, which derives the entries from the
 * schema, or with `initZintraFromData`, which derives them from the data. After that, the screen's
 * own writes raise `writeCount`, while batches are merged in and leave their mark in
 * `lastWriteID`. Single writes need the root schema, so one of the two starting actions must come
 * first. Importing this module is enough to add the slice to the root reducer.
 */
import { createSlice, type PayloadAction } from "@reduxjs/toolkit";
import { rootReducer } from "~/services/store";
import { deepMerge, isObject, type JsonObject, pointerOf, setByPointer, stepsOf, valueAt } from "./pointers";
import { type JsonSchema, resolveSchemaPath, typedSchemas } from "./schemas";

/** What describes the data at a pointer. The screens read only its `schema`; the rest tells, in the store, where that was found. */
export type ZintraEntry = { resolvedPointer: string; linkedData: boolean; realPath?: string; schema: JsonSchema };
export type DataEnvelope = { data: JsonObject; lastWriteID?: unknown };
/** For each event, the values that it writes by their pointers. */
export type EventWrites = Record<string, JsonObject>;

export type ZintraState = {
  /**
   * Keyed by pointer, such as "#/tags/0".
   */
  entries: Record<string, ZintraEntry | undefined>;
  data: JsonObject;
  meta: JsonObject;
  /**
   * Null before the start and after a reset; `writeZintraData` throws while it is.
   */
  root: JsonSchema | null;
  init: boolean;
  /** The host's mark on the last batch that was merged. */
  lastWriteID?: unknown;
  /** Counts the writes of the screen, by which a host tells them from its own batches. */
  writeCount: number;
};

type Registration = { name: string; path: string; schema: JsonSchema; scope: string | Record<string, string>; data?: JsonObject };

/**
 * `lastWriteID` and `writeCount` are left out on purpose of the reset: they outlive it, so a count
 * compared before and after does not jump back.
 */
const EMPTY = { entries: {}, data: {}, meta: {}, root: null, init: false };

function register(state: ZintraState, { schema: componentSchema, data }: Registration, pointer: string, defaultValue: unknown) {
  const own = stepsOf(pointer).filter((step) => step && step !== "#");
  // A component's schema may describe just the tail of a pointer: for "#/router/tabs", a
  // sub-schema with the steps "tabs" matches, since the last step is the same. Where several
  // match, the last one in the walk wins. A sub-schema without steps matches the root pointer
  // alone, because `slice(-0)` returns the whole list.
  const match = [...typedSchemas(componentSchema)].findLast(({ steps }) => String(own.slice(-steps.length)) === String(steps));
  if (!match) return;

  const linkedData = valueAt(data, own) !== undefined;
  const entry = { linkedData, resolvedPointer: pointer, realPath: pointerOf(match.steps), schema: match.schema };
  // Merged and not replaced: keywords of an earlier schema for this pointer stay unless the new
  // one carries them too.
  state.entries = deepMerge(state.entries, { [pointer]: entry });
  // A default fills a gap and overwrites nothing. Stored null, false, 0 and "" count as values.
  if (defaultValue !== undefined && valueAt(state.data, own) === undefined) setByPointer(state.data, pointer, defaultValue);
}

/**
 * Yields a place before its members, lists included: { tags: ["a"] } gives [], then tags, then
 * tags and 0.
 */
function* placesOf(data: unknown, steps: string[] = []): Generator<string[]> {
  yield steps;
  for (const [key, member] of Object.entries(isObject(data) ? data : {})) {
    // `stepsOf` would split such a key into two steps, and its pointer would lead elsewhere.
    if (key.includes("/")) throw new Error(`Unable to resolve pointer: ${pointerOf([...steps, key])}`);
    yield* placesOf(member, [...steps, key]);
  }
}

const zintraSlice = createSlice({
  name: "zintra",
  initialState: { ...EMPTY, writeCount: 0 } as ZintraState,
  reducers: {
    setZintraMeta(state, { payload: { key, value } }: PayloadAction<{ key: string; value: unknown }>) {
      // The first truthy value stays. A stored 0, "" or null is still replaced.
      state.meta[key] ||= value;
    },

    setZintraLastWriteID(state, { payload }: PayloadAction<unknown>) {
      state.lastWriteID = payload;
    },

    writeZintraEvents(state, { payload }: PayloadAction<{ value: unknown; scope: string; state: EventWrites }>) {
      // The writes of all events are gathered into one tree and then merged, so neighbours of a
      // written member stay. "#/a/b" and "#/a/c" become one object `a` with two members. Each
      // value is copied first, because a later pointer may write inside it, and the action's
      // payload must not change. If two events write the same pointer, the later one wins.
      const written = {};
      for (const [pointer, value] of Object.values(payload.state).flatMap(Object.entries))
        setByPointer(written, pointer, deepMerge(undefined, value));
      state.data = deepMerge(state.data, written);
      state.writeCount += 1;
    },

    writeZintraData(state, { payload: { scope, data } }: PayloadAction<{ scope: string; data: unknown }>) {
      if (!state.root) throw new Error("Root schema is not set!");
      // A command leaves no entry, no data and no count.
      if (scope.endsWith(":run")) return;

      // The entries made from the schema carry no list index: the name in an element is
      // "#/list/name". A write to "#/list/0/name" is therefore resolved the first time and its
      // entry kept for the next.
      if (!Object.hasOwn(state.entries, scope)) {
        const schema = resolveSchemaPath(stepsOf(scope), state.root);
        if (!schema) throw new Error(`Unable to resolve schema for ${scope}`);
        state.entries = { ...state.entries, [scope]: { resolvedPointer: scope, linkedData: true, schema } };
      }
      // Replaces the whole value at the pointer, unlike the merging actions.
      setByPointer(state.data, scope, data);
      state.writeCount += 1;
    },

    registerZintraSchema(state, { payload }: PayloadAction<Registration>) {
      const { scope, data } = payload;
      if (typeof scope === "string") register(state, payload, scope, data);
      else for (const [name, pointer] of Object.entries(scope)) register(state, payload, pointer, data?.[name]);
    },

    createZintraEntries(state, { payload: { schema: root, data: envelope } }: PayloadAction<{ schema: JsonSchema; data: DataEnvelope }>) {
      for (const { schema, location, steps } of typedSchemas(root)) {
        const resolvedPointer = pointerOf(steps);
        if (steps.length) state.entries[resolvedPointer] = { linkedData: false, resolvedPointer, realPath: pointerOf(location), schema };
      }
      // The data is copied, so the state shares no objects with the envelope, and what was held
      // before is dropped.
      Object.assign(state, { init: true, root, data: deepMerge({}, envelope.data) });
    },

    mergeZintraBatch(state, { payload }: PayloadAction<DataEnvelope>) {
      // Lists are merged by index, so a shorter list does not remove the elements beyond its end.
      state.data = deepMerge(state.data, payload.data);
      // A batch without a mark clears the previous one.
      state.lastWriteID = payload.lastWriteID;
    },

    initZintraFromData(state, { payload: { schema: root, data } }: PayloadAction<{ schema: JsonSchema; data: JsonObject }>) {
      // Either starting action sets `init`, so this one throws after both until a reset.
      if (state.init) throw new Error("This action should be only used once!");
      for (const steps of placesOf(data)) {
        const resolvedPointer = pointerOf(steps);
        const schema = resolveSchemaPath(steps, root);
        // Data without a schema stays in `data` but gets no entry. Where `additionalProperties` is
        // true, the schema found is that boolean, which cannot describe anything.
        if (isObject(schema)) state.entries[resolvedPointer] = { resolvedPointer, schema, linkedData: true };
      }
      Object.assign(state, { init: true, root, data });
    },

    resetZintra: (state) => ({ ...state, ...EMPTY }),
  },
  selectors: {
    selectZintraEntries: (state) => state.entries,
    selectZintraData: (state) => state.data,
    selectZintraInit: (state) => state.init,
    selectZintraMeta: (state, key: string) => state.meta[key],
    selectZintraWriteCount: (state) => state.writeCount,
  },
}).injectInto(rootReducer);

/** @forTests The slice joins the store by itself. */
export const zintraReducer = zintraSlice.reducer;
/**
 * These take the state of the whole store, not that of the slice.
 */
export const { selectZintraEntries, selectZintraData, selectZintraInit, selectZintraMeta, selectZintraWriteCount } = zintraSlice.selectors;
export const {
  setZintraMeta,
  setZintraLastWriteID,
  writeZintraEvents,
  writeZintraData,
  registerZintraSchema,
  createZintraEntries,
  mergeZintraBatch,
  initZintraFromData,
  resetZintra,
} = zintraSlice.actions;
