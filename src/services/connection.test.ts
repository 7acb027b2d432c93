import { beforeEach, expect, it } from "vitest";
import { cameraRelayAddress, floodlightRelayAddress, terminalRelayAddress } from "./connection";
import { getEnvironmentValue, loadEnvironment } from "./environment";

const camera = ["02:5A:00:00:00:01", "127.0.0.1", 80, "plain"];
const query = "02:5A:00:00:00:01,127.0.0.1,80,plain&velmora-session=token";

beforeEach(() => localStorage.setItem("accessToken", "token"));

it.each([
  { environment: "production", relay: "wss://relay.velmora.invalid", floodlight: "wss://admin:p%40ss@floodlight.velmora.invalid" },
  { environment: "local", relay: `ws://${location.host}/relay`, floodlight: `ws://admin:p%40ss@${location.host}/relay` },
])("gives the relay addresses of $environment", ({ environment, relay, floodlight }) => {
  loadEnvironment(environment);
  expect(terminalRelayAddress("/v1/telnet", camera)).toBe(`${relay}/v1/telnet?x-kt-skybolt=${query}`);
  expect(cameraRelayAddress(camera)).toBe(`${relay}/?X-KT-Skybolt=${query}`);
  const stream = { webIP: getEnvironmentValue("FLOODLIGHT_LIVE_FEED_URL"), webPort: 443, webPath: `/ws_server?x-kt-skybolt=${camera}` };
  const login = { user: "admin", password: "p@ss", session: "token" };
  expect(floodlightRelayAddress({ ...stream, ...login })).toBe(`${floodlight}/ws_server?x-kt-skybolt=${query}`);
});

it.each(["@elsewhere.example/", ".elsewhere.example", "//elsewhere.example"])("keeps the token from the host in the path %s", (path) => {
  loadEnvironment("production");
  expect(new URL(terminalRelayAddress(path, camera)).host).toBe("relay.velmora.invalid");
});

it("carries a password with the signs of a query whole", () => {
  const { searchParams } = new URL(terminalRelayAddress("/ssh", ["mac", "root", "a&velmora-session=b #+%"]));
  expect([...searchParams.values()]).toEqual(["mac,root,a&velmora-session=b #+%", "token"]);
});
