import { execFileSync } from "node:child_process";
import { once } from "node:events";
import type { AddressInfo } from "node:net";
import { serve } from "@hono/node-server";
import { serveStatic } from "@hono/node-server/serve-static";
import { Hono } from "hono";
import { type Browser, type BrowserContext, type BrowserContextOptions, chromium, type Page } from "playwright-core";
import { expect, onTestFinished } from "vitest";
import type { Pace } from "~service/pace";
import { createLocalService } from "~service/service";
import { relayUpgrades } from "~service/socketServer";
import { openSession } from "~service/world";

export const screens = {
  desktop: { viewport: { width: 1360, height: 850 } },
  phone: { viewport: { width: 390, height: 844 }, isMobile: true, hasTouch: true },
} satisfies Record<string, BrowserContextOptions>;

/** What the browser says by itself, of things that are in order. */
const NOTICES = [
  // The software renderer that stands in for a graphics card here, whenever a map is drawn.
  /GL Driver Message .* GPU stall due to ReadPixels/,
  // A screen was left while its socket was still connecting, and has closed it as it should.
  /WebSocket is closed before the connection is established/,
];

/** One for all tests of a worker, with which it ends. */
let browser: Promise<Browser> | undefined;

function startBrowser() {
  browser ??= chromium.launch({
    executablePath: process.env.CHROMIUM ?? execFileSync("which", ["chromium"], { encoding: "utf8" }).trim(),
    args: ["--use-angle=swiftshader", "--enable-unsafe-swiftshader", "--disable-gpu-rasterization", "--disable-gpu-compositing"],
  });
  return browser;
}

/** Serves the built application with a fresh local service. Each page has an empty browser to itself. What `intercept` answers never reaches the service. */
export async function startSite(
  onFault: (fault: string) => void,
  intercept?: (request: Request) => Response | undefined,
  pace?: Partial<Pace>,
) {
  const service = createLocalService({ onFault, pace });
  const site = new Hono()
    .all("/:family{api|outside}/*", ({ req }) => intercept?.(req.raw) ?? service.fetch(req.raw))
    .use("/assets/*", (call, next) => {
      call.header("Cache-Control", "max-age=31536000, immutable");
      return next();
    })
    .use(serveStatic({ root: process.env.BUILD_DIR ?? "dist-e2e" }));
  const server = serve({ fetch: site.fetch, port: 0, hostname: "127.0.0.1", overrideGlobalObjects: false });
  server.on("upgrade", relayUpgrades(service.admitSocket));
  await once(server, "listening");

  const contexts: BrowserContext[] = [];
  async function close() {
    await Promise.all(contexts.map((context) => context.close()));
    service.close();
    server.close();
  }

  async function openPage(options: BrowserContextOptions) {
    const { port } = server.address() as AddressInfo;
    const context = await (await startBrowser()).newContext({ baseURL: `http://127.0.0.1:${port}`, ...options });
    contexts.push(context);
    const page = await context.newPage();
    page.setDefaultTimeout(60_000);
    return page;
  }
  return { world: service.world, openPage, close };
}

/** Passes on the page's uncaught errors and the errors and warnings of its console. */
export function hearComplaints(page: Page, complain: (complaint: string) => void) {
  page.on("pageerror", (error) => complain(String(error)));
  page.on("console", (message) => {
    const text = message.text();
    if (!["error", "warning"].includes(message.type()) || NOTICES.some((notice) => notice.test(text))) return;
    complain(text.startsWith("Failed to load resource") ? `${text}: ${new URL(message.location().url).pathname}` : text);
  });
}

/** One page of a fresh site. Its complaints and the faults of the service fail the test, unless they were expected. */
export async function openBrowser(options: BrowserContextOptions = screens.desktop, pace?: Partial<Pace>) {
  const complaints: string[] = [];
  const expected: RegExp[] = [];
  const { world, openPage, close } = await startSite((fault) => complaints.push(fault), undefined, pace);
  onTestFinished(async () => {
    await close();
    expect(complaints.filter((complaint) => !expected.some((pattern) => pattern.test(complaint)))).toEqual([]);
  });

  const page = await openPage(options);
  hearComplaints(page, (complaint) => complaints.push(complaint));
  return { page, world, expectComplaint: (pattern: RegExp) => expected.push(pattern) };
}

/** The same, with the dealer signed in from the first address on. */
export async function openSignedIn(options?: BrowserContextOptions, pace?: Partial<Pace>) {
  const browser = await openBrowser(options, pace);
  await browser.page.addInitScript((token) => localStorage.setItem("accessToken", token), openSession(browser.world, "dealer"));
  return browser;
}
