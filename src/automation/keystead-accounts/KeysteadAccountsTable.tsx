/*
 * Joins the accounts grid to the dialogs that resolve an account's required action. A press on a
 * row's button stores that account and opens the dialog for its kind of action; the dialog host
 * then receives the stored account's ids and action. Accounts come from the caller or, failing
 * that, from the table's own read.
 */
import { useCallback, useState } from "react";
import { DialogHost } from "~/ui/dialogs/registry/DialogHost";
import { useDialogState } from "~/ui/dialogs/registry/useDialogState";
import { dialogKeyOfKind, getRequiredActionDialogKind, RequiredActionDialogKind } from "../required-actions/requiredActions";
import type { KeysteadAccountRow } from "./accountRows";
import { KeysteadAccountsGrid, type LocationDataMap } from "./KeysteadAccountsGrid";
import { useKeysteadAccounts } from "./useKeysteadAccounts";

function useResolveAccountAction() {
  const [selectedAccount, setSelectedAccount] = useState<KeysteadAccountRow>();
  const { dialog, openDialog, closeDialog } = useDialogState();

  // Memoized because the grid rebuilds its columns whenever this function changes.
  const handleResolveClick = useCallback(
    (account: KeysteadAccountRow) => {
      // The dialog host is rendered only once an account is selected, and takes its props from it,
      // so the selection has to accompany the opening.
      setSelectedAccount(account);
      if (!account.requiredAction) return;
      const kind = getRequiredActionDialogKind(account.requiredAction.type);
      // An association is resolved from its location's own pages; here it can only be explained.
      openDialog([true, kind === RequiredActionDialogKind.ACCOUNT_ASSOCIATION ? "plainInfoDialog" : dialogKeyOfKind[kind]]);
    },
    [openDialog],
  );

  return { selectedAccount, handleResolveClick, dialog, closeDialog };
}

type Props = {
  /** Without them the table reads all accounts itself. */
  keysteadAccount?: KeysteadAccountRow[];
  isLoading?: boolean;
  /**
   * When false, a press still selects the account and sets the dialog state, but no dialog is
   * rendered.
   */
  showDialogs?: boolean;
  locationDataMap?: LocationDataMap;
};

/** The accounts grid with the dialogs that its "Resolve" buttons open. */
export function KeysteadAccountsTable({ keysteadAccount, isLoading, showDialogs = true, locationDataMap }: Props) {
  // A hook can't be called conditionally, so the read is skipped by flag. An empty array from the
  // caller also counts as given: the table then shows no rows and does not read by itself.
  const own = useKeysteadAccounts("all", Boolean(keysteadAccount));
  const { selectedAccount, handleResolveClick, dialog, closeDialog } = useResolveAccountAction();
  return (
    <>
      <KeysteadAccountsGrid
        isLoading={isLoading || own.isLoading}
        keysteadAccount={keysteadAccount ?? own.accounts}
        locationDataMap={locationDataMap}
        onResolveClick={handleResolveClick}
      />
      {showDialogs && selectedAccount && (
        <DialogHost
          dialog={dialog}
          closeDialog={closeDialog}
          selectedResolutionAction={selectedAccount.requiredAction}
          projectType={selectedAccount.projectType}
          externalAccountId={selectedAccount.externalAccountId}
          customerId={selectedAccount.customerId}
          locationId={selectedAccount.locationId}
        />
      )}
    </>
  );
}
