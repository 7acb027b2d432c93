/*
 * Gives a plan's row a menu with an edit and a cancel entry and the dialogs behind them. A single
 * state says which dialog is open, so the two exclude each other. Editing is left to the shared
 * subscription dialog; canceling goes through a confirmation that asks for a typed word and then
 * sends an update with `canceled`.
 */
import CancelOutlined from "@mui/icons-material/CancelOutlined";
import EditOutlined from "@mui/icons-material/EditOutlined";
import Box from "@mui/material/Box";
import ListItemIcon from "@mui/material/ListItemIcon";
import ListItemText from "@mui/material/ListItemText";
import MenuItem from "@mui/material/MenuItem";
import { type KeyboardEvent, type ReactNode, useState } from "react";
import { RemoveConfirmationDialog } from "~/ui/dialogs/deletion/RemoveConfirmationDialog";
import type { GridCellParams } from "~/ui/grid/GridColumn";
import { MoreMenu } from "~/ui/menus/MoreMenu";
import { SubscriptionDialog } from "./SubscriptionDialog";
import { type SystemSubscription, useUpdateSubscriptionMutation } from "./subscriptions.slice";

// React carries events through portals: the grid would take the arrow keys of menu and dialogs for its own.
const keepFromGrid = (event: KeyboardEvent) => event.stopPropagation();

export function SubscriptionRowActions({ rowParams: { id, row: plan, tabIndex } }: { rowParams: GridCellParams<SystemSubscription> }) {
  const { planName = "", systemSubscriptionId } = plan;
  const [updateSubscription] = useUpdateSubscriptionMutation();
  const [opened, setOpened] = useState<"edit" | "delete">();
  // Keeps element ids unique per row: row "a" gets "subscription-list_a-actions_edit" for its edit
  // entry.
  const idStart = `subscription-list_${id}-actions`;

  function menuItem(action: "edit" | "delete", label: string, icon: ReactNode) {
    return (
      <MenuItem id={`${idStart}_${action}`} onClick={() => setOpened(action)}>
        <ListItemIcon id={`${idStart}_${action}-icon`}>{icon}</ListItemIcon>
        <ListItemText id={`${idStart}_${action}-title`}>{label}</ListItemText>
      </MenuItem>
    );
  }

  // Closes only the dialog that it names. If a cancellation ends after the user has switched to
  // "edit", `shown` is "edit", doesn't match "delete" and stays.
  const close = (action: typeof opened) => setOpened((shown) => (shown === action ? undefined : shown));
  // `unwrap` turns a failed request into a rejection, and `finally` passes it on after closing. So
  // the confirmation dialog gets a promise that tells success from failure, and closes in both
  // cases.
  const cancelPlan = () =>
    updateSubscription({ systemSubscriptionId, canceled: true })
      .unwrap()
      .finally(() => close("delete"));

  // Plans with "Halcyra" in their name get no edit entry, as their term can't be set. The dialogs
  // sit outside the menu, so they don't depend on the menu staying open.
  return (
    <>
      <MoreMenu
        id={`${idStart}_more`}
        size="small"
        aria-label="actions_more"
        tabIndex={tabIndex}
        menuProps={{ id: "basic-menu", onKeyDown: keepFromGrid }}
        listProps={{ "aria-labelledby": "basic-button" }}
      >
        {!planName.includes("Halcyra") && menuItem("edit", "Edit Plan", <EditOutlined />)}
        {menuItem("delete", "Cancel Plan", <CancelOutlined />)}
      </MoreMenu>
      <Box onKeyDown={keepFromGrid}>
        <SubscriptionDialog open={opened === "edit"} plan={plan} onClose={() => close("edit")} />
        <RemoveConfirmationDialog
          isOpen={opened === "delete"}
          title="Cancel subscription"
          subTitle={`Are you sure you want to cancel ${planName} subscription`}
          validationKey="CANCEL"
          deleteButtonLabel="Continue"
          successfulMessage={`You have successfully canceled ${planName} subscription`}
          onClose={() => close("delete")}
          onSubmit={cancelPlan}
        />
      </Box>
    </>
  );
}
