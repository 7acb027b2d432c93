import type { RTSPClientSM } from "./RTSPClientSM";
import { AuthError, RefusalError, RTSPError } from "./RTSPMessage";
import type { MediaBlock } from "./SDPParser";
import { Url } from "./Url";

const SESSION_NOT_FOUND = 454;
const NOT_IMPLEMENTED = 501;
// A longer period would overflow the browser's timer, which then fires without pause.
const MAX_TIMER_MS = 2 ** 31 - 1;

/** One track: its SETUP and its keep-alive. */
export class RTSPStream {
  /** The whole `Session` header of the SETUP reply. */
  session = "";
  sessionId = "";
  keepaliveTime = 30_000;
  private keepaliveTimer?: ReturnType<typeof setInterval>;
  private isReset = false;

  constructor(
    private readonly client: RTSPClientSM,
    private readonly track: MediaBlock,
  ) {}

  getSetupURL() {
    const { control: base = "" } = this.client.sdp?.getSessionBlock() ?? {};
    return Url.join(Url.isAbsolute(base) ? base : this.client.contentBase, this.track.control);
  }

  /** `session` is that of the tracks before it, which this one joins. */
  async sendSetup(session?: string) {
    const channel = this.client.interleaveChannelIndex;
    this.client.interleaveChannelIndex += 2;
    const { headers } = await this.client.sendRequest("SETUP", this.getSetupURL(), {
      Transport: `RTP/AVP/TCP;unicast;interleaved=${channel}-${channel + 1}`,
      Date: new Date().toUTCString(),
      ...(session && { Session: session }),
    });
    if (this.isReset) throw new Error("The track was given up.");
    if (!headers.session) throw new RefusalError("The SETUP reply names no session.");

    this.session = headers.session;
    [this.sessionId] = this.session.split(";");
    const timeoutSeconds = Number(/; *timeout *= *(\d+)/i.exec(this.session)?.[1]);
    if (timeoutSeconds) this.keepaliveTime = Math.min(timeoutSeconds * 500, MAX_TIMER_MS);
    this.keepaliveTimer = setInterval(() => this.sendKeepalive(), this.keepaliveTime);
  }

  reset() {
    this.isReset = true;
    clearInterval(this.keepaliveTimer);
  }

  private async sendKeepalive(isSecondTry = false): Promise<void> {
    const { client } = this;
    const asksParameter = client.supports("GET_PARAMETER");
    try {
      if (asksParameter) await client.sendRequest("GET_PARAMETER", this.getSetupURL(), { Session: this.sessionId });
      else await client.sendRequest("OPTIONS", "*");
    } catch (error) {
      // When two tracks fail together, the first one's reconnection has reset the second.
      if (this.isReset) return;
      // The login was accepted before, so only its nonce is too old. The refusal has brought a new one.
      if (error instanceof AuthError && !isSecondTry) return this.sendKeepalive(true);
      const code = error instanceof RTSPError ? error.data.parsed.code : 0;
      // A camera that only dislikes the question is there, and keeps the session.
      const isHarmless = code === NOT_IMPLEMENTED || (asksParameter && code > 0 && code !== SESSION_NOT_FOUND);
      if (!isHarmless) client.reconnect();
    }
  }
}
