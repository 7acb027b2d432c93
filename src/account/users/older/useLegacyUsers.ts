/*
 * Drives the older user list. A single loader, kept for the life of the component, turns the sort,
 * search and filter choices into page reads, while the rows themselves come back through the
 * store. Each choice starts again from the first page, and `loadNext` goes on from there.
 */
import { useCallback, useEffect, useMemo, useRef, useState } from "react";
import { PagedListLoader } from "~/services/PagedListLoader";
import { useWaitingReport } from "~/ui/fields/useWaitingReport";
import { useIsStillShown } from "~/ui/routing/useIsStillShown";
import { type CompanyUser, DEFAULT_USERS_SORT } from "../users.slice";
import { UsersActions, useStoredUsers } from "./UsersActions";

const SORT_KEY = "usersList-sortData";
const SEARCH_DELAY_MS = 800;

export const userFilters = { all: "", enabled: "status:ENABLED", pending: "status:PENDING", external: "isExternal:true" };

/**
 * Puts the user with the flag ahead: true against false gives 0 - 1 = -1. Equal flags give 0,
 * which lets the next criterion decide.
 */
const first = (a: boolean, b: boolean) => Number(Boolean(b)) - Number(Boolean(a));

const byDefaultOrder = (a: CompanyUser, b: CompanyUser) =>
  first(a.isOwner, b.isOwner) ||
  first(a.status === "ENABLED", b.status === "ENABLED") ||
  first(a.isExternal, b.isExternal) ||
  a.fullName.localeCompare(b.fullName, "en", { sensitivity: "accent" });

/** The older list's users, as the service sorts, searches and filters them. */
export function useLegacyUsers() {
  const userData = useStoredUsers();
  const [sort, setSort] = useState(() => sessionStorage.getItem(SORT_KEY) || DEFAULT_USERS_SORT);
  // `sort` is only the starting value here; later changes reach the loader through the effect
  // below.
  const [loader] = useState(() => new PagedListLoader({ readMethod: UsersActions.read, sort, limit: 2000 }));
  const [status, setStatus] = useState<"loading" | "shown" | "failed">("loading");
  const lastStart = useRef(0);
  const isStillShown = useIsStillShown();
  const waitingSearch = useWaitingReport((text: string) => {
    // The delay can end after the screen has gone, and then no search may start.
    if (!isStillShown()) return;
    loader.search("fullName", text);
    restartWithWait();
  }, SEARCH_DELAY_MS);

  /** From the first page again. `reload` would ask for the rows loaded since the reset: none. */
  const restart = useCallback(async () => {
    const start = ++lastStart.current;
    loader.reset();
    const outcome = await loader.loadNext().then(
      () => "shown" as const,
      () => "failed" as const,
    );
    // Restarts can overlap. If the first ends after a second has begun, 1 !== 2 and its outcome is
    // dropped.
    if (start === lastStart.current) setStatus(outcome);
  }, [loader]);

  // Runs on mount as well, which makes the first read.
  useEffect(() => {
    sessionStorage.setItem(SORT_KEY, sort);
    loader.sort(sort);
    void restart();
  }, [sort, loader, restart]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: the rows keep their order until those of the new sort arrive
  const users = useMemo(() => (sort === DEFAULT_USERS_SORT ? userData?.toSorted(byDefaultOrder) : userData), [userData]);

  // A plain `restart` leaves the status as it is until the read ends; this one shows the loading
  // state at once.
  function restartWithWait() {
    setStatus("loading");
    void restart();
  }

  return {
    users,
    status,
    setSort,
    restart,
    retry: restartWithWait,
    loadNext: () => loader.loadNext(),
    search: waitingSearch.later,
    filter(choice: keyof typeof userFilters) {
      loader.filter(userFilters[choice]);
      void restart();
    },
  };
}
