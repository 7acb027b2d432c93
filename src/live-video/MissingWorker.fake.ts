/** A worker whose file cannot be fetched. */
export class MissingWorker {
  onerror?: (event: Event) => void;
  constructor() {
    queueMicrotask(() => this.onerror?.(new Event("error")));
  }
  postMessage() {}
  terminate() {}
}
