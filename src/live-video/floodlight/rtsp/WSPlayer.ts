import { Debug } from "../Debug";
import { bringsReconnection, type TransportOptions, WebsocketTransport } from "../transport/WebsocketTransport";
import { RTSPClient } from "./RTSPClient";
import type { DecoderFeed } from "./RTSPClientSM";
import type { RefusalError } from "./RTSPMessage";
import { type Endpoint, type Login, Url, withLogin } from "./Url";

type Module = { client?: typeof RTSPClient; transport?: { constructor?: typeof WebsocketTransport; options?: TransportOptions } };

type Source = {
  webDecoder: DecoderFeed;
  /** In place of the one in the address, which could not hold a ":", "@" or "/". */
  login?: Login;
  /** The camera has ended the conversation; the player does not try again. */
  onRefused?(error: RefusalError): void;
  /** The line has dropped, and the player may or may not try to get it back. */
  onLineLost?(triesAgain: boolean): void;
};

type PlayerOptions = Source & { modules: Module[]; errorHandler?(error: unknown): void };

// While media flow, the reply to a TEARDOWN is seldom recognised as one.
const TEARDOWN_WAIT_MS = 100;

/** Owns one transport and one client. */
export class WSPlayer {
  readonly type = "rtsp";
  url = "";
  endpoint?: Endpoint;
  transport?: WebsocketTransport;
  client?: RTSPClient;
  private readonly modules: { rtsp: Module };

  constructor(
    url: string,
    private readonly options: PlayerOptions,
  ) {
    this.modules = { rtsp: options.modules.at(-1) ?? {} };
    this.setSource(url);
  }

  setSource(url: string) {
    this.destroyTransport();
    const { login, webDecoder } = this.options;
    try {
      this.endpoint = login ? withLogin(Url.parse(url), login) : Url.parse(url);
    } catch {
      return;
    }
    this.url = url;

    const { client: Client = RTSPClient, transport } = this.modules[this.type];
    // Every object inherits a member of this name.
    const Transport = (transport && Object.hasOwn(transport, "constructor") && transport.constructor) || WebsocketTransport;
    this.transport = new Transport(this.endpoint, this.type, transport?.options);
    this.transport.eventSource.addEventListener("disconnected", (event) => this.options.onLineLost?.(bringsReconnection(event)));
    this.client?.reset();
    this.client ??= new Client(webDecoder);
    this.client.clientSM.onRefused = this.options.onRefused;
    this.client.attachTransport(this.transport);
    this.client.setSource(this.endpoint);
  }

  start() {
    this.client?.start().catch((error) => this.options.errorHandler?.(error));
  }

  async stop() {
    await this.client?.stop();
  }

  async destroy() {
    let timer: ReturnType<typeof setTimeout> | undefined;
    const timeout = new Promise((_resolve, reject) => {
      timer = setTimeout(() => reject(new Error("Operation timed out")), TEARDOWN_WAIT_MS);
    });
    await Promise.race([this.stop(), timeout]).catch((error: Error) => Debug(`Client stopped successfully.${error.message}`));
    clearTimeout(timer);
    this.destroyTransport();
    this.client?.destroy();
  }

  private destroyTransport() {
    this.client?.detachTransport();
    this.transport?.destroy();
    this.transport = undefined;
  }
}

export const PSWaStream = {
  /** `socket` is the relay's address. The player connects at once; its failures end here. */
  player(url: string, { socket, ...source }: Source & { socket?: string }) {
    if (!socket) throw new Error("socket parameter is not set");
    const module = { client: RTSPClient, transport: { constructor: WebsocketTransport, options: { socket } } };
    return new WSPlayer(url, { ...source, modules: [module], errorHandler() {} });
  },
};
