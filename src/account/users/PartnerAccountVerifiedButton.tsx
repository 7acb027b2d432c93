/*
 * Shows that the partner account is verified, as a button that opens the dialog for removing the
 * mapping. The button needs the flag, a finished read without an error and at least one mapping
 * with `ktCertified`.
 */
import VerifiedUser from "@mui/icons-material/VerifiedUser";
import Button from "@mui/material/Button";
import { useState } from "react";
import { RemoveDealerMappingDialog } from "~/automation/partner-link/RemoveDealerMappingDialog";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { useDealerMappings } from "~/services/slices/dealerMappings.slice";

export function PartnerAccountVerifiedButton() {
  const [mayRemoveMapping] = useSplitTreatment(FeatureFlag.snowKTDealerMappingRemove);
  // Reads again at each mount. `isFetching` is true during a repeated read too, so the button
  // stays away until the new answer is in, even when an older one is cached.
  const { currentData, isFetching, isError } = useDealerMappings(undefined, { refetchOnMountOrArgChange: true });
  const [isRemoving, setIsRemoving] = useState(false);
  const mappings = currentData?.items ?? [];

  return (
    <>
      {mayRemoveMapping && !isFetching && !isError && mappings.some(({ ktCertified }) => ktCertified) && (
        <Button
          size="small"
          variant="outlined"
          color="success"
          aria-label="Keystead Partner Account Verified"
          startIcon={<VerifiedUser />}
          onClick={() => setIsRemoving(true)}
        >
          Keystead&nbsp;Partner&nbsp;Account&nbsp;Verified
        </Button>
      )}
      <RemoveDealerMappingDialog username={mappings[0]?.username ?? ""} open={isRemoving} setOpen={setIsRemoving} />
    </>
  );
}
