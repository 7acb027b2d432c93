/*
 * Keeps one camera stream in step with what its viewer asks for. A poller compares the viewer's
 * wish with the state held here and starts or stops the connection, while two timer chains keep
 * the decoder working. The decoder hands back pictures and sound: the first picture to be drawn
 * turns Connecting into Playing, and the decoder's answer to closing after a stop makes the state
 * Ready again. Delayed steps share one set of timers, so ending the view can cancel them. Start
 * information has to be set before a connection can begin.
 */
import dayjs from "dayjs";
import { floodlightRelayAddress } from "~/services/connection";
import { PCMPlayer } from "../../sound/PCMPlayer";
import { Debug } from "../Debug";
import { type Answers, type DecodedPicture, MediaFormat, MessageType } from "../decoder/decoderMessages";
import { WebDecoder } from "../decoder/WebDecoder";
import { WebGLPlayer } from "../renderers/WebGLPlayer";
import { WebGPUPlayer } from "../renderers/WebGPUPlayer";
import { AuthError } from "../rtsp/RTSPMessage";
import { PSWaStream, type WSPlayer } from "../rtsp/WSPlayer";
import { pictureRateCap, type StreamStartParams } from "./StreamStartParams";
import type { Viewer } from "./Viewer";

type StartInfo = Omit<StreamStartParams, "src"> & { src?: Partial<StreamStartParams["src"]> };

const INIT_WAIT_MS = 500;
/**
 * Retries come on top of the first attempt: six attempts in all, at 0, 500 and so on up to 2500
 * ms, with the last check at 3000 ms.
 */
const INIT_RETRIES = 5;
/** The shortest delay that browsers grant a chain of timers. */
const PUMP_MS = 4;
const POLL_MS = 10;
/** After the poller has started or stopped a connection. */
const SETTLE_MS = 1000;

/**
 * Bytes of the luma plane and of one chroma plane, whose sides are halved and rounded down: 1920
 * by 1080 gives 2073600 and 518400, 5 by 3 gives 15 and 2.
 */
const planeSizes = ({ width, height }: DecodedPicture) => [width * height, (width >> 1) * (height >> 1)] as const;

/** Brings the connection to where its viewer wants it, and shows and plays what the decoder gives. */
export class WasmView {
  readonly state = { Ready: 0, Disconnecting: 1, Connecting: 2, Playing: 3 } as const;
  private nowStatus: number = this.state.Ready;
  /**
   * Field initialisers run before the constructor's body, when `parent` is still unset, so the
   * callback may read it only when called.
   */
  private readonly webDecoder = new WebDecoder(() => this.parent.ShowFailure("Camera Error"));
  private readonly parent: Viewer;
  private readonly canvas: HTMLCanvasElement | null;
  private readonly pcmPlayer: PCMPlayer;
  private readonly timers = new Set<ReturnType<typeof setTimeout>>();
  private options?: StartInfo;
  private videoFormat = "";
  private player?: WSPlayer;
  private webglPlayer?: WebGLPlayer;
  private webgpuPlayer?: Promise<WebGPUPlayer>;
  private isMute = true;
  private isInitFinish = false;
  private initTimes = 0;
  private lastRenderTime = 0;
  private renderInterval = 1000 / 30;
  /** The object address of the JPEG picture on the canvas. */
  private imageBuffer?: string;
  private oldTime = Date.now();

  constructor({ parent, canvasID, sampleRate }: { parent: Viewer; canvasID: string; sampleRate: number }) {
    this.parent = parent;
    this.canvas = document.getElementById(canvasID) as HTMLCanvasElement | null;
    this.pcmPlayer = new PCMPlayer({ encoding: "16bitInt", channels: 1, sampleRate, flushingTime: 5000 });
    this.InitWasm();
    this.UpdateStatus();
  }

  /** An answer counts even after the last attempt: on a slow line the worker's file takes longer than all of them. */
  InitWasm() {
    this.webDecoder.Init(() => this.onDecoderReady());
    this.after(INIT_WAIT_MS, () => {
      if (this.isInitFinish) return;
      Debug("Decoder init failed");
      if (this.initTimes === INIT_RETRIES) return;
      this.initTimes++;
      this.InitWasm();
    });
  }

  SetStartInfo(info: StartInfo) {
    this.options = { ...info, src: { ...info.src } };
  }

