import { beforeEach, expect, it } from "vitest";
import { send } from "~test/endpoints";
import { service } from "~test/service";
import "./diagnostics.slice";

const hub = { deviceId: "hub-1" };

beforeEach(() => service.signIn());

// biome-ignore format: one case a line
it.each<[name: string, argument: object, answer: object]>([
  ["postDevicesPinghostV1", { ...hub, host: "down.invalid" }, { packetLoss: 100 }],
  ["postDevicesTraceroutehostV1", { ...hub, host: "up.example" }, { raw: expect.stringContaining("3  up.example") }],
])("%s is answered", async (name, argument, answer) => expect(await send(name, argument)).toMatchObject(answer));
