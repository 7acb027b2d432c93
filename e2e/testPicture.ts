import type { Locator } from "playwright-core";
import { expect } from "vitest";

// The test picture of scripts/makeClips.mjs.
const COLOURS = {
  red: [192, 48, 48],
  green: [48, 192, 48],
  blue: [48, 48, 192],
  white: [224, 224, 224],
  yellow: [192, 192, 48],
  cyan: [48, 192, 192],
};
/** The four bars, and the corner that changes, as shares of width and height. */
const PLACES = [...[1, 3, 5, 7].map((eighth) => [eighth / 8, 0.3]), [1 / 8, 0.85]];

/** The names of the colours that the screen shows at the known places. */
async function coloursOf(view: Locator) {
  const shot = await view.screenshot();
  const pixels = await view.page().evaluate(
    async ({ png, places }) => {
      const image = await createImageBitmap(new Blob([Uint8Array.from(png)]));
      const pen = new OffscreenCanvas(image.width, image.height).getContext("2d", { willReadFrequently: true });
      pen?.drawImage(image, 0, 0);
      return places.map(([x, y]) => [...(pen?.getImageData(x * image.width, y * image.height, 1, 1).data ?? [])]);
    },
    { png: [...shot], places: PLACES },
  );
  const isNear = (pixel: number[], colour: number[]) => colour.every((value, index) => Math.abs(value - pixel[index]) <= 6);
  return pixels.map((pixel) => Object.entries(COLOURS).find(([, colour]) => isNear(pixel, colour))?.[0] ?? pixel.join()).join(" ");
}

/** One picture of it, while the corner has either colour. */
export function expectOneTestPicture(view: Locator) {
  return expect.poll(() => coloursOf(view)).toMatch(/^red green blue white (yellow|cyan)$/);
}

export async function expectTestPicture(view: Locator) {
  for (const corner of ["yellow", "cyan", "yellow"]) {
    await expect.poll(() => coloursOf(view)).toBe(`red green blue white ${corner}`);
  }
}
