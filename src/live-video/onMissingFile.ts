/** What fails inside a running worker is an `ErrorEvent`, and it runs on. Any other error is a file that could not be fetched. */
export function onMissingFile(worker: Worker, tell: () => void) {
  worker.onerror = (event: Event) => {
    if (!(event instanceof ErrorEvent)) tell();
  };
}
