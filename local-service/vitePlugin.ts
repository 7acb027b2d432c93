import { getRequestListener } from "@hono/node-server";
import type { Plugin, ViteDevServer } from "vite";
import { relayUpgrades } from "./socketServer.ts";

type ServiceModule = typeof import("./service.ts");

/**
 * Answers /api, /outside and the sockets of /relay inside the development server. An edit to the service starts a fresh sample world.
 * REPORT_LATE gives the seconds until a device's reads show what it was told; without it, devices take their time as they do in life.
 */
export function localServicePlugin(): Plugin {
  let running: { create: ServiceModule["createLocalService"]; service: ReturnType<ServiceModule["createLocalService"]> } | undefined;

  async function currentService(vite: ViteDevServer) {
    const { createLocalService } = (await vite.ssrLoadModule("/local-service/service.ts")) as ServiceModule;
    if (running?.create !== createLocalService) {
      const { REPORT_LATE } = process.env;
      const service = createLocalService({
        pace: { reportSeconds: REPORT_LATE ? Number(REPORT_LATE) : "as in life" },
        onLetter: ({ to, subject, code, link }) => console.log(`\n  To ${to}: ${subject}  ${code ?? linkAddress(vite, link)}\n`),
      });
      running?.service.close();
      running = { create: createLocalService, service };
    }
    return running.service;
  }

  const pageAddress = (vite: ViteDevServer) => vite.resolvedUrls?.local[0] ?? "/";

  /** A link is a page of the application, unless it is a whole address. */
  const linkAddress = (vite: ViteDevServer, link = "") => (URL.canParse(link) ? link : `${pageAddress(vite)}#${link}`);

  async function greet(vite: ViteDevServer) {
    const lines = (await currentService(vite)).greeting(pageAddress(vite));
    console.log(`\n${lines.map((line) => `  ${line}`).join("\n")}\n`);
  }

  return {
    name: "local-service",
    apply: "serve",
    configureServer(vite) {
      const answer = getRequestListener(async (request) => (await currentService(vite)).fetch(request), { overrideGlobalObjects: false });
      vite.middlewares.use((request, response, next) =>
        /^\/(api|outside)\//.test(request.url ?? "") ? answer(request, response) : next(),
      );
      vite.httpServer?.on(
        "upgrade",
        relayUpgrades(async (url, protocols) => (await currentService(vite)).admitSocket(url, protocols)),
      );
      // Loading fails when the server restarts meanwhile, or on a slip in a route file; neither may end the process.
      vite.httpServer?.once("listening", () => greet(vite).catch((failure) => vite.config.logger.error(String(failure))));
    },
  };
}
