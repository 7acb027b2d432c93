/*
 * Reads and sets one audio quality per site, kept as project state, so every controller of a site
 * shares it and it stands at 0 until a PUT changes it.
 */
import { ok, Refusal, type Routes } from "../answers";
import type { World } from "../world";
import { controllerAt, projectState } from "./automationSites";

const PATH = "/v1/orrin/audioquality";
const supported = [
  { value: 0, label: "Standard (48 kHz, 16 bit)" },
  { value: 1, label: "High (96 kHz, 24 bit)" },
  { value: 2, label: "Studio (192 kHz, 24 bit)" },
];
const qualityOf = projectState(() => ({ current: 0 }));

export default function audioQualityRoutes(routes: Routes, world: World) {
  routes.get(PATH, (call) => {
    const { site } = controllerAt(call, world, call.req.query("deviceId"));
    return ok(call, { setting: { value: { ...qualityOf(site), supported } } });
  });

  routes.put(PATH, async (call) => {
    const { deviceId, setting } = await call.req.json();
    const { site } = controllerAt(call, world, deviceId);
    // The check stands before the write, so a missing setting or a value of 3 is refused and the
    // old quality stays.
    if (!supported.some(({ value }) => value === setting?.value)) throw new Refusal(400, "That audio quality is not supported.");
    qualityOf(site).current = setting.value;
    return ok(call);
  });
}
