import { useEffect, useRef } from "react";
import { isRefusal } from "~/services/failure";
import { store } from "~/services/store";
import { withEditedValues } from "~/ui/form/changedValues";
import { useCommand } from "~/ui/writes/useCommand";
import { useFreshRead } from "~/ui/writes/useFreshRead";
import type { AurixZone } from "../zones/zone";
import { storedZones, usePostAurixZoneV1Mutation } from "../zones/zones.slice";
import { biquadsApi, type PartialBiquad, storedBiquads, usePutAllBiquadsV1Mutation } from "./biquads.slice";
import { storedPresets } from "./presets.slice";
import { changedBiquads, type StoredZoneDsp, toZoneChange, toZoneDspValues, type ZoneDspValues } from "./zoneDspValues";

/** The read that a zone's DSP form starts from, and its save. A successful save reads anew. */
export function useZoneDsp(deviceId: string, zoneId: string, isDspMlpPlus: boolean) {
  const [postZone] = usePostAurixZoneV1Mutation();
  const [putAllBiquads] = usePutAllBiquadsV1Mutation();
  const command = useCommand();
  /** A failed save may have changed these, so the next one sends them even if the form is back at what was read. */
  const doubtfulBands = useRef(new Set<number>());
  /** What the device is known to hold of the zone's own settings. Empty once that is in doubt. */
  const knownZone = useRef<Partial<AurixZone>>({});
  /** Bands that answered only when they were asked again. */
  const lateBands = useRef<PartialBiquad[]>([]);

  const isThisZone = ({ id }: AurixZone) => id === Number(zoneId);

  const read = useFreshRead(async (): Promise<StoredZoneDsp> => {
    const [{ zones }, { biquads }, { presets }] = await Promise.all([
      storedZones(deviceId).read(),
      isDspMlpPlus ? storedBiquads(deviceId, zoneId).read() : { biquads: [] },
      isDspMlpPlus ? storedPresets(deviceId).read() : { presets: [] },
    ]);
    const stored = { currentZone: zones.find(isThisZone), biquads, presets };
    knownZone.current = toZoneChange(toZoneDspValues(stored), isDspMlpPlus);
    return stored;
  });

  useEffect(
    () => () => store.dispatch(biquadsApi.util.getRunningQueryThunk("getAllBiquadsV1", { deviceId, zoneId }))?.abort(),
    [deviceId, zoneId],
  );

  const knownBands = () => [...(read.currentData?.biquads ?? []), ...lateBands.current];

  /** Answers the bands that were missing and have now been read. */
  async function readMissingBands() {
    const { biquads } = await storedBiquads(deviceId, zoneId).read();
    const found = biquads.filter((band) => !knownBands().some(({ biquadId }) => biquadId === band.biquadId));
    lateBands.current.push(...found);
    return found;
  }

  /** The device takes these settings only together. Those that were left alone go as a colleague may have changed them. */
  async function sendZone(values: ZoneDspValues, { zones }: { zones: AurixZone[] }) {
    const stored = { currentZone: zones.find(isThisZone), biquads: [], presets: read.currentData?.presets ?? [] };
    const fresh = toZoneChange(toZoneDspValues(stored), isDspMlpPlus);
    const change = withEditedValues(fresh, knownZone.current, toZoneChange(values, isDspMlpPlus));
    const knownBefore = knownZone.current;
    knownZone.current = {};
    try {
      await postZone({ deviceId, id: Number(zoneId), ...change }).unwrap();
      knownZone.current = toZoneChange(values, isDspMlpPlus);
    } catch (failure) {
      if (isRefusal(failure)) knownZone.current = knownBefore;
      throw failure;
    }
  }

  async function send(values: ZoneDspValues) {
    const id = Number(zoneId);
    await storedZones(deviceId).change((fresh) => sendZone(values, fresh));

    const known = knownBands().filter(({ biquadId }) => !doubtfulBands.current.has(biquadId));
    const biquads = changedBiquads(values.basicDsp.bands, known);
    if (biquads.length === 0) return;
    for (const { biquadId } of biquads) doubtfulBands.current.add(biquadId);
    await putAllBiquads({ deviceId, zoneId: id, biquads }).unwrap();
    doubtfulBands.current.clear();
  }

  async function handleFormSubmit(values: ZoneDspValues) {
    const isSaved = await command.run({
      send: () => storedBiquads(deviceId, zoneId).write(() => send(values)),
      success: "Successfully updated zone",
      failure: "Unable to update zone",
    });
    if (!isSaved) return;
    lateBands.current = [];
    read.refetch();
  }

  return { read, readMissingBands, handleFormSubmit };
}
