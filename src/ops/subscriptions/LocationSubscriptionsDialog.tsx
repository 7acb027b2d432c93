/*
 * Shows the plans of one location in a dialog and lets the user add, edit or cancel them. The grid
 * reads the plans by location id, and each row carries its own action menu. The location goes into
 * a context because the form dialog is opened from two places that get no location as a prop: the
 * toolbar and the row menu. Saving there invalidates the query used here, so the grid reloads
 * without being told.
 */
import Add from "@mui/icons-material/Add";
import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import Dialog from "@mui/material/Dialog";
import DialogContent from "@mui/material/DialogContent";
import DialogTitle from "@mui/material/DialogTitle";
import Typography from "@mui/material/Typography";
import { skipToken } from "@reduxjs/toolkit/query";
import { useState } from "react";
import { DialogCloseActions } from "~/ui/dialogs/DialogCloseActions";
import { DataGrid } from "~/ui/grid/DataGrid";
import type { GridColumn } from "~/ui/grid/GridColumn";
import { GridNoRowsOverlay } from "~/ui/grid/GridOverlayMessage";
import { useNamedSortModel } from "~/ui/grid/state/useNamedSortModel";
import { useIsBelow } from "~/ui/theme/useIsBelow";
import { planColumns } from "./planColumns";
import { SubscriptionDialog, SubscriptionLocationContext } from "./SubscriptionDialog";
import { SubscriptionRowActions } from "./SubscriptionRowActions";
import { type SubscribedLocationRow, type SystemSubscription, useListLocationSubscriptionsQuery } from "./subscriptions.slice";

/**
 * One shared array, so that renders without data hand the grid the same `rows` and not a new empty
 * list each time.
 */
const NO_PLANS: SystemSubscription[] = [];
const getRowId = (plan: SystemSubscription) => plan.systemSubscriptionId;

/**
 * Built once outside the component, so the grid gets the same column objects on every render; the
 * actions cell takes what it needs from the cell's parameters.
 */
const columns: GridColumn<SystemSubscription>[] = [
  ...planColumns<SystemSubscription>(),
  {
    field: "actions",
    headerName: " ",
    width: 56,
    sortable: false,
    disableColumnMenu: true,
    renderCell: (cell) => <SubscriptionRowActions rowParams={cell} />,
  },
];

export function LocationSubscriptionsDialog({ location, onClose }: { location: SubscribedLocationRow; onClose: () => void }) {
  const { locationId, locationName } = location;
  // An empty location id skips the request. `currentData` belongs to the current id only, so plans
  // of another location are never shown while new ones load. Below, `loading` is set only while
  // there is nothing to show: a reload after a save keeps the old rows visible.
  const { currentData, isFetching, isError, refetch } = useListLocationSubscriptionsQuery(locationId ? { locationId } : skipToken);
  const isPhone = useIsBelow("sm");
  const { sortModel, updateSortModel } = useNamedSortModel("SubscriptionList");
  const noRowsOverlay = isError
    ? { text: "The subscriptions could not be loaded.", btnText: "Reload", onBtnClick: refetch }
    : { text: "No subscriptions." };

  return (
    <SubscriptionLocationContext value={{ location }}>
      <Dialog open fullWidth fullScreen={isPhone} onClose={onClose}>
        <DialogTitle>Subscriptions</DialogTitle>
        <DialogContent sx={{ px: { xs: 1, sm: 4 } }}>
          <Typography sx={{ px: { xs: 3, sm: 0 } }}>
            Location: <strong>{locationName}</strong>
          </Typography>
          <DataGrid
            label="Subscriptions"
            height={300}
            rowHeight={40}
            disableRowSelectionOnClick
            rows={currentData?.items ?? NO_PLANS}
            columns={columns}
            getRowId={getRowId}
            loading={isFetching && !currentData}
            pinnedColumns={{ right: ["actions"] }}
            sortModel={sortModel}
            onSortModelChange={updateSortModel}
            slots={{ toolbar: AddSubscriptionToolbar, noRowsOverlay: GridNoRowsOverlay }}
            slotProps={{ noRowsOverlay }}
          />
        </DialogContent>
        <DialogCloseActions onClose={onClose} />
      </Dialog>
    </SubscriptionLocationContext>
  );
}

/**
 * The grid gets this component by reference in `slots`. It has to stay at module level: defined
 * inside the dialog it would be a new component type on each render, and `isAdding` would be lost
 * with every remount.
 */
function AddSubscriptionToolbar() {
  const [isAdding, setIsAdding] = useState(false);
  return (
    <Box sx={{ py: 1, textAlign: "end" }}>
      <Button variant="text" startIcon={<Add />} onClick={() => setIsAdding(true)}>
        Add Subscription
      </Button>
      <SubscriptionDialog open={isAdding} onClose={() => setIsAdding(false)} />
    </Box>
  );
}
