/*
 * Supplies the linked zones of a wall plate and saves changes to them. Since the page knows a zone
 * only by its position, a save reads the list afresh, checks that the same zone is still there,
 * and posts it whole with the change on top. Until a command is done, its change is laid over the
 * zones last read.
 */
import { devicePolling } from "~/device-page/record/deviceQueryOptions";
import { useCommand } from "~/ui/writes/useCommand";
import type { AurixLinkedDspZone, ReadRateSettings } from "./spl";
import { storedReadRates, useGetAurixSpldatareadrateV1Query, usePostAurixSpldatareadrateV1Mutation } from "./spl.slice";

const isSameZone = (a: AurixLinkedDspZone, b?: AurixLinkedDspZone) =>
  b !== undefined && a.dspDeviceName === b.dspDeviceName && a.dspZoneName === b.dspZoneName;

/** Linked zones have no id that the client knows: they go by their position in the list. */
export function useAurixSplDataReadRate(deviceId: string) {
  const read = useGetAurixSpldatareadrateV1Query({ deviceId }, devicePolling);
  const [postReadRate] = usePostAurixSpldatareadrateV1Mutation();
  const { run, underWay } = useCommand<{ position: number; change: ReadRateSettings }>();
  const storedZones = read.currentData?.linkedDspZones ?? [];
  const stored = storedReadRates(deviceId);

  function saveDataReadRate(position: number, change: ReadRateSettings) {
    return run({
      asked: { position, change },
      send: () =>
        stored.change(async ({ linkedDspZones }) => {
          const fresh = linkedDspZones[position];
          // If position 1 showed "Bar" and the fresh list has "Terrace" there, posting would
          // change the wrong zone. A list that has become too short gives undefined, which also
          // counts as changed.
          if (!isSameZone(storedZones[position], fresh)) throw new Error("The linked zones have changed");
          // The order of the spreads counts: `fresh` brings the further fields and the current
          // settings, and `change` must come last to win.
          await postReadRate({ deviceId, ...fresh, ...change }).unwrap();
        }),
      success: "Settings successfully updated",
      failure: "Failed to update. Please try again",
      thenRead: stored,
    });
  }

  /** With what has been asked for, until the list has been read again. */
  const linkedZones = storedZones.map((zone, position): AurixLinkedDspZone => {
    const asked = underWay.filter((change) => change.position === position);
    // Later changes win: `{ dataReadRate: 4 }` followed by `{ dataReadRate: 1 }` shows 1. Merging
    // into a new object leaves the cached zone untouched.
    return Object.assign({}, zone, ...asked.map(({ change }) => change));
  });

  return { read, linkedZones, saveDataReadRate };
}
