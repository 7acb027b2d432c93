/*
 * Checks by screenshot that the network is drawn in four tabs and that the layout button turns it.
 * The test first builds the small page beside it into a temporary folder, then opens a browser on
 * it. Since the drawings are compared as pixels, one measure serves all the tabs, however they
 * render.
 */
import { mkdtemp, rm } from "node:fs/promises";
import { tmpdir } from "node:os";
import { join } from "node:path";
import type { Page } from "playwright-core";
import { build } from "vite";
import { expect, it, onTestFinished, vi } from "vitest";
import { openBrowser } from "../browser";

/** The page is no part of the application's build, so it gets one of its own. */
async function buildPage() {
  const outDir = await mkdtemp(join(tmpdir(), "topology-"));
  // The variable has to be set before `openBrowser` is called, and it stays set until the test has
  // finished.
  vi.stubEnv("BUILD_DIR", outDir);
  onTestFinished(async () => {
    vi.unstubAllEnvs();
    await rm(outDir, { recursive: true });
  });
  await build({ root: import.meta.dirname, configFile: false, logLevel: "error", resolve: { tsconfigPaths: true }, build: { outDir } });
}

/** The shape of the area that the green of what is online covers on the screen. */
async function drawnShape(page: Page) {
  return page.evaluate(
    async (png) => {
      const picture = await createImageBitmap(await (await fetch(`data:image/png;base64,${png}`)).blob());
      const context = new OffscreenCanvas(picture.width, picture.height).getContext("2d");
      context?.drawImage(picture, 0, 0);
      const pixels = context?.getImageData(0, 0, picture.width, picture.height).data ?? [];
      const xs = new Set<number>();
      const ys = new Set<number>();
      for (let at = 0; at < pixels.length; at += 4) {
        // Keeps pixels within a distance of 30 from the colour 76, 174, 79, which lets the blended
        // edges of shapes count too. Alpha is ignored.
        if (Math.hypot(pixels[at] - 0x4c, pixels[at + 1] - 0xae, pixels[at + 2] - 0x4f) > 30) continue;
        // Four bytes make a pixel: in a picture 100 wide, byte 1000 is pixel 250, so x is 50 and y
        // is 2.
        xs.add((at / 4) % picture.width);
        ys.add(Math.floor(at / 4 / picture.width));
      }
      // Without this, the spans of empty sets would be infinite and an undrawn network would pass
      // for a shape.
      if (!xs.size) return "nothing";
      const span = (places: Set<number>) => Math.max(...places) - Math.min(...places);
      // A span of 300 by 150 is wide, as 300 exceeds 225; one of 200 by 150 already counts as
      // tall.
      return span(xs) > 1.5 * span(ys) ? "wide" : "tall";
    },
    (await page.screenshot()).toString("base64"),
  );
}

it("draws the network in each tab, and turns it", async () => {
  await buildPage();
  const { page } = await openBrowser();
  await page.goto("/");
  for (const name of ["Flowchart", "WebGL", "Tree diagram", "Canvas network"]) {
    await page.getByRole("tab", { name }).click();
    await expect.poll(() => drawnShape(page), { message: name }).toBe("wide");
    await page.getByRole("button", { name: "horizontal layout" }).click();
    await expect.poll(() => drawnShape(page), { message: name }).toBe("tall");
  }
});
