import { useEffect, useEffectEvent, useMemo, useRef } from "react";
import { useSelector } from "react-redux";
import type { ZintraUiSchema } from "~/schema-ui/engine/ZintraComponentRecord";
import { ZintraRenderer } from "~/schema-ui/engine/ZintraRenderer";
import { deepMerge, isObject, type JsonObject } from "~/schema-ui/state/pointers";
import type { JsonSchema } from "~/schema-ui/state/schemas";
import { selectZintraData, selectZintraWriteCount } from "~/schema-ui/state/ZintraState";
import { useDriverWrite } from "./useDriverWrite";

type Props = { data: JsonObject; schema: JsonSchema; uiSchema: ZintraUiSchema };

/** The members of `after` that differ from `before`. */
function changesBetween(before: unknown, after: unknown): unknown {
  if (before === after) return undefined;
  if (!isObject(before) || !isObject(after)) return after;
  const changes: JsonObject = Object.assign(Array.isArray(after) ? [] : {});
  for (const [key, member] of Object.entries(after)) {
    if (member !== before[key]) changes[key] = changesBetween(before[key], member);
  }
  return changes;
}

/** Every change made here is sent as the whole data, with the pointer of the pressed button as `action`. */
export function DriverView({ data, schema, uiSchema }: Props) {
  // Until its write has ended a change lies over the driver's updates, which may be the echo of an earlier write.
  const unwritten = useRef<unknown>(undefined);
  const envelope = useMemo(() => ({ data: deepMerge(data, unwritten.current) }), [data]);
  const write = useDriverWrite(() => {
    unwritten.current = undefined;
  });

  const shown = useSelector(selectZintraData);
  const writeCount = useSelector(selectZintraWriteCount);
  const last = useRef({ shown, writeCount });
  const action = useRef<string>(undefined);

  const send = useEffectEvent((before: JsonObject) => {
    unwritten.current = deepMerge(unwritten.current, changesBetween(before, shown));
    write({ data: shown, action: action.current });
    action.current = undefined;
  });
  useEffect(() => {
    if (writeCount !== last.current.writeCount) send(last.current.shown);
    last.current = { shown, writeCount };
  }, [shown, writeCount]);

  function noteAction(_value: unknown, pointer: string) {
    action.current = pointer;
  }

  // The engine learns a schema once, so another one needs an engine of its own.
  return <ZintraRenderer key={JSON.stringify(schema)} data={envelope} schema={schema} uiSchema={uiSchema} onChange={noteAction} />;
}
