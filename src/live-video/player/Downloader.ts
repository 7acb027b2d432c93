/*
 * Runs one WebSocket on behalf of a worker: orders enter through `receive`, and what the socket
 * does goes out through `post`. A "create" order must come first, since the other orders act on
 * the socket it makes. Whatever arrives is passed on as an `ArrayBuffer`, texts included, so the
 * receiver has one kind of data to sort.
 */
import { Logger } from "../Logger";
import { type RelayEnvelope, RelayUrl } from "./RelayEnvelope";

export type ConnectionRequest = { url: string; binaryType: "arraybuffer"; isNeedHeatBeat: boolean };

export type DownloadOrder =
  | { message: "create"; data: ConnectionRequest }
  | { message: "sendRequest"; data: RelayEnvelope | string | ArrayBuffer }
  | { message: "setHeartBeatStatus"; data: boolean }
  | { message: "close" };

export type DownloadReport = { message: "onopen" } | { message: "sendData"; data: ArrayBuffer } | { message: "wssConnect" | "onclose" };

type WsOptions = ConnectionRequest & { onopen(): void; onmessage(payload: ArrayBuffer): void; onerror(): void; onclose(): void };

const KEEP_ALIVE_MS = 10_000;

/** A socket that keeps itself alive. It never reconnects, and tells of every close but its own. */
class Ws {
  private readonly socket: WebSocket;
  private heartBeat?: ReturnType<typeof setInterval>;

  constructor(readonly options: WsOptions) {
    this.socket = new WebSocket(options.url);
    this.socket.binaryType = options.binaryType;
    this.socket.onopen = () => {
      const keepAlive = JSON.stringify({ url: RelayUrl.keepAlive, data: {} });
      if (options.isNeedHeatBeat) this.heartBeat = setInterval(() => this.send(keepAlive), KEEP_ALIVE_MS);
      options.onopen();
    };
    // A text becomes UTF-8 bytes, because the buffer is later transferred and a string cannot be.
    this.socket.onmessage = ({ data }) => options.onmessage(typeof data === "string" ? new TextEncoder().encode(data).buffer : data);
    this.socket.onerror = () => options.onerror();
    this.socket.onclose = () => {
      this.stopHeartBeat();
      options.onclose();
    };
  }

  send(data: string | ArrayBuffer) {
    // Drops the data unless the socket is open; while it is still connecting, the browser's own
    // `send` would throw.
    if (this.socket.readyState === WebSocket.OPEN) this.socket.send(data);
  }

  stopHeartBeat() {
    clearInterval(this.heartBeat);
  }

  close() {
    this.stopHeartBeat();
    // Taken off before closing, so our own close is not reported. The heartbeat therefore has to
    // be stopped by hand above.
    this.socket.onclose = null;
    this.socket.close();
  }
}

/** The download worker: it owns the socket to the relay. */
export class Downloader {
  readonly logger = new Logger("Downloader");
  params?: ConnectionRequest;
  private ws?: Ws;

  constructor(private readonly post: (report: DownloadReport, transfer?: Transferable[]) => void) {}

  receive(order: DownloadOrder) {
    switch (order.message) {
      case "create":
        return this.create(order.data);
      case "sendRequest":
        return this.sendRequest(order.data);
      case "setHeartBeatStatus":
        if (this.ws) this.ws.options.isNeedHeatBeat = order.data;
        return this.ws?.stopHeartBeat();
      case "close":
        return this.ws?.close();
      default:
        this.logger.logError(`Unsupport messsage: ${(order as DownloadOrder).message}`);
    }
  }

  private create(request: ConnectionRequest) {
    this.params = request;
    const onerror = () => this.post({ message: "wssConnect" });
    const onclose = () => this.post({ message: "onclose" });
    try {
      this.ws = new Ws({
        ...request,
        onopen: () => this.post({ message: "onopen" }),
        // The transfer empties the buffer on this side, so nothing here may read it afterwards.
        onmessage: (data) => this.post({ message: "sendData", data }, [data]),
        onerror,
        onclose,
      });
    } catch {
      // The browser's complaint about an address would print it, token and all.
      onerror();
      // Same order as a connection that fails later: error, then close. `ws` stays unset, so a
      // later request is only logged.
      onclose();
    }
  }

  private sendRequest(request: RelayEnvelope | string | ArrayBuffer) {
    if (!this.ws) return this.logger.logError("Websocket connection has not been created!");
    // Texts and buffers go out untouched; only an envelope is turned into JSON.
    this.ws.send(typeof request === "string" || request instanceof ArrayBuffer ? request : JSON.stringify(request));
  }
}
