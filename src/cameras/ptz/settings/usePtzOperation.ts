import { useRef } from "react";
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { carriedOut } from "~/services/carriedOut";
import type { StoredRecord } from "~/services/storedRecord";
import { useCommand } from "~/ui/writes/useCommand";

type Mutation<Argument> = readonly [(argument: Argument) => { unwrap(): Promise<unknown> }, ...unknown[]];

type Options<Fields> = {
  success: string;
  failure: string;
  onSuccess?: () => void;
  /** A list that a form reads when it opens: that read then waits for this write. */
  stored?: Pick<StoredRecord<unknown>, "write">;
  /** For what the camera would create twice, or refuse the second time: whether it has done it, which a lost answer leaves open. */
  isDone?: (fields: Fields) => Promise<boolean>;
};

/** Sends a mutation for the open camera and tells how it went. The handler answers whether it succeeded. */
export function usePtzOperation<Argument extends { deviceId: string }>(
  [mutate]: Mutation<Argument>,
  { onSuccess, stored, isDone, ...texts }: Options<Omit<Argument, "deviceId">>,
) {
  const { deviceId } = useDeviceMatch().params;
  const { run, underWay } = useCommand<string>();
  /** Whose answer was lost. */
  const tries = useRef(new Map<string, { current: boolean }>());

  return async (fields: Omit<Argument, "deviceId">) => {
    const asked = JSON.stringify(fields);
    // The camera would refuse the second half of a double click, and the user would hear of a failure.
    if (underWay.includes(asked)) return false;
    const wasLost = tries.current.get(asked) ?? { current: false };
    tries.current.set(asked, wasLost);
    const sendNow = () => mutate({ deviceId, ...fields } as Argument).unwrap();
    const send = isDone ? () => carriedOut(sendNow, () => isDone(fields), wasLost, "device") : sendNow;
    const hasSucceeded = await run({ ...texts, asked, send: () => (stored ? stored.write(send) : send()) });
    if (!hasSucceeded) return false;
    // Asked for again, it is meant anew.
    tries.current.delete(asked);
    onSuccess?.();
    return true;
  };
}
