import type { RTSPClientSM } from "./RTSPClientSM";
import { RTSPError } from "./RTSPMessage";
import type { MediaBlock } from "./SDPParser";
import { Url } from "./Url";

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
    const { control = "" } = this.track;
    const bases = ["", this.client.sdp?.getSessionBlock().control ?? "", this.client.contentBase];
    return bases.map((base) => base + control).find(Url.isAbsolute) ?? control;
  }

  async sendSetup() {
    const channel = this.client.interleaveChannelIndex;
    this.client.interleaveChannelIndex += 2;
    const { headers } = await this.client.sendRequest("SETUP", this.getSetupURL(), {
      Transport: `RTP/AVP/TCP;unicast;interleaved=${channel}-${channel + 1}`,
      Date: new Date().toUTCString(),
    });
    if (this.isReset) throw new Error("The track was given up.");
    if (!headers.session) throw new Error("The SETUP reply names no session.");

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

  private async sendKeepalive() {
    const { client } = this;
    try {
      if (client.supports("GET_PARAMETER")) await client.sendRequest("GET_PARAMETER", this.getSetupURL(), { Session: this.sessionId });
      else await client.sendRequest("OPTIONS", "*");
    } catch (error) {
      const isHarmless = error instanceof RTSPError && error.data.parsed.code === NOT_IMPLEMENTED;
      // When two tracks fail together, the first one's reconnection has reset the second.
      if (!isHarmless && !this.isReset) client.reconnect();
    }
  }
}
