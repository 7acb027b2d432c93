import { Debug } from "../Debug";
import type { WebDecoder } from "../decoder/WebDecoder";
import type { WebsocketTransport } from "../transport/WebsocketTransport";
import { type Authenticator, createAuthenticator } from "./authenticator";
import { AuthError, MessageBuilder, parseReply, RefusalError, type Reply, type RequestHeaders, RTSPError } from "./RTSPMessage";
import { RTSPSession, RTSPState } from "./RTSPSession";
import { RTSPStream } from "./RTSPStream";
import { SDPParser } from "./SDPParser";
import { StateMachine } from "./StateMachine";
import type { Endpoint } from "./Url";

export type DecoderFeed = Pick<WebDecoder, "OpenDecoder" | "Decode" | "DecodeVideo" | "DecodeAudio">;

const USER_AGENT = "ZIRida 0.3";
const { STATE_INITIAL, STATE_OPTIONS, STATE_DESCRIBE, STATE_SETUP, STATE_STREAMS, STATE_TEARDOWN } = RTSPState;
const START_SEQUENCE = [STATE_INITIAL, STATE_OPTIONS, STATE_DESCRIBE, STATE_SETUP, STATE_STREAMS];

/** For a step that nobody waits for: when it fails, the start sequence stays where it is. */
function unattended(step: Promise<unknown>) {
  step.catch((error) => Debug(String(error)));
}

/** The RTSP conversation with a camera. It hands the media to the decoder without looking into them. */
export class RTSPClientSM extends StateMachine {
  transport?: WebsocketTransport;
  endpoint?: Endpoint;
  /** Always with its port, never with the login. */
  url = "";
  cSeq = 0;
  methods: string[] = [];
  sdp?: SDPParser;
  contentBase = "";
  tracks: string[] = [];
  interleaveChannelIndex = 0;
  shouldReconnect = false;
  /** The camera has ended the start sequence, which does not begin again by itself. */
  onRefused?: (error: RefusalError) => void;
  private authenticator?: Authenticator;
  private readonly streams = new Map<string, RTSPStream>();
  private readonly sessions = new Map<string, RTSPSession>();
  /** Rises with every reset, so that a late reply can be told from those of the present start. */
  private attempt = 0;

  constructor(
    private parent: { seekable: boolean } | undefined,
    private readonly webDecoder: DecoderFeed,
  ) {
    super();
    this.addState(STATE_INITIAL)
      .addState(STATE_OPTIONS, { activate: () => this.sendOptions(), finishTransition: (reply) => this.onOptions(reply) })
      .addState(STATE_DESCRIBE, { activate: () => this.sendDescribe(), finishTransition: (reply) => this.onDescribe(reply) })
      .addState(STATE_SETUP, { activate: () => this.sendSetup(), finishTransition: () => this.moveOn(STATE_STREAMS) })
      .addState(STATE_STREAMS)
      .addState(STATE_TEARDOWN, { finishTransition: () => this.transitionTo(STATE_INITIAL) })
      .addTransition(STATE_TEARDOWN, STATE_INITIAL);
    START_SEQUENCE.forEach((state, index) => {
      if (index > 0) this.addTransition(START_SEQUENCE[index - 1], state);
      this.addTransition(state, STATE_TEARDOWN);
    });
    this.moveOn(STATE_INITIAL);
  }

  setSource(endpoint: Endpoint) {
    this.reset();
    this.endpoint = endpoint;
    this.url = `${endpoint.protocol}://${endpoint.location}${endpoint.urlpath}`;
  }

  /** Completes with the OPTIONS step; the others follow by themselves. */
  start() {
    return this.tellRefusal(this.currentState === STATE_STREAMS ? this.playSessions() : this.transitionTo(STATE_OPTIONS));
  }

  stop() {
    this.shouldReconnect = false;
    return this.tearDownSessions();
  }

  /** Tells the camera nothing. Neither of its two moves has an entry step, so it is over when it returns. */
  reset() {
    this.attempt++;
    this.authenticator = undefined;
    this.methods = [];
    this.tracks = [];
    for (const stream of this.streams.values()) stream.reset();
    this.streams.clear();
    this.sessions.clear();
    this.contentBase = "";
    if (this.currentState !== STATE_INITIAL) this.moveOn(STATE_TEARDOWN);
    this.sdp = undefined;
    this.interleaveChannelIndex = 0;
  }

  /** Starts anew on the same connection. */
  reconnect() {
    this.reset();
    this.moveOn(STATE_OPTIONS);
  }

