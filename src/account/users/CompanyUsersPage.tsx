/*
 * Shows the company's users in a grid that can turn into cards, below a heading with the state of
 * the partner account. The rows lead to other pages, resend an invitation or ask for a removal. A
 * removal runs through the `removed` state: a row puts its user there, which opens the dialog, and
 * submitting the dialog deletes that user. Leaving the state empty keeps the dialog closed.
 */
import Add from "@mui/icons-material/Add";
import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import Divider from "@mui/material/Divider";
import Stack from "@mui/material/Stack";
import { useMemo, useState } from "react";
import { Link, useNavigate } from "react-router";
import { PartnerAccountLinkStatus } from "~/automation/partner-link/PartnerAccountLinkStatus";
import { withLostAnswer } from "~/services/failure";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { useCardToggle } from "~/ui/grid/cards/useCardToggle";
import { ResponsiveDataGridV2 } from "~/ui/grid/ResponsiveDataGridV2";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { addUserAddress, editUserAddress, TRANSFER_OWNERSHIP_ADDRESS } from "../accountAddress";
import { PartnerAccountVerifiedButton } from "./PartnerAccountVerifiedButton";
import { RemoveUserDialog } from "./RemoveUserDialog";
import { UsersHeading } from "./UsersHeading";
import { useResendInvitation } from "./useResendInvitation";
import { type UserRowActions, userColumns, userViewByOptions } from "./userColumns";
import { type CompanyUser, DEFAULT_USERS_SORT, useGetMoreUsersV1Query } from "./users.slice";
import { removeCompanyUsers } from "./userWrites";

const TABLE_ID = "account-users";
/**
 * Nothing on this page asks for a second portion, so the grid holds at most 2,000 users.
 */
const ALL_USERS = { offset: 0, limit: 2000, sort: DEFAULT_USERS_SORT };

const getRowId = ({ userId }: CompanyUser) => userId;
/**
 * Made once, outside the component, so the grid gets the same object at each draw.
 */
const slotProps = { toolbar: { tableID: TABLE_ID, groupByProps: { options: userViewByOptions } } };

export function CompanyUsersPage() {
  const navigate = useNavigate();
  const cardToggle = useCardToggle();
  const [hasInternationalAccounts] = useSplitTreatment(FeatureFlag.ktInternationalAccounts);
  // Reads again at each mount, even when an answer is cached. If that read fails while an older
  // list is there, the list stays; the failure takes its place only when there is nothing to show.
  const { currentData, isLoading, isFetching, isError, refetch } = useGetMoreUsersV1Query(ALL_USERS, { refetchOnMountOrArgChange: true });
  const resend = useResendInvitation();
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();
  const [removed, setRemoved] = useState<CompanyUser>();

  // Puts the owner first. With an owner as `a` and someone else as `b` the result is 0 - 1 = -1,
  // so `a` goes ahead; two others give 0 and keep the order of the answer, as the sort is stable.
  // `toSorted` works on a copy, because the cached answer must not be changed.
  const rows = useMemo(() => currentData?.items.toSorted((a, b) => Number(!!b.isOwner) - Number(!!a.isOwner)) ?? [], [currentData]);
  // The columns keep their identity until one of these values changes, so `resend` has to be
  // stable for this to help.
  const columns = useMemo(() => {
    const actions: UserRowActions = {
      transfer: () => navigate(TRANSFER_OWNERSHIP_ADDRESS),
      edit: (userId) => navigate(editUserAddress(userId)),
      resend,
      remove: setRemoved,
    };
    return userColumns(actions, cardToggle.isMobile);
  }, [navigate, resend, cardToggle.isMobile]);

  async function remove() {
    if (!removed) return;
    try {
      // The messages are shown here because the dialog is told to leave them to its caller. A
      // failure is caught as well, so the dialog closes either way.
      await removeCompanyUsers([removed.userId]);
      enqueueSuccessSnackbar("User(s) deleted successfully");
    } catch (failure) {
      enqueueErrorSnackbar(withLostAnswer("Unable to delete user(s)", failure));
    }
    // The dialog may be open for somebody else by now.
    setRemoved((current) => (current === removed ? undefined : current));
  }

  // On a phone or in card view the add button moves from the heading to a row beside the card
  // switch, so it is drawn in one place at a time.
  const hasControlsRow = cardToggle.isMobile || cardToggle.isCardView;
  const addButton = (
    <Button
      id={`${TABLE_ID}-addUser`}
      component={Link}
      to={addUserAddress()}
      aria-label="Add User"
      startIcon={<Add />}
      sx={{ whiteSpace: "nowrap" }}
    >
      Add User
    </Button>
  );

  return (
    <Box sx={{ pb: 4 }}>
      <UsersHeading>
        {!hasControlsRow && addButton}
        {hasInternationalAccounts ? (
          <PartnerAccountVerifiedButton />
        ) : (
          <Box sx={{ display: "flex", justifyContent: "flex-end", width: 287 }}>
            <PartnerAccountLinkStatus />
          </Box>
        )}
      </UsersHeading>
      {hasControlsRow && (
        <Stack direction="row" sx={{ alignItems: "center", justifyContent: "flex-end", gap: 1, mb: 1 }}>
          {addButton}
          <Divider orientation="vertical" flexItem />
          {cardToggle.cardToggleButton}
        </Stack>
      )}
      {isError && !currentData ? (
        <ReadFailure text="The users could not be read." onReload={refetch} />
      ) : (
        <ResponsiveDataGridV2
          id={TABLE_ID}
          name={TABLE_ID}
          storageKey={TABLE_ID}
          label="Users"
          noTitle
          autoHeight
          disableRowSelectionOnClick
          cardToggle={cardToggle}
          isLoading={isLoading}
          loading={isFetching}
          rows={rows}
          columns={columns}
          getRowId={getRowId}
          slotProps={slotProps}
        />
      )}
      <RemoveUserDialog
        handleMessagesExternally
        isOpen={Boolean(removed)}
        user={removed}
        onClose={() => setRemoved(undefined)}
        onSubmit={remove}
      />
    </Box>
  );
}
