import react from "@vitejs/plugin-react";
import { defineConfig } from "vite";
import { localServicePlugin } from "./local-service/vitePlugin.ts";

export default defineConfig({
  base: "./",
  plugins: [react(), localServicePlugin()],
  resolve: { tsconfigPaths: true },
  worker: { format: "es" },
  build: { target: "es2022", reportCompressedSize: false },
});
