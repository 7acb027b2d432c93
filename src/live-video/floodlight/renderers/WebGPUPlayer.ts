/**
 * Shows decoded YUV pictures by uploading their three planes as textures and letting a fragment
 * shader convert them to RGB. `init` has to come first: it obtains the device, configures the
 * canvas and builds the pipeline, after which `renderFrame` can be called for each picture. The
 * textures, the bind group and the stored size belong together and are replaced together when the
 * picture size changes.
 */
type Size = { width: number; height: number };

// The compiler's library has the interfaces of WebGPU, but not its tables of flags.
const BUFFER_USAGE = { COPY_DST: 0x08, UNIFORM: 0x40 };
const TEXTURE_USAGE = { COPY_DST: 0x02, TEXTURE_BINDING: 0x04 };

// BT.601, full range; one texel for each pixel of the canvas, from its top left corner.
const SHADER = `
  @group(0) @binding(0) var<uniform> pictureSize: vec2f;
  @group(0) @binding(1) var ySampler: sampler;
  @group(0) @binding(2) var yTexture: texture_2d<f32>;
  @group(0) @binding(3) var uSampler: sampler;
  @group(0) @binding(4) var uTexture: texture_2d<f32>;
  @group(0) @binding(5) var vSampler: sampler;
  @group(0) @binding(6) var vTexture: texture_2d<f32>;

  @vertex fn vertex_main(@builtin(vertex_index) index: u32) -> @builtin(position) vec4f {
    var corners = array(vec2f(-1, -1), vec2f(1, -1), vec2f(-1, 1), vec2f(1, -1), vec2f(1, 1), vec2f(-1, 1));
    return vec4f(corners[index], 0, 1);
  }

  @fragment fn fragment_main(@builtin(position) position: vec4f) -> @location(0) vec4f {
    let coordinate = position.xy / pictureSize;
    let y = textureSample(yTexture, ySampler, coordinate).r;
    let u = textureSample(uTexture, uSampler, coordinate).r - 0.5;
    let v = textureSample(vTexture, vSampler, coordinate).r - 0.5;
    return vec4f(y + 1.402 * v, y - 0.344 * u - 0.714 * v, y + 1.772 * u, 1);
  }`;

/** Draws planar YUV 4:2:0 pictures through WebGPU, unstretched. */
export class WebGPUPlayer {
  private pipeline!: GPURenderPipeline;
  private uniformBuffer!: GPUBuffer;
  private bindGroup!: GPUBindGroup;
  /** Y, U and V. */
  private textures: GPUTexture[] = [];

  /**
   * Private because the pipeline, buffer and bind group are missing until `init` has run
   * `initializePipeline`.
   */
  private constructor(
    private readonly device: GPUDevice,
    private readonly context: GPUCanvasContext,
    private size: Size,
  ) {}

  static async init(canvas: HTMLCanvasElement, { width, height }: Size) {
    if (!navigator.gpu) throw new Error("WebGPU is not supported in this browser.");
    const adapter = await navigator.gpu.requestAdapter();
    if (!adapter) throw new Error("Failed to get GPU adapter.");

    const device = await adapter.requestDevice();
    const context = canvas.getContext("webgpu") as unknown as GPUCanvasContext;
    const format = navigator.gpu.getPreferredCanvasFormat();
    context.configure({ device, format, alphaMode: "premultiplied" });
    const player = new WebGPUPlayer(device, context, { width, height });
    player.initializePipeline(format);
    return player;
  }

  initializePipeline(format: GPUTextureFormat) {
    const module = this.device.createShaderModule({ code: SHADER });
    this.pipeline = this.device.createRenderPipeline({
      layout: "auto",
      vertex: { module, entryPoint: "vertex_main" },
      fragment: { module, entryPoint: "fragment_main", targets: [{ format }] },
      primitive: { topology: "triangle-list" },
    });
    // Eight bytes hold the `vec2f` of width and height. The buffer must exist before
    // `createTextures`, which puts it into the bind group.
    this.uniformBuffer = this.device.createBuffer({ size: 8, usage: BUFFER_USAGE.UNIFORM | BUFFER_USAGE.COPY_DST });
    this.createTextures();
  }

  createTextures() {
    const { device, size } = this;
    const chromaSize = { width: size.width >> 1, height: size.height >> 1 };
    const usage = TEXTURE_USAGE.TEXTURE_BINDING | TEXTURE_USAGE.COPY_DST;
    // Frees the GPU memory of the previous size at once rather than at garbage collection; the
    // first call finds an empty list.
    for (const texture of this.textures) texture.destroy();
    this.textures = [size, chromaSize, chromaSize].map((plane) => device.createTexture({ size: plane, format: "r8unorm", usage }));
    const planes = this.textures.flatMap((texture) => [device.createSampler(), texture.createView()]);
    // The array order gives the binding number: 0 is the size, then sampler and texture in turn
    // for Y, U and V up to 6, as the shader declares them.
    const entries = [{ buffer: this.uniformBuffer }, ...planes].map((resource, binding) => ({ binding, resource }));
    // An "auto" layout belongs to its pipeline alone, so the group has to take the layout from
    // there.
    this.bindGroup = device.createBindGroup({ layout: this.pipeline.getBindGroupLayout(0), entries });
  }

  /** A picture of another size gets new textures. */
  renderFrame(data: Uint8Array<ArrayBuffer>, width: number, height: number, lumaSize: number, chromaSize: number) {
    if (width !== this.size.width || height !== this.size.height) {
      this.size = { width, height };
      this.createTextures();
    }
    const { queue } = this.device;
    // The planes lie one after another. For 640 × 480, luma takes 307,200 bytes and each chroma
    // plane 76,800, so they start at 0, 307,200 and 384,000.
    const offsets = [0, lumaSize, lumaSize + chromaSize];
    this.textures.forEach((texture, plane) => {
      // One byte per pixel and no padding, so the row length in bytes equals the texture's width.
      queue.writeTexture({ texture }, data, { offset: offsets[plane], bytesPerRow: texture.width }, [texture.width, texture.height]);
    });
    queue.writeBuffer(this.uniformBuffer, 0, new Float32Array([width, height]));

    const encoder = this.device.createCommandEncoder();
    // The canvas hands out a new texture for each frame, so the view cannot be kept.
    const view = this.context.getCurrentTexture().createView();
    const pass = encoder.beginRenderPass({ colorAttachments: [{ view, clearValue: [0, 0, 0, 1], loadOp: "clear", storeOp: "store" }] });
    pass.setPipeline(this.pipeline);
    pass.setBindGroup(0, this.bindGroup);
    // Six corners make the two triangles that cover the canvas; the shader holds them, so no
    // vertex buffer is set.
    pass.draw(6);
    pass.end();
    queue.submit([encoder.finish()]);
  }

  destroy() {
    this.device.destroy();
  }
}
