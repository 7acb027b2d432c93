import type { Colours, Pixels } from "../../decoder/media";
import { PicturePainter, type Viewport } from "../../picture/PicturePainter";

const contextOf = (canvas: HTMLCanvasElement, kind: string) =>
  canvas.getContext(kind, { antialias: false, depth: false }) as WebGLRenderingContext | null;

/** Stretches pictures over a viewport that only `setViewport` changes. Without WebGL it draws nothing and says nothing. */
export class WebGLPlayer {
  private viewport: Viewport;
  private readonly gl: WebGLRenderingContext | null;
  private readonly listening = new AbortController();
  private painter?: PicturePainter;

  constructor(private readonly canvas: HTMLCanvasElement) {
    this.gl = contextOf(canvas, "webgl") ?? contextOf(canvas, "experimental-webgl");
    this.viewport = { viewLeft: 0, viewBottom: 0, viewWidth: canvas.width, viewHeight: canvas.height };
    // A lost context is given back only to a page that has objected.
    const { signal } = this.listening;
    canvas.addEventListener("webglcontextlost", (event) => event.preventDefault(), { signal });
    canvas.addEventListener("webglcontextrestored", () => this.initGL(), { signal });
    this.initGL();
  }

  initGL() {
    if (this.gl && !this.gl.isContextLost()) this.painter = new PicturePainter(this.gl);
  }

  renderFrame(data: Pixels, width: number, height: number, lumaSize: number, chromaSize: number, colours?: Colours) {
    if (data instanceof Uint8Array) this.painter?.drawPlanes(this.viewport, data, width, height, lumaSize, chromaSize, colours);
    else this.renderImage(data);
  }

  renderImage(image: TexImageSource) {
    this.painter?.drawImage(this.viewport, image);
  }

  getViewport() {
    const { viewLeft, viewBottom, viewWidth, viewHeight } = this.viewport;
    return { left: viewLeft, bottom: viewBottom, viewWidth, viewHeight };
  }

  /** One that is larger than the canvas shows an enlarged part of the picture. */
  setViewport(viewLeft: number, viewBottom: number, viewWidth: number, viewHeight: number) {
    this.viewport = { viewLeft, viewBottom, viewWidth, viewHeight };
  }

  fullscreen() {
    if (this.canvas.requestFullscreen) this.canvas.requestFullscreen().catch(() => {});
    else alert("This browser doesn't supporter fullscreen");
  }

  exitfullscreen() {
    if (document.exitFullscreen) document.exitFullscreen().catch(() => {});
    else alert("Exit fullscreen doesn't work");
  }

  destroy() {
    this.listening.abort();
    this.painter = undefined;
    // Forgotten contexts count towards the few that a page may hold. A canvas that stays is needed by the next start.
    if (!this.canvas.isConnected) this.gl?.getExtension("WEBGL_lose_context")?.loseContext();
  }
}
