/*
 * Serves the form and the switch of the home position. The stored record is turned into form
 * values, and `save` and `setActive` turn their input back into a whole record, which `change`
 * sends and `run` reports on.
 */
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { ON_OPENING, useReadOnOpening } from "~/services/useReadOnOpening";
import { useCommand } from "~/ui/writes/useCommand";
import { isNamedKind, isScanningKind, type NamedKind, type PtzHomePosition } from "./ptzRecords";
import { storedPtzHome, useGetPtzHomeQuery, useUpdatePtzHomeMutation } from "./ptzSettings.slice";
import { usePtzFunctionNames } from "./usePtzFunctionNames";

/** `number` is the record that `location` names, as text. */
export type HomePositionValues = { location: string; number: string; waitTime: number | null };

/**
 * Lowest and highest number, both included, that the home position may name: preset 70 is offered,
 * preset 2 is not.
 */
const ALLOWED: Record<NamedKind, [from: number, to: number]> = { Preset: [70, 89], Patrol: [1, 4], Trace: [1, 8] };

export function usePtzHomePosition() {
  const { deviceId } = useDeviceMatch().params;
  const read = useGetPtzHomeQuery({ deviceId }, ON_OPENING);
  const { nameReads, names } = usePtzFunctionNames();
  const [updateHome] = useUpdatePtzHomeMutation();
  const { run } = useCommand();
  // Until the read counts as answered the record is withheld, so `isRead` is false and `values` is
  // undefined.
  const home = useReadOnOpening(read) === "answered" ? read.currentData : undefined;

  /** The record is sent whole, so the form and the switch each take the other's fields from a fresh read. */
  const change = (changed: (fresh: PtzHomePosition) => PtzHomePosition) => () =>
    storedPtzHome(deviceId).change((fresh) => {
      // Scanning kinds name no record, so their number goes out as null, whatever `changed`
      // returned.
      const { number, ...home } = changed(fresh);
      return updateHome({ deviceId, ...home, number: isScanningKind(home.location) ? null : number }).unwrap();
    });

  // A stored waiting time of 0 becomes null, which the form shows as empty.
  return {
    read: { ...read, currentData: home },
    nameReads,
    isRead: Boolean(home),
    isActive: Boolean(home?.run),
    values: home && { location: home.location ?? "", number: String(home.number ?? ""), waitTime: home.waitTime || null },
    allowedNames(kind: NamedKind) {
      const [from, to] = ALLOWED[kind];
      return names[kind].filter(({ value }) => Number(value) >= from && Number(value) <= to);
    },
    // The reverse of `values`: an empty waiting time becomes 0 and the text "1" the number 1.
    // `run` is taken from the fresh record.
    save({ location, number, waitTime }: HomePositionValues) {
      return run({
        send: change((fresh) => ({
          waitTime: waitTime || 0,
          run: Boolean(fresh.run),
          location,
          number: isNamedKind(location) ? Number(number) : fresh.number,
        })),
        success: "Home Position data has been successfully updated.",
        failure: "There was an issue submitting this form. Please try again.",
      });
    },
    // Only `run` changes; fields the record lacks are filled with defaults.
    setActive: (isActive: boolean) =>
      run({
        send: change(({ waitTime = 0, location = "", number }) => ({ waitTime, run: isActive, location, number: number ?? 0 })),
        success: "The Home Position toggle has been updated.",
        failure: "The Home Position toggle could not be updated. Please try again.",
      }),
  };
}
