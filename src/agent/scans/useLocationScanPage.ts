/*
 * Gathers the route's ids, the location's hub, the way out of the page and an error dialog, so
 * that both scan pages leave and report failures alike.
 */
import { use } from "react";
import { useParams } from "react-router";
import { LocationContext } from "~/locations/LocationContext";
import { locationAddress } from "~/services/session/addresses";
import { isConfirmed } from "~/ui/dialogs/isConfirmed";
import { useDialog } from "~/ui/dialogs/useDialog";
import { useLeaveScreen } from "~/ui/routing/useLeaveScreen";

/** What the location's pages for ports and for VLANs both need. */
export function useLocationScanPage() {
  const { customerId = "", locationId = "" } = useParams();
  const { open } = useDialog();
  const { goBackOr } = useLeaveScreen();

  // The hub's id is undefined while the context has no header data, so callers must be ready for
  // that.
  return {
    locationId,
    hubDeviceId: use(LocationContext).locationHeaderData?.hubDeviceId,
    leave: () => goBackOr(locationAddress({ customerId, locationId }, "categories/remote-management/configuration")),
    alertError: (content: string) => void isConfirmed(open({ variant: "alert", color: "danger", titleContent: "Error", content })),
  };
}