  UpdateStatus() {
    const { Ready, Disconnecting, Connecting, Playing } = this.state;
    const isWanted = this.parent.GetStatus() === this.parent.state.Play;
    const mustStart = isWanted && this.nowStatus === Ready;
    const mustStop = !isWanted && this.nowStatus === Playing;
    // Planned before anything is started or stopped, so an exception below does not end the
    // polling. After an action the next look comes a second later instead of 10 ms.
    this.after(mustStart || mustStop ? SETTLE_MS : POLL_MS, () => this.UpdateStatus());

    if (mustStart) {
      this.SetStatus(Connecting);
      this.Start();
    } else if (mustStop) {
      this.SetStatus(Disconnecting);
      this.Stop();
    } else if (this.nowStatus === Playing && document.getElementById("ConnectCanvas")?.getClientRects().length) {
      this.parent.ShowLive();
    }
  }

  Start() {
    if (!this.options) return;
    const { src, codec, user, password, rtspPort, rtspPath } = this.options;
    this.videoFormat = codec;
    // Least time between two drawn pictures: a cap of 20 a second gives 50 ms.
    this.renderInterval = 1000 / pictureRateCap(src?.width);
    this.parent.ShowConnect();
    this.endStream();
    this.player = PSWaStream.player(`rtsp://127.0.0.1:${rtspPort}/${rtspPath}`, {
      socket: floodlightRelayAddress(this.options),
      login: { user, pass: password },
      webDecoder: this.webDecoder,
      onRefused: (error) => this.endPicture(error instanceof AuthError ? "The camera refused the stream's login" : "Camera Error"),
      onLineLost: (triesAgain) => this.onLineLost(triesAgain),
    });
    this.player.start();
  }

  Stop() {
    this.parent.ShowDisconnect();
    // Without a player `isActive` is false at once, so late pictures are dropped. Ready waits for
    // the decoder's answer, which keeps the poller from opening a new stream while the decoder is
    // still closing.
    this.endStream();
    this.webDecoder.CloseDecoder(({ val }) => {
      console.log(`[webDecoder CloseDecoder return] ${val}`);
      this.SetStatus(this.state.Ready);
    });
  }

  /** Nothing starts after this: neither the poller nor an answer of the decoder is left to do it. */
  destroy() {
    for (const timer of this.timers) clearTimeout(timer);
    this.SetStatus(this.state.Ready);
    this.webDecoder.destroy();
    this.pcmPlayer.destroy();
    this.endStream();
  }

  SetStatus(status: number) {
    this.nowStatus = status;
  }

  GetStatus() {
    return this.nowStatus;
  }

  Mute(isMute: boolean) {
    this.isMute = isMute;
  }

  SetViewport(left: number, bottom: number, width: number, height: number) {
    this.webglPlayer?.setViewport(left, bottom, width, height);
  }

  DecodeVideo() {
    // Plans its successor whatever the state is, so the chain survives the pauses between streams.
    // Calling this method a second time would start a second chain.
    this.after(PUMP_MS, () => this.DecodeVideo());
    if (this.isActive()) this.webDecoder.DecodeVideo();
  }

  DecodeAudio() {
    this.after(PUMP_MS, () => this.DecodeAudio());
    if (this.isActive()) this.webDecoder.DecodeAudio();
  }

  isValidFrame(picture?: Partial<DecodedPicture>): picture is DecodedPicture {
    return picture?.data instanceof Uint8Array ? picture.data.length > 0 : Boolean(picture?.data);
  }

  displayVideoFrame(picture: DecodedPicture) {
    this.rendererForPicture()?.renderFrame(picture.data, picture.width, picture.height, ...planeSizes(picture), picture.colours);
  }

  displayJPGFrame({ data }: DecodedPicture) {
    if (!(data instanceof Uint8Array) || !this.rendererForPicture()) return;
    this.UpdateSnapshotByUrl(URL.createObjectURL(new Blob([data], { type: "image/jpeg" })));
  }

  async displayVideoFrameByWebGPU(picture: DecodedPicture) {
    const { data, width, height } = picture;
    if (!this.canvas || !this.isActive() || !(data instanceof Uint8Array)) return;
    // The promise is kept rather than the renderer, so pictures arriving during its set-up share
    // one.
    this.webgpuPlayer ??= WebGPUPlayer.init(this.canvas, picture);
    const renderer = await this.webgpuPlayer;
    // `endStream` may have emptied the field during the wait; the picture then belongs to a stream
    // that is over.
    if (!this.webgpuPlayer) return;
    this.markPlaying();
    renderer.renderFrame(data, width, height, ...planeSizes(picture));
  }

  UpdateSnapshotByUrl(address: string) {
    const image = new Image();
    // Each address has one owner that must revoke it: the error handler, the load handler if the
    // renderer is gone, or else `holdImage` once another picture or the stream's end replaces it.
    image.onerror = () => URL.revokeObjectURL(address);
    image.onload = () => {
      if (!this.webglPlayer) return URL.revokeObjectURL(address);
      this.webglPlayer.renderImage(image);
      this.holdImage(address);
    };
    image.src = address;
  }

