/*
 * Builds the Manage Access settings page: it reads the customer of the current route and then
 * shows who has access, with ways to invite, resend, remove and hand over. The outer component
 * deals with loading and failure, so the inner one can count on having a customer. Rows and read
 * states come from one hook and removals from another, and both feed a single busy flag that the
 * buttons and the table share. The invite dialog opens from a button, from a row's resend action,
 * or by itself when the user arrives from the controller.
 */
import Add from "@mui/icons-material/Add";
import HandshakeOutlined from "@mui/icons-material/HandshakeOutlined";
import Alert from "@mui/material/Alert";
import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { use, useState } from "react";
import { useCustomer } from "~/customers/useCustomer";
import { SettingsFrame } from "~/locations/details/SettingsFrame";
import { LocationContext } from "~/locations/LocationContext";
import { useLocationIds } from "~/locations/useLocationIds";
import { isFailedRead } from "~/services/failure";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import type { Customer } from "~/services/slices/Customer";
import { DialogHost } from "~/ui/dialogs/registry/DialogHost";
import { useDialogState } from "~/ui/dialogs/registry/useDialogState";
import { PageLoadingIndicator } from "~/ui/feedback/PageLoadingIndicator";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { HeaderCardToggle } from "~/ui/grid/cards/HeaderCardToggle";
import { useCardToggle } from "~/ui/grid/cards/useCardToggle";
import { IconSplitButton } from "~/ui/menus/IconSplitButton";
import type { ResendData } from "../invitations/CustomerInviteWizard";
import { InviteUserDialog } from "./InviteUserDialog";
import { MANAGE_ACCESS_TABLE_ID, ManageAccessTable, useAccessRemoval } from "./ManageAccessTable";
import { useHandoffArrival } from "./useHandoffArrival";
import { useProjectAccess } from "./useProjectAccess";

const handoffOption = { label: "Customer Handoff", icon: <HandshakeOutlined /> };
const inviteOption = { label: "Invite User", icon: <Add /> };

export function ManageAccessPage() {
  const { data: customer, isLoading, refetch } = useCustomer(useLocationIds().customerId);
  // Used when there is no customer to show. A customer that is at hand wins over the state of its
  // read, so the page isn't taken away while a reload runs.
  const missing = isLoading ? <PageLoadingIndicator /> : <ReadFailure text="The customer could not be loaded." onReload={refetch} />;
  return <SettingsFrame page="manage-access">{customer ? <ManageAccess customer={customer} /> : missing}</SettingsFrame>;
}

function ManageAccess({ customer }: { customer: Customer }) {
  const { locationId } = useLocationIds();
  const { locationData } = use(LocationContext);
  const [isMultiSite] = useSplitTreatment(FeatureFlag.multiSiteManagement);
  const cardToggle = useCardToggle(MANAGE_ACCESS_TABLE_ID);
  const { dialog, openDialog, closeDialog } = useDialogState();
  const { rows, usersRead, ...access } = useProjectAccess(customer);
  const removal = useAccessRemoval({ customerId: customer.customerId, locationId });
  const arrival = useHandoffArrival();
  // Undefined means that no invitation was asked for, an empty object a fresh one, and an object
  // with `resend` one that starts from an existing row.
  const [invitation, setInvitation] = useState<{ resend?: ResendData }>();
  // Covers background reads as well as removals, so nobody can start an action on rows that are
  // about to change.
  const isBusy = access.isFetching || removal.isRunning;

  // Appears either in the header, when there are rows, or in the empty state, when there are none,
  // but not in both at once.
  const inviteButton = (
    <Button startIcon={<Add />} disabled={isBusy} onClick={() => setInvitation({})}>
      Invite User
    </Button>
  );
  // The handler receives the label of the chosen option, so the comparison goes by the text in
  // `handoffOption`. Whatever isn't the handoff opens an invitation.
  const splitButton = (
    <IconSplitButton
      options={access.offersCameraHandoff ? [handoffOption, inviteOption] : [inviteOption]}
      disabled={isBusy}
      handleClick={(label) => (label === handoffOption.label ? openDialog([true, "systemHandoffDialog"]) : setInvitation({}))}
    />
  );

  // The order of these checks matters, because each later answer holds only once the earlier cases
  // are ruled out.
  function body() {
    // Must come before the check of the users' read: that read is skipped for a shared customer,
    // so its data would stay undefined.
    if (customer.isSharedIn) return <Alert severity="error">Unable to add users in a shared location</Alert>;
    // Without data for the current customer nothing may be said about the list, least of all that
    // it is empty.
    if (!usersRead.currentData) return <WaitOrFailure read={usersRead} text="The users could not be loaded." wait={null} />;
    if (rows.length > 0) {
      const onResend = (resend: ResendData) => setInvitation({ resend });
      return <ManageAccessTable rows={rows} cardToggle={cardToggle} isBusy={isBusy} removal={removal} onResend={onResend} />;
    }
    // The account may still add a row, so "no users" would be premature while it loads. If its
    // read failed, the message above the body already says so.
    if (access.isAccountLoading || access.unreadAccount) return null;
    return (
      <Stack spacing={3} sx={{ alignItems: "center", py: 8, textAlign: "center" }}>
        <Typography>No users have been invited for this customer.</Typography>
        {inviteButton}
      </Stack>
    );
  }

  // The thin box keeps its height whether or not the progress indicator is in it, so the table
  // doesn't jump. The invite dialog is mounted only while needed and therefore starts with fresh
  // state. `close` clears just the invitation; an arrival has to be ended through `arrival`
  // itself, or the dialog stays.
  return (
    <>
      <Stack direction="row" sx={{ alignItems: "center", flexWrap: "wrap", gap: 2, minHeight: 40 }}>
        <Typography variant="h4" component="h2" sx={{ mr: "auto" }}>
          Manage Access
        </Typography>
        {rows.length > 0 && !isFailedRead(usersRead) && (
          <Stack direction="row" sx={{ alignItems: "center", gap: 2 }}>
            {isMultiSite ? splitButton : inviteButton}
            <HeaderCardToggle cardToggle={cardToggle} />
          </Stack>
        )}
      </Stack>
      <Box sx={{ height: 4, my: 1 }}>{isBusy && <PageLoadingIndicator />}</Box>
      {access.unreadAccount && (
        <ReadFailure
          text="The invitations to automation systems could not be loaded."
          isReloading={access.unreadAccount.isFetching}
          onReload={access.unreadAccount.refetch}
        />
      )}
      {body()}
      {(invitation || arrival.isUnderWay) && (
        <InviteUserDialog
          customer={customer}
          resend={invitation?.resend}
          arrival={arrival}
          readyProjectType={access.readyProjectType}
          controller={access.primaryController}
          isSharedIn={Boolean(locationData?.isSharedIn)}
          close={() => setInvitation(undefined)}
        />
      )}
      {isMultiSite && <DialogHost dialog={dialog} closeDialog={closeDialog} selectedRows={[locationId]} systemHandoffType="surveillance" />}
    </>
  );
}
