/*
 * Gathers the units on a faceplate's ports from two sources. One result joins the port list with
 * the location's devices and each unit's own configuration; the other takes the faceplate's
 * report, which adds the current and voltage readings. Both come out in the same shape with a
 * health status worked out alike, so a page can fall back on the first when the report cannot be
 * read.
 */
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { FirmwareUpdateStatus } from "~/services/devices/deviceDetails";
import { useLocationDevices } from "~/services/devices/useLocationDevices";
import { ON_OPENING } from "~/services/useReadOnOpening";
import { type DeviceHealth, deviceHealthStep } from "~/ui/health/DeviceHealth";
import { type AttachedDevice, faceplateApi, useGetVoltaroFaceplateconfigV1Query, useGetVoltaroFaceplateV1Query } from "./faceplate.slice";

const UPDATE_POLL_MS = 30_000;

/** Current and voltage are in amperes and volts. */
export type AttachedPowerUnit = AttachedDevice & { port: number; status: DeviceHealth; customerId?: string; locationId?: string };

/**
 * Tests the type and not truthiness, so a reading of 0 stays 0 while an absent one stays
 * undefined. 65 becomes 6.5.
 */
const fromTenths = (value: number | undefined) => (typeof value === "number" ? value / 10 : undefined);

const useUnitRecord = (deviceId = "") => useGetVoltaroFaceplateconfigV1Query({ deviceId }, { skip: !deviceId }).currentData;

/** Polled only while one of the units is being updated. */
function useAttachedRead(deviceId: string) {
  const endpoint = faceplateApi.endpoints.getVoltaroFaceplateattachedV1;
  // Looks at the cached answer without starting a request, because the polling interval passed to
  // the query below depends on what that query last returned.
  const units = endpoint.useQueryState({ deviceId }).currentData?.attachedDevices ?? [];
  // Whatever is not Complete counts as updating, a failed or absent status included.
  const isUpdating = units.some(({ firmwareUpdateStatus }) => firmwareUpdateStatus !== FirmwareUpdateStatus.Complete);
  // An interval of 0 turns polling off.
  return endpoint.useQuery({ deviceId }, { ...ON_OPENING, skip: !deviceId, pollingInterval: isUpdating ? UPDATE_POLL_MS : 0 });
}

/** The units on a faceplate's ports: `data` as the location's device list knows them, `dataV2` as the faceplate reports them. */
export function useFaceplateAttachedDevices(deviceId: string) {
  const { customerId, locationId } = useDeviceMatch().params;
  const devices = useLocationDevices(locationId);
  const list = useGetVoltaroFaceplateV1Query({ deviceId }, { skip: !deviceId });
  const attachedRead = useAttachedRead(deviceId);

  // A port with nothing attached has no deviceId and is dropped.
  const entries = (list.currentData?.faceplate ?? []).filter((entry) => entry.deviceId);
  // React needs the same hooks on each render, so there are three fixed calls in place of a loop
  // over the entries. Calls without a unit are skipped.
  const unitRecords = [useUnitRecord(entries[0]?.deviceId), useUnitRecord(entries[1]?.deviceId), useUnitRecord(entries[2]?.deviceId)];

  const data = (devices.data ?? []).flatMap((device): AttachedPowerUnit[] => {
    const entry = entries.find((one) => one.deviceId === device.deviceId);
    if (!entry) return [];
    const { connectionState, firmwareUpdateStatus, isFirmwareUpdateAvailable, name, ocpState, type } = device;
    const listed = { connectionState, customerId, locationId, firmwareUpdateStatus, isFirmwareUpdateAvailable, name, type };
    // Matched by id, since the records follow the order of the ports while this loop follows that
    // of the location's devices.
    const record = unitRecords.find((one) => one?.deviceId === device.deviceId);
    const status = deviceHealthStep({ connectionState, ocpState });
    // Later spreads win, so the unit's own record overrides the listed fields. The deviceId comes
    // last because it is optional in an entry.
    return [{ ...listed, port: entry.fpPort, status, ...entry, ...record, deviceId: device.deviceId }];
  });

  // Port 0 is a default that the unit's own port replaces, while the converted readings follow the
  // spread in order to replace the tenths.
  const dataV2 = (attachedRead.currentData?.attachedDevices ?? []).map(
    (unit): AttachedPowerUnit => ({
      port: 0,
      ...unit,
      status: deviceHealthStep({ connectionState: unit.connectionState, ocpState: unit.ocpStatus }),
      currentValue: fromTenths(unit.currentValue),
      voltageValue: fromTenths(unit.voltageValue),
      customerId,
      locationId,
    }),
  );

  // The attached read is left out of isLoading and handed over whole, so a slow or failed report
  // does not hold back data.
  return { data, dataV2, isLoading: list.isLoading || devices.isLoading, attachedRead };
}