  destroy() {
    this.reset();
    this.parent = undefined;
  }

  onConnected() {
    if (this.shouldReconnect) unattended(this.start());
  }

  onDisconnected() {
    this.reset();
    this.shouldReconnect = true;
  }

  onData(chunk: Uint8Array) {
    this.webDecoder.Decode(chunk, chunk.length);
    this.webDecoder.DecodeVideo();
    this.webDecoder.DecodeAudio();
  }

  supports(method: string) {
    return this.methods.includes(method);
  }

  /** `headers` is extended in place, so that the one retry after a challenge keeps their order. */
  async sendRequest(method: string, url: string, headers: RequestHeaders = {}): Promise<Reply> {
    headers.CSeq = ++this.cSeq;
    headers["User-Agent"] = USER_AGENT;
    if (this.authenticator) headers.Authorization = this.authenticator(method);
    try {
      return await this.send(MessageBuilder.build(method, url, headers));
    } catch (error) {
      if (error instanceof AuthError && !headers.Authorization) return this.sendRequest(method, url, headers);
      throw error;
    }
  }

  private async send(request: string) {
    const { transport, attempt } = this;
    if (!transport) throw new Error("No transport attached");
    try {
      await transport.ready;
    } catch (error) {
      this.onDisconnected();
      throw error;
    }
    const text = await transport.send(request);
    if (attempt !== this.attempt) throw new Error("The reply belongs to an earlier start.");
    if (text.includes("\nm=")) {
      const description = new TextEncoder().encode(text);
      this.webDecoder.OpenDecoder(description, description.length);
    }
    return this.parse(text);
  }

  private parse(text: string) {
    const reply = parseReply(text);
    const challenge = reply.headers["www-authenticate"];
    if (reply.code === 401 && challenge && this.endpoint) {
      this.authenticator = createAuthenticator(challenge, this.endpoint, this.url);
      throw new AuthError(reply);
    }
    if (reply.code >= 300) throw new RTSPError(reply);
    return reply;
  }

  private moveOn(state: number) {
    unattended(this.tellRefusal(this.transitionTo(state)));
  }

  private async tellRefusal(step: Promise<unknown>) {
    try {
      await step;
    } catch (error) {
      if (error instanceof RefusalError) this.onRefused?.(error);
      throw error;
    }
  }

  private sendOptions() {
    this.reset();
    this.cSeq = 0;
    return this.sendRequest("OPTIONS", "*");
  }

  private onOptions({ headers }: Reply) {
    this.methods = headers.public?.split(",").map((method) => method.trim()) ?? [];
    this.moveOn(STATE_DESCRIBE);
  }

  private async sendDescribe() {
    const reply = await this.sendRequest("DESCRIBE", this.url, { Accept: "application/sdp" });
    try {
      this.sdp = new SDPParser().parse(reply.body);
    } catch (cause) {
      throw new RefusalError("Failed to parse SDP", { cause });
    }
    return reply;
  }

  private onDescribe({ headers }: Reply) {
    this.contentBase = headers["content-base"] || this.url;
    this.tracks = this.sdp?.getMediaBlockList() ?? [];
    if (this.tracks.length === 0) throw new RefusalError("No tracks in SDP");
    this.moveOn(STATE_SETUP);
  }

  private async sendSetup() {
    const { attempt } = this;
    try {
      // One after the other: the later tracks join the first one's session, and many cameras take one request at a time.
      for (const type of this.tracks) await this.setUpTrack(type);
      const [start, end] = this.sdp?.getSessionBlock().range ?? [0, 1];
      if (this.parent) this.parent.seekable = end - start > 1;
      await this.playSessions();
    } catch (error) {
      if (attempt === this.attempt) {
        unattended(this.tearDownSessions());
        this.reset();
      }
      throw error;
    }
  }

  private async setUpTrack(type: string) {
    const track = this.sdp?.getMediaBlock(type);
    if (!track) return;
    const stream = new RTSPStream(this, track);
    this.streams.set(type, stream);
    const [session] = this.sessions.keys();
    await stream.sendSetup(session);
    if (!this.sessions.has(stream.sessionId)) this.sessions.set(stream.sessionId, new RTSPSession(this, stream.sessionId));
  }

  private async playSessions() {
    await Promise.all([...this.sessions.values()].map((session) => session.sendPlay()));
  }

  private async tearDownSessions() {
    await Promise.all([...this.sessions.values()].map((session) => session.sendTeardown()));
  }
}
