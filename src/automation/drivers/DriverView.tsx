import { useEffect, useEffectEvent, useMemo, useRef } from "react";
import { useSelector } from "react-redux";
import type { ZintraUiSchema } from "~/schema-ui/engine/ZintraComponentRecord";
import { ZintraRenderer } from "~/schema-ui/engine/ZintraRenderer";
import type { JsonObject } from "~/schema-ui/state/pointers";
import type { JsonSchema } from "~/schema-ui/state/schemas";
import { selectZintraData, selectZintraWriteCount } from "~/schema-ui/state/ZintraState";
import { useDriverWrite } from "./useDriverWrite";

type Props = { data: JsonObject; schema: JsonSchema; uiSchema: ZintraUiSchema };

/** Every change made here is sent as the whole data, with the pointer of the pressed button as `action`. */
export function DriverView({ data, schema, uiSchema }: Props) {
  const envelope = useMemo(() => ({ data }), [data]);
  const shown = useSelector(selectZintraData);
  const writeCount = useSelector(selectZintraWriteCount);
  const write = useDriverWrite();
  const sentCount = useRef(writeCount);
  const action = useRef<string>(undefined);

  const send = useEffectEvent(() => write({ data: shown, action: action.current }));
  useEffect(() => {
    if (writeCount === sentCount.current) return;
    sentCount.current = writeCount;
    send();
    action.current = undefined;
  }, [writeCount]);

  function noteAction(_value: unknown, pointer: string) {
    action.current = pointer;
  }

  // The engine learns a schema once, so another one needs an engine of its own.
  return <ZintraRenderer key={JSON.stringify(schema)} data={envelope} schema={schema} uiSchema={uiSchema} onChange={noteAction} />;
}
