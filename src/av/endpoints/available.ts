import { apiClient } from "~/services/apiClient";
import { hasItems } from "~/services/unusableAnswer";
import { getCastlineUnit } from "../units/castlineUnit";

async function readAllUnits(deviceId: string) {
  const { data } = await apiClient.get<{ items: number[] }>("/v1/castline/units", { params: { deviceId }, isUsable: hasItems });
  return Promise.all(data.items.map((unitId) => getCastlineUnit(deviceId, unitId)));
}

/** The transmitters that a receiver's IR and serial links can be tied to. */
export async function getSerialIrSources(controllerId: string) {
  const sources = (await readAllUnits(controllerId)).flatMap(({ settings, associations: { serial_tx, ir_tx } }) =>
    serial_tx && ir_tx ? [{ serial: serial_tx[0], ir: ir_tx[0], name: settings?.name }] : [],
  );
  return [...sources, { serial: 0, ir: 0, name: "Follow Paired TX" }];
}

/** The transmitters that a receiver can be paired with. */
export async function getGroupSources(controllerId: string) {
  return (await readAllUnits(controllerId)).flatMap(({ settings, associations: { group_tx } }) =>
    group_tx ? [{ group: group_tx[0], name: settings?.name }] : [],
  );
}
