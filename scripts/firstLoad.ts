import { gzipSync } from "node:zlib";
import type { Plugin } from "vite";

export const LIMIT_KB = 310;

/** What must have arrived, beside the entry module, before each first screen can be drawn. e2e/speed.e2e.ts checks that it is all. */
export const FIRST_SCREENS = {
  "sign-in": "src/auth/UnauthenticatedShell.tsx",
  shell: "src/app/shell/SignedInShell.tsx",
};

/** Prints the compressed script of each first load, and fails the build past the limit. */
export function firstLoadPlugin(): Plugin {
  return {
    name: "first-load",
    apply: "build",
    writeBundle(_options, bundle) {
      const chunks = Object.values(bundle).filter((file) => file.type === "chunk");

      for (const [screen, root] of Object.entries(FIRST_SCREENS)) {
        const needed = new Set(
          ["src/main.tsx", root].map(
            (module) =>
              chunks.find((chunk) => chunk.moduleIds.some((id) => id.endsWith(module))) ?? this.error(`${module} is not in the build`),
          ),
        );
        for (const chunk of needed) {
          for (const imported of chunks.filter(({ fileName }) => chunk.imports.includes(fileName))) needed.add(imported);
        }

        const modules = [...needed].flatMap((chunk) => Object.entries(chunk.modules));
        // Whoever fills them in can't make the application smaller.
        const settings = modules.filter(([id]) => id.includes("/environments/")).map(([, { code }]) => code);
        const bytes = [...needed].reduce((sum, chunk) => sum + gzipSync(chunk.code).length, -gzipSync(settings.join()).length);
        const kilobytes = Math.ceil(bytes / 1000);
        const report = `First load, ${screen}: ${kilobytes} KB of compressed script in ${needed.size} files (limit ${LIMIT_KB} KB)`;
        if (kilobytes > LIMIT_KB) this.error(report);
        console.log(report);
      }
    },
  };
}
