/*
 * Checks how the service delays what devices show, answer and do after a write. Each test starts
 * its own service with its own pace, writes through the HTTP routes and moves the clock by hand,
 * reading before and after the moment at which something should change.
 */
import { waitFor } from "@testing-library/react";
import { expect, it, vi } from "vitest";
import { createClock } from "./clock";
import type { Pace } from "./pace";
import { createLocalService, localSettings } from "./service";
import { openSession } from "./world";

const RULES = "/v1/router/portforwarding";

function start(pace: Partial<Pace>) {
  // The time source stays at 0, so the tests move time with `advance` and need not really wait.
  const service = createLocalService({ clock: createClock(() => 0), pace });
  const headers = {
    "Content-Type": "application/json",
    "X-API-KEY": localSettings.X_API_KEY,
    Authorization: `Bearer ${openSession(service.world, "dealer")}`,
  };
  async function ask(method: string, path: string, body?: object) {
    const answer = await service.fetch(new Request(`http://local/api${path}`, { method, headers, body: body && JSON.stringify(body) }));
    // The body is spread last, so a `status` field in the JSON would take the place of the HTTP
    // status.
    return { status: answer.status, ...(await answer.json()) };
  }
  const read = (path: string, deviceId = "router-1") => ask("GET", `${path}?deviceId=${deviceId}`);
  return { clock: service.world.clock, ask, read };
}

it("shows each accepted write of a device when its time has come", async () => {
  const { clock, ask, read } = start({ reportSeconds: 20 });
  const { rules } = await read(RULES);
  const countRules = async () => (await read(RULES)).rules.length;

  // This write falls due at 20 seconds and the next, sent at 5, at 25. Each keeps its own past, so
  // the reads step through them one at a time.
  await ask("PUT", RULES, { deviceId: "router-1", rules: rules.slice(1) });
  clock.advance(5000);
  await ask("PUT", RULES, { deviceId: "router-1", rules: rules.slice(2) });
  // A refused write keeps no past, so it neither changes nor delays what is read.
  expect((await ask("PUT", RULES, { deviceId: "router-1", rules: "none" })).status).toBe(400);

  expect(await countRules()).toBe(rules.length);
  clock.advance(15_000);
  expect(await countRules()).toBe(rules.length - 1);
  clock.advance(5000);
  expect(await countRules()).toBe(rules.length - 2);
});

it("knows at once what the cloud keeps of a device", async () => {
  const { clock, ask, read } = start({ reportSeconds: "as in life" });
  await ask("PUT", "/v1/voltaro/safevoltage", { deviceId: "pdu-1", safeVoltageControl: true, safeVoltageValue: 131 });
  await ask("PUT", "/v1/devices", { deviceId: "pdu-1", name: "Winch power" });
  const record = await read("/v1/devices/details", "pdu-1");
  expect(record.name).toBe("Winch power");
  // The name is one of the fields that the cloud keeps, so it shows at once, while the voltage has
  // to come from the device. The 5 seconds below outlast the 4 that such a device takes.
  expect(record.safeVoltageValue).not.toBe(131);

  clock.advance(5000);
  expect(await read("/v1/devices/details", "pdu-1")).toMatchObject({ name: "Winch power", safeVoltageValue: 131 });
});

it("hears of a unit through its controller", async () => {
  const { clock, ask, read } = start({ reportSeconds: 20 });
  const zones = async () => (await read("/v1/castline/unit", "amplifier-1")).settings.zoneconfig;
  const before = await zones();
  const { id: unitId } = await read("/v1/castline/unit", "amplifier-1");
  // The write names the controller but the reads name the amplifier, so the delay must be found
  // through the amplifier's parent.
  await ask("PUT", "/v1/castline/unit", { deviceId: "castline-1", unitId, settings: { zoneconfig: ["1p0"] } });
  expect(await zones()).toEqual(before);
  clock.advance(20_000);
  expect(await zones()).toEqual(["1p0"]);
});

it("waits for the device that keeps a whole site's settings", async () => {
  const { clock, ask } = start({ reportSeconds: 20 });
  const path = "/v1/lighting/groups";
  const readGroups = async () => (await ask("GET", `${path}?locationId=orangery`)).response.groups;
  const [group, ...others] = await readGroups();
  // The request names a location and no device. It is accepted at once, yet the group stays in the
  // list until the 20 seconds are over.
  expect((await ask("DELETE", path, { locationId: "orangery", ids: [group.id] })).status).toBe(200);
  expect(await readGroups()).toHaveLength(others.length + 1);
  clock.advance(20_000);
  expect(await readGroups()).toHaveLength(others.length);
});

it("takes a device away after a setting, and keeps an answer waiting", async () => {
  // A route is keyed by its method and its path without "/api".
  const { clock, ask, read } = start({ awaySeconds: { [`PUT ${RULES}`]: 30 }, answerSeconds: { [`PUT ${RULES}`]: 15 } });
  const onAnswer = vi.fn();
  // Not awaited here: the answer comes only after the clock has moved 15 seconds, so awaiting it
  // now would never end.
  const write = ask("PUT", RULES, { deviceId: "router-1", rules: [] }).then(onAnswer);
  // The device goes away before the answer is held back, so a 503 shows that the write has been
  // carried out.
  await waitFor(async () => expect((await read(RULES)).status).toBe(503));
  expect(onAnswer).not.toHaveBeenCalled();
  clock.advance(15_000);
  await write;
  expect((await read(RULES)).status).toBe(503);
  // Now 30 seconds have passed since the write, and the device is back with its new rules.
  clock.advance(15_000);
  expect((await read(RULES)).rules).toEqual([]);
});
