/*
 * Connects components to the Zintra store. `useData` reads the fields that a scope's schema names,
 * and `useControlData` narrows that to a control with one `value`. Writes pass through
 * `useRefusableWrite`, which turns a throwing dispatch into a logged refusal and a boolean. Static
 * reads and meta values have hooks of their own.
 */
import type { UnknownAction } from "@reduxjs/toolkit";
import { useCallback, useMemo } from "react";
import { useDispatch, useSelector } from "react-redux";
import { getByPointer, isObject } from "../state/pointers";
import type { JsonSchema } from "../state/schemas";
import { selectZintraData, selectZintraEntries, selectZintraMeta, setZintraMeta, writeZintraData } from "../state/ZintraState";
import type { ZintraElementProps, ZintraUiSchema } from "./ZintraComponentRecord";
import { useZintraContext } from "./ZintraContext";

const LEAF_TYPES = ["string", "number", "integer", "boolean"];

export const useZintraMeta = <Value>(key: string) => useSelector((state: object) => selectZintraMeta(state, key)) as Value | undefined;

export function useSetZintraMeta() {
  const dispatch = useDispatch();
  // The function stays the same between draws. `Router` lists it as an effect dependency and would
  // otherwise publish its base after each draw.
  return useCallback((key: string, value: unknown) => dispatch(setZintraMeta({ key, value })), [dispatch]);
}

/** Answers whether the store took the write. A refusal goes to the log. */
export function useRefusableWrite() {
  const dispatch = useDispatch();
  const { logger } = useZintraContext();
  return (action: UnknownAction) => {
    try {
      dispatch(action);
      return true;
    } catch (refusal) {
      logger.error(refusal instanceof Error ? refusal.message : String(refusal));
      return false;
    }
  };
}

export function useZintraWrite() {
  const write = useRefusableWrite();
  return (scope: string, data: unknown) => write(writeZintraData({ scope, data }));
}

/**
 * Reads any pointer without needing a schema. The component redraws when the selected data
 * changes, and `get` sees the data of that draw.
 */
export function useStaticData() {
  const data = useSelector(selectZintraData);
  return { get: <Value>(pointer: string) => getByPointer(data, pointer) as Value | undefined };
}

/** The pointer of an element whose data can be read. */
export const readableScope = ({ scope }: ZintraUiSchema = {}) => (typeof scope === "string" && scope !== "#/" ? scope : "");

/**
 * Gives "leaf" for a plain value, name and schema pairs for an object, and an empty list when
 * there is nothing to name.
 */
function fieldsOf(schema: JsonSchema | undefined): "leaf" | [name: string, schema: unknown][] {
  if (!schema) return [];
  // `type` may be one name or a list. `["string", "number"]` is a leaf, but `["string", "null"]`
  // is not, as "null" is missing from the leaf types.
  if (schema.type && [schema.type].flat().every((type) => LEAF_TYPES.includes(type))) return "leaf";
  const members = schema.properties ?? schema.additionalProperties ?? (schema.items?.type === "object" && schema.items.properties);
  return isObject(members) ? Object.entries(members) : [];
}

const isList = (schema: unknown) => isObject(schema) && schema.type === "array";

/** What an element shows: the fields that the schema names at its scope. Of a field that is a list, `index` picks one entry. */
export function useData<State>(givenScope: ZintraUiSchema["scope"], index?: number) {
  const scope = readableScope({ scope: givenScope });
  const { logger, validateData } = useZintraContext();
  const data = useSelector(selectZintraData);
  // The schema comes from the store's entry for this exact scope, not from the root schema in the
  // context.
  const schema = useSelector((store: object) => selectZintraEntries(store)[scope]?.schema);
  const write = useZintraWrite();

  const state = useMemo(() => {
    const fields = fieldsOf(schema);
    if (fields === "leaf") return getByPointer(data, scope);
    if (fields.length === 0) {
      logger.error(`No schema found for scope: ${givenScope}`);
      return null;
    }
    logger.infoObj(`Getting data for scope: ${scope}`);
    // With scope "#/zone" and index 2, a list field `value` is read at "#/zone/value/2", while a
    // plain `label` stays at "#/zone/label".
    const pointerTo = (name: string, field: unknown) => `${scope}/${name}${index !== undefined && isList(field) ? `/${index}` : ""}`;
    return Object.fromEntries(fields.map(([name, field]) => [name, getByPointer(data, pointerTo(name, field))]));
  }, [data, schema, scope, givenScope, index, logger]) as State | null | undefined;

  return {
    state,
    schema,
    // As a getter, this validates when it is read, so components that don't ask for it skip the
    // cost.
    get valid() {
      return validateData(state);
    },
    /** Writes into the store without telling the host, and answers whether that was taken. */
    sync(value: unknown, to: ZintraUiSchema["scope"], key?: string, position?: number) {
      // Just undefined steps are left out, so position 0 survives: "#/zone", "value" and 0 give
      // "#/zone/value/0".
      if (to && typeof to === "string") return write([to, key, position].filter((step) => step !== undefined).join("/"), value);
      logger.error("No scope provided for sync");
      return false;
    },
  };
}

/** For a control with a `value`. Where it shows one entry of a list, it writes that entry too. */
export function useControlData<State>({ scope, index }: ZintraElementProps) {
  const { state, schema, sync } = useData<Partial<State>>(scope, index);
  const fields = fieldsOf(schema);
  // This must agree with how `useData` picks an entry. If it read entry 2 but wrote without the
  // index, one entry would replace the whole list.
  const isEntry = fields !== "leaf" && fields.some(([name, field]) => name === "value" && isList(field));
  return {
    state: state ?? ({} as Partial<State>),
    schema,
    setValue: (value: unknown) => sync(value, scope, "value", isEntry ? index : undefined),
  };
}
