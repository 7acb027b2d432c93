/*
 * Shows a banner naming the party whose missing link stands in the way, with a button that opens
 * the linking dialog when the user can act on it. The caller decides through `show` whether it is
 * wanted at all, and a failed read hides it, since nobody's standing is then known.
 */
import { useState } from "react";
import { useUser } from "~/services/session/UserContext";
import { AlertBanner } from "~/ui/feedback/AlertBanner";
import { LinkPartnerAccountDialog } from "./LinkPartnerAccountDialog";
import { LinkAccountReason, useDealerVerification } from "./useDealerVerification";

const purposes: Record<LinkAccountReason, string | undefined> = {
  [LinkAccountReason.automationProject]: "To work with an automation project",
  [LinkAccountReason.osUpdate]: "To update your device(s)",
  [LinkAccountReason.showroomAndDemo]: "To setup showroom and demo systems",
};

/** Tells who has to link a partner account before the user can go on. */
export function LinkYourAccountAlert({ show, attemptedToAccess }: { show: boolean; attemptedToAccess: LinkAccountReason }) {
  const { user } = useUser();
  const { dealerNotVerified, loggedDealerNotVerified, errorGettingDealerMappingInformation } = useDealerVerification();
  const [isLinking, setIsLinking] = useState(false);

  // The user's own company goes first: if both lack a certified link, the user is asked to link,
  // and the owner is named only once the user's side is in order.
  const isOwnersTurn = dealerNotVerified && !loggedDealerNotVerified;
  const purpose = purposes[attemptedToAccess];
  const party = isOwnersTurn ? "your partner must link their Keystead account" : "you must link your Keystead partner account";

  return (
    <>
      <AlertBanner
        open={show && !errorGettingDealerMappingInformation}
        title={isOwnersTurn ? "Link Keystead Partner Account" : "Link Your Account"}
        content={dealerNotVerified && purpose && `${purpose}, ${party}.`}
        actionText={user?.isOps || isOwnersTurn ? undefined : "Link Keystead Partner Account"}
        onClick={() => setIsLinking(true)}
        sx={{ mb: 3 }}
      />
      <LinkPartnerAccountDialog open={isLinking} setOpen={setIsLinking} />
    </>
  );
}
