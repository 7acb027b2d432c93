import { useEffect, useEffectEvent, useState } from "react";

type State<Answer> = { currentData?: Answer; error?: unknown; isFetching: boolean };

/**
 * What a form starts from: read once, when its screen opens, and never replaced by a poll.
 * The result has a query's shape, for `WaitOrFailure`. Key the screen by its record's id.
 */
export function useFreshRead<Answer extends object>(read: () => Promise<Answer>) {
  const [state, setState] = useState<State<Answer>>({ isFetching: true });
  const { isFetching } = state;
  const startRead = useEffectEvent(read);

  useEffect(() => {
    if (!isFetching) return;
    let isWanted = true;
    startRead().then(
      (currentData) => isWanted && setState({ currentData, isFetching: false }),
      (error) => isWanted && setState({ error, isFetching: false }),
    );
    return () => {
      isWanted = false;
    };
  }, [isFetching]);

  return { ...state, refetch: () => setState((last) => ({ ...last, isFetching: true })) };
}
