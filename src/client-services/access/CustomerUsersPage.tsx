/*
 * Shows who has access at a customer's locations and lets people be added. The page first reads
 * the customer named in the address; a customer that is shared in gets an error in place of the
 * lists. `useCustomerUsers` supplies the rows, already split into assigned and unassigned, while
 * `useUserActions` supplies the actions of a row and the dialogs that go with them. The dialogs
 * are rendered once beside the tables, so both tables share them.
 */
import Add from "@mui/icons-material/Add";
import Alert from "@mui/material/Alert";
import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import LinearProgress from "@mui/material/LinearProgress";
import { useState } from "react";
import { useParams } from "react-router";
import { CustomerTabs } from "~/customers/page/CustomerTabs";
import { MoreLocationList } from "~/customers/page/MoreLocationList";
import { useCustomer } from "~/customers/useCustomer";
import { isFailedRead } from "~/services/failure";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { useBreadcrumbName } from "~/ui/breadcrumbs/BreadcrumbContext";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { useCardToggle } from "~/ui/grid/cards/useCardToggle";
import { AddEndUserDialog } from "./customer/AddEndUserDialog";
import { UsersCard, UsersGrid } from "./customer/UsersGrid";
import { useCustomerUsers } from "./customer/useCustomerUsers";
import { useUserActions } from "./customer/useUserActions";

/**
 * Also ties the card toggle and the location list to the users' table, so all of them have to use
 * the same id.
 */
const USERS_TABLE_ID = "customerUsers";
const UNASSIGNED_TABLE_ID = "customerUnassignedUsers";

export function CustomerUsersPage() {
  const { customerId } = useParams();
  const { data: customer, isLoading, refetch } = useCustomer(customerId);
  const cardToggle = useCardToggle(USERS_TABLE_ID);
  // Called before the early returns, as a hook must be, so the name can still be undefined here.
  useBreadcrumbName(customerId, customer?.name);

  if (isLoading) return <LinearProgress aria-label="Loading customer data" />;
  if (!customer) return <ReadFailure text="The customer could not be loaded." onReload={refetch} />;
  // The key remounts everything below when the customer changes, so an open dialog can't carry
  // over to another customer.
  return (
    <Box key={customer.customerId} sx={{ py: 3 }}>
      <MoreLocationList id={USERS_TABLE_ID} customerData={customer} cardToggle={cardToggle} />
      <CustomerTabs isSharedIn={customer.isSharedIn} />
      {customer.isSharedIn ? (
        <Alert severity="error">Unable to add users to a shared customer.</Alert>
      ) : (
        <CustomerUsers customerId={customer.customerId} />
      )}
    </Box>
  );
}

function CustomerUsers({ customerId }: { customerId: string }) {
  const [listsUnassigned] = useSplitTreatment(FeatureFlag.multiSiteUnassigned);
  const { assigned, unassigned, userReads, accountsRead, isLoading } = useCustomerUsers(customerId);
  const { actionsOf, dialogs } = useUserActions(customerId);
  const [isAdding, setIsAdding] = useState(false);
  const shared = { customerId, isLoading, actionsOf };

  const addButton = (
    <Button id={`${USERS_TABLE_ID}-addUser`} aria-label="Add new user" startIcon={<Add />} onClick={() => setIsAdding(true)}>
      Add User
    </Button>
  );
  // A failed read of the users hides the grid, so that missing rows don't pass for an empty list.
  // A failed read of the invitations only adds its message, and the users are still shown. The
  // second card needs both the flag and at least one row.
  return (
    <>
      <UsersCard tableId={USERS_TABLE_ID} title="Users" button={addButton}>
        <WaitOrFailure read={userReads} text="The users could not be loaded." wait={null} />
        <WaitOrFailure read={accountsRead} text="The invitations to automation systems could not be loaded." wait={null} />
        {!userReads.some(isFailedRead) && <UsersGrid {...shared} tableId={USERS_TABLE_ID} rows={assigned} />}
      </UsersCard>
      {listsUnassigned && unassigned.length > 0 && (
        <Box sx={{ mt: 4 }}>
          <UsersCard tableId={UNASSIGNED_TABLE_ID} title="Unassigned Users">
            <UsersGrid {...shared} tableId={UNASSIGNED_TABLE_ID} rows={unassigned} isUnassigned />
          </UsersCard>
        </Box>
      )}
      {isAdding && <AddEndUserDialog customerId={customerId} onClose={() => setIsAdding(false)} />}
      {dialogs}
    </>
  );
}
