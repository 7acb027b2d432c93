/*
 * Checks that saved keys and input names show up in the cached reads, and that a display's output
 * can be read. The bare slice imports register the endpoints, which the tests then call by name.
 */
import { beforeEach, expect, it } from "vitest";
import { type CachedChange, send, showsInCachedRead } from "~test/endpoints";
import { service } from "~test/service";
import "~/services/slices/displayStatus.slice";
import "./displays.slice";

const hub = { deviceId: "hub-1" };
const display = { deviceId: "display-1" };

// Each test starts signed in.
beforeEach(() => service.signIn());

// biome-ignore format: one case a line
it.each<CachedChange>([
  ["postSolvaneAuthkeyV1", { ...display, authKey: "123456" }, "getSolvaneStatusV2", display, { isAuthenticated: true }],
  ["postSolvaneInputsV1", { ...hub, hdmi2: "Console" }, "getSolvaneInputsV1", hub, { hdmi2: "Console" }],
])("%s shows in the cached read", showsInCachedRead);

it("reads what a display puts out", async () => {
  expect(await send("getSolvaneOutputV1", hub)).toMatchObject({ response: { mute: false } });
});
