import { explainMissingFile } from "~/services/missingFiles";

/** What fails inside a running worker is an `ErrorEvent`, and it runs on. Any other error is a file that could not be fetched. */
export function onMissingFile(worker: Worker, tell: () => void) {
  worker.onerror = async (event: Event) => {
    if (event instanceof ErrorEvent) return;
    await explainMissingFile();
    // Whoever ends a worker takes its listener away first.
    if (worker.onerror) tell();
  };
}
