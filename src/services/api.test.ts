import { readFileSync } from "node:fs";
import { expect, it } from "vitest";
import { clashingEndpoints } from "~test/endpointClashes";

const modules = import.meta.glob(["/src/**/*.{ts,tsx}", "!**/*.test.*"]);

it("has no two endpoints of one name", async () => {
  const slices = Object.keys(modules)
    .map((file) => ({ file, code: readFileSync(`.${file}`, "utf8") }))
    .filter(({ code }) => code.includes("injectEndpoints("));
  for (const { file } of slices) await modules[file]();

  const filesWith = (name: string) => slices.filter(({ code }) => code.includes(`${name}:`)).map(({ file }) => file);
  expect(clashingEndpoints.map((name) => `${name} in ${filesWith(name).join(" and ")}`)).toEqual([]);
});
