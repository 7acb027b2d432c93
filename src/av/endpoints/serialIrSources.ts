/*
 * Reads the ids of a controller's units, then the units in parallel, and reduces them to pairs of
 * serial and IR transmitter ids with a name.
 */
import { apiClient } from "~/services/apiClient";
import { getCastlineUnit } from "../units/castlineUnit";

/** The transmitters that a receiver's IR and serial links can be tied to. */
export async function getSerialIrSources(deviceId: string) {
  const { data } = await apiClient.get<{ items: number[] }>("/v1/castline/units", { params: { deviceId }, list: "items" });
  // One failed unit read rejects the whole call, since `Promise.all` gives no partial result.
  const units = await Promise.all(data.items.map((unitId) => getCastlineUnit(deviceId, unitId)));
  const sources = units.flatMap(({ settings, associations: { serial_tx, ir_tx } }) =>
    serial_tx && ir_tx ? [{ serial: serial_tx[0], ir: ir_tx[0], name: settings?.name }] : [],
  );
  // Zero ids mark the choice that names no transmitter of its own.
  return [...sources, { serial: 0, ir: 0, name: "Follow Paired TX" }];
}
