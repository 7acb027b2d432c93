/*
 * Orders the client table by one column without touching the array it was given, since `toSorted`
 * returns a new one.
 */
import { compareNaturally } from "~/services/format/compareNaturally";
import type { SortOrder } from "~/ui/older/table/tableModel";
import type { ReservableClient } from "../useRouterClients";

/** "asc" puts addresses in their numeric order, false before true, and the greater text first. */
export function sortClients(clients: ReservableClient[], field: keyof ReservableClient, order: SortOrder) {
  function ascending({ [field]: first = "" }: ReservableClient, { [field]: second = "" }: ReservableClient) {
    // A missing field defaults to "", which counts as 0 here, like false.
    if (typeof first === "boolean" || typeof second === "boolean") return Number(first) - Number(second);
    if (field === "ipAddress") return compareNaturally(first, second);
    const [a, b] = [first.toUpperCase(), second.toUpperCase()];
    // "Alpha" against "Beta" gives 1, so Beta comes first under "asc".
    return Number(a < b) - Number(a > b);
  }
  // Swapping the arguments, unlike reversing the result, leaves equal clients in their given
  // order.
  return clients.toSorted(order === "asc" ? ascending : (a, b) => ascending(b, a));
}
