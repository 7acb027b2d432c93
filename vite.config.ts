import react from "@vitejs/plugin-react";
import { defineConfig } from "vite";
import { localServicePlugin } from "./local-service/vitePlugin.ts";
import { chunkGroups } from "./scripts/chunkGroups.ts";
import { contentPolicyPlugin } from "./scripts/contentPolicy.ts";
import { firstLoadPlugin } from "./scripts/firstLoad.ts";
import { moduleListPlugin } from "./scripts/moduleList.ts";

export default defineConfig({
  base: "./",
  plugins: [react(), localServicePlugin(), contentPolicyPlugin(), firstLoadPlugin(), moduleListPlugin()],
  resolve: { tsconfigPaths: true },
  // One small module an icon: bundling them beforehand would reload the page for each newly used one.
  // Bundled, the H.265 decoder would no longer find its .wasm file.
  optimizeDeps: { exclude: ["@mui/icons-material", "@yume-chan/libde265"], include: ["@mui/material/SvgIcon"] },
  worker: { format: "es" },
  build: {
    target: "es2022",
    // With the ending that Vite gives by itself, web servers would offer it as a download.
    license: { fileName: "licences.txt" },
    reportCompressedSize: false,
    chunkSizeWarningLimit: 1200,
    rolldownOptions: { output: { codeSplitting: { groups: chunkGroups } } },
  },
});
