/*
 * Covers the parsing of settings text and the loading of an environment into the session.
 */
import { expect, it } from "vitest";
import { getEnvironmentValue, loadEnvironment } from "./environment";
import { parseSettings } from "./settingsFile";

// A lone carriage return ends a line, double quotes turn \n into a line break while single quotes
// keep it, an unclosed quote stays in the value, and only the first equals sign splits.
it.each([
  { text: "A=1\r\nB= two \rC=", settings: { A: "1", B: "two", C: "" } },
  { text: "# A=1\n\nB=2 # why", settings: { B: "2" } },
  { text: 'A="x\\ny # z"', settings: { A: "x\ny # z" } },
  { text: "A='x\\ny'\nB=`z`", settings: { A: "x\\ny", B: "z" } },
  { text: "A=\"x'", settings: { A: "\"x'" } },
  { text: "A=wss://relay/?key=", settings: { A: "wss://relay/?key=" } },
])("reads $text", ({ text, settings }) => expect(parseSettings(text)).toEqual(settings));

it("finds an environment whatever its case, and leaves nothing of the last one", () => {
  loadEnvironment("Staging");
  expect(getEnvironmentValue("API_URL")).toContain("staging");
  expect(getEnvironmentValue("FLAG_SERVICE_URL")).not.toContain("/outside");

  loadEnvironment("local");
  expect(getEnvironmentValue("API_URL")).toBe("/api");
});
