import { useEffect, useEffectEvent, useState } from "react";
import { apiClient } from "./apiClient";
import { readKey, upToDate } from "./lateReports";

type Options = { reloadTrigger?: unknown; intervalSeconds?: number; timeoutSeconds?: number };
type Sources = [addresses: string[] | undefined, params: object, options?: number | Options, delaySeconds?: number];
type State<Body> = { currentData?: Body[]; error?: unknown };

const NOTHING: never[] = [];

function contentOf(params: object) {
  try {
    return JSON.stringify(params);
  } catch {
    return "";
  }
}

/** `usePolledSources` in a query's shape, for a screen that must tell a failed first read. */
export function usePolledRead<Body>(...[addresses = [], params, given = {}, delaySeconds]: Sources) {
  const options = typeof given === "number" ? { intervalSeconds: given } : given;
  const [state, setState] = useState<State<Body>>({});
  const [attempt, setAttempt] = useState(0);
  const addressKey = addresses.join("");
  const paramsKey = contentOf(params);

  const start = useEffectEvent(() => {
    let isCurrent = true;
    // An `uncachedRecord` with this key shares what has been written.
    const ask = async (address: string) => upToDate(readKey(address, params), (await apiClient.get<Body>(address, { params })).data);
    const read = () =>
      Promise.all(addresses.map(ask)).then(
        (currentData) => isCurrent && setState({ currentData }),
        (error) => isCurrent && setState((last) => ({ ...last, error })),
      );
    const delay = delaySeconds ?? options.timeoutSeconds;
    const poll = options.intervalSeconds ? setInterval(read, options.intervalSeconds * 1000) : undefined;
    const extraRead = delay ? setTimeout(read, delay * 1000) : undefined;
    read();
    return () => {
      isCurrent = false;
      clearInterval(poll);
      clearTimeout(extraRead);
    };
  });

  // biome-ignore lint/correctness/useExhaustiveDependencies: these keys alone start the reads anew
  useEffect(() => (addressKey ? start() : undefined), [addressKey, paramsKey, options.reloadTrigger, attempt]);

  function refetch() {
    setState(({ currentData }) => ({ currentData }));
    setAttempt(attempt + 1);
  }

  return { ...state, isFetching: !state.currentData && !state.error, refetch };
}

/**
 * The bodies of `addresses`, in their order; empty before the first answer. A number as third argument is the interval in seconds.
 * The delay is no time limit: it is the time of one extra read.
 */
export const usePolledSources = <Body>(...sources: Sources): Body[] => usePolledRead<Body>(...sources).currentData ?? NOTHING;
