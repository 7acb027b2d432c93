import type { StoredRecord } from "~/services/storedRecord";
import { useReadOnOpening } from "~/services/useReadOnOpening";
import { useCommand } from "~/ui/writes/useCommand";
import { useFreshRead } from "~/ui/writes/useFreshRead";
import { withChanges } from "./bindFields";

export type CameraRead<Fields = object> = { currentData?: Fields; error?: unknown; isFetching: boolean; refetch(): unknown };

export type Outcomes = { success?: string; failure: string; autoHideDuration?: number };

/** `complete` is for fields that must go out together: it adds those that do not change, from a fresh read. */
export type WriteFields<Fields> = (changes: Partial<Fields>, complete?: (fresh: Fields) => Partial<Fields>) => Promise<boolean>;

/**
 * A record whose writes carry only the fields that change. `query` is made with `ON_OPENING`.
 * There is no `record` until that read has answered; from then on it holds the writes under way too.
 */
export function useCameraRecord<Fields extends object>(
  query: CameraRead<Fields> & Parameters<typeof useReadOnOpening>[0],
  stored: StoredRecord<Fields>,
  put: (changes: Partial<Fields>) => Promise<unknown>,
) {
  // The query's own read can overtake a save of the last visit; this one comes after it.
  const afterSaves = useFreshRead(stored.read);
  const opening = useReadOnOpening({ ...query, isFetching: query.isFetching || afterSaves.isFetching });
  const { run, isBusy, underWay } = useCommand<Partial<Fields>>();
  const currentData = opening === "answered" ? query.currentData : undefined;

  const send = (...[changes, complete]: Parameters<WriteFields<Fields>>) =>
    complete ? stored.change((fresh) => put({ ...changes, ...complete(fresh) })) : stored.write(() => put(changes));

  return {
    /** For `WaitOrFailure`. */
    read: { currentData, error: opening === "waiting" ? undefined : query.error, isFetching: query.isFetching, refetch: query.refetch },
    hasFailed: opening === "failed",
    record: currentData && withChanges(currentData, underWay),
    isWriting: isBusy,
    /** Tells nobody, and rejects on failure. */
    send,
    writer(outcomes: Outcomes): WriteFields<Fields> {
      return (changes, complete) => run({ ...outcomes, asked: changes, send: () => send(changes, complete), thenRead: stored });
    },
  };
}
