/*
 * Builds the menu of each row from the user's state, and renders the dialog of the chosen entry. A
 * click stores task and row in `chosen`, from which `dialogFor` picks the dialog; closing one
 * normally clears `chosen` and so unmounts it. Cancelling an invitation goes through the dialog
 * registry instead and needs that state as well. The caller has to render `dialogs` next to the
 * grid, or the entries would have no visible effect.
 */
import CancelOutlined from "@mui/icons-material/CancelOutlined";
import DeleteOutlined from "@mui/icons-material/DeleteOutlined";
import EditOutlined from "@mui/icons-material/EditOutlined";
import SendOutlined from "@mui/icons-material/SendOutlined";
import { type ReactNode, useCallback, useState } from "react";
import { DialogHost } from "~/ui/dialogs/registry/DialogHost";
import { useDialogState } from "~/ui/dialogs/registry/useDialogState";
import { useOwnClose } from "~/ui/dialogs/useOwnClose";
import type { GridAction } from "~/ui/grid/GridColumn";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { isActive, isPending } from "../accessStatus";
import { includesAutomation, keysOfSystemTypes } from "../applications";
import { type CustomerInviteFormValues, CustomerInviteWizard } from "../invitations/CustomerInviteWizard";
import { readInviteStatus, useCancelInvite, useInvitations } from "../invitations/useInvitations";
import type { CustomerUserRow } from "./customerUserRows";
import { DeleteEndUserDialog } from "./DeleteEndUserDialog";
import { EditEndUserPermissionsDialog } from "./EditEndUserPermissionsDialog";

type Task = "edit-permissions" | "resend-invite" | "cancel-invite" | "delete-user";

/**
 * Typed as a full record, so a new task does not compile until it has a label and an icon.
 */
const entries: Record<Task, { label: string; icon: ReactNode }> = {
  "edit-permissions": { label: "Edit Permissions", icon: <EditOutlined /> },
  "resend-invite": { label: "Resend Invite", icon: <SendOutlined /> },
  "cancel-invite": { label: "Cancel Invite", icon: <CancelOutlined /> },
  "delete-user": { label: "Delete User", icon: <DeleteOutlined /> },
};

const plainIcon = { "& .MuiSvgIcon-root": { color: "text.primary" } };

function tasksOf({ status, projects }: CustomerUserRow): Task[] {
  // The invitation to an automation system is no user that could be edited or deleted.
  if (!projects.hasVelmoraConnect) return isActive(status) ? [] : ["resend-invite", "cancel-invite"];
  // The two halves are decided separately. An active user gets edit and delete, a pending one
  // resend and cancel; a status that is neither, or none at all, gives resend and delete.
  return [isActive(status) ? "edit-permissions" : "resend-invite", isPending(status) ? "cancel-invite" : "delete-user"];
}

/** The menu of a user's row, and the dialogs that it opens. */
export function useUserActions(customerId: string) {
  const { dialog, openDialog, closeDialog } = useDialogState();
  const { cancelInvite, isCancelling } = useCancelInvite(customerId);
  // Holds the row as it was when clicked; a refresh of the list does not replace it.
  const [chosen, setChosen] = useState<{ task: Task; row: CustomerUserRow }>();

  // The grid rebuilds its columns whenever this function changes, so its identity changes no more
  // often than its two dependencies.
  const actionsOf = useCallback(
    (row: CustomerUserRow): GridAction[] =>
      tasksOf(row).map((task) => ({
        ...entries[task],
        id: `${row.connectUserId}-${task}`,
        showInMenu: true,
        // Its answer closes the cancel dialog, which must not be another row's by then.
        disabled: isCancelling,
        sx: plainIcon,
        // Three of the dialogs open by being mounted. The cancel dialog also needs the registry's
        // state: `chosen` mounts the host, and `openDialog` names the dialog to show.
        onClick() {
          setChosen({ task, row });
          if (task === "cancel-invite") openDialog([true, "cancelInviteManageAccessDialog"]);
        },
      })),
    [isCancelling, openDialog],
  );

  function dialogFor({ task, row }: NonNullable<typeof chosen>) {
    const onClose = () => setChosen(undefined);
    if (task === "edit-permissions") return <EditEndUserPermissionsDialog customerId={customerId} user={row} onClose={onClose} />;
    if (task === "delete-user") return <DeleteEndUserDialog customerId={customerId} user={row} onClose={onClose} />;
    if (task === "resend-invite") return <ResendInviteWizard row={row} onClose={onClose} />;
    // What remains is "cancel-invite". It closes through the registry, so `chosen` keeps its value
    // and the host stays mounted until another entry is chosen.
    return (
      <DialogHost
        dialog={dialog}
        closeDialog={closeDialog}
        selectedRows={[row.connectUserId]}
        projects={keysOfSystemTypes(row.projects)}
        selectedUser={{ email: row.username }}
        locationName={row.location?.name}
        cancelInvite={async (projects: string[], id: string) => {
          // The dialog closes only on a cancellation that succeeded; otherwise it stays open for
          // another attempt.
          if (await cancelInvite(projects, id, row.location?.locationId)) closeDialog();
        }}
      />
    );
  }

  return { actionsOf, dialogs: chosen && dialogFor(chosen) };
}

/**
 * The text for a failed resend, not the invitation status of the same name.
 */
const NOT_SENT = "Invitation can not be sent";

function ResendInviteWizard({ row, onClose }: { row: CustomerUserRow; onClose(): void }) {
  const close = useOwnClose(onClose);
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();
  const { inviteToSystem, resendToApp } = useInvitations(NOT_SENT);
  // Absent for an account's row without a location. That is no obstacle to resending to the app,
  // which needs the account's id alone.
  const locationId = row.location?.locationId;
  const projects = keysOfSystemTypes(row.projects);

  async function resendToSystem(values: CustomerInviteFormValues) {
    // Ends up in the `catch` at the wizard below and appears as the general failure message.
    if (!locationId) throw new Error("The invitation has no location");
    // The status is read at the moment of sending, not taken from the row: the customer may have
    // accepted the handoff while the wizard was open.
    return inviteToSystem(locationId, await readInviteStatus(locationId), values);
  }

  async function resend(values: CustomerInviteFormValues) {
    // The row decides which way is taken, not the values entered in the wizard.
    const isSent = await (includesAutomation(projects) ? resendToSystem(values) : resendToApp(values.connectUserId));
    // Without success the wizard stays open, and no success message may follow.
    if (!isSent) return;
    close();
    enqueueSuccessSnackbar("Invitation successfully resent");
  }

  // The `catch` covers whatever is thrown on the way, including a failed read of the status, so
  // the promise given to the wizard does not reject for that reason.
  return (
    <CustomerInviteWizard
      dialogTitle="Resend User Invitation"
      handoffType={projects.includes("kt") ? "keystead" : "system"}
      currentLocationId={locationId}
      resendData={{ email: row.username, connectUserId: row.connectUserId, projects }}
      onClose={onClose}
      onSendInvite={(values) => resend(values).catch(() => enqueueErrorSnackbar(NOT_SENT))}
    />
  );
}
