/*
 * Lists invitation codes in a grid whose row menus resend or revoke them. The hook flattens the
 * codes into rows and builds the menu actions, and the component renders the grid together with
 * one resend dialog that the rows share. A successful resend or removal ends in reload, which
 * reads the codes again and marks the grid as loading meanwhile. Codes that are absent stay
 * distinct from an empty list, because the two get different empty states.
 */
import ForwardToInbox from "@mui/icons-material/ForwardToInbox";
import { useMemo, useState } from "react";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { customerAddress, locationAddress } from "~/services/session/addresses";
import type { GridAction, GridColumn } from "~/ui/grid/GridColumn";
import { ResponsiveDataGridV2, type ResponsiveDataGridV2Props } from "~/ui/grid/ResponsiveDataGridV2";
import { linkCell } from "~/ui/grid/table/linkCell";
import { ConnectInviteDialog } from "./ConnectInviteDialog";
import type { ShowroomCodes, SubscriptionCode } from "./subscriptionCodes.slice";
import { useRevokeInviteAction } from "./useRevokeInviteAction";

const TABLE_ID = "connect_invites";

/**
 * Keeps the whole code under `actions`, with `consumed` added, because the revoke action needs
 * more than the visible columns. The links need IDs: a code with a customerId but no locationId
 * gets a customer link only, and one without a customerId gets neither.
 */
function toRow(code: SubscriptionCode, consumed: boolean) {
  const { customerId, locationId } = code;
  return {
    id: code.id,
    code: code.generatedCode,
    email: code.invitedEmail,
    dealer: code.customerDealerName,
    location: code.locationName,
    customer: code.customerName,
    actions: { ...code, consumed },
    linkToCustomer: customerId && customerAddress(customerId),
    linkToLocation: customerId && locationId && locationAddress({ customerId, locationId }, "dashboard"),
  };
}

type Row = ReturnType<typeof toRow>;

/**
 * One constant array, so that the grid receives the same `rows` reference on each render while
 * there are no codes; a literal [] would be a new one each time.
 */
const NO_ROWS: Row[] = [];

/**
 * Each `field` has to match a key of toRow's result.
 */
const valueColumns: GridColumn<Row>[] = [
  { field: "email", headerName: "Email", description: "email address the invite was sent to", flex: 1.5, isTitle: true },
  {
    field: "customer",
    headerName: "Customer",
    description: "the customer who consumed the invite code",
    flex: 1,
    renderCell: linkCell((row) => row.linkToCustomer),
  },
  {
    field: "location",
    headerName: "Location",
    description: "the location which consumed the invite code",
    flex: 1,
    renderCell: linkCell((row) => row.linkToLocation),
  },
  { field: "dealer", headerName: "Dealer", description: "the dealer associated with the account that accepted the invite", flex: 1 },
  { field: "code", headerName: "Invitation Code", description: "invite code to be entered in the mobile app", flex: 1, isKey: true },
];

const actionsColumn: GridColumn<Row> = {
  field: "actions",
  type: "actions",
  align: "center",
  width: 60,
  filterable: false,
  hideable: false,
  resizable: false,
  disableExport: true,
};

type InvitesProps = {
  /** Absent when the codes could not be read. */
  subscriptionCodes?: ShowroomCodes["generatedCodes"];
  /** Reads the codes again. */
  onChange(): Promise<unknown>;
};

function useConnectInvitesGrid({ subscriptionCodes, onChange }: InvitesProps) {
  const [canResend] = useSplitTreatment(FeatureFlag.showUpdateDemoInvite);
  // Serves all rows: the menu item fills in the address and code of its row before opening the
  // dialog.
  const [resend, setResend] = useState({ open: false, email: "", existingCode: "" });
  const revokeAction = useRevokeInviteAction(onChange);
  const resendAction = ({ email, code }: Row): GridAction => ({
    label: "Resend Invite",
    icon: <ForwardToInbox />,
    showInMenu: true,
    // Choosing a different row changes the dialog's values, which resets its form to that row.
    // Choosing the same row after a failed sending changes neither value, so an edited address is
    // still there.
    onClick: () => setResend({ open: true, email, existingCode: code }),
  });

  // Stays undefined when the codes are absent, which the component reads as a failed load. Either
  // list inside may be missing too: {} gives [], and one consumed code with no unconsumed list
  // gives one row. Consumed codes come first.
  const rows = useMemo(
    () =>
      subscriptionCodes && [
        ...(subscriptionCodes.consumedCodes ?? []).map((code) => toRow(code, true)),
        ...(subscriptionCodes.unconsumedCodes ?? []).map((code) => toRow(code, false)),
      ],
    [subscriptionCodes],
  );
  const getActions = ({ row }: { row: Row }) => [...(canResend ? [resendAction(row)] : []), revokeAction(row.actions)];

  // Closing changes only `open`. Clearing the address and code as well would switch the title from
  // "Reinvite" to "Invite" during the fade-out and reset the form, losing an address whose sending
  // failed.
  return {
    rows,
    columns: [...valueColumns, { ...actionsColumn, getActions }],
    resendDialogProps: { ...resend, onClose: () => setResend({ ...resend, open: false }), onSent: onChange },
  };
}

type Props = InvitesProps & Partial<ResponsiveDataGridV2Props<Row>>;

export function ConnectInvitesGrid({ subscriptionCodes, onChange, isLoading, ...gridProps }: Props) {
  const [isReloading, setIsReloading] = useState(false);
  // finally lowers the flag after a failure too, so the grid does not stay in its loading state. A
  // rejection still reaches the caller.
  function reload() {
    setIsReloading(true);
    return onChange().finally(() => setIsReloading(false));
  }

  const { rows, columns, resendDialogProps } = useConnectInvitesGrid({ subscriptionCodes, onChange: reload });
  // An empty list without an error means that there are no plans; missing rows or an error offer
  // the Reload button instead.
  const emptyState =
    rows && !gridProps.error
      ? { text: "There are no free plans." }
      : { text: "Failed to load invites", btnText: "Reload", btnId: "reload-button", onBtnClick: reload };

  // gridProps is spread last, so a caller can override the settings above it. isLoading was taken
  // out beforehand, since it would otherwise replace the combined value and hide a reload.
  return (
    <div data-testid="generated-codes-grid">
      <ResponsiveDataGridV2
        id={TABLE_ID}
        name={TABLE_ID}
        storageKey={TABLE_ID}
        label="Invitation codes"
        rows={rows ?? NO_ROWS}
        columns={columns}
        loading={isLoading || isReloading}
        autoHeight
        rowHeight={50}
        hideFooter
        checkboxSelection
        disableColumnMenu
        slotProps={{ noRowsOverlay: { ...emptyState, containerId: "generated-codes-data-grid-no-rows-overlay" } }}
        {...gridProps}
      />
      <ConnectInviteDialog {...resendDialogProps} />
    </div>
  );
}
