import { getEnvironmentValue } from "~/services/environment";
import type { StreamStartParams } from "./StreamStartParams";
import { WasmView } from "./WasmView";

type ViewerOptions = {
  view: { width: number; height: number };
  liveCanvasID: string;
  sampleRate: number;
  /** The decoder is ready: the time to call `Start`. */
  onReadyState?(): void;
  /** The first picture of a stream is about to be drawn. */
  onGetImageState?(): void;
};

const DOTS_STYLE = `
  #statusCanvas .dots { position: absolute; }
  #statusCanvas .dots::after { content: "."; animation: connecting-dots 1.8s steps(1) infinite; }
  @keyframes connecting-dots { 0% { content: "."; } 25% { content: ".."; } 50% { content: "..."; } 75% { content: "."; } }`;

function setDisplay(element: HTMLElement | null, display: string) {
  if (element) element.style.display = display;
}

/** The floodlight player as its owner sees it: what is asked of it, and the status over its canvas. */
export class Viewer {
  readonly state = { Stop: 0, Play: 1 } as const;
  options: ViewerOptions & Partial<StreamStartParams>;
  readonly viewer: WasmView;
  private nowStatus: number = this.state.Stop;
  // Looked up once: when this viewer is stopped, the ids may already be those of the next screen.
  private readonly canvas: HTMLElement | null;
  private readonly overlay = document.getElementById("statusCanvas");
  private readonly statusText = document.getElementById("statusText");
  private readonly reloadButton = document.getElementById("reloadStream");

  constructor(options: Partial<ViewerOptions>) {
    this.options = { view: { width: 0, height: 0 }, liveCanvasID: "", sampleRate: 16_000, ...options };
    const { liveCanvasID, sampleRate } = this.options;
    this.canvas = document.getElementById(liveCanvasID);
    this.viewer = new WasmView({ parent: this, canvasID: liveCanvasID, sampleRate });
  }

  /** The view connects at its poller's next step. */
  Start(params: StreamStartParams) {
    this.SetStatus(this.state.Play);
    this.options = { ...this.options, ...params };
    this.viewer.SetStartInfo(params);
  }

  Stop() {
    this.SetStatus(this.state.Stop);
    this.viewer.Stop();
  }

  /** Final, unlike `Stop`: it also ends the timers, the sound and the decoder. */
  destroy() {
    this.viewer.destroy();
  }

  ShowConnect() {
    const style = Object.assign(document.createElement("style"), { textContent: DOTS_STYLE });
    this.showStatus("CONNECTING", Object.assign(document.createElement("span"), { className: "dots" }));
    this.overlay?.append(style);
  }

  /** For what no reconnection can mend. */
  ShowFailure(text: string) {
    this.showStatus(text);
    setDisplay(this.reloadButton, "block");
  }

  ShowDisconnect() {
    setDisplay(this.canvas, "none");
    setDisplay(this.reloadButton, "none");
    if (this.statusText) this.statusText.textContent = "DISCONNECTING...";
    setDisplay(this.overlay, "grid");
  }

  ShowLive() {
    setDisplay(this.reloadButton, "none");
    setDisplay(this.overlay, "none");
    setDisplay(this.canvas, "block");
  }

  Mute(isMute: boolean) {
    this.viewer.Mute(isMute);
  }

  SetStatus(status: number) {
    this.nowStatus = status;
  }

  GetStatus() {
    return this.nowStatus;
  }

  /** The host's IPv4 address, asked over HTTPS. Without a resolver or an answer, the host itself. */
  async ParseWebIP(host: string): Promise<string> {
    const resolver = getEnvironmentValue("DNS_RESOLVER_URL");
    if (/^\d{1,3}(\.\d{1,3}){3}$/.test(host) || !resolver) return host;
    try {
      const query = new URLSearchParams({ name: host, type: "A" });
      const response = await fetch(`${resolver}?${query}`, { cache: "no-store", headers: { Accept: "application/dns-json" } });
      return (await response.json()).Answer[0].data ?? host;
    } catch {
      return host;
    }
  }

  private showStatus(...content: (Node | string)[]) {
    setDisplay(this.canvas, "none");
    setDisplay(this.reloadButton, "none");
    if (!this.overlay) return;
    const text = document.createElement("div");
    Object.assign(text.style, { fontWeight: "700", textAlign: "center" });
    text.append(...content);
    this.overlay.replaceChildren(text);
    Object.assign(this.overlay.style, { width: "300px", height: "300px", background: "transparent", placeContent: "center" });
    setDisplay(this.overlay, "grid");
  }
}
