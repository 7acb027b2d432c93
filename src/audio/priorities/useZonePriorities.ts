import { useEffect, useEffectEvent, useRef, useState } from "react";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import type { AurixZone } from "../zones/zone";
import { type AurixZonePriority, storedPriorities } from "./priorities.slice";
import { useSequentialFetch } from "./useSequentialFetch";

export type ZoneWithPriorities = AurixZone & { priorities: AurixZonePriority[] };

/** The page's own list, read zone by zone. A zone that fails three times is left out. */
export function useZonePriorities(deviceId: string, zones: AurixZone[] | undefined) {
  const [list, setList] = useState<ZoneWithPriorities[]>([]);
  const { execute, cancel, isLoading } = useSequentialFetch({ retryAttempts: 2 });
  const { enqueueErrorSnackbar } = useSnackbar();
  const lastLoad = useRef(Promise.resolve());

  async function read(listed: AurixZone[]) {
    const answers = await execute(listed.map(({ id }) => storedPriorities(deviceId, id).read));
    return answers.map(({ zoneId, priorities }) => {
      const zone = listed.find(({ id }) => String(id) === String(zoneId));
      if (!zone) throw new Error(`Zone with ID ${zoneId} not found`);
      return { ...zone, priorities: priorities.toSorted((a, b) => a.order - b.order) };
    });
  }

  const startLoad = useEffectEvent((listed: AurixZone[]) => {
    let isWanted = true;
    // A cancelled run ends only at its next check, and the sequencer takes one at a time.
    lastLoad.current = lastLoad.current.then(async () => {
      if (!isWanted) return;
      const loaded = await read(listed).catch(() => undefined);
      if (!isWanted) return;
      setList(loaded ?? []);
      if (!loaded) enqueueErrorSnackbar("Failed to fetch zone priorities");
    });
    return () => {
      isWanted = false;
      cancel();
    };
  });

  useEffect(() => startLoad(zones ?? []), [zones]);

  const setPriorities = (zoneId: number, priorities: AurixZonePriority[]) =>
    setList((last) => last.map((zone) => (zone.id === zoneId ? { ...zone, priorities } : zone)));

  return { list, isLoading, setPriorities };
}
