/*
 * Shows the notifications page: a title with the switch between cards and table, and below it the
 * grid or, after a failed read, a message with a reload. `useNotificationsGrid` joins the view
 * switch, the columns that depend on it and the data from `useNotifications`. The selection lives
 * in that last hook, so the toolbar's Acknowledge button calls `acknowledge` without passing any
 * rows.
 */
import DoneAll from "@mui/icons-material/DoneAll";
import Stack from "@mui/material/Stack";
import { useMemo } from "react";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { HeaderCardToggle } from "~/ui/grid/cards/HeaderCardToggle";
import { useCardToggle } from "~/ui/grid/cards/useCardToggle";
import { ResponsiveDataGrid } from "~/ui/grid/ResponsiveDataGrid";
import { PageTitle } from "~/ui/page/PageTitle";
import { isUnread, type NotificationRow } from "./notification";
import { notificationColumns } from "./notificationColumns";
import { useNotifications } from "./useNotifications";

/**
 * One key for the grid, its storage, its toolbar and the card switch.
 */
const TABLE_ID = "deviceNotifications";

/**
 * Keeps the button column in sight while the others scroll sideways. The name must match a
 * column's field. On mobile nothing is pinned.
 */
const buttonInView = { pinnedColumns: { right: ["gotoDevice"] } };
/**
 * The toolbar's `defaultValue` repeats this `id`, so change both together.
 */
const bulkActions = [{ id: "acknowledge", label: "Acknowledge", icon: <DoneAll /> }];
const gridLook = {
  "& .grid-main": { minHeight: 400, maxHeight: "100vh" },
  "& .rdg-row": { cursor: "pointer" },
  "& .rdg-row.read": { color: "text.disabled" },
};
/**
 * `gridLook` greys rows by this class name. The same test, `isUnread`, decides which rows can be
 * ticked, so a greyed row has no use for its checkbox.
 */
const rowClassOf = (row: NotificationRow) => (isUnread(row) ? undefined : "read");

function useNotificationsGrid(tableId: string) {
  const cardToggle = useCardToggle(tableId);
  // Rebuilt only when the view switches, so other renders hand the grid the same array.
  const columns = useMemo(() => notificationColumns(cardToggle.isCardView), [cardToggle.isCardView]);
  return { cardToggle, columns, ...useNotifications() };
}

export function NotificationsGrid() {
  const { cardToggle, columns, ...notifications } = useNotificationsGrid(TABLE_ID);
  return (
    <>
      <Stack direction="row" sx={{ alignItems: "center", gap: 1, mb: 2, "& > :first-of-type": { flex: 1 } }}>
        <PageTitle title="Notifications" />
        <HeaderCardToggle cardToggle={cardToggle} />
      </Stack>
      {notifications.hasFailed ? (
        <ReadFailure text="The notifications could not be loaded." onReload={notifications.reload} />
      ) : (
        <ResponsiveDataGrid
          id={TABLE_ID}
          name={TABLE_ID}
          storageKey={TABLE_ID}
          label="Notifications"
          noTitle
          noMobileMenu
          toolbar
          hideFooterRowCount
          height="100%"
          dataGridSx={gridLook}
          cardToggle={cardToggle}
          initialState={cardToggle.isMobile ? undefined : buttonInView}
          isLoading={notifications.isLoading}
          rows={notifications.rows}
          columns={columns}
          getRowClassName={rowClassOf}
          checkboxSelection
          isRowSelectable={isUnread}
          rowSelectionModel={notifications.selection}
          onRowSelectionModelChange={notifications.setSelection}
          slotProps={{
            toolbar: {
              tableID: TABLE_ID,
              bulkActionsProps: {
                options: bulkActions,
                defaultValue: "acknowledge",
                applyButtonDisabled: notifications.isAcknowledging,
                onClickApply: notifications.acknowledge,
              },
            },
          }}
        />
      )}
    </>
  );
}
