/*
 * Reads the build folder, without a browser, to check that its files have extensions from a fixed
 * list and that the licence text has a section for three chosen packages.
 */
import { readdirSync, readFileSync } from "node:fs";
import { join } from "node:path";
import { expect, test } from "vitest";

const build = process.env.BUILD_DIR ?? "dist-e2e";

// What a web server doesn't know it sends as "application/octet-stream", which browsers refuse to run.
const KNOWN_KINDS = /\.(css|html|js|json|svg|txt|wasm|woff2?)$/;

test("every file is of a kind that web servers know by themselves", () => {
  // A recursive listing names folders too, and "assets" has no extension to test.
  const files = readdirSync(build, { recursive: true, encoding: "utf8" }).filter((path) => path !== "assets");
  expect(files.filter((path) => !KNOWN_KINDS.test(path))).toEqual([]);
});

test("the licences of libraries and fonts are shipped", () => {
  const licences = readFileSync(join(build, "licences.txt"), "utf8");
  for (const name of ["react", "@fontsource/roboto", "maplibre-gl"]) expect(licences).toContain(`\n## ${name}`);
});
