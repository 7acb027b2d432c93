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

// `npm run unused` takes a destructured export for one that its own file uses.
it("exports no hook of a slice that the application does not use, unless it is marked", () => {
  const sources = Object.keys(modules).map((file) => readFileSync(`.${file}`, "utf8"));
  const mentions = new Map<string, number>();
  for (const name of sources.flatMap((code) => code.match(/\buse[A-Z]\w*/g) ?? [])) mentions.set(name, (mentions.get(name) ?? 0) + 1);

  const lists = sources.flatMap((code) => code.match(/(?<=(?<!@unlinked.*)\nexport const \{)[^}]*/g) ?? []);
  const hooks = lists.flatMap((list) => list.match(/\buse[A-Z]\w*\b(?!:)/g) ?? []);
  expect(hooks).toContain("useGetCustomersV2Query");
  expect(hooks.filter((name) => mentions.get(name) === 1)).toEqual([]);
});
