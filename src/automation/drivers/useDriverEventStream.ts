/*
 * Keeps a device's server-sent events flowing into state: the data, its two schemas and the
 * connection flags. The AbortController both marks a connection as taken and ends it, so
 * createConnection does nothing until closeConnection has cleared it.
 */
import { useCallback, useRef, useState } from "react";
import type { ZintraUiSchema } from "~/schema-ui/engine/ZintraComponentRecord";
import { deepMerge, type JsonObject } from "~/schema-ui/state/pointers";
import type { JsonSchema } from "~/schema-ui/state/schemas";
import { bearerHeader, queryString } from "~/services/connection";
import { serverEvents } from "~/services/eventStream";

type DriverStreamState = {
  connected: boolean;
  connecting: boolean;
  error: boolean;
  data?: JsonObject;
  schema?: JsonSchema;
  uiSchema?: ZintraUiSchema;
};

const CLOSED: DriverStreamState = { connected: false, connecting: false, error: false };

/**
 * Unknown events change nothing. Text that isn't valid JSON throws into the catch of
 * createConnection and so ends the reading, while a systemError merely sets the flag and reading
 * goes on.
 */
function changeOf(event: string | undefined, text: string): Partial<DriverStreamState> {
  if (event === "systemError") return { error: true };
  if (event === "update") return { data: JSON.parse(text) };
  return event === "schema" || event === "uiSchema" ? { [event]: JSON.parse(text) } : {};
}

/** A stream that has failed stays recorded until it is closed: nothing reconnects by itself. */
export function useDriverEventStream(deviceId: string) {
  const [state, setState] = useState(CLOSED);
  const connection = useRef<AbortController>(undefined);

  const closeConnection = useCallback(() => {
    connection.current?.abort();
    connection.current = undefined;
    setState(CLOSED);
  }, []);

  const createConnection = useCallback(
    async (shouldConnect: boolean) => {
      // The controller is recorded before the first await, so a second call right after this one
      // finds it and returns.
      if (!shouldConnect || connection.current || !bearerHeader()) return;
      connection.current = new AbortController();
      const { signal } = connection.current;
      // An update may hold only what has changed, and several may arrive before the view has taken one.
      const change = (changes: Partial<DriverStreamState>) =>
        signal.aborted || setState((last) => ({ ...last, ...changes, data: deepMerge(last.data, changes.data) }));

      change({ connecting: true });
      try {
        const onOpen = () => change({ connecting: false, connected: true });
        for await (const { event, data } of serverEvents(`/v1/drivers/read/sse?${queryString({ deviceId })}`, signal, onOpen)) {
          change(changeOf(event, data));
        }
        // An aborted stream may also end without throwing. By then a retry may have recorded a new
        // connection, which closeConnection below would abort.
        if (signal.aborted) return;
        closeConnection();
        // The service has hung up. Without a word the view would just be gone.
        setState({ ...CLOSED, error: true });
      } catch {
        // Goes through change, so the exception caused by an abort isn't shown as a failure. What
        // was received before stays in the state.
        change({ connecting: false, error: true });
      }
    },
    [deviceId, closeConnection],
  );

  return { ...state, sourcesFetched: Boolean(state.data && state.schema && state.uiSchema), createConnection, closeConnection };
}
