import { useSessionStorage } from "~/services/storage/useStorage";
import type { GridSortModel } from "../GridState";

/** The sort of a bare table, kept under a name for as long as the tab is open. */
export function useNamedSortModel(name: string) {
  const [sortModel, updateSortModel] = useSessionStorage<GridSortModel>(`sortModel-${name}`, []);
  return { sortModel, updateSortModel };
}
