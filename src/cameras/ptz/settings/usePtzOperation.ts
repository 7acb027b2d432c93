import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { useCommand } from "~/ui/writes/useCommand";

type Mutation<Argument> = readonly [(argument: Argument) => { unwrap(): Promise<unknown> }, ...unknown[]];

/** Sends a mutation for the open camera and tells how it went. The handler answers whether it succeeded. */
export function usePtzOperation<Argument extends { deviceId: string }>(
  [mutate]: Mutation<Argument>,
  outcomes: { success: string; failure: string; onSuccess?: () => void },
) {
  const { deviceId } = useDeviceMatch().params;
  const { run } = useCommand();
  const { onSuccess, ...texts } = outcomes;

  return async (fields: Omit<Argument, "deviceId">) => {
    const hasSucceeded = await run({ ...texts, send: () => mutate({ deviceId, ...fields } as Argument).unwrap() });
    if (hasSucceeded) onSuccess?.();
    return hasSucceeded;
  };
}
