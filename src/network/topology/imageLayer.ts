/*
 * Adds a Sigma node layer that paints pictures from one shared texture. All images are drawn side
 * by side into a canvas strip, and each node carries the number of its cell, which the shader uses
 * to find its part. The pictures load asynchronously, so the strip is uploaded when all are drawn
 * and a refresh is then requested.
 */
import type { FragmentLayer } from "sigma/rendering";

const CELL_SIZE = 128;
// The renderer keeps the lower units for its own textures.
const TEXTURE_UNIT = 10;

/** Draws on each node the picture that its `image` attribute names, which must be one of `images`. */
export function imageLayer(images: string[]): FragmentLayer {
  const strip = Object.assign(document.createElement("canvas"), { width: CELL_SIZE * images.length, height: CELL_SIZE });

  // Cell n starts at n times 128 pixels, so the third picture begins at 256.
  const drawn = images.map(async (src, cell) => {
    const image = Object.assign(new Image(), { src });
    await image.decode();
    strip.getContext("2d")?.drawImage(image, cell * CELL_SIZE, 0, CELL_SIZE, CELL_SIZE);
  });

  return {
    name: "image",
    uniforms: [{ name: "u_strip", type: "sampler2D" }],
    attributes: [{ name: "cell", size: 1, type: WebGL2RenderingContext.FLOAT, source: "image" }],
    glsl: `
      vec4 layer_image(float cell, sampler2D strip) {
        vec2 place = clamp(context.uv * vec2(0.6, -0.6) + 0.5, 0.0, 1.0);
        return texture(strip, vec2((cell + place.x) / ${images.length}.0, place.y));
      }`,
    lifecycle({ gl, getUniformLocation, requestRefresh }) {
      let texture: WebGLTexture | null = gl.createTexture();

      function bind() {
        gl.activeTexture(gl.TEXTURE0 + TEXTURE_UNIT);
        gl.bindTexture(gl.TEXTURE_2D, texture);
      }

      async function upload() {
        await Promise.all(drawn);
        // The layer may have been killed while the pictures were loading.
        if (!texture) return;
        bind();
        gl.texImage2D(gl.TEXTURE_2D, 0, gl.RGBA, gl.RGBA, gl.UNSIGNED_BYTE, strip);
        // The default filter of a texture reads mipmaps and would not sample the picture without
        // them.
        gl.generateMipmap(gl.TEXTURE_2D);
        requestRefresh();
      }

      return {
        init: upload,
        // The position in `images` is also the cell in the strip.
        getAttributeData: (node) => images.indexOf(String(node.image)),
        beforeRender() {
          bind();
          gl.uniform1i(getUniformLocation("u_strip"), TEXTURE_UNIT);
        },
        kill() {
          gl.deleteTexture(texture);
          texture = null;
        },
      };
    },
  };
}
