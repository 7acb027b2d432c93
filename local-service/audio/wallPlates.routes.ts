/*
 * Serves the settings of the wall plates: sound level, XLR, RCA and Bluetooth. Each route resolves
 * the device through plateToRead or plateToWrite and works on the one state object of that plate.
 * Writes take the device id out of the body, check what remains, and only then store it, so a
 * refused write changes nothing. Mapping a plate to a zone also updates the device record, and the
 * readings are computed from the clock on each request.
 */
import { ledBrightnessOptions, splReadRateOptions, splRetentionOptions, splThresholdOptions } from "~/audio/spl/spl";
import { type Call, ok, Refusal, type Routes } from "../answers";
import { ownDevice, reachableDevice } from "../records";
import type { World } from "../world";
import { audioSystemOf, checkFields } from "./audioSystem";
import { wallPlateOf } from "./wallPlates";

/**
 * A field left out passes, so a caller can send a subset; null is not undefined and is refused
 * unless it is a choice.
 */
function checkChoice(chosen: unknown, options: { value: number }[]) {
  if (chosen !== undefined && !options.some(({ value }) => value === chosen)) throw new Refusal(400, `${chosen} is none of the choices.`);
}

const HOUR_MS = 3_600_000;

/** A month, hour by hour: quiet nights, and evenings that grow louder through the week. */
function sampleReadings(now: number) {
  // Whole hours are counted, so the 721 readings begin 30 days back and end with the hour that
  // contains now.
  const firstHour = Math.floor(now / HOUR_MS) - 30 * 24;
  return Array.from({ length: 30 * 24 + 1 }, (_, index) => {
    const time = new Date((firstHour + index) * HOUR_MS);
    // Goes from 0 at 07:00 UTC to 1 at 19:00 UTC. At 19:00 the value is 52 + 26 = 78 on a Sunday
    // (day 0) and 52 + 26 + 18 = 96 on a Saturday (day 6); at 07:00 it is 52 on any day.
    const bustle = (1 + Math.cos(((time.getUTCHours() - 19) / 12) * Math.PI)) / 2;
    return { time: time.toISOString(), value: Math.round(52 + bustle * (26 + 3 * time.getUTCDay())) };
  });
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
    // Both ids must match, because several linked zones can belong to the same processor.
    const position = linkedDspZones.findIndex((zone) => zone.dspDeviceId === entry.dspDeviceId && zone.dspZoneId === entry.dspZoneId);
    if (position < 0) throw new Refusal(404, "The linked zone could not be found.");
    checkChoice(entry.dataReadRate, splReadRateOptions);
    checkChoice(entry.thresholdLevelAlert, splThresholdOptions);
    checkChoice(entry.dataRetentionDays, splRetentionOptions);
    // The entry replaces the stored one as a whole, so a field that the body leaves out is gone
    // afterwards.
    linkedDspZones[position] = entry;
    return ok(call);
  });

  for (const kind of ["xlr", "rca"] as const) {
    routes.get(`/v1/aurix/${kind}`, (call) => ok(call, plateToRead(call)[kind]));

    routes.post(`/v1/aurix/${kind}`, async (call) => {
      const { deviceId, ...settings } = await call.req.json();
      const plate = plateToWrite(call, deviceId);
      // The settings are wrapped under their kind so that they have the same shape as the plate
      // that they are checked against.
      checkFields({ [kind]: settings }, plate);
      // Replaces the settings of this kind, unlike the spl route, which merges into them.
      plate[kind] = settings;
      return ok(call);
    });
  }

  routes.get("/v1/aurix/splreadings", (call) =>
    ok(call, { threshold: plateToRead(call).linkedDspZones[0]?.thresholdLevelAlert, readings: sampleReadings(world.clock.now()) }),
  );

  // Read afresh for each request, so zones renamed or added on the amplifier show up here.
  const zonesToWatch = () => audioSystemOf(world, "dsp-amplifier-1").zones.map(({ id, name }) => ({ id, name }));

  routes.get("/v1/aurix/splmaptozone", (call) => ok(call, { zones: zonesToWatch(), currentZone: plateToRead(call).currentZone }));

  routes.post("/v1/aurix/splmaptozone", async (call) => {
    const { deviceId, id } = await call.req.json();
    const plate = plateToWrite(call, deviceId);
    const zone = zonesToWatch().find((one) => one.id === id);
    if (!zone) throw new Refusal(404, "The zone could not be found.");
    plate.currentZone = id;
    // The zone is kept in two places: currentZone answers the splmaptozone read, and the device
    // record carries the id and name. Both must change together.
    Object.assign(ownDevice(call, world, deviceId), { linkedDspZoneId: id, linkedDspZoneName: zone.name });
    return ok(call);
  });

  routes.post("/v1/aurix/bluetoothforgetdevice", async (call) => {
    const { deviceId, forgetMacAddress } = await call.req.json();
    const { bluetooth } = plateToWrite(call, deviceId);
    // An unchanged length means that no device had this address, which is how an unknown one is
    // noticed.
    const kept = bluetooth.devices.filter(({ macAddress }) => macAddress !== forgetMacAddress);
    if (kept.length === bluetooth.devices.length) throw new Refusal(404, "This device is not paired.");
    bluetooth.devices = kept;
    return ok(call);
  });

  routes.get("/v1/aurix/bluetooth", (call) => ok(call, plateToRead(call).bluetooth));

  routes.post("/v1/aurix/bluetooth", async (call) => {
    const { deviceId, isNfcPairingEnabled, pairButtonHoldTime, ledBrightness } = await call.req.json();
    const { bluetooth } = plateToWrite(call, deviceId);
    // Naming the three settings keeps a devices field in the body from replacing the list of
    // paired devices.
    const settings = { isNfcPairingEnabled, pairButtonHoldTime, ledBrightness };
    checkFields(settings, bluetooth);
    Object.assign(bluetooth, settings);
    return ok(call);
  });
}
