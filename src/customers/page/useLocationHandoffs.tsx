/*
 * Keeps the state for handing over a location's systems and for requesting access to its cameras.
 * The surveillance handoff and the access request store a location and open a dialog by name
 * through DialogHost. The keystead and orrin handoffs fill the wizard state instead, and
 * SystemHandoffWizard is shown for as long as that is set.
 */
import { useCallback, useState } from "react";
import { DEFAULT_ACCESS_DURATION } from "~/client-services/access/handoff/cameraAccess";
import { SystemHandoffWizard } from "~/client-services/access/handoff/SystemHandoffWizard";
import type { LocationSummary } from "~/services/slices/Location";
import { DialogHost } from "~/ui/dialogs/registry/DialogHost";
import { useDialogState } from "~/ui/dialogs/registry/useDialogState";
import type { HandoffType } from "./locationRows";

const surveillanceMessages = {
  success: "Surveillance handoff updated successfully.",
  failure: "Unable to update surveillance handoff. Please try again.",
};

/** Handing a location's systems to the customer and asking for its cameras back, from a row of the locations table. */
export function useLocationHandoffs(customerId: string) {
  const { dialog, openDialog, closeDialog } = useDialogState();
  // Shared by the two camera dialogs. It stays set when one closes, so the dialog state decides
  // what is open.
  const [cameraSite, setCameraSite] = useState<LocationSummary>();
  const [wizard, setWizard] = useState<{ locationId: string; locationName: string; handoffType: "keystead" | "orrin" }>();
  const [duration, setDuration] = useState(DEFAULT_ACCESS_DURATION);

  // Both callbacks are dependencies of actionsOf in useLocationActions, so they are memoized to
  // keep it from changing on each render.
  const openHandoff = useCallback(
    (location: LocationSummary, handoffType: HandoffType) => {
      // This check also narrows the type to the two kinds that the wizard state accepts.
      if (handoffType !== "surveillance") {
        return setWizard({ locationId: location.locationId, locationName: location.name, handoffType });
      }
      // DialogHost is not rendered without a location. Left out, this would show nothing on the
      // first use and the previous location on later ones.
      setCameraSite(location);
      openDialog([true, "systemHandoffDialog"]);
    },
    [openDialog],
  );
  const openAccessRequest = useCallback(
    (location: LocationSummary) => {
      setCameraSite(location);
      openDialog([true, "requestAccessDialog"]);
    },
    [openDialog],
  );

  const handoffDialogs = (
    <>
      {cameraSite && (
        <DialogHost
          dialog={dialog}
          closeDialog={closeDialog}
          selectedRows={[cameraSite.locationId]}
          systemHandoffType="surveillance"
          messages={surveillanceMessages}
          locationName={cameraSite.name}
          duration={duration}
          onDurationChange={setDuration}
        />
      )}
      {wizard && <SystemHandoffWizard {...wizard} customerId={customerId} onClose={() => setWizard(undefined)} />}
    </>
  );
  return { openHandoff, openAccessRequest, handoffDialogs };
}
