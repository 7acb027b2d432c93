// biome-ignore-all lint/correctness/useHookAtTopLevel: `gl.useProgram` is no hook
import type { Colours } from "../decoder/media";
import type { Logger } from "../Logger";

/** In pixels of the canvas, from its bottom left corner. The picture is stretched over it. */
export type Viewport = { viewLeft: number; viewBottom: number; viewWidth: number; viewHeight: number };

/**
 * `position` gets three numbers from its buffer; WebGL fills in 1 as the fourth, so the corners
 * pass through unchanged.
 */
const VERTEX_STAGE = `
  attribute highp vec4 position;
  attribute vec2 textureCoordinate;
  varying highp vec2 coordinate;
  void main() {
    gl_Position = position;
    coordinate = textureCoordinate;
  }`;

/**
 * Used when a caller names no colours: the BT.601 shares and the limited range in `matrixOf`.
 */
const UNNAMED: Colours = { isBt709: false, isFullRange: false };

// The matrix is a constant, and not a uniform, for the sake of browsers that draw without a graphics card.
const planesStage = (colours: Colours) => `
  precision highp float;
  varying highp vec2 coordinate;
  uniform sampler2D YTexture, UTexture, VTexture;
  const mat4 YUV_TO_RGB = mat4(${matrixOf(colours).map((share) => share.toFixed(8))});
  void main() {
    vec4 yuv = vec4(texture2D(YTexture, coordinate).x, texture2D(UTexture, coordinate).x, texture2D(VTexture, coordinate).x, 1);
    gl_FragColor = yuv * YUV_TO_RGB;
  }`;

const IMAGE_STAGE = `
  precision highp float;
  varying highp vec2 coordinate;
  uniform sampler2D uSampler;
  void main() {
    gl_FragColor = texture2D(uSampler, coordinate);
  }`;

/** A column for each of red, green and blue: the shares of Y, U, V and 1. */
function matrixOf({ isBt709, isFullRange }: Colours) {
  // Shares of red and blue in luma; green has the rest, 0.587 without BT.709.
  const [red, blue] = isBt709 ? [0.2126, 0.0722] : [0.299, 0.114];
  const green = 1 - red - blue;
  // Limited range keeps luma in 219 steps above 16 and chroma in 224 steps, so both are stretched
  // to the full 255.
  const [lumaScale, chromaScale, black] = isFullRange ? [1, 1, 0] : [255 / 219, 255 / 224, 16 / 256];
  const column = (u: number, v: number) => {
    const [uShare, vShare] = [u * chromaScale, v * chromaScale];
    // Chroma is stored around one half, so half of both shares is taken off again, along with the
    // black level. For red in the default colours the V share is 1.402 * 255 / 224 = 1.596 and the
    // offset -0.0728 - 0.798 = -0.8708.
    return [lumaScale, uShare, vShare, -black * lumaScale - (uShare + vShare) / 2];
  };
  const [fromV, fromU] = [2 * (1 - red), 2 * (1 - blue)];
  // The closing 0, 0, 0, 1 leaves alpha at 1, as the shader's vector ends in 1.
  return [column(0, fromV), column((-fromU * blue) / green, (-fromV * red) / green), column(fromU, 0), [0, 0, 0, 1]].flat();
}

// One triangle strip over the viewport, with the picture's first row at the top.
const ATTRIBUTES = [
  { name: "position", size: 3, values: [1, 1, 0, -1, 1, 0, 1, -1, 0, -1, -1, 0] },
  { name: "textureCoordinate", size: 2, values: [1, 0, 0, 0, 1, 1, 0, 1] },
];

/**
 * 64 & 63 is 0, while 48 & 47 is 32, so 48 fails. Zero passes as well.
 */
const isPowerOfTwo = (side: number) => (side & (side - 1)) === 0;

/**
 * A texture tied to one texture unit. `bind` chooses the unit and points a program's sampler at
 * it; the fills then replace the content.
 */
class YuvTexture {
  private readonly texture: WebGLTexture;
  private unit = 0;

  constructor(private readonly gl: WebGLRenderingContext) {
    this.texture = gl.createTexture();
  }

  bind(unit: number, program: WebGLProgram, samplerName: string) {
    const { gl } = this;
    gl.useProgram(program);
    gl.uniform1i(gl.getUniformLocation(program, samplerName), unit);
    this.unit = unit;
    this.select();
    // WebGL 1 can sample a texture whose sides are no powers of two only with clamped edges and
    // without mipmap filters.
    for (const filter of [gl.TEXTURE_MAG_FILTER, gl.TEXTURE_MIN_FILTER]) gl.texParameteri(gl.TEXTURE_2D, filter, gl.LINEAR);
    for (const wrap of [gl.TEXTURE_WRAP_S, gl.TEXTURE_WRAP_T]) gl.texParameteri(gl.TEXTURE_2D, wrap, gl.CLAMP_TO_EDGE);
    return this;
  }

  fill(width: number, height: number, bytes: Uint8Array) {
    const { gl } = this;
    this.select();
    gl.texImage2D(gl.TEXTURE_2D, 0, gl.LUMINANCE, width, height, 0, gl.LUMINANCE, gl.UNSIGNED_BYTE, bytes);
  }

