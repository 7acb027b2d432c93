import { useEffect, useEffectEvent, useRef } from "react";
import { api } from "~/services/api";
import { isUnreachable } from "~/services/devices/ConnectionState";
import { READ_ONCE } from "~/services/requestOrder";
import { store } from "~/services/store";

type Initiate = (argument: unknown, options: object) => never;

/** Reads all that the open page shows of a device, polled or not. */
function readAgain(deviceId: string) {
  const { queries, subscriptions } = store.getState().api;
  for (const [key, query] of Object.entries(queries)) {
    const isShown = Object.keys(subscriptions[key] ?? {}).length > 0;
    if (!query?.endpointName || !isShown || (query.originalArgs as { deviceId?: string } | undefined)?.deviceId !== deviceId) continue;
    const { initiate } = (api.endpoints as Record<string, { initiate: Initiate }>)[query.endpointName];
    store.dispatch(initiate(query.originalArgs, READ_ONCE));
  }
}

/** A device comes back from a reset or a restore with other settings, and most settings are not polled. */
export function useReadAgainOnReturn(deviceId: string, connectionState?: string) {
  const isAway = isUnreachable(connectionState);
  const wasAway = useRef(false);
  const hearOfReturn = useEffectEvent(() => {
    if (wasAway.current && !isAway) readAgain(deviceId);
    wasAway.current = isAway;
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: its change is the occasion
  useEffect(() => hearOfReturn(), [isAway]);
}