  GetTimestamp() {
    const now = Date.now();
    const stamp = `[${dayjs(now).format("HH:mm:ss.SSS")} (${now - this.oldTime})] `;
    this.oldTime = now;
    return stamp;
  }

  private onDecoderReady() {
    this.webDecoder.PlayVideo((picture) => this.onPicture(picture));
    this.webDecoder.PlayAudio(({ data }) => this.isMute || this.pcmPlayer.play(data));
    this.webDecoder.MsgCallback(this.createMessageHandler());
    // Several attempts may each be answered. The handlers are then set anew, but the two chains
    // and `onReadyState` must start only once.
    if (this.isInitFinish) return;
    this.isInitFinish = true;
    this.DecodeVideo();
    this.DecodeAudio();
    this.parent.options.onReadyState?.();
  }

  private onLineLost(triesAgain: boolean) {
    if (!triesAgain) this.endPicture("Camera Error");
    else if (this.nowStatus === this.state.Playing) this.endPicture();
  }

  /** The last picture must not stand for the present one. Those on their way come before the decoder's answer. */
  private endPicture(failure?: string) {
    // `Stop` waits for the decoder's answer itself.
    if (!this.player) return;
    this.webDecoder.CloseDecoder(() => {
      // Back to Connecting with the player kept: the next drawn picture makes it Playing again,
      // and until then the poller does not cover the notice with `ShowLive`.
      this.SetStatus(this.state.Connecting);
      if (failure) this.parent.ShowFailure(failure);
      else this.parent.ShowConnect();
    });
  }

  private onPicture(picture?: Partial<DecodedPicture>) {
    const now = performance.now();
    // Time counts from the last drawn picture, so the real rate may fall below the cap: with an
    // interval of 50 ms and pictures every 40 ms, those at 0 and 80 are drawn and the one at 40 is
    // skipped.
    if (now - this.lastRenderTime >= this.renderInterval) {
      this.lastRenderTime = now;
      if (!this.isValidFrame(picture)) console.warn("The decoder gave an empty picture.");
      else if (this.videoFormat === "MJPEG" || picture.format === MediaFormat.jpeg) this.displayJPGFrame(picture);
      else this.displayVideoFrame(picture);
    }
    // Data with a `close` method must be released whether it was drawn or skipped. This comes last
    // because drawing needs it open.
    if (picture?.data && "close" in picture.data) picture.data.close();
  }

  private createMessageHandler() {
    let bytes = 0;
    return ({ Type, Msg }: Answers["MsgCallback"]) => {
      console.log(this.GetTimestamp() + Msg);
      if (Type === MessageType.fault && this.nowStatus === this.state.Connecting) {
        this.parent.ShowFailure("This browser cannot play this camera's video");
      }
      // Lengths add up until a message containing `Video` shows the sum and clears it. 128 bytes
      // are 1024 bits, so 25600 bytes read as 200Kbps.
      bytes += Number(/Data-Len=(\d+)/.exec(Msg)?.[1] ?? 0);
      if (!Msg.includes("Video")) return;
      const display = document.getElementById("bitrate");
      if (display) display.textContent = `${Math.floor(bytes / 128)}Kbps`;
      bytes = 0;
    };
  }

  /** None while no picture may be drawn. */
  private rendererForPicture() {
    if (!this.canvas || !this.isActive()) return undefined;
    this.webglPlayer ??= new WebGLPlayer(this.canvas);
    this.markPlaying();
    return this.webglPlayer;
  }

  private markPlaying() {
    if (this.nowStatus !== this.state.Connecting) return;
    this.parent.options.onGetImageState?.();
    this.SetStatus(this.state.Playing);
  }

  /** After `Stop` the state stays until the decoder has closed, but the pictures still on their way are not wanted. */
  private isActive() {
    return Boolean(this.player) && (this.nowStatus === this.state.Connecting || this.nowStatus === this.state.Playing);
  }

  private endStream() {
    void this.player?.destroy();
    this.webglPlayer?.destroy();
    // The renderer may still be in the making: it is destroyed once it is ready, and a failed
    // set-up leaves no renderer to destroy.
    this.webgpuPlayer?.then((renderer) => renderer.destroy()).catch(() => {});
    this.player = undefined;
    this.webglPlayer = undefined;
    this.webgpuPlayer = undefined;
    this.holdImage(undefined);
  }

  private holdImage(address: string | undefined) {
    if (this.imageBuffer) URL.revokeObjectURL(this.imageBuffer);
    this.imageBuffer = address;
  }

  private after(delayMs: number, step: () => void) {
    const timer = setTimeout(() => {
      this.timers.delete(timer);
      step();
    }, delayMs);
    this.timers.add(timer);
  }
}
