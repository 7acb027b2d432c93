/*
 * Tests endpoints by sending them directly to a faked service, with no screen in between. The bare
 * imports are there for what the slice modules do when they load. The cases check what is sent,
 * that a write makes the matching read run again, and that a changed band shows in the cache
 * before the service has replied.
 */
import { waitFor } from "@testing-library/react";
import { expect, it } from "vitest";
import "~/audio/tables/tables.slice";
import "~/audio/zone-dsp/biquads.slice";
import "~/automation/backups/controllerBackups.slice";
import "~/automation/registration/customerNames.slice";
import "~/automation/os-update/osUpdate.slice";
import "~/av/controller/castlineSystem.slice";
import { cached, send } from "~test/endpoints";
import { service } from "~test/service";

// The endpoints that no screen calls, and so no screen's test.

const device = { deviceId: "d" };
const customer = { customerId: "c" };

// biome-ignore format: one case a line
it.each<[write: string, writeRoute: string, read: string, readRoute: string, argument: object]>([
  ["postCustomersV1", "POST /v1/customers", "getCustomersV1", "GET /v1/customers", customer],
  ["putCustomersV1", "PUT /v1/customers", "getCustomersV1", "GET /v1/customers", customer],
  ["deleteCustomersV1", "DELETE /v1/customers", "getCustomersV1", "GET /v1/customers", customer],
  ["postAurixInputsV1", "POST /v1/aurix/inputs", "getAurixInputsV1", "GET /v1/aurix/inputs", device],
  ["postAurixOutputsV1", "POST /v1/aurix/outputs", "getAurixOutputsV1", "GET /v1/aurix/outputs", device],
  ["postCastlineSystemV1", "POST /v1/castline/system", "getCastlineSystemV1", "GET /v1/castline/system", device],
])("%s sends its argument and has the cached read made again", async (write, writeRoute, read, readRoute, argument) => {
  // One answer serves the reads of all the cases, so it carries every list they may look for.
  service.answer(readRoute, { items: [], inputs: [], outputs: [] });
  service.answer(writeRoute, {});
  // The read has to be cached first, as there would otherwise be nothing to make again after the
  // write.
  await send(read, argument);
  await send(write, argument);
  expect(service.bodies(writeRoute)).toEqual([argument]);
  // One request comes from the read above and the second from the write. The second starts on its
  // own, hence the wait.
  await waitFor(() => expect(service.requests(readRoute)).toHaveLength(2));
});

it.each([
  { name: "getKeysteadBackupV1", route: "GET /v1/keystead/backup", sent: { query: device } },
  { name: "deleteKeysteadUpdateV1", route: "DELETE /v1/keystead/update", sent: { body: device } },
])("$name names the controller", async ({ name, route, sent }) => {
  service.answer(route, {});
  await send(name, device);
  expect(service.requests(route)).toMatchObject([sent]);
});

it("shows one written band in its zone's list at once, and reads the band again", async () => {
  service.signIn();
  const zone = { deviceId: "dsp-amplifier-1", zoneId: "0" };
  // The later zoneId wins over the spread one, so the band is addressed with the number 0 and the
  // list with the string "0".
  const band = { ...zone, zoneId: 0, biquadId: 2 };
  await Promise.all([send("getAllBiquadsV1", zone), send("getAurixZonebiquadV1", band)]);

  // Left without await on purpose of the next check, which must see gain -7 in the list while the
  // write is still running.
  const saving = send("putAurixZonebiquadV1", { ...band, gain: -7 });
  expect(cached("getAllBiquadsV1", zone)).toHaveProperty("biquads.2.gain", -7);
  await saving;
  await waitFor(() => expect(cached("getAurixZonebiquadV1", band)).toMatchObject({ gain: -7 }));
});
