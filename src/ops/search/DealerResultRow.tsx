/*
 * Shows one found dealer as a row that can be opened and, outside subscriptions, deleted. Opening
 * leads either to the dealer's locations or into acting as that dealer. After a deletion the
 * parent repeats its search before success is announced.
 */
import { useNavigate } from "react-router";
import { withLostAnswer } from "~/services/failure";
import { encodeSegment } from "~/services/requests";
import { RoutePath } from "~/services/session/RoutePath";
import { useUserDetails } from "~/services/session/UserDetailsContext";
import { QuestionTarget } from "~/ui/dialogs/QuestionTarget";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { LabeledValue } from "~/ui/text/LabeledValue";
import { useUnfinishedWorkQuestion } from "~/ui/writes/useUnfinishedWorkQuestion";
import { type DealerRecord, useDeleteCompanyMutation } from "../dealers/dealers.slice";
import { DeleteResultButton, Pairs, ResultRow } from "./ResultRow";

type Props = { dealer: DealerRecord; isForSubscriptions: boolean; onDeleted: () => Promise<unknown> };

export function DealerResultRow({ dealer, isForSubscriptions, onDeleted }: Props) {
  const navigate = useNavigate();
  const { canImpersonateDealer, canDeleteCompany, startImpersonating } = useUserDetails();
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();
  const mayLoadAnew = useUnfinishedWorkQuestion();
  const [deleteCompany] = useDeleteCompanyMutation();

  // Going to the locations stays within the page and needs no question. Becoming the dealer goes
  // ahead only if the question about unfinished work allows it, and is awaited, so the returned
  // promise lasts until the change is over.
  async function open() {
    if (isForSubscriptions) return navigate(`${RoutePath.ops.children.locations}/${encodeSegment(dealer.companyId)}`);
    if (await mayLoadAnew()) await startImpersonating(dealer.companyId, RoutePath.customers);
  }

  // The mutation answers its error as a value instead of throwing. Returning there leaves the list
  // alone; otherwise the list is brought up to date first, so the message never appears beside the
  // old row.
  async function remove() {
    const { error } = await deleteCompany({ accountNumber: dealer.accountNum });
    if (error) return void enqueueErrorSnackbar(withLostAnswer("Error deleting company", error));
    await onDeleted();
    enqueueSuccessSnackbar("Company deleted");
  }

  // A deleted dealer can still be found, so its button is shown but disabled.
  const deleteButton = (
    <DeleteResultButton
      label={`Delete ${dealer.companyName}`}
      title="Delete this company?"
      text="This will permanently delete this company"
      target={<QuestionTarget lines={[dealer.companyName, dealer.accountNum]} />}
      disabled={!canDeleteCompany || dealer.deleted}
      onDelete={remove}
    />
  );

  // The right to impersonate is asked for in both uses; without it the row has no click handler.
  return (
    <ResultRow onClick={canImpersonateDealer ? open : undefined} actions={!isForSubscriptions && deleteButton}>
      <Pairs>
        <LabeledValue title="Company Name" value={dealer.companyName} />
        {/* Keeps its place when empty, so that the codes of all rows line up. */}
        <div>
          <LabeledValue title="Contact Name" value={dealer.contactName} />
        </div>
        <LabeledValue title="Velmora Account" value={dealer.accountNum} />
        <LabeledValue title="S-Code" value={dealer.erpCode} />
      </Pairs>
    </ResultRow>
  );
}
