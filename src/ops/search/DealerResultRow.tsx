import { useNavigate } from "react-router";
import { encodeSegment } from "~/services/requests";
import { RoutePath } from "~/services/session/RoutePath";
import { useUserDetails } from "~/services/session/UserDetailsContext";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { LabeledValue } from "~/ui/text/LabeledValue";
import { type DealerRecord, useDeleteCompanyMutation } from "../dealers/dealers.slice";
import { DeleteResultButton, Pairs, ResultRow } from "./ResultRow";

type Props = { dealer: DealerRecord; isForSubscriptions: boolean; onDeleted: () => Promise<unknown> };

export function DealerResultRow({ dealer, isForSubscriptions, onDeleted }: Props) {
  const navigate = useNavigate();
  const { canImpersonateDealer, canDeleteCompany, startImpersonating } = useUserDetails();
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();
  const [deleteCompany] = useDeleteCompanyMutation();

  function open() {
    if (isForSubscriptions) return navigate(`${RoutePath.ops.children.locations}/${encodeSegment(dealer.companyId)}`);
    return startImpersonating(dealer.companyId, RoutePath.customers);
  }

  async function remove() {
    const { error } = await deleteCompany({ accountNumber: dealer.accountNum });
    if (error) return void enqueueErrorSnackbar("Error deleting company");
    await onDeleted();
    enqueueSuccessSnackbar("Company deleted");
  }

  const deleteButton = (
    <DeleteResultButton
      label={`Delete ${dealer.companyName}`}
      title="Delete this company?"
      text="This will permanently delete this company"
      disabled={!canDeleteCompany || dealer.deleted}
      onDelete={remove}
    />
  );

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
