import { execFileSync } from "node:child_process";
import { once } from "node:events";
import type { AddressInfo } from "node:net";
import { serve } from "@hono/node-server";
import { serveStatic } from "@hono/node-server/serve-static";
import { Hono } from "hono";
import { type BrowserContextOptions, chromium } from "playwright-core";
import { expect, onTestFinished } from "vitest";
import { createLocalService } from "~service/service";

export const screens = {
  desktop: { viewport: { width: 1360, height: 850 } },
  phone: { viewport: { width: 390, height: 844 }, isMobile: true, hasTouch: true },
} satisfies Record<string, BrowserContextOptions>;

/**
 * Serves the built application with a fresh local service and opens a browser for it.
 * Whatever stands in `complaints` at the end (console errors and warnings, faults of the service) fails the test.
 */
export async function openBrowser(options: BrowserContextOptions = screens.desktop) {
  const complaints: string[] = [];
  const service = createLocalService({ onFault: (fault) => complaints.push(fault) });
  const site = new Hono()
    .all("/:family{api|outside}/*", (call) => service.fetch(call.req.raw))
    .use(serveStatic({ root: process.env.BUILD_DIR ?? "dist-e2e" }));
  const server = serve({ fetch: site.fetch, port: 0, hostname: "127.0.0.1", overrideGlobalObjects: false });
  await once(server, "listening");

  const browser = await chromium.launch({
    executablePath: process.env.CHROMIUM ?? execFileSync("which", ["chromium"], { encoding: "utf8" }).trim(),
    args: ["--use-angle=swiftshader", "--enable-unsafe-swiftshader", "--disable-gpu-rasterization", "--disable-gpu-compositing"],
  });
  const page = await browser.newPage({ baseURL: `http://127.0.0.1:${(server.address() as AddressInfo).port}`, ...options });
  page.setDefaultTimeout(20_000);
  page.on("pageerror", (error) => complaints.push(String(error)));
  page.on("console", (message) => {
    if (["error", "warning"].includes(message.type())) complaints.push(message.text());
  });

  // Said by the software renderer that stands in for a graphics card here, whenever a map is drawn.
  const expected = [/GL Driver Message .* GPU stall due to ReadPixels/];
  onTestFinished(async () => {
    await browser.close();
    server.close();
    expect(complaints.filter((complaint) => !expected.some((pattern) => pattern.test(complaint)))).toEqual([]);
  });

  return { page, world: service.world, expectComplaint: (pattern: RegExp) => expected.push(pattern) };
}
