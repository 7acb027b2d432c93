import { Debug } from "../Debug";

export type Disconnection = { code: number; reason: string };

const CHN_DATA = "data";
export const MAX_MEDIA_BYTES = 10_240;

const cSeqOf = (text: string) => Number(/CSeq: (\d+)/.exec(text)?.[1] ?? Number.NaN);

/**
 * One socket. The relay marks neither replies nor media, so they are told apart by count:
 * while a reply is outstanding, the next message is taken for it, whatever it holds.
 */
export class WebSocketProxy {
  private dataChannel?: WebSocket;
  private data_handler: (chunk: Uint8Array) => void = () => {};
  private disconnect_handler: (event: Disconnection) => void = () => {};
  /** By `CSeq`. Entries stay, so that a reply which comes twice is not taken for an unknown one. */
  private readonly awaitingPromises = new Map<number, (reply: string) => void>();
  private requestCount = 0;
  /** The messages that were taken as replies. */
  private seq = 0;

  constructor(private readonly url: string) {}

  set_data_handler(handler: (chunk: Uint8Array) => void) {
    this.data_handler = handler;
  }

  set_disconnect_handler(handler: (event: Disconnection) => void) {
    this.disconnect_handler = handler;
  }

  /** Never completes for a socket that cannot be opened: that one reports a disconnection. */
  connect() {
    return new Promise<void>((resolve) => {
      const socket = new WebSocket(this.url, CHN_DATA);
      this.dataChannel = socket;
      socket.binaryType = "arraybuffer";
      socket.onopen = () => resolve();
      socket.onerror = () => socket.close();
      socket.onmessage = ({ data }) => this.receive(typeof data === "string" ? new TextEncoder().encode(data) : new Uint8Array(data));
      socket.onclose = (event) => {
        Debug(`[onclose] ${event.type}. code: ${event.code}, reason: ${event.reason || "unknown reason"}`);
        this.onDisconnect(event);
      };
    });
  }

  /** Completes with the reply's text; without a reply, never. */
  async send(request: string) {
    const socket = this.dataChannel;
    if (socket?.readyState !== WebSocket.OPEN) {
      // A socket that is closing is left to report its close: only that brings a new one.
      if (socket?.readyState !== WebSocket.CLOSING) void this.close();
      throw new Error("disconnected");
    }
    // This keep-alive is sent amid the media, of which one message would be taken for its reply.
    if (!request.includes("GET_PARAMETER")) this.requestCount++;
    return new Promise<string>((resolve) => {
      this.awaitingPromises.set(cSeqOf(request), resolve);
      socket.send(new TextEncoder().encode(request));
    });
  }

  /** Reports no disconnection. */
  close() {
    return new Promise<void>((resolve) => {
      if (!this.dataChannel) return resolve();
      this.dataChannel.onclose = () => resolve();
      this.dataChannel.close();
    });
  }

  onDisconnect({ code, reason }: Disconnection) {
    void this.close();
    this.disconnect_handler({ code, reason });
  }

  private receive(message: Uint8Array) {
    if (this.requestCount > this.seq) this.takeReply(new TextDecoder().decode(message));
    else if (message.length > MAX_MEDIA_BYTES) Debug(`Error: Out of max data size = ${message.length}`);
    else this.data_handler(message);
  }

  private takeReply(text: string) {
    this.seq++;
    const cSeq = cSeqOf(text);
    if (Number.isNaN(cSeq)) return;

    const complete = this.awaitingPromises.get(cSeq);
    if (text.includes("Session Not Found")) {
      Debug("[Session Not Found] message code: 1000, reason: Session Not Found");
      this.onDisconnect({ code: 1000, reason: "Session Not Found" });
    } else if (complete) {
      complete(text);
    } else {
      Debug(`Error: No promise found for CSeq = ${cSeq}`);
      this.onDisconnect({ code: 1001, reason: "No promise found for CSeq" });
    }
  }
}
