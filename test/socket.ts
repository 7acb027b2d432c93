/*
 * Joins the page's end of a socket to a relay through microtasks. Construction queues the
 * handshake; after it, messages pass both ways, and every ending goes through `finish`.
 * `readyState` only moves forward, and queued steps may find that it has changed since they were
 * queued.
 */
import type { Admission, Message } from "~service/relay";

const NORMAL_CLOSURE = 1000;
const CONNECTION_LOST = 1006;

/** Stands in for the browser's WebSocket and talks to a relay in this process. Like the real one, it tells nothing at once. */
export class InProcessSocket extends EventTarget {
  static readonly CONNECTING = 0;
  static readonly OPEN = 1;
  static readonly CLOSING = 2;
  static readonly CLOSED = 3;

  readyState: number = InProcessSocket.CONNECTING;
  binaryType: BinaryType = "blob";
  protocol = "";
  onopen: ((event: Event) => void) | null = null;
  onmessage: ((event: MessageEvent) => void) | null = null;
  onerror: ((event: Event) => void) | null = null;
  onclose: ((event: CloseEvent) => void) | null = null;
  /** What the page has sent. */
  readonly sent: Message[] = [];
  private relay?: { receive(message: Message): void; end(): void };

  constructor(
    readonly url: string,
    admit: () => Admission,
  ) {
    super();
    // The delay lets the page add its listeners first. If it closes the socket before then,
    // `admit` is not called.
    queueMicrotask(() => this.readyState === InProcessSocket.CONNECTING && this.shakeHands(admit()));
  }

  send(data: string | ArrayBuffer | ArrayBufferView) {
    if (this.readyState === InProcessSocket.CONNECTING) throw new DOMException("Still in CONNECTING state.", "InvalidStateError");
    if (this.readyState !== InProcessSocket.OPEN) return;
    const message = typeof data === "string" ? data : copyBytes(data);
    this.sent.push(message);
    // A message sent just before `close` still reaches the relay, as its microtask was queued
    // earlier.
    queueMicrotask(() => this.relay?.receive(message));
  }

  close(code = NORMAL_CLOSURE, reason = "") {
    if (this.readyState >= InProcessSocket.CLOSING) return;
    const wasOpen = this.readyState === InProcessSocket.OPEN;
    this.readyState = InProcessSocket.CLOSING;
    // Closing during the handshake ends as a lost connection, with code 1006 whatever `code` was
    // given.
    queueMicrotask(() => (wasOpen ? this.finish(code, reason) : this.drop()));
  }

  /** The line breaks. */
  drop() {
    this.finish(CONNECTION_LOST, "");
  }

  private shakeHands(admission: Admission) {
    // The page learns of a refusal only as an error and a close, without the status.
    if ("status" in admission) return this.drop();
    this.protocol = admission.protocol ?? "";
    this.readyState = InProcessSocket.OPEN;
    this.relay = admission.open({
      send: (message) => {
        const data = typeof message === "string" ? message : copyBytes(message);
        // Queued, so that what the relay sends while `open` runs arrives after the "open" event.
        queueMicrotask(() => this.deliver(data));
      },
      close: (code, reason) => queueMicrotask(() => this.finish(code, reason)),
    });
    this.dispatchEvent(new Event("open"));
  }

  private deliver(message: string | Uint8Array<ArrayBuffer>) {
    if (this.readyState !== InProcessSocket.OPEN) return;
    const data = typeof message === "string" ? message : this.binaryType === "blob" ? new Blob([message]) : message.buffer;
    this.dispatchEvent(new MessageEvent("message", { data }));
  }

  private finish(code: number, reason: string) {
    // The first ending wins: a `drop` between `close` and its microtask gives one close event,
    // with 1006.
    if (this.readyState === InProcessSocket.CLOSED) return;
    this.readyState = InProcessSocket.CLOSED;
    this.relay?.end();
    const wasClean = code !== CONNECTION_LOST;
    if (!wasClean) this.dispatchEvent(new Event("error"));
    this.dispatchEvent(new CloseEvent("close", { code, reason, wasClean }));
  }
}

function copyBytes(data: ArrayBuffer | ArrayBufferView) {
  // The slice gets a buffer of its own: a view of 4 bytes in a buffer of 64 becomes 4 bytes in a
  // buffer of 4. So `deliver` can hand out the whole `buffer`, and later writes to the source
  // change nothing.
  return (ArrayBuffer.isView(data) ? new Uint8Array(data.buffer, data.byteOffset, data.byteLength) : new Uint8Array(data)).slice();
}
