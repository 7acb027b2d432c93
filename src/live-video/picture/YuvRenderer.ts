import type { Colours, Pixels } from "../decoder/media";
import { Logger } from "../Logger";
import { PicturePainter } from "./PicturePainter";

/** Draws a player's pictures over the whole canvas. Without WebGL it draws nothing and says nothing. */
export class YuvRenderer {
  readonly logger = new Logger("Renderer");
  viewLeft = 0;
  viewBottom = 0;
  viewWidth = 0;
  viewHeight = 0;
  private readonly gl: WebGLRenderingContext | null;
  private readonly listening = new AbortController();
  private painter?: PicturePainter;

  constructor(private readonly canvas: HTMLCanvasElement) {
    this.gl = canvas.getContext("webgl", { antialias: false, depth: false });
    // Phones take the context from a page in the background, and give it back only to one that has objected.
    const { signal } = this.listening;
    canvas.addEventListener("webglcontextlost", (event) => event.preventDefault(), { signal });
    canvas.addEventListener("webglcontextrestored", () => this.initGL(), { signal });
    this.initGL();
  }

  initGL() {
    if (!this.gl) this.logger.logError("Not supported");
    else if (!this.gl.isContextLost()) this.painter = new PicturePainter(this.gl, this.logger);
  }

  renderFrame(data: Pixels, width: number, height: number, lumaSize: number, chromaSize: number, colours?: Colours) {
    this.viewWidth = this.canvas.width;
    this.viewHeight = this.canvas.height;
    if (data instanceof Uint8Array) this.painter?.drawPlanes(this, data, width, height, lumaSize, chromaSize, colours);
    else this.painter?.drawImage(this, data);
  }

  destroy() {
    this.listening.abort();
    this.painter = undefined;
    // A page may hold some sixteen contexts, and forgotten ones count. A canvas that stays is needed by the next player.
    if (!this.canvas.isConnected) this.gl?.getExtension("WEBGL_lose_context")?.loseContext();
  }
}
