import type { Endpoint } from "../rtsp/Url";
import { EventEmitter } from "./EventEmitter";
import { type Disconnection, WebSocketProxy } from "./WebSocketProxy";

export type TransportOptions = { socket?: string };

const RECONNECT_DELAY_MS = 3000;
/** A normal close, a lost line, a server error and "try again later". */
const RECONNECTING_CODES = [1000, 1006, 1011, 1013];

export const bringsReconnection = ({ code }: Disconnection) => RECONNECTING_CODES.includes(code);

/** What a client reads, however the camera is reached. */
class BaseTransport {
  readonly eventSource = new EventEmitter<{ connected: undefined; disconnected: Disconnection; data: undefined }>();
  /** The media chunks that the client has not taken yet, oldest first. */
  dataQueue: Uint8Array[] = [];

  constructor(
    readonly endpoint: Endpoint,
    readonly stream_type: string,
  ) {}

  destroy() {
    this.eventSource.destroy();
  }
}

/** Keeps one socket to the relay open, from its construction until `destroy`. */
export class WebsocketTransport extends BaseTransport {
  /** Of the current connection. */
  ready: Promise<void>;
  private readonly socket_url: string;
  private proxy?: WebSocketProxy;
  private reconnectTimer?: ReturnType<typeof setTimeout>;

  constructor(endpoint: Endpoint, stream_type: string, { socket = "" }: TransportOptions = {}) {
    super(endpoint, stream_type);
    this.socket_url = socket;
    this.ready = this.connect();
  }

  async connect() {
    this.disconnect();
    const proxy = new WebSocketProxy(this.socket_url);
    this.proxy = proxy;
    proxy.set_data_handler((chunk) => {
      this.dataQueue.push(chunk);
      this.eventSource.dispatchEvent("data");
    });
    proxy.set_disconnect_handler((event) => {
      if (bringsReconnection(event)) this.planReconnection();
      this.eventSource.dispatchEvent("disconnected", event);
    });
    await proxy.connect();
    this.eventSource.dispatchEvent("connected");
  }

  disconnect() {
    clearTimeout(this.reconnectTimer);
    void this.proxy?.close();
    this.proxy = undefined;
  }

  override destroy() {
    this.disconnect();
    super.destroy();
  }

  /** Completes with the text of the reply. */
  async send(request: string) {
    if (!this.proxy) throw new Error("disconnected");
    return this.proxy.send(request);
  }

  private planReconnection() {
    this.reconnectTimer = setTimeout(() => {
      this.ready = this.connect();
    }, RECONNECT_DELAY_MS);
  }
}
