import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import type { StoredRecord } from "~/services/storedRecord";
import { useCommand } from "~/ui/writes/useCommand";

type Mutation<Argument> = readonly [(argument: Argument) => { unwrap(): Promise<unknown> }, ...unknown[]];

type Options = {
  success: string;
  failure: string;
  onSuccess?: () => void;
  /** A list that a form reads when it opens: that read then waits for this write. */
  stored?: Pick<StoredRecord<unknown>, "write">;
};

/** Sends a mutation for the open camera and tells how it went. The handler answers whether it succeeded. */
export function usePtzOperation<Argument extends { deviceId: string }>(
  [mutate]: Mutation<Argument>,
  { onSuccess, stored, ...texts }: Options,
) {
  const { deviceId } = useDeviceMatch().params;
  const { run, underWay } = useCommand<string>();

  return async (fields: Omit<Argument, "deviceId">) => {
    const asked = JSON.stringify(fields);
    // The camera would refuse the second half of a double click, and the user would hear of a failure.
    if (underWay.includes(asked)) return false;
    const send = () => mutate({ deviceId, ...fields } as Argument).unwrap();
    const hasSucceeded = await run({ ...texts, asked, send: () => (stored ? stored.write(send) : send()) });
    if (hasSucceeded) onSuccess?.();
    return hasSucceeded;
  };
}
