import { patchList, SYSTEM_KEY } from "~/av/controller/controllerLists";
import type { CastlineUnitRecord } from "~/av/units/castlineUnit";
import { storedCastlineUnit, useCastlineUnit, useUpdateCastlineUnit } from "~/av/units/castlineUnit.slice";
import { useDevice } from "~/device-page/DeviceContext";
import { devicePolling } from "~/device-page/record/deviceQueryOptions";
import { queryClient } from "~/services/queryClient";
import { waitSeconds } from "~/services/waitSeconds";
import { useCommand } from "~/ui/writes/useCommand";
import { ampEndpointsApi } from "./ampEndpoints.slice";
import { type AmpZone, zoneconfigOf, zonesOf } from "./ampRecords";
import { capacityOf, configurationFor, isAvailable, zoneOptions } from "./channels/channelAccounting";
import { ampModelOf, asCenterless, type ZoneConfigConf } from "./channels/zoneConfigurations";

// The amplifier reboots with every new zone list, and may list the zone only when it is back.
const REBOOT_POLL_SECONDS = 3;
const REBOOT_POLLS = 60;

export const refreshControllerLists = () => queryClient.invalidateQueries({ queryKey: [SYSTEM_KEY] });

/** The zones as all screens show them: the centreless ones in their 4.x form, once their receivers have said so. */
function useShownZones(deviceId: string, zones: AmpZone[]) {
  const endpointIds = zones.filter(({ type }) => type.startsWith("5")).map(({ audioRxId }) => audioRxId);
  // The last answer stays while a new zone's receiver is asked, for the others would have a centre meanwhile.
  const { data: centerless } = ampEndpointsApi.useGetAmpCenterlessRxQuery({ deviceId, endpointIds }, { skip: endpointIds.length === 0 });
  return zones.map((zone) => (centerless?.includes(zone.audioRxId) ? { ...zone, type: asCenterless(zone.type) } : zone));
}

export type AmpUnit = ReturnType<typeof useAmpUnit>;

/** The open amplifier as a unit of its controller: its zones, what is free, and the two changes of its zone list. */
export function useAmpUnit() {
  const address = { deviceId: useDevice().deviceId, unitId: "0" };
  const read = useCastlineUnit(address, { ...devicePolling, refetchOnMountOrArgChange: true });
  const [updateCastlineUnit] = useUpdateCastlineUnit();
  const { run, isBusy } = useCommand();
  const stored = storedCastlineUnit(address);

  const unitData = read.currentData;
  const controllerId = unitData?.controllerDeviceId ?? "";
  const zones = useShownZones(controllerId, zonesOf(unitData));
  const modelMetaData = ampModelOf(unitData?.status?.model);
  // The amplifier may not list a new zone's receivers yet.
  const zoneList = zoneconfigOf(unitData).map((type, position) => zones[position]?.type ?? type);
  const capacity = capacityOf(modelMetaData, zoneList);

  const saveZones = ({ controllerDeviceId = "", id = 0 }: CastlineUnitRecord, zoneconfig: string[]) =>
    updateCastlineUnit({ deviceId: controllerDeviceId, unitId: id, settings: { zoneconfig } }).unwrap();

  /** Answers the new zone's position. */
  const addZone = (choice: ZoneConfigConf) =>
    stored.change(async (fresh) => {
      const configuration = configurationFor(choice);
      const types = zoneconfigOf(fresh);
      if (!isAvailable(configuration, capacityOf(modelMetaData, types))) throw new Error("The zone no longer fits");
      await saveZones(fresh, [...types, configuration.type]);
      return types.length;
    });

  /** Goes on when the screen is left, since the zone has yet to be set up. */
  async function waitForZone(position: number) {
    for (let poll = 0; poll < REBOOT_POLLS; poll++) {
      const zone = zonesOf(await stored.read().catch(() => undefined))[position];
      if (zone?.groupRxId) return zone;
      await waitSeconds(REBOOT_POLL_SECONDS);
    }
    throw new Error("The amplifier does not list the new zone");
  }

  async function removeLastZone(fresh: CastlineUnitRecord, audioRxId: number) {
    const zonesNow = zonesOf(fresh);
    const position = zonesNow.findIndex((zone) => zone.audioRxId === audioRxId);
    const types = zoneconfigOf(fresh);
    if (position < 0 || position !== types.length - 1) throw new Error("The zone is no longer the last");
    await saveZones(fresh, types.slice(0, -1));
    const { groupRxId } = zonesNow[position];
    patchList("receivers", controllerId, (receiver) => (receiver.endpointId === groupRxId ? undefined : receiver));
  }

  const deleteZone = (audioRxId: number) =>
    run({
      send: () => stored.change((fresh) => removeLastZone(fresh, audioRxId)),
      failure: "Unable to delete zone",
      thenRead: stored,
    });

  return {
    ...{ read, unitData, controllerId, zones, zoneList, modelMetaData, capacity },
    stillAvailableZones: zoneOptions(capacity),
    ...{ addZone, waitForZone, deleteZone },
    isDeleting: isBusy,
  };
}
