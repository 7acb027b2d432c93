import { getBrowserName } from "~/services/getBrowserName";
import { explainMissingFile } from "~/services/missingFiles";
import { openExternal } from "~/services/phone/openExternal";
import { type DecodedAudioFrame, type DecodedVideoFrame, releasePicture } from "../decoder/media";
import { Logger } from "../Logger";
import { onMissingFile } from "../onMissingFile";
import { YuvRenderer } from "../picture/YuvRenderer";
import { PCMPlayer } from "../sound/PCMPlayer";
import { CameraMessages } from "./CameraMessages";
import type { DecodeOrder, DecodeReport, VideoType } from "./Decoder";
import type { ConnectionRequest, DownloadOrder, DownloadReport } from "./Downloader";
import { buffer2str, type RelayEnvelope, RelayUrl, readReply } from "./RelayEnvelope";

export type PlayerOptions = {
  requestData: ConnectionRequest;
  canvas: HTMLCanvasElement;
  videoType: VideoType;
  /** Another player plays the camera's sound. */
  isSilent?: boolean;
  /** Once, when the camera has accepted the login and the decoder is ready. Never before `play`. */
  onopen?: () => void;
  /** The decoder is ready: the time to call `play`. */
  onload?: () => void;
  /** This browser has no decoder for what the camera sends. */
  onunsupported?: () => void;
  /** No more pictures will come: the socket has closed or never opened, the login was refused, or a file of the player is missing. */
  onlost?: () => void;
  /** Gets the texts of replies and, in playback, the reports about each frame. */
  callback?: (text: string) => void;
  keyFrame?: (isDrawn: true, isLarge?: true) => void;
};

const maxVideoQueueLength = 10;
const maxAudioQueueLength = 100;
const AUDIO_ENCODINGS: Record<number, string | undefined> = { 8: "8bitInt", 16: "16bitInt", 32: "32bitInt" };
// Each flush dips the level, so a shorter period would flutter; a longer one would lag behind the picture.
const SOUND_TIMING = { flushingTime: 250, maxDelay: 500 };

/** One stream of one camera: its socket, its decoder, its picture and its sound. A new connection is a new player. */
export class CameraStreamPlayer extends CameraMessages {
  readonly logger = new Logger("Player");
  /** Of the latest decoded frame, drawn or not. */
  width = 0;
  height = 0;
  timestamp = 0;
  absoluteTime = 0;
  watermark = "";

  private readonly videoQueue: DecodedVideoFrame[] = [];
  private readonly audioQueue: DecodedAudioFrame[] = [];
  private readonly downloadWorker: Worker;
  private readonly decodeWorker: Worker;
  private readonly webglPlayer: YuvRenderer;
  private pcmPlayer?: PCMPlayer;
  private audioEncoding?: string;
  private isConnected = false;
  private isPlayerReady = false;
  private hasOpened = false;
  private isTerminated = false;
  private wssConnect = false;
  private nextDisplayTurn?: number;

  constructor(private readonly options: PlayerOptions) {
    super();
    this.downloadWorker = this.initDownloadWorker(options.requestData);
    this.decodeWorker = this.initDecodeWorker();
    this.webglPlayer = new YuvRenderer(options.canvas);
  }

  sendRequest(envelope: RelayEnvelope) {
    this.tellDownloader({ message: "sendRequest", data: envelope });
  }

  play() {
    if (this.isTerminated) return;
    this.tellDecoder({ message: "startDecode" });
    this.nextDisplayTurn ??= requestAnimationFrame(() => this.displayLoop());
  }

  clearPacketList() {
    this.tellDecoder({ message: "clearPacketList" });
  }

  terminate() {
    this.isTerminated = true;
    this.tellDownloader({ message: "close" });
    this.tellDecoder({ message: "close" });
    if (this.nextDisplayTurn !== undefined) cancelAnimationFrame(this.nextDisplayTurn);
    this.videoQueue.splice(0).forEach(releasePicture);
    this.audioQueue.length = 0;
    this.pcmPlayer?.destroy();
    this.webglPlayer.destroy();
    for (const worker of [this.downloadWorker, this.decodeWorker]) {
      worker.onmessage = null;
      worker.onerror = null;
      worker.terminate();
    }
  }

  private initDownloadWorker(requestData: ConnectionRequest) {
    const worker = new Worker(new URL("./downloader.worker.ts", import.meta.url), { type: "module", name: "downloader" });
    worker.onmessage = ({ data }) => this.onDownloadReport(data);
    onMissingFile(worker, () => this.options.onlost?.());
    worker.postMessage({ message: "create", data: requestData } satisfies DownloadOrder);
    return worker;
  }

  private initDecodeWorker() {
    const worker = new Worker(new URL("./decoder.worker.ts", import.meta.url), { type: "module", name: "decoder" });
    worker.onmessage = ({ data }) => this.onDecodeReport(data);
    onMissingFile(worker, () => this.options.onlost?.());
    return worker;
  }

  private tellDownloader(order: DownloadOrder) {
    this.downloadWorker.postMessage(order);
  }

  private tellDecoder(order: DecodeOrder, transfer: Transferable[] = []) {
    this.decodeWorker.postMessage(order, transfer);
  }

