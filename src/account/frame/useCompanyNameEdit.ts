/*
 * Gathers the company's name, number, owner and certification state with the form that renames it,
 * so that several components can show and edit them through one object. Editing starts with
 * `onClickEditButton`, which refills the form; `saveCompanyInfo` then writes to the service,
 * updates the company context and reports the outcome. The editing and dialog flags are local to
 * each caller of the hook, whereas the company is shared through its context.
 */
import { type MouseEvent, useState } from "react";
import { useForm, useWatch } from "react-hook-form";
import { useDealerVerification } from "~/automation/partner-link/useDealerVerification";
import { useCompany } from "~/services/session/CompanyContext";
import { useUserDetails } from "~/services/session/UserDetailsContext";
import { usePutCompaniesV1Mutation } from "~/services/slices/companies.slice";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { useIsBelow } from "~/ui/theme/useIsBelow";
import { useGetUsersV1Query } from "../users/users.slice";

export type CompanyNameForm = { companyName: string };

/**
 * Sorting the owner to the front lets a page of one user suffice to find the owner's name.
 */
const OWNER_FIRST = { offset: 0, limit: 1, sort: "isOwner:desc" };

/** What the current frame's title and the account information card show of the company, and its rename. */
export function useCompanyNameEdit() {
  const { firstName, lastName, isOps, canViewAccountsNav } = useUserDetails();
  const { companyId, name = "", accountNum, update } = useCompany();
  // The returned `isDealerVerified` needs both flags to be down, so a dealer counts as unverified
  // during a repeated read too.
  const { dealerNotVerified, isLoadingDealerMapping, isFetchingDealerMapping } = useDealerVerification();
  // Without an answer for this query there is no owner, and the returned name is an empty string.
  const owner = useGetUsersV1Query(OWNER_FIRST, { refetchOnMountOrArgChange: true }).currentData?.items[0];
  const [putCompany] = usePutCompaniesV1Mutation();
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();
  const [isEditing, setIsEditing] = useState(false);
  const [openAddCertification, setOpenAddCertification] = useState(false);
  // Default values are taken on the first render only, when the name may still be empty; opening
  // the editor therefore resets the form.
  const methods = useForm<CompanyNameForm>({ mode: "onChange", defaultValues: { companyName: name } });
  // Subscribes to the field so that the save button follows each keystroke; a name of spaces only
  // disables it.
  const typedName = useWatch({ control: methods.control, name: "companyName" });

  function onClickEditButton(event: MouseEvent) {
    event.stopPropagation();
    methods.reset({ companyName: name });
    setIsEditing(true);
  }

  async function saveCompanyInfo({ companyName }: CompanyNameForm) {
    if (!companyId || !companyName) return;
    // Without `unwrap` the call resolves with an `error` instead of throwing, so no `try` is
    // needed. Editing ends on either outcome, but the shared name changes only on success.
    const { error } = await putCompany({ companyId, name: companyName });
    setIsEditing(false);
    if (error) return void enqueueErrorSnackbar("Unable to update company name, please try again.");
    update((company) => ({ ...company, name: companyName }));
    enqueueSuccessSnackbar("Company name updated successfully");
  }

  return {
    companyName: name,
    accountNum,
    accountOwnerName: owner?.fullName ?? "",
    fullName: [firstName, lastName].join(" "),
    isOps,
    canViewAccountsNav,
    isMobile: useIsBelow("sm"),
    isDealerVerified: !isLoadingDealerMapping && !isFetchingDealerMapping && !dealerNotVerified,
    openAddCertification,
    setOpenAddCertification,
    openVerifyCertificationModal: () => setOpenAddCertification(true),
    methods,
    isEditing,
    setIsEditing,
    isDisabledSaveButton: !typedName.trim(),
    onClickEditButton,
    saveCompanyInfo,
  };
}
