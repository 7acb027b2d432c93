import { Debug } from "../Debug";
import { joinBytes } from "../rtp/rtpPacket";
import { findReply, REPLY_MARK } from "./findReply";

export type Disconnection = { code: number; reason: string };

const CHN_DATA = "data";
export const MAX_MEDIA_BYTES = 10_240;
/** Some cameras name too great a length: what they have sent by then is all. */
const REST_TIMEOUT_MS = 3000;

const cSeqOf = (text: string) => Number(/^cseq *: *(\d+)/im.exec(text)?.[1] ?? Number.NaN);

/**
 * One socket. Replies and media share it, and its messages may be cut anywhere: a reply can follow media within a message,
 * end in a later one, and have media behind it.
 */
export class WebSocketProxy {
  private dataChannel?: WebSocket;
  private data_handler: (chunk: Uint8Array) => void = () => {};
  private disconnect_handler: (event: Disconnection) => void = () => {};
  /** By `CSeq`. Entries stay, so that a reply which comes twice is not taken for an unknown one. */
  private readonly awaitingPromises = new Map<number, (reply: string) => void>();
  private readonly unanswered = new Set<number>();
  private partialReply = new Uint8Array();
  private restTimer?: ReturnType<typeof setTimeout>;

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
    const cSeq = cSeqOf(request);
    this.unanswered.add(cSeq);
    return new Promise<string>((resolve) => {
      this.awaitingPromises.set(cSeq, resolve);
      socket.send(new TextEncoder().encode(request));
    });
  }

  /** Reports no disconnection. */
  close() {
    clearTimeout(this.restTimer);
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
    const waiting = this.partialReply;
    const bytes = waiting.length ? joinBytes([waiting, message]) : message;
    const reply = this.unanswered.size > 0 ? findReply(bytes) : undefined;
    this.partialReply = new Uint8Array();
    clearTimeout(this.restTimer);
    if (!reply) {
      this.takeMedia(waiting);
      this.takeMedia(message);
      return;
    }

    const { start, end } = reply;
    this.takeMedia(bytes.subarray(0, start));
    if (end === undefined) {
      this.partialReply = bytes.slice(start);
      this.restTimer = setTimeout(() => this.takeUnfinished(), REST_TIMEOUT_MS);
      return;
    }
    this.takeReply(new TextDecoder().decode(bytes.subarray(start, end)));
    this.receive(bytes.subarray(end));
  }

  private takeUnfinished() {
    const bytes = this.partialReply;
    this.partialReply = new Uint8Array();
    const text = new TextDecoder().decode(bytes);
    if (text.startsWith(REPLY_MARK)) this.takeReply(text);
    else this.takeMedia(bytes);
  }

  private takeMedia(bytes: Uint8Array) {
    if (bytes.length > MAX_MEDIA_BYTES) Debug(`Error: Out of max data size = ${bytes.length}`);
    else if (bytes.length > 0) this.data_handler(bytes);
  }

  private takeReply(text: string) {
    // A camera that could not read the request may not know its number.
    const [oldest] = this.unanswered;
    const named = cSeqOf(text);
    const cSeq = Number.isNaN(named) ? oldest : named;
    this.unanswered.delete(cSeq);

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
