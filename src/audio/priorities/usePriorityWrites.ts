/*
 * Turns an edit, a new sequence or a removal in one zone's priority list into a write to the
 * device. A write shows its expected list first, then hands the stored record a function that
 * repeats the change on freshly read priorities, so what goes out does not rest on the list on
 * screen. Two refs shared by all writes count those under way and hold the list to show once the
 * count is back at 0.
 */
import { useRef } from "react";
import { useCommand } from "~/ui/writes/useCommand";
import {
  type AurixZonePriority,
  storedPriorities,
  useDeleteAurixZonePriorityMutation,
  useSaveAurixZonePrioritiesMutation,
} from "./priorities.slice";
import { asSaved, inSequenceOf, type ShownPriority, sortByOrder, withUnsaved } from "./priority";

type Zone = { deviceId: string; zoneId: number; priorities: ShownPriority[]; show(priorities: ShownPriority[]): void };

type Write = {
  showAtOnce: ShownPriority[];
  /** Makes the same change to what the device holds by now, and answers the list that results. */
  send(stored: AurixZonePriority[]): Promise<ShownPriority[]>;
  success?: string;
  failure: string;
};

/** The changes of one zone's list. Each shows at once; when the last has ended, the page shows what the device holds. */
export function usePriorityWrites({ deviceId, zoneId, priorities, show }: Zone) {
  const [savePriorities] = useSaveAurixZonePrioritiesMutation();
  const [deletePriority] = useDeleteAurixZonePriorityMutation();
  const { run, isBusy } = useCommand();
  const writesUnderWay = useRef(0);
  const confirmed = useRef(priorities);

  async function write({ showAtOnce, send, ...messages }: Write) {
    // With 0 under way the test holds and the count becomes 1; a second write meets 1 and leaves
    // `confirmed` alone. The list on screen is thus the fallback if the first write fails before
    // the device has answered.
    if (writesUnderWay.current++ === 0) confirmed.current = priorities;
    show(showAtOnce);
    await run({
      send: () =>
        storedPriorities(deviceId, zoneId).change(async (fresh) => {
          const stored = sortByOrder(fresh.priorities);
          // This stands if the write fails.
          confirmed.current = withUnsaved(stored, priorities);
          confirmed.current = await send(stored);
        }),
      ...messages,
    });
    // Counts down only if `run` resolves, so it has to do so for a failed `send` as well.
    if (--writesUnderWay.current === 0) show(confirmed.current);
  }

  async function save(list: ShownPriority[]) {
    const saved = asSaved(list);
    await savePriorities({ deviceId, zoneId, priorities: saved }).unwrap();
    return saved;
  }

  function update(entry: ShownPriority, fields: Partial<AurixZonePriority>) {
    const change = (list: ShownPriority[]) => list.map((other) => (other.id === entry.id ? { ...other, ...fields } : other));
    // With an empty list the entry itself becomes the list, so that its new fields have something
    // to apply to.
    const next = change(priorities.length ? priorities : [entry]);
    write({
      showAtOnce: asSaved(next),
      send(stored) {
        if (entry.isUnsaved) return save(withUnsaved(stored, next));
        // Without this, `change` would match no entry and the unchanged list would be saved as if
        // the update had worked.
        if (!stored.some(({ id }) => id === entry.id)) throw new Error(`The device no longer lists priority ${entry.id}`);
        return save(withUnsaved(change(stored), next));
      },
      success: "Priority updated successfully",
      failure: "Failed to update priority",
    });
  }

  function reorder(moved: ShownPriority[]) {
    write({
      showAtOnce: asSaved(moved),
      send: (stored) => save(inSequenceOf(moved, withUnsaved(stored, moved))),
      failure: "Failed to update priority order",
    });
  }

  function remove({ id: priorityId, isUnsaved }: ShownPriority) {
    const without = (list: ShownPriority[]) => list.filter(({ id }) => id !== priorityId);
    // On the device, its id may be that of a colleague's entry.
    if (isUnsaved) return show(without(priorities));
    write({
      showAtOnce: without(priorities),
      async send(stored) {
        await deletePriority({ deviceId, zoneId, priorityId }).unwrap();
        return withUnsaved(without(stored), priorities);
      },
      success: "Priority deleted successfully",
      failure: "Failed to delete priority",
    });
  }

  return { isBusy, update, reorder, remove };
}
