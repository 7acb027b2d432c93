import { ledBrightnessOptions, splReadRateOptions, splRetentionOptions, splThresholdOptions } from "~/audio/spl/spl";
import { type Call, ok, Refusal, type Routes } from "../answers";
import { ownDevice, reachableDevice } from "../records";
import type { World } from "../world";
import { checkFields } from "./audioSystem";
import { wallPlateOf } from "./wallPlates";

function checkChoice(chosen: unknown, options: { value: number }[]) {
  if (chosen !== undefined && !options.some(({ value }) => value === chosen)) throw new Refusal(400, `${chosen} is none of the choices.`);
}

export default function wallPlateRoutes(routes: Routes, world: World) {
  const plateToRead = (call: Call) => wallPlateOf(world, ownDevice(call, world, call.req.query("deviceId")).deviceId);
  const plateToWrite = (call: Call, deviceId: unknown) => wallPlateOf(world, reachableDevice(call, world, deviceId).deviceId);

  routes.get("/v1/aurix/spl", (call) => ok(call, plateToRead(call).spl));

  routes.post("/v1/aurix/spl", async (call) => {
    const { deviceId, ...settings } = await call.req.json();
    const { spl } = plateToWrite(call, deviceId);
    checkFields(settings, spl);
    checkChoice(settings.ledBrightness, ledBrightnessOptions);
    Object.assign(spl, settings);
    return ok(call);
  });

  routes.get("/v1/aurix/spldatareadrate", (call) => ok(call, { linkedDspZones: plateToRead(call).linkedDspZones }));

  routes.post("/v1/aurix/spldatareadrate", async (call) => {
    const { deviceId, ...entry } = await call.req.json();
    const { linkedDspZones } = plateToWrite(call, deviceId);
    const position = linkedDspZones.findIndex((zone) => zone.dspDeviceId === entry.dspDeviceId && zone.dspZoneId === entry.dspZoneId);
    if (position < 0) throw new Refusal(404, "The linked zone could not be found.");
    checkChoice(entry.dataReadRate, splReadRateOptions);
    checkChoice(entry.thresholdLevelAlert, splThresholdOptions);
    checkChoice(entry.dataRetentionDays, splRetentionOptions);
    linkedDspZones[position] = entry;
    return ok(call);
  });

  routes.get("/v1/aurix/bluetooth", (call) => ok(call, plateToRead(call).bluetooth));

  routes.post("/v1/aurix/bluetooth", async (call) => {
    const { deviceId, isNfcPairingEnabled, pairButtonHoldTime, ledBrightness } = await call.req.json();
    const { bluetooth } = plateToWrite(call, deviceId);
    const settings = { isNfcPairingEnabled, pairButtonHoldTime, ledBrightness };
    checkFields(settings, bluetooth);
    Object.assign(bluetooth, settings);
    return ok(call);
  });
}
