/*
 * Reads a router's reserved addresses and writes them back as one whole list. Both operations go
 * through `write`, which hands a change function to the stored list, so an edit is applied to the
 * list passed as `fresh` and not to the one on screen.
 */
import { ON_OPENING } from "~/services/useReadOnOpening";
import { useCommand } from "~/ui/writes/useCommand";
import {
  type DhcpReservation,
  storedReservations,
  useGetRouterDhcpreservationsV1Query,
  usePutRouterDhcpreservationsV1Mutation,
} from "./lan.slice";

/**
 * Letter case is ignored, so aa:bb and AA:BB are the same device. Separators are not evened out:
 * aa-bb would be another.
 */
export const isSameMac = (one = "", other = "") => one.toUpperCase() === other.toUpperCase();

const without = (reservations: DhcpReservation[], gone?: string) => reservations.filter(({ mac }) => !isSameMac(mac, gone));

/** A router's fixed addresses. A reservation is known by its MAC address; the operations answer whether they succeeded. */
export function useDhcpReservations(deviceId: string) {
  const read = useGetRouterDhcpreservationsV1Query({ deviceId }, ON_OPENING);
  const [putReservations] = usePutRouterDhcpreservationsV1Mutation();
  const command = useCommand<string>();

  const write = (asked: string, change: (stored: DhcpReservation[]) => DhcpReservation[]) =>
    command.run({
      asked,
      send: () =>
        storedReservations(deviceId).change((fresh) => putReservations({ deviceId, reservations: change(fresh.reservations) }).unwrap()),
      success: "Reservations updated",
      failure: "Unable to save reservations, please try again.",
    });

  return {
    read,
    currentReservations: read.currentData?.reservations ?? [],
    isSaving: command.isBusy,
    reservingMac: command.underWay.at(-1),
    // An edit takes the old entry out by `replacedMac`, so a changed MAC leaves no second entry
    // behind.
    save(reservation: DhcpReservation, replacedMac?: string) {
      const written = { ...reservation, description: reservation.description?.trim() };
      return write(reservation.mac, (stored) => [written, ...without(stored, replacedMac)]);
    },
    remove: (mac: string) => write(mac, (stored) => without(stored, mac)),
  };
}
