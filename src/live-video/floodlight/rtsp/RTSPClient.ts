/*
 * Connects a WebSocket transport to the RTSP state machine. BaseClient listens to the transport
 * and empties its queue into onData while connected; RTSPClient passes the chunks, the connection
 * changes and the transport itself on to clientSM. A transport must be attached before start.
 */
import type { WebsocketTransport } from "../transport/WebsocketTransport";
import { type DecoderFeed, RTSPClientSM } from "./RTSPClientSM";
import type { Endpoint } from "./Url";

/** Follows a transport's events. */
abstract class BaseClient {
  endpoint?: Endpoint;
  sourceUrl = "";
  connected = false;
  seekable = false;
  transport?: WebsocketTransport;

  /**
   * Kept as one list so that detaching removes the very functions that were added.
   */
  private readonly listeners = [
    ["data", () => this.drainQueue()],
    ["connected", () => this.onConnected()],
    ["disconnected", () => this.onDisconnected()],
  ] as const;

  setSource(endpoint: Endpoint) {
    this.endpoint = endpoint;
    this.sourceUrl = endpoint.urlpath;
  }

  attachTransport(transport: WebsocketTransport) {
    // Otherwise the old transport would go on calling this client. In RTSPClient this also clears
    // the state machine's transport, which is set anew afterwards.
    this.detachTransport();
    this.transport = transport;
    for (const [name, listener] of this.listeners) transport.eventSource.addEventListener(name, listener);
  }

  detachTransport() {
    for (const [name, listener] of this.listeners) this.transport?.eventSource.removeEventListener(name, listener);
    this.transport = undefined;
  }

  protected abstract onData(chunk: Uint8Array): void;

  protected onConnected() {
    // What is left of a live stream is out of date.
    if (this.transport && !this.seekable) this.transport.dataQueue = [];
    this.connected = true;
  }

  protected onDisconnected() {
    this.connected = false;
  }

  private drainQueue() {
    // The queue is emptied before the first chunk is handled, so a nested call cannot deliver one
    // twice. Before the connection is up, chunks stay queued.
    if (this.connected) for (const chunk of this.transport?.dataQueue.splice(0) ?? []) this.onData(chunk);
  }
}

/** Ties the RTSP conversation to a transport. */
export class RTSPClient extends BaseClient {
  readonly clientSM: RTSPClientSM;

  constructor(webDecoder: DecoderFeed) {
    super();
    this.clientSM = new RTSPClientSM(this, webDecoder);
  }

  override setSource(endpoint: Endpoint) {
    // The stop is not awaited, and its failure does not keep the new source from being set.
    this.stop().catch(() => {});
    super.setSource(endpoint);
    this.clientSM.setSource(endpoint);
  }

  override attachTransport(transport: WebsocketTransport) {
    super.attachTransport(transport);
    this.clientSM.transport = transport;
  }

  override detachTransport() {
    super.detachTransport();
    this.clientSM.transport = undefined;
  }

  async start() {
    if (!this.transport) throw new Error("no transport attached");
    await this.transport.ready;
    await this.clientSM.start();
  }

  stop() {
    return this.clientSM.stop();
  }

  reset() {
    this.clientSM.reset();
  }

  destroy() {
    // The state machine goes first, while it still has its transport.
    this.clientSM.destroy();
    this.detachTransport();
  }

  protected onData(chunk: Uint8Array) {
    this.clientSM.onData(chunk);
  }

  protected override onConnected() {
    // The state machine hears of the connection before any chunk can be drained to it.
    this.clientSM.onConnected();
    super.onConnected();
  }

  protected override onDisconnected() {
    // Here draining ends first, and then the state machine is told.
    super.onDisconnected();
    this.clientSM.onDisconnected();
  }
}
