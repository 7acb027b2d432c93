import { createHash } from "node:crypto";
import { readdirSync, readFileSync } from "node:fs";
import type { Plugin } from "vite";
import { parseSettings } from "../src/services/settingsFile.ts";

type Settings = Record<string, string>;

const BOT_CHECK_ORIGIN = "https://challenges.cloudflare.com";
/** The settings whose addresses the page asks itself. Those it only links to (help, status, stores, short links) need no entry. */
const ASKED_ADDRESSES = /^(?!SHORT_LINK_|STATUS_PAGE_|.*_(HELP|STORE)_).*_URL$|^FURTHER_ORIGINS$/;

/** A relay may be named by its host alone. */
const relayAddress = (setting: string) => (/^$|^\/|:\/\//.test(setting) ? setting : `wss://${setting}`);

/** The origins in those settings whose name matches. Relative addresses are the page's own and need no entry. */
function origins(environments: Settings[], name: RegExp): string[] {
  return environments
    .flatMap(Object.entries)
    .filter(([key]) => name.test(key))
    .flatMap(([key, value]) => (key.includes("LIVE_FEED_") ? relayAddress(value) : value.split(/\s+/)))
    .filter((address) => URL.canParse(address))
    .map((address) => new URL(address).origin);
}

/** Allows the page's own files, its inline scripts by their hashes, and the hosts that the settings files name. */
export function contentPolicy(html: string, environments: Settings[]): string {
  const inlineScripts = [...html.matchAll(/<script>([\s\S]*?)<\/script>/g)].map(
    ([, code]) => `'sha256-${createHash("sha256").update(code).digest("base64")}'`,
  );
  const outsideScripts = origins(environments, /_SCRIPT_URL$/);
  if (environments.some((settings) => settings.BOT_CHECK_SITE_KEY)) outsideScripts.push(BOT_CHECK_ORIGIN);
  const dashboardHosts = origins(environments, /^DASHBOARD_ORIGIN$/);
  if (environments.some((settings) => settings.DASHBOARD_ORIGIN === "/")) dashboardHosts.push("'self'");

  const sources = {
    "default-src": ["'self'"],
    "script-src": ["'self'", "'wasm-unsafe-eval'", ...inlineScripts, ...outsideScripts],
    "style-src": ["'self'", "'unsafe-inline'"],
    // Logos, snapshots and release notes name their pictures at run time.
    "img-src": ["'self'", "data:", "blob:", "https:"],
    "font-src": ["'self'", "data:"],
    "media-src": ["'self'", "data:", "blob:"],
    "connect-src": ["'self'", ...origins(environments, ASKED_ADDRESSES)],
    "worker-src": ["'self'", "blob:"],
    "frame-src": [...outsideScripts, ...dashboardHosts],
    "object-src": [],
    "base-uri": [],
    "form-action": ["'self'"],
  };
  return Object.entries(sources)
    .map(([directive, allowed]) => `${directive} ${[...new Set(allowed)].join(" ") || "'none'"}`)
    .join("; ");
}

/** Without a full address the requests, passwords included, would go to the page's own host. Only the local service stands there. */
export function checkServiceAddress(file: string, { API_URL }: Settings) {
  if (file === "local.env" || /^https:\/\/\w/.test(API_URL)) return;
  throw new Error(`environments/${file}: API_URL must be the service's full address, beginning with https://, not "${API_URL ?? ""}"`);
}

/** Writes the policy into the built page, and after it the monitoring agent's script, which must run before all others. */
export function contentPolicyPlugin(): Plugin {
  const read = (file: string) => parseSettings(readFileSync(`environments/${file}`, "utf8"));
  return {
    name: "content-policy",
    apply: "build",
    buildStart() {
      for (const file of readdirSync("environments")) checkServiceAddress(file, read(file));
    },
    transformIndexHtml: {
      order: "post",
      handler(html) {
        // Developer mode can switch to any environment without a new page.
        const policy = contentPolicy(html, readdirSync("environments").map(read));
        const agent = read(`${process.env.VITE_DEFAULT_ENVIRONMENT || "production"}.env`).MONITORING_SCRIPT_URL;
        const additions = `<meta http-equiv="Content-Security-Policy" content="${policy}" />${agent ? `<script src="${agent}"></script>` : ""}`;
        return html.replace(/<meta charset[^>]*>/, (charset) => `${charset}\n    ${additions}`);
      },
    },
  };
}
