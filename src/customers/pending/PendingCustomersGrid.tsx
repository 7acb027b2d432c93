/*
 * Lists the pending customer requests in a searchable grid and lets each be accepted or denied.
 * Accepting stores the request and opens a dialog that does the rest, while denying asks for
 * confirmation, deletes the request and reports the outcome. The two can overlap, so the id last
 * opened for acceptance is tracked to close its dialog once the request is gone. The list belongs
 * to the parent and is not changed here.
 */
import { useRef, useState } from "react";
import { withLostAnswer } from "~/services/failure";
import { isConfirmed } from "~/ui/dialogs/isConfirmed";
import { QuestionTarget } from "~/ui/dialogs/QuestionTarget";
import { DialogHost } from "~/ui/dialogs/registry/DialogHost";
import { useDialogState } from "~/ui/dialogs/registry/useDialogState";
import { useDialog } from "~/ui/dialogs/useDialog";
import { useCardToggle } from "~/ui/grid/cards/useCardToggle";
import { ResponsiveDataGridV2 } from "~/ui/grid/ResponsiveDataGridV2";
import { GridToolbarContainer } from "~/ui/grid/toolbar/GridToolbarContainer";
import { GridToolbarQuickFilter } from "~/ui/grid/toolbar/GridToolbarQuickFilter";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { useIsBelowMd } from "~/ui/theme/useIsBelowMd";
import { fullName } from "./acceptance";
import { pendingColumns } from "./pendingColumns";
import { type PendingCustomer, useDeletePendingCustomersExternalIdV1Mutation } from "./pendingCustomers.slice";

/**
 * Also the key for the card toggle and for the grid's storage, so a new value would change more
 * than the element's id.
 */
const GRID_ID = "newCustomersPendingList";
const getRowId = (request: PendingCustomer) => request.externalId;

type Props = {
  pendingCustomers: PendingCustomer[];
  /** Both are handed to the accept dialog. */
  refetchCustomers?: () => Promise<unknown>;
  isLoadingFromRefetchCustomers?: boolean;
};

/**
 * Whatever is passed besides the list is gathered in reloading and goes to DialogHost as it is.
 */
export function PendingCustomersGrid({ pendingCustomers, ...reloading }: Props) {
  const cardToggle = useCardToggle(GRID_ID);
  const { isCardView, isMobile } = cardToggle;
  const { open } = useDialog();
  const { dialog, openDialog, closeDialog } = useDialogState();
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();
  const [deleteRequest] = useDeletePendingCustomersExternalIdV1Mutation();
  const [selectedCustomer, setSelectedCustomer] = useState<PendingCustomer>();
  // A ref, because deny reads it after waiting, when the state it captured at the click may be out
  // of date. If A's denial finishes after B was opened, the ids differ and B's dialog stays open.
  const lastOpenedId = useRef<string>(undefined);

  // The request is recorded twice: as state for the dialog to show, and in the ref for deny to
  // compare.
  function accept(request: PendingCustomer) {
    setSelectedCustomer(request);
    lastOpenedId.current = request.externalId;
    openDialog([true, "acceptNewCustomerDialog"]);
  }

  // Runs in three steps, the question, the deletion and the report, and the first two can each end
  // it early.
  async function deny(request: PendingCustomer) {
    const { externalId, locationName } = request;
    const answer = open({
      variant: "confirm",
      color: "warning",
      titleContent: "Deny Pending Customer Request?",
      content: (
        <>
          Are you sure you want to deny this pending customer request?
          <QuestionTarget lines={[fullName(request), locationName]} />
        </>
      ),
      confirmButtonContent: "Confirm",
      closeButtonContent: "Cancel",
    });
    if (!(await isConfirmed(answer))) return;

    // The mutation resolves with an error instead of throwing. On failure an open accept dialog is
    // left alone, since the request was not confirmed as deleted.
    const { error } = await deleteRequest({ externalId });
    if (error) {
      enqueueErrorSnackbar(withLostAnswer("Unable to deny pending customer request. Please try again later.", error));
      return;
    }
    // Opened while the denial was on its way, the dialog would offer to accept what has gone.
    if (lastOpenedId.current === externalId) closeDialog();
    enqueueSuccessSnackbar("Pending customer request denied successfully.");
  }

  // DialogHost is mounted from the start, with no selectedCustomer until the first request is
  // opened.
  return (
    <>
      <ResponsiveDataGridV2
        id={GRID_ID}
        name={GRID_ID}
        storageKey={GRID_ID}
        label="New Customers Pending"
        noMobileMenu
        noStickyHeaders
        noPinnedActions
        disableColumnMenu
        noTitle={!isCardView && !isMobile}
        cardToggle={cardToggle}
        rows={pendingCustomers}
        columns={pendingColumns({ isCardView, isMobile, accept, deny })}
        getRowId={getRowId}
        slots={{ toolbar: SearchToolbar }}
      />
      <DialogHost dialog={dialog} closeDialog={closeDialog} selectedCustomer={selectedCustomer} {...reloading} />
    </>
  );
}

/**
 * Declared at module level so that the grid gets the same component on each render; one created
 * inside PendingCustomersGrid would be mounted anew each time, and the search field would lose
 * focus.
 */
function SearchToolbar() {
  const [isMobile] = useIsBelowMd();
  return (
    <GridToolbarContainer>
      <GridToolbarQuickFilter variant={isMobile ? "standard" : "outlined"} fullWidth={isMobile} inputProps={{ maxLength: 50 }} />
    </GridToolbarContainer>
  );
}
