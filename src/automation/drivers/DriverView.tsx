import { useEffect, useEffectEvent, useMemo, useRef, useState } from "react";
import { useSelector } from "react-redux";
import type { ZintraUiSchema } from "~/schema-ui/engine/ZintraComponentRecord";
import { ZintraRenderer } from "~/schema-ui/engine/ZintraRenderer";
import type { JsonObject } from "~/schema-ui/state/pointers";
import type { JsonSchema } from "~/schema-ui/state/schemas";
import { selectZintraData, selectZintraWriteCount } from "~/schema-ui/state/ZintraState";
import { upToDate } from "~/services/lateReports";
import type { InstalledDriver } from "./drivers.slice";
import { driverDataKey, useDriverWrite } from "./useDriverWrite";

type Props = { driver: InstalledDriver; data: JsonObject; schema: JsonSchema; uiSchema: ZintraUiSchema };

/** Every change made here is sent as the whole data, with the pointer of the pressed button as `action`. */
export function DriverView({ driver, data, schema, uiSchema }: Props) {
  const driverKey = driverDataKey(driver);
  const [refusalCount, setRefusalCount] = useState(0);
  // The driver's updates may be the echo of an earlier write, or the state before any. After a refusal its own values return.
  // biome-ignore lint/correctness/useExhaustiveDependencies: a refusal changes what has been written
  const envelope = useMemo(() => ({ data: upToDate(driverKey, data) }), [driverKey, data, refusalCount]);
  const write = useDriverWrite(driver, () => setRefusalCount((count) => count + 1));

  const shown = useSelector(selectZintraData);
  const writeCount = useSelector(selectZintraWriteCount);
  const last = useRef({ shown, writeCount });
  const action = useRef<string>(undefined);

  const send = useEffectEvent((before: JsonObject) => {
    write(before, { data: shown, action: action.current });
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