  fillWithImage(image: TexImageSource) {
    const { gl } = this;
    this.select();
    gl.texImage2D(gl.TEXTURE_2D, 0, gl.RGBA, gl.RGBA, gl.UNSIGNED_BYTE, image);
    if ("width" in image && isPowerOfTwo(image.width) && isPowerOfTwo(image.height)) gl.generateMipmap(gl.TEXTURE_2D);
  }

  private select() {
    // Texture calls act on whatever is bound to the active unit, and four textures share the
    // context, so each use selects its own first.
    this.gl.activeTexture(this.gl.TEXTURE0 + this.unit);
    this.gl.bindTexture(this.gl.TEXTURE_2D, this.texture);
  }
}

/** Draws planes and ready images on one WebGL context. A restored context needs a new one. */
export class PicturePainter {
  private readonly planesPrograms = new Map<string, WebGLProgram>();
  private readonly imageProgram: WebGLProgram;
  private readonly y: YuvTexture;
  private readonly u: YuvTexture;
  private readonly v: YuvTexture;
  private readonly image: YuvTexture;

  constructor(
    private readonly gl: WebGLRenderingContext,
    private readonly logger?: Logger,
  ) {
    // Rows are packed without padding. At the default alignment of 4, a plane 5 wide would be read
    // as 8 bytes a row.
    gl.pixelStorei(gl.UNPACK_ALIGNMENT, 1);
    this.imageProgram = this.link(IMAGE_STAGE);
    ATTRIBUTES.forEach(({ size, values }, index) => {
      gl.bindBuffer(gl.ARRAY_BUFFER, gl.createBuffer());
      gl.bufferData(gl.ARRAY_BUFFER, new Float32Array(values), gl.STATIC_DRAW);
      gl.vertexAttribPointer(index, size, gl.FLOAT, false, 0, 0);
      gl.enableVertexAttribArray(index);
    });
    this.y = new YuvTexture(gl);
    this.u = new YuvTexture(gl);
    this.v = new YuvTexture(gl);
    this.image = new YuvTexture(gl).bind(3, this.imageProgram, "uSampler");
    this.planesProgramFor(UNNAMED);
  }

  /** `chromaSize` is that of one plane, in bytes. */
  drawPlanes(viewport: Viewport, data: Uint8Array, width: number, height: number, lumaSize: number, chromaSize: number, colours = UNNAMED) {
    const program = this.planesProgramFor(colours);
    // The planes lie one after another: for 4 by 2, Y is bytes 0 to 7, U is 8 and 9, V is 10 and
    // 11.
    this.y.fill(width, height, data.subarray(0, lumaSize));
    this.u.fill(width >> 1, height >> 1, data.subarray(lumaSize, lumaSize + chromaSize));
    this.v.fill(width >> 1, height >> 1, data.subarray(lumaSize + chromaSize));
    this.draw(viewport, program);
  }

  drawImage(viewport: Viewport, image: TexImageSource) {
    this.image.fillWithImage(image);
    this.draw(viewport, this.imageProgram);
  }

  private planesProgramFor(colours: Colours) {
    // Property order counts in the name, so the same colours written the other way round get a
    // second program.
    const name = JSON.stringify(colours);
    const known = this.planesPrograms.get(name);
    if (known) return known;
    const program = this.link(planesStage(colours));
    this.planesPrograms.set(name, program);
    // Sampler settings belong to a program, so each new one needs them.
    this.y.bind(0, program, "YTexture");
    this.u.bind(1, program, "UTexture");
    this.v.bind(2, program, "VTexture");
    return program;
  }

  private draw({ viewLeft, viewBottom, viewWidth, viewHeight }: Viewport, program: WebGLProgram) {
    const { gl } = this;
    gl.viewport(viewLeft, viewBottom, viewWidth, viewHeight);
    gl.clearColor(0, 0, 0, 0);
    // Clearing ignores the viewport, so the canvas around it becomes transparent.
    gl.clear(gl.COLOR_BUFFER_BIT);
    gl.useProgram(program);
    gl.drawArrays(gl.TRIANGLE_STRIP, 0, 4);
  }

  private link(fragmentStage: string) {
    const { gl } = this;
    const program = gl.createProgram();
    this.attach(program, gl.VERTEX_SHADER, VERTEX_STAGE);
    this.attach(program, gl.FRAGMENT_SHADER, fragmentStage);
    // Locations take effect at the next link, so they are set before it. Equal ones in all
    // programs let them share the buffers that the constructor sets up once.
    for (const [index, { name }] of ATTRIBUTES.entries()) gl.bindAttribLocation(program, index, name);
    gl.linkProgram(program);
    // A stage that did not compile makes the link fail too, so this one check covers both.
    if (!gl.getProgramParameter(program, gl.LINK_STATUS)) this.logger?.logError("Shader Link failed");
    return program;
  }

  private attach(program: WebGLProgram, stage: GLenum, source: string) {
    const shader = this.gl.createShader(stage);
    if (!shader) return;
    this.gl.shaderSource(shader, source);
    this.gl.compileShader(shader);
    this.gl.attachShader(program, shader);
  }
}
