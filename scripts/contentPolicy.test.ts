/*
 * Tests how settings become a content security policy, and that an unfit service address is
 * refused. `directivesOf` splits the policy text into a list of sources for each directive. Whole
 * lists are compared, so a host too many fails as surely as a missing one, and so does a changed
 * order.
 */
import { expect, it } from "vitest";
import { checkServiceAddress, contentPolicy } from "./contentPolicy";

const directivesOf = (policy: string) =>
  Object.fromEntries(policy.split("; ").map((line) => [line.split(" ")[0], line.split(" ").slice(1)]));

it("lets the page reach the hosts of its settings, and run scripts only from those named for that", () => {
  const policy = directivesOf(
    contentPolicy("", [
      { API_URL: "https://api.example/base", PLACES_URL: "/outside/places", FLOODLIGHT_LIVE_FEED_URL: "flood.example" },
      { ANALYTICS_SCRIPT_URL: "https://stats.example/a.js", FURTHER_ORIGINS: "https://tiles.example https://fonts.example" },
      { SHORT_LINK_URL: "https://links.example", OVER_CURRENT_HELP_URL: "https://help.example" },
    ]),
  );

  expect(policy["connect-src"]).toEqual([
    "'self'",
    "https://api.example",
    "wss://flood.example",
    "https://stats.example",
    "https://tiles.example",
    "https://fonts.example",
  ]);
  expect(policy["script-src"]).toEqual(["'self'", "'wasm-unsafe-eval'", "https://stats.example"]);
});

// A port survives, while path and query are dropped; a scheme already there is not doubled.
it.each([
  { setting: "relay.example", allowed: ["wss://relay.example"] },
  { setting: "relay.example:8443/?X-KT-Skybolt=", allowed: ["wss://relay.example:8443"] },
  { setting: "wss://relay.example/?X-KT-Skybolt=", allowed: ["wss://relay.example"] },
  { setting: "/relay", allowed: [] },
  { setting: "", allowed: [] },
])('lets the page reach a relay at "$setting"', ({ setting, allowed }) => {
  // Each setting is tried alone, so none can pass thanks to another.
  for (const name of ["LIVE_FEED_BASE_URL", "LIVE_FEED_URL", "FLOODLIGHT_LIVE_FEED_URL"]) {
    expect(directivesOf(contentPolicy("", [{ [name]: setting }]))["connect-src"]).toEqual(["'self'", ...allowed]);
  }
});

it.each([
  { file: "production.env", address: "api.example" },
  { file: "production.env", address: "http://api.example" },
  { file: "staging.env", address: "" },
])('refuses the service\'s address "$address" in $file', ({ file, address }) => {
  // `toThrow` with a string looks for it within the message, which must name both the file and the
  // setting.
  expect(() => checkServiceAddress(file, { API_URL: address })).toThrow(`environments/${file}: API_URL`);
});
