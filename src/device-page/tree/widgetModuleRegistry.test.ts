/*
 * Checks the real widget files rather than samples, loading each of them once to see that it can
 * be imported.
 */
import { expect, it } from "vitest";
import { moduleNameOf, widgetFiles } from "./widgetModuleRegistry";

it("has each name once, since a second file of that name would silently win", () => {
  const names = Object.keys(widgetFiles).map(moduleNameOf);
  // Without a known name here, a glob that matches nothing would pass the check for duplicates.
  expect(names).toContain("WIDGET_CONTAINER_SECTION");
  expect(names.filter((name, index) => names.indexOf(name) !== index)).toEqual([]);
});

it.each(Object.entries(widgetFiles))("%s has its default export", async (_path, load) => {
  expect((await load()).default).toBeDefined();
});
