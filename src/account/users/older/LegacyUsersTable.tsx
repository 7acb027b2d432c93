/*
 * Shows the users in the older table, with search, filter, sorting and endless scrolling.
 * `useLegacyUsers` keeps the users and the state of the read and is told of each new search,
 * filter or order. What remains here is how many of the users are drawn: scrolling to the end
 * first draws more of those already read, and asks for the next page only when all are on screen.
 */
import Add from "@mui/icons-material/Add";
import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import Stack from "@mui/material/Stack";
import { useMemo, useState } from "react";
import { Link } from "react-router";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { InfiniteScroll } from "~/ui/lists/InfiniteScroll";
import { type FilterChoice, LegacyDropdown } from "~/ui/older/fields/LegacyDropdown";
import { LegacySearchInput } from "~/ui/older/fields/LegacySearchInput";
import { LegacyProgress } from "~/ui/older/LegacyProgress";
import { Table } from "~/ui/older/table/Table";
import type { TableColumn } from "~/ui/older/table/tableModel";
import { addUserAddress } from "../../accountAddress";
import { useLegacyUsers, type userFilters } from "./useLegacyUsers";
import { userRow } from "./userRow";

// A page holds 2,000 users, and the older table draws every row that it is given.
const ROWS_DRAWN_AT_ONCE = 50;

/**
 * Each `value` has to be a key of `userFilters`, which the type checks. The labels are free to
 * differ, as "Active" does from "enabled".
 */
const filterChoices: FilterChoice<keyof typeof userFilters>[] = [
  { id: "usersFilter__all", label: "All", value: "all" },
  { id: "usersFilter__active", label: "Active", value: "enabled" },
  { id: "usersFilter__pending", label: "Pending", value: "pending" },
  { id: "usersFilter__external", label: "External", value: "external" },
];

// In columns without inner spacing, neighbouring labels would run together.
const spaced = (label: string) => <Box sx={{ px: 1 }}>{label}</Box>;

/**
 * A sort is the name of a field and the order, joined by a colon. These are the service's names,
 * so the "email" column sorts by `username`.
 */
const columnsOf = (setSort: (sort: string) => void): TableColumn[] => [
  { name: "status", label: "Status", width: "2rem", align: "center" },
  { name: "user", label: "User", id: "userName__sort", sortAction: (order) => setSort(`fullName:${order}`) },
  { name: "groups", label: "Groups" },
  { name: "email", label: "Email Address", id: "emailAddress__sort", sortAction: (order) => setSort(`username:${order}`) },
  { name: "resend", width: "1rem", align: "center" },
  { name: "edit", label: spaced("Edit"), width: "1rem", align: "center", padding: 0 },
  { name: "delete", label: spaced("Delete"), width: "1rem", align: "center", padding: 0 },
];

export function LegacyUsersTable() {
  const { users, status, setSort, search, filter, loadNext, restart, retry } = useLegacyUsers();
  const columns = useMemo(() => columnsOf(setSort), [setSort]);
  const [drawnCount, setDrawnCount] = useState(ROWS_DRAWN_AT_ONCE);
  // A list that is read anew starts from 50 rows again. The state is set while drawing, and the
  // second condition keeps this from repeating without end.
  if (status === "loading" && drawnCount > ROWS_DRAWN_AT_ONCE) setDrawnCount(ROWS_DRAWN_AT_ONCE);
  // The rows are numbered from 1, not 0. They stay undefined as long as there are no users.
  const rows = useMemo(
    () => users?.slice(0, drawnCount).map((user, index) => userRow(user, index + 1, restart)),
    [users, drawnCount, restart],
  );

  // With 120 users read, the count goes from 50 to 100 to 150. At 150 no user is left to draw, so
  // the next call loads a page, and the count rises to 200 only if there was one.
  async function showMore() {
    if (drawnCount >= (users?.length ?? 0) && !(await loadNext())) return;
    // Uses the count from when the call began, so two calls from the same draw both end at the
    // same number and don't add 50 twice.
    setDrawnCount(drawnCount + ROWS_DRAWN_AT_ONCE);
  }

  return (
    <>
      <Stack direction="row" sx={{ alignItems: "center", flexWrap: "wrap", gap: 2, mb: 2 }}>
        <Box sx={{ flex: "1 1 16rem", maxWidth: { sm: 400 }, mr: "auto" }}>
          <LegacySearchInput id="searchUsers__input" placeholder="Search Users" maxLength={50} onChange={search} />
        </Box>
        <Button id="addUser__button" component={Link} to={addUserAddress()} size="large" variant="contained" startIcon={<Add />}>
          Add User
        </Button>
        <LegacyDropdown id="usersFilter" anchor="left" hasBackground items={filterChoices} onChange={(choice) => filter(choice.filter)} />
      </Stack>
      {status === "loading" && <LegacyProgress variant="horizontal" />}
      {status === "failed" && <ReadFailure text="The users could not be read." onReload={retry} />}
      {status === "shown" && (
        <Box sx={{ maxHeight: "75vh", overflowY: "auto" }}>
          <InfiniteScroll onScrollEnd={showMore}>
            <Table storageKey="userList" columnConfig={columns} rowData={rows} />
          </InfiniteScroll>
        </Box>
      )}
    </>
  );
}
