/*
 * Checks the state of the screens by running actions through the bare reducer, without a store.
 * The cases cover how a pointer finds its schema, how writes and batches change the data, what a
 * reset keeps, and which pointers are refused.
 */
import { expect, it } from "vitest";
import { stepsOf } from "./pointers";
import { type JsonSchema, resolveSchemaPath } from "./schemas";
import * as zintra from "./ZintraState";

const text = { type: "string" };
const schema: JsonSchema = {
  type: "object",
  properties: {
    tags: { type: "array", items: text },
    list: { type: "array", items: { type: "object", properties: { name: text } } },
    free: { type: "object", additionalProperties: { type: "object", additionalProperties: text } },
  },
  $defs: { word: text },
};

/**
 * Creates the entries first and then applies the actions from left to right, so each case starts
 * with a root schema, `init` set and empty data.
 */
const after = (...actions: { type: string }[]) =>
  actions.reduce(zintra.zintraReducer, zintra.zintraReducer(undefined, zintra.createZintraEntries({ schema, data: { data: {} } })));

// `toBe` asks for the very sub-schema object, not an equal one. "#/list/3/name" walks through
// properties, list, items, properties and name; the index itself is not part of the way.
it.each([
  ["#/", schema],
  ["#/tags/{index}", text],
  ["#/list/3/name", text],
  ["#/free/any/thing", text],
  ["#/$defs/word", text],
  ["#/nothing/here", undefined],
])("finds the schema of %s", (pointer, found) => expect(resolveSchemaPath(stepsOf(pointer), schema)).toBe(found));

it("creates what is missing on the way to a write, and stores no command", () => {
  const writes = [
    { scope: "#/list/0/name", data: "a" },
    { scope: "#/apply:run", data: {} },
  ];
  // Neither the list nor its element existed. The step 0 makes `list` an array, and `name` makes
  // the element an object.
  expect(after(...writes.map(zintra.writeZintraData)).data).toEqual({ list: [{ name: "a" }] });
  expect(() => after(zintra.writeZintraData({ scope: "#/other", data: 1 }))).toThrow("Unable to resolve schema for #/other");
});

it("merges batches member by member, and keeps a meta value and the marker", () => {
  const state = after(
    zintra.mergeZintraBatch({ data: { list: [{ name: "a", more: 1 }, { name: "b" }] } }),
    zintra.mergeZintraBatch({ data: { list: [{ name: "c" }] }, lastWriteID: 7 }),
    zintra.setZintraMeta({ key: "k", value: 1 }),
    zintra.setZintraMeta({ key: "k", value: 2 }),
  );
  // Lists merge by index: the shorter second batch changes the first name and leaves `more` and
  // the second element. The meta value stays 1 because a truthy value is not replaced.
  expect(state).toMatchObject({ data: { list: [{ name: "c", more: 1 }, { name: "b" }] }, meta: { k: 1 } });
  expect(zintra.zintraReducer(state, zintra.resetZintra())).toMatchObject({ init: false, root: null, lastWriteID: 7 });
});

it("starts from data only once", () => {
  const start = zintra.initZintraFromData({ schema, data: { tags: ["a"], other: 1 } });
  // `other` has no schema and so gets no entry. Parents come before their members.
  expect(Object.keys(zintra.zintraReducer(undefined, start).entries)).toEqual(["#/", "#/tags", "#/tags/0"]);
  expect(() => after(start)).toThrow("This action should be only used once!");
});

it("lets no driver reach what all objects share", () => {
  // `free` takes members of any name, so the schema is found and it is the write itself that
  // refuses the pointer.
  expect(() => after(zintra.writeZintraData({ scope: "#/free/__proto__/polluted", data: "yes" }))).toThrow("Invalid pointer");
  const events = { click: { "#/constructor/prototype/polluted": "yes" } };
  expect(() => after(zintra.writeZintraEvents({ value: {}, scope: "#/tags", state: events }))).toThrow("Invalid pointer");
  // `JSON.parse` makes `__proto__` an ordinary own key, which an object literal would not.
  const { data } = after(zintra.mergeZintraBatch({ data: JSON.parse('{"__proto__": {"polluted": "yes"}}') }));
  expect(data.polluted).toBeUndefined();
});
