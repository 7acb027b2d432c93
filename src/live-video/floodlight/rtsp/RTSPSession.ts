import type { RTSPClientSM } from "./RTSPClientSM";
import { Url } from "./Url";

/** The states of the client; the last two and `STATE_TEARDOWN` are those of a session. */
export const RTSPState = {
  STATE_INITIAL: 1,
  STATE_OPTIONS: 2,
  STATE_DESCRIBE: 4,
  STATE_SETUP: 8,
  STATE_STREAMS: 16,
  STATE_TEARDOWN: 32,
  STATE_PLAY: 64,
  STATE_PLAYING: 128,
} as const;

/** The tracks that the camera has put under one session id: they play and end together. */
export class RTSPSession {
  state?: number;

  constructor(
    private readonly client: RTSPClientSM,
    readonly sessionId: string,
  ) {}

  getControlURL() {
    return Url.join(this.client.contentBase, this.client.sdp?.getSessionBlock().control);
  }

  async sendPlay() {
    this.state = RTSPState.STATE_PLAY;
    await this.send("PLAY");
    // A TEARDOWN may have been sent meanwhile, and must not be sent again.
    if (this.state === RTSPState.STATE_PLAY) this.state = RTSPState.STATE_PLAYING;
  }

  async sendTeardown() {
    if (this.state === RTSPState.STATE_TEARDOWN) return;
    this.state = RTSPState.STATE_TEARDOWN;
    await this.send("TEARDOWN");
  }

  private send(method: string) {
    return this.client.sendRequest(method, this.getControlURL(), { Session: this.sessionId });
  }
}
