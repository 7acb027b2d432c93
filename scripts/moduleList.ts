import type { Plugin } from "vite";

export const MODULE_LIST = "modules.json";

/** For the browser tests: a build for the local service lists the application's own modules in each of its scripts. */
export function moduleListPlugin(): Plugin {
  return {
    name: "module-list",
    apply: (_config, { command }) => command === "build" && process.env.VITE_DEFAULT_ENVIRONMENT === "local",
    generateBundle(_options, bundle) {
      const ownModules = (ids: string[]) => ids.filter((id) => !id.includes("/node_modules/")).flatMap((id) => id.split("/src/").slice(1));
      const chunks = Object.values(bundle).filter((file) => file.type === "chunk");
      const list = Object.fromEntries(chunks.map(({ fileName, moduleIds }) => [`/${fileName}`, ownModules(moduleIds)]));
      this.emitFile({ type: "asset", fileName: MODULE_LIST, source: JSON.stringify(list) });
    },
  };
}
