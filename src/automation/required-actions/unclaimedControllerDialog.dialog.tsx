/*
 * Explains that a primary controller is unclaimed and leads the user to the page where it can be
 * claimed; it sends nothing itself. The action's type decides between two variants, an existing
 * location or one still to be created, and with it the default description, the advice and the
 * button's label. The ids in the action's data then decide where that button leads.
 */
import DialogContentText from "@mui/material/DialogContentText";
import { useNavigate } from "react-router";
import { locationAddress } from "~/services/session/addresses";
import { RoutePath } from "~/services/session/RoutePath";
import { ActionButton, PlaceBox, RequiredActionLayout } from "./RequiredActionLayout";
import { getRequiredActionDialogKind, RequiredActionDialogKind, type RequiredActionDialogProps } from "./requiredActions";

/**
 * Partial, because only these two kinds have a text of their own; another kind gets the general
 * sentence in the hook.
 */
const descriptions: Partial<Record<RequiredActionDialogKind, string>> = {
  "unclaimed-mapped":
    "The linked Keystead account shows a project mapped to the location listed below but the primary controller is unclaimed.",
  "unclaimed-unmapped": "The primary controller is unclaimed and is not mapped to an Velmora customer or location.",
};

export function useUnclaimedControllerDialog({ selectedResolutionAction: action, closeDialog }: RequiredActionDialogProps) {
  const navigate = useNavigate();
  const kind = getRequiredActionDialogKind(action?.type);
  const isLocationExisting = kind === RequiredActionDialogKind.UNCLAIMED_MAPPED;
  const { customerId, customerName, locationId, locationName } = action?.data ?? {};

  // The names use ??, so a missing name becomes Unknown while an empty one stays empty, and the
  // component then leaves out the place box.
  return {
    isLocationExisting,
    customerName: customerName ?? "Unknown",
    locationName: locationName ?? "Unknown",
    title: action?.title ?? "Unclaimed Controller",
    description: action?.description || descriptions[kind] || "No additional information available.",
    info: action?.info ?? "",
    resolveMessage: isLocationExisting
      ? "To resolve this issue, claim the controller to this location."
      : "To resolve this issue, create a new customer/location and claim the controller.",
    // The dashboard needs both ids: wren and wren-claim lead to
    // /customers/wren/wren-claim/dashboard. If either is missing or empty, or the location is yet
    // to be created, the customer list opens instead, even where the button says Go to Location.
    handleUnclaimController() {
      closeDialog();
      const hasPlace = isLocationExisting && customerId && locationId;
      navigate(hasPlace ? locationAddress({ customerId, locationId }, "dashboard") : RoutePath.customers);
    },
    closeDialog,
  };
}

export default function UnclaimedControllerDialog(props: RequiredActionDialogProps) {
  const { isLocationExisting, customerName, locationName, resolveMessage, handleUnclaimController, closeDialog, ...texts } =
    useUnclaimedControllerDialog(props);
  const actions = (
    <>
      <ActionButton onClick={closeDialog}>Cancel</ActionButton>
      <ActionButton onClick={handleUnclaimController}>{isLocationExisting ? "Go to Location" : "Go to Customer List"}</ActionButton>
    </>
  );
  return (
    <RequiredActionLayout {...texts} actions={actions}>
      {isLocationExisting && customerName && locationName && <PlaceBox customerName={customerName} locationName={locationName} />}
      <DialogContentText>{resolveMessage}</DialogContentText>
    </RequiredActionLayout>
  );
}
