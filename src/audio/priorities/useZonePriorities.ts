import { useEffect, useEffectEvent, useRef, useState } from "react";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import type { AurixZone } from "../zones/zone";
import { storedPriorities } from "./priorities.slice";
import { type ShownPriority, sortByOrder } from "./priority";
import { useSequentialFetch } from "./useSequentialFetch";

export type ZoneWithPriorities = AurixZone & { priorities: ShownPriority[] };

/** The page's own list, read zone by zone. A zone that fails three times is left out, and is among the `unreadZones`. */
export function useZonePriorities(deviceId: string, zones: AurixZone[] | undefined) {
  const [list, setList] = useState<ZoneWithPriorities[]>([]);
  const [unreadZones, setUnreadZones] = useState<AurixZone[]>([]);
  const [reloads, setReloads] = useState(0);
  const { execute, cancel, isLoading } = useSequentialFetch({ retryAttempts: 2 });
  const { enqueueErrorSnackbar } = useSnackbar();
  const lastLoad = useRef(Promise.resolve());

  async function read(listed: AurixZone[]) {
    const answers = await execute(listed.map(({ id }) => storedPriorities(deviceId, id).read));
    return answers.map(({ zoneId, priorities }) => {
      const zone = listed.find(({ id }) => String(id) === String(zoneId));
      if (!zone) throw new Error(`Zone with ID ${zoneId} not found`);
      return { ...zone, priorities: sortByOrder(priorities) };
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
      setUnreadZones(listed.filter((zone) => !loaded?.some(({ id }) => id === zone.id)));
      if (!loaded) enqueueErrorSnackbar("Failed to fetch zone priorities");
    });
    return () => {
      isWanted = false;
      cancel();
    };
  });

  // biome-ignore lint/correctness/useExhaustiveDependencies: each reload starts the load anew
  useEffect(() => startLoad(zones ?? []), [zones, reloads]);

  const setPriorities = (zoneId: number, priorities: ShownPriority[]) =>
    setList((last) => last.map((zone) => (zone.id === zoneId ? { ...zone, priorities } : zone)));

  return { list, unreadZones, isLoading, reload: () => setReloads(reloads + 1), setPriorities };
}
