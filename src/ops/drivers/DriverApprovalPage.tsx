/*
 * Lists the drivers that wait for approval and applies one decision, "prod" or "del", to the
 * ticked ones. Search text and ticks are kept apart: `rows` is what the search leaves, and
 * `selectedIds` is the ticked part of it, which feeds the grid, the buttons and the requests
 * alike. A decision sends one request per driver, gathers the failures and then reads the list
 * again where needed. Until that is finished both buttons stay disabled.
 */
import Approval from "@mui/icons-material/Approval";
import Clear from "@mui/icons-material/Clear";
import Search from "@mui/icons-material/Search";
import ThumbDown from "@mui/icons-material/ThumbDown";
import Button from "@mui/material/Button";
import IconButton from "@mui/material/IconButton";
import Stack from "@mui/material/Stack";
import TextField from "@mui/material/TextField";
import Typography from "@mui/material/Typography";
import { useState } from "react";
import { isOutcomeUnknown } from "~/services/failure";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { DataGrid } from "~/ui/grid/DataGrid";
import type { GridColumn, GridRowId } from "~/ui/grid/GridColumn";
import { GridNoRowsOverlay } from "~/ui/grid/GridOverlayMessage";
import { OpsToolPage } from "../OpsToolPage";
import {
  type DriverRelease,
  PENDING,
  type PendingDriver,
  pendingDrivers,
  useDecideDriverMutation,
  useListPendingDriversQuery,
} from "./drivers.slice";

/**
 * The columns share the width equally, but none gets narrower than 140 pixels.
 */
const columns: GridColumn<PendingDriver>[] = [
  { field: "name", headerName: "Driver Name" },
  { field: "fileName", headerName: "Filename" },
  { field: "version", headerName: "Version" },
  { field: "minOSVersion", headerName: "Minimum OS Version" },
].map((column) => ({ ...column, flex: 1, minWidth: 140 }));

export function DriverApprovalPage() {
  // Reads the list anew on each visit, since drivers may have been submitted or decided on since
  // the cached answer.
  const drivers = useListPendingDriversQuery(PENDING, { refetchOnMountOrArgChange: true });
  const [decideDriver] = useDecideDriverMutation();
  const [search, setSearch] = useState("");
  // Holds hidden ticks as well. The grid reports shown rows only, so its report replaces just the
  // shown IDs: with a hidden, b shown and both ticked, unticking b reports [] and leaves [a].
  const [selection, setSelection] = useState<GridRowId[]>([]);
  // The decision under way, or undefined for none. It disables both buttons but puts the loading
  // mark only on the one clicked.
  const [running, setRunning] = useState<DriverRelease>();
  const [hasFailed, setHasFailed] = useState(false);

  // The search ignores case. A driver without a name counts as "", so it shows only while the
  // search is empty. Before the first answer there are no rows.
  const rows = drivers.currentData?.results.filter(({ name = "" }) => name.toLowerCase().includes(search.toLowerCase())) ?? [];
  // A driver that the search hides stays ticked, but is not decided on unseen.
  const isShown = (id: GridRowId) => rows.some((row) => row.id === id);
  // Starting from the rows drops ticks that are hidden or whose driver has left the list: rows a,
  // b and selection b, c give [b].
  const selectedIds = rows.map(({ id }) => id).filter((id) => selection.includes(id));

  async function decide(release: DriverRelease) {
    setRunning(release);
    setHasFailed(false);
    // The requests run side by side. Without `unwrap` each resolves to an object with either
    // `data` or `error`, so one failure neither rejects the whole nor hides the other answers.
    const answers = await Promise.all(selectedIds.map((driverId) => decideDriver({ driverId, release })));
    // An answer without an error adds nothing: one success and one failure give a list of one
    // error.
    const failures = answers.flatMap(({ error }) => error ?? []);
    // Set before the list is read, so the alert does not wait for that read.
    setHasFailed(failures.length > 0);
    // The list itself tells when this read fails.
    if (!failures.length || failures.some(isOutcomeUnknown)) await pendingDrivers.read().catch(() => {});
    // Comes after the read, so that drivers just decided on cannot be sent again from the old
    // list.
    setRunning(undefined);
  }

  // Builds the props that both buttons share; they are spread onto the button, so the two differ
  // only in release, colour and words.
  const decision = (release: DriverRelease) => ({
    disabled: selectedIds.length === 0 || Boolean(running),
    loading: running === release,
    onClick: () => decide(release),
    sx: { flexGrow: { xs: 1, sm: 0 } },
  });

  return (
    <OpsToolPage page="driver-approval" title="Driver Approval" isWide>
      <Stack direction="row" sx={{ alignItems: "center", flexWrap: "wrap", gap: 2, mb: 2 }}>
        <Button color="success" startIcon={<Approval />} {...decision("prod")}>
          Approve Selected
        </Button>
        <Button color="error" startIcon={<ThumbDown />} {...decision("del")}>
          Reject Selected
        </Button>
        {hasFailed && (
          <Typography role="alert" sx={{ color: "ink.error" }}>
            There was an error applying the decision
          </Typography>
        )}
        <DriverSearchField text={search} onChange={setSearch} />
      </Stack>
      {drivers.isError && <ReadFailure text="The drivers could not be loaded." onReload={drivers.refetch} />}
      {(drivers.currentData || !drivers.isError) && (
        <DataGrid
          label="Drivers"
          autoHeight
          checkboxSelection
          disableRowSelectionOnClick
          rows={rows}
          columns={columns}
          loading={drivers.isFetching}
          rowSelectionModel={selectedIds}
          onRowSelectionModelChange={(ticked) => setSelection((latest) => [...latest.filter((id) => !isShown(id)), ...ticked])}
          slots={{ noRowsOverlay: GridNoRowsOverlay }}
          slotProps={{ noRowsOverlay: { text: search ? "No results found." : "No driver is waiting for approval." } }}
        />
      )}
    </OpsToolPage>
  );
}

/**
 * Keeps no text of its own: the page holds it, because the rows and the text for an empty grid
 * depend on it too.
 */
function DriverSearchField({ text, onChange }: { text: string; onChange: (text: string) => void }) {
  const clearButton = (
    <IconButton size="small" edge="end" aria-label="Clear search" onClick={() => onChange("")}>
      <Clear fontSize="small" />
    </IconButton>
  );
  return (
    <TextField
      label="Search"
      size="small"
      value={text}
      onChange={(event) => onChange(event.target.value)}
      slotProps={{ input: { startAdornment: <Search color="action" sx={{ mr: 1 }} />, endAdornment: clearButton } }}
      sx={{ ml: "auto", mt: { xs: 1, sm: 0 }, width: { xs: "100%", sm: 250 } }}
    />
  );
}