  private onDownloadReport(report: DownloadReport) {
    switch (report.message) {
      case "onopen":
        return this.doLogin();
      case "sendData":
        this.route(report.data);
        return this.isTerminated || this.notifyMessageListeners(report.data);
      case "wssConnect":
        return this.openRelayTab();
      case "onclose":
        return this.options.onlost?.();
      default:
        this.logger.log(`Unsupported download message ${(report as DownloadReport).message}`);
    }
  }

  private route(buffer: ArrayBuffer) {
    const reply = readReply(buffer);
    if (!reply) return this.tellDecoder({ message: "sendData", data: buffer }, [buffer]);

    const { envelope, text } = reply;
    this.notifySubscribers(envelope);
    if (isLogin(envelope) || !this.options.callback) this.doLogin(envelope);
    else if (!this.isTerminated && isAboutMoment(envelope, this.timestamp)) this.options.callback(text);
  }

  /** The relay has checked the session, and the page holds no camera password: the login carries nothing. */
  private doLogin(reply?: RelayEnvelope) {
    if (!reply) return this.sendRequest({ url: RelayUrl.login, data: {} });
    if (!isLogin(reply)) return;
    const { errorCode } = (reply.data ?? {}) as { errorCode?: number };
    if (errorCode) {
      this.logger.logError(`Login refused with ${errorCode}`);
      this.options.onlost?.();
    } else {
      this.isConnected = !this.hasOpened;
    }
  }

  /** Firefox asks about an untrusted certificate only in a tab of that host. The rest of the address holds the token. */
  private openRelayTab() {
    if (this.wssConnect || getBrowserName() !== "Firefox" || location.protocol !== "https:") return;
    this.wssConnect = true;
    void openExternal(`https://${new URL(this.options.requestData.url).host}`);
  }

  private onDecodeReport(report: DecodeReport) {
    switch (report.message) {
      case "loaded":
        return this.tellDecoder({ message: "init", data: this.options.videoType });
      case "initSuccess":
        this.isPlayerReady = true;
        return this.options.onload?.();
      case "onVideoFrame":
        return this.onVideoFrame(report.data);
      case "onAudioFrame":
        return this.onAudioFrame(report.data);
      case "unsupported":
        return this.options.onunsupported?.();
      case "missing":
        return this.onMissingDecoder();
      case "terminate":
        return this.decodeWorker.terminate();
      default:
        this.logger.log(`Unsupported decode message ${(report as DecodeReport).message}`);
    }
  }

  private async onMissingDecoder() {
    await explainMissingFile();
    if (!this.isTerminated) this.options.onlost?.();
  }

  protected onVideoFrame(frame: DecodedVideoFrame) {
    this.width = frame.width;
    this.height = frame.height;
    this.timestamp = frame.timestamp;
    this.absoluteTime = frame.absoluteTime;
    if (this.videoQueue.length < maxVideoQueueLength && !document.hidden) this.videoQueue.push(frame);
    else releasePicture(frame);

    const { videoType, callback } = this.options;
    if (videoType !== 0 || !callback) return;
    this.watermark = buffer2str(frame.watermark);
    if (this.watermark) callback(JSON.stringify({ url: RelayUrl.watermark, data: this.watermark }));
    if (!this.isTerminated) callback(JSON.stringify({ url: RelayUrl.playbackTime, data: this.absoluteTime }));
  }

  private onAudioFrame(frame: DecodedAudioFrame) {
    if (this.options.isSilent) return;
    const encoding = AUDIO_ENCODINGS[frame.sampleFmt];
    if (encoding) this.audioEncoding = encoding;
    else this.logger.log("Unsupported audio frame");
    this.pcmPlayer ??= this.initPcmPlayer(frame);
    if (this.audioQueue.length < maxAudioQueueLength && !document.hidden) this.audioQueue.push(frame);
  }

  private initPcmPlayer({ channels, sampleRate }: DecodedAudioFrame) {
    return new PCMPlayer({ encoding: this.audioEncoding, channels, sampleRate, ...SOUND_TIMING });
  }

  /** It stands still while the page is hidden, so nothing is queued then: it would be out of date on the return. */
  private displayLoop() {
    this.nextDisplayTurn = requestAnimationFrame(() => this.displayLoop());

    const picture = this.videoQueue.shift();
    if (picture) {
      this.renderVideoFrame(picture);
      if (this.options.videoType === 1) this.options.keyFrame?.(true);
      else if (this.width > 1920) this.options.keyFrame?.(true, true);
    }

    // All of it: a slow display has fewer turns than there are sounds.
    for (const { buffer } of this.audioQueue.splice(0)) this.pcmPlayer?.feed(buffer);

    if (this.isConnected && this.isPlayerReady && this.options.onopen && !this.isTerminated) {
      this.isConnected = false;
      this.hasOpened = true;
      this.options.onopen();
    }
  }

  protected renderVideoFrame(frame: DecodedVideoFrame) {
    const { buffer, width, height, colours } = frame;
    this.webglPlayer.renderFrame(buffer, width, height, width * height, (width >> 1) * (height >> 1), colours);
    releasePicture(frame);
  }
}

const isLogin = ({ url }: RelayEnvelope) => url.split("/")[2] === "doLogin";

/** A reply about one moment of the stream counts only while the picture is within a second of it. */
function isAboutMoment({ data }: RelayEnvelope, timestamp: number) {
  const { releativePts } = (data ?? {}) as { releativePts?: number };
  return !releativePts || Math.abs((releativePts % 100_000_000) - timestamp) < 1000;
}
