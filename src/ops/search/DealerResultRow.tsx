import { useNavigate } from "react-router";
import { encodeSegment } from "~/services/requests";
import { RoutePath } from "~/services/session/RoutePath";
import { useUserDetails } from "~/services/session/UserDetailsContext";
import { QuestionTarget } from "~/ui/dialogs/QuestionTarget";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { LabeledValue } from "~/ui/text/LabeledValue";
import { useUnfinishedWorkQuestion } from "~/ui/writes/useUnfinishedWorkQuestion";
import { type DealerRecord, useDeleteCompanyMutation } from "../dealers/dealers.slice";
import { type FoundRecords, isDeletedDespite } from "./findRecords";
import { DeleteResultButton, Pairs, ResultRow } from "./ResultRow";

type Props = { dealer: DealerRecord; isForSubscriptions: boolean; onChanged: () => Promise<FoundRecords | undefined> };

export function DealerResultRow({ dealer, isForSubscriptions, onChanged }: Props) {
  const navigate = useNavigate();
  const { canImpersonateDealer, canDeleteCompany, startImpersonating } = useUserDetails();
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();
  const mayLoadAnew = useUnfinishedWorkQuestion();
  const [deleteCompany] = useDeleteCompanyMutation();

  async function open() {
    if (isForSubscriptions) return navigate(`${RoutePath.ops.children.locations}/${encodeSegment(dealer.companyId)}`);
    if (await mayLoadAnew()) await startImpersonating(dealer.companyId, RoutePath.customers);
  }

  async function remove() {
    const { error } = await deleteCompany({ accountNumber: dealer.accountNum });
    // Also after a failure: a colleague may have been quicker.
    const latest = await onChanged();
    if (error && !isDeletedDespite(error, latest, dealer.companyId)) enqueueErrorSnackbar("Error deleting company");
    else enqueueSuccessSnackbar("Company deleted");
  }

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

  // A deleted dealer's subscriptions can still be looked after.
  const canOpen = canImpersonateDealer && (isForSubscriptions || !dealer.deleted);
  return (
    <ResultRow onClick={canOpen ? open : undefined} actions={!isForSubscriptions && deleteButton}>
      <Pairs>
        <LabeledValue title="Company Name" value={dealer.companyName} />
        {/* Keeps its place when empty, so that the codes of all rows line up. */}
        <div>
          <LabeledValue title="Contact Name" value={dealer.contactName} />
        </div>
        <LabeledValue title="Velmora Account" value={dealer.accountNum} />
        <LabeledValue title="S-Code" value={dealer.erpCode} />
        <LabeledValue title="Deleted" value={dealer.deleted && "Yes"} />
      </Pairs>
    </ResultRow>
  );
}
