import react from "@vitejs/plugin-react";
import { defineConfig } from "vitest/config";

const resolve = { tsconfigPaths: true };
// Where a failure turns a change away, it must happen twice. The report marks a test that needed its second try.
const retry = process.env.CI ? 1 : 0;
// A wait ends with what it waits for, and a busy machine takes its time.
const browser = { retry, environment: "node", testTimeout: 240_000, hookTimeout: 120_000, expect: { poll: { timeout: 100_000 } } };

export default defineConfig({
  test: {
    projects: [
      {
        plugins: [react()],
        resolve,
        test: {
          name: "components",
          environment: "happy-dom",
          include: ["{src,local-service,scripts}/**/*.test.{ts,tsx}"],
          setupFiles: ["./test/setup.ts"],
          isolate: false, // 8 times faster; test/setup.ts clears what tests share
          maxWorkers: "100%", // one more than by default; the runner itself has little to do
          execArgv: ["--max-semi-space-size=64"], // with Node's default a sixth of the time goes into collecting garbage
          retry,
          mockReset: true,
          restoreMocks: true,
          unstubGlobals: true,
          testTimeout: 120_000,
          expect: { poll: { timeout: 60_000 } },
          hookTimeout: 60_000,
        },
      },
      {
        resolve,
        test: { ...browser, name: "browser", include: ["e2e/**/*.e2e.ts"], exclude: ["e2e/sweep/**"], isolate: false, maxWorkers: "50%" },
      },
      // Each of its files keeps every core busy by itself.
      { resolve, test: { ...browser, name: "screens", include: ["e2e/sweep/*.e2e.ts"], maxWorkers: 1 } },
      { resolve, test: { ...browser, name: "benchmark", include: ["e2e/*.benchmark.ts"] } },
    ],
  },
});
