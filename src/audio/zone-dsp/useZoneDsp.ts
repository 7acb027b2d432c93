import { useEffect, useRef } from "react";
import { store } from "~/services/store";
import { useCommand } from "~/ui/writes/useCommand";
import { useFreshRead } from "~/ui/writes/useFreshRead";
import { storedZones, usePostAurixZoneV1Mutation } from "../zones/zones.slice";
import { biquadsApi, type PartialBiquad, storedBiquads, usePutAllBiquadsV1Mutation } from "./biquads.slice";
import { storedPresets } from "./presets.slice";
import { changedBiquads, type StoredZoneDsp, toZoneChange, type ZoneDspValues } from "./zoneDspValues";

/** The read that a zone's DSP form starts from, and its save. A successful save reads anew. */
export function useZoneDsp(deviceId: string, zoneId: string, isDspMlpPlus: boolean) {
  const [postZone] = usePostAurixZoneV1Mutation();
  const [putAllBiquads] = usePutAllBiquadsV1Mutation();
  const command = useCommand();
  /** A failed save may have changed these, so the next one sends them even if the form is back at what was read. */
  const doubtfulBands = useRef(new Set<number>());
  /** Bands that answered only when they were asked again. */
  const lateBands = useRef<PartialBiquad[]>([]);

  const read = useFreshRead(async (): Promise<StoredZoneDsp> => {
    const [{ zones }, { biquads }, { presets }] = await Promise.all([
      storedZones(deviceId).read(),
      isDspMlpPlus ? storedBiquads(deviceId, zoneId).read() : { biquads: [] },
      isDspMlpPlus ? storedPresets(deviceId).read() : { presets: [] },
    ]);
    return { currentZone: zones.find(({ id }) => id === Number(zoneId)), biquads, presets };
  });

  useEffect(
    () => () => store.dispatch(biquadsApi.util.getRunningQueryThunk("getAllBiquadsV1", { deviceId, zoneId }))?.abort(),
    [deviceId, zoneId],
  );

  const stored: StoredZoneDsp = read.currentData ?? { biquads: [], presets: [] };
  const knownBands = () => [...stored.biquads, ...lateBands.current];

  /** Answers the bands that were missing and have now been read. */
  async function readMissingBands() {
    const { biquads } = await storedBiquads(deviceId, zoneId).read();
    const found = biquads.filter((band) => !knownBands().some(({ biquadId }) => biquadId === band.biquadId));
    lateBands.current.push(...found);
    return found;
  }

  async function send(values: ZoneDspValues) {
    const id = Number(zoneId);
    const known = knownBands().filter(({ biquadId }) => !doubtfulBands.current.has(biquadId));
    const biquads = changedBiquads(values.basicDsp.bands, known);
    const change = toZoneChange({ values, biquads }, stored, isDspMlpPlus);
    await storedZones(deviceId).write(() => postZone({ deviceId, id, ...change }).unwrap());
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
    return true;
  }

  return { read, readMissingBands, handleFormSubmit };
}
