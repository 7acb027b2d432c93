/*
 * Explains that an account has to be taken over on site and leads the user to the tools page where
 * that begins. The handler checks in turn that the ids are known and that the location has a Pro
 * device, pauses briefly so the progress can be drawn, and then navigates. One flag,
 * isNavigatingToTakeover, covers this whole path: it swaps the start button for the progress
 * display and disables Cancel.
 */
import CircularProgress from "@mui/material/CircularProgress";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useState } from "react";
import { useNavigate } from "react-router";
import { useLocationIds } from "~/locations/useLocationIds";
import { getEnvironmentValue } from "~/services/environment";
import { locationAddress } from "~/services/session/addresses";
import { locationHeaderApi } from "~/services/slices/locationHeader.slice";
import { storedRecord } from "~/services/storedRecord";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { useWaitSeconds } from "~/ui/writes/useWaitSeconds";
import { ActionButton, RequiredActionLayout } from "./RequiredActionLayout";
import type { RequiredActionDialogProps } from "./requiredActions";

/** Long enough for the progress to be drawn before the tools page is built. */
const LEAVE_AFTER_SECONDS = 0.1;

/**
 * Used when the action brings no description of its own. Just two types have a text here; another
 * type, or none, gets the general sentence.
 */
function defaultDescription(type?: string) {
  if (type === "TAKEOVER") return "To resolve this issue, an on-site system takeover is required.";
  if (type !== "TAKEOVER_OR_DEALER_OF_RECORD_CHANGE") return "No description available.";
  // The environment names the portal's host; if that is empty, a general phrase keeps the sentence
  // readable.
  const portal = getEnvironmentValue("CUSTOMER_PORTAL_HOST") || "the Keystead customer portal";
  return `Contact your Customer to have them change their 'Hearthmate' on ${portal}.`;
}

/** Only a location with a Pro device has the tools page. When that can't be read, the page is given the chance. */
async function lacksProDevice(locationId: string) {
  const header = storedRecord(locationHeaderApi.endpoints.getLocationsHeaderV1, { locationId });
  // A failed read answers false, meaning "not known to lack one", so a lost answer doesn't block
  // the takeover. A header that was read but has no hubDeviceId answers true.
  return header.read().then(
    ({ hubDeviceId }) => !hubDeviceId,
    () => false,
  );
}

export function useOnsiteTakeoverDialog(props: RequiredActionDialogProps) {
  const { selectedResolutionAction: action, closeDialog } = props;
  const routeIds = useLocationIds();
  // Both ids come from the same source, the props when an external account is given and the route
  // otherwise. Mixing them could pair a customer with another customer's location.
  const { customerId, locationId } = props.externalAccountId ? props : routeIds;
  const navigate = useNavigate();
  const wait = useWaitSeconds();
  const { enqueueErrorSnackbar } = useSnackbar();
  const [isNavigatingToTakeover, setIsNavigatingToTakeover] = useState(false);

  async function handleTakeover() {
    if (!customerId || !locationId) return void enqueueErrorSnackbar("Unable to navigate: missing customer or location information");
    // Set before the read, so the button gives way to the progress at once and can't be pressed a
    // second time.
    setIsNavigatingToTakeover(true);
    if (await lacksProDevice(locationId)) {
      // Brings the buttons back, because the user stays in the dialog. On the way to the tools
      // page the flag is left set.
      setIsNavigatingToTakeover(false);
      return void enqueueErrorSnackbar("An on-site takeover needs a Pro device. Claim one to this location first.");
    }
    // A wait that doesn't answer true ends the handler here, without navigating.
    if (!(await wait(LEAVE_AFTER_SECONDS))) return;
    // The query part of the address tells the tools page which section to scroll to.
    navigate(locationAddress({ customerId, locationId }, "categories/remote-management/pro-tools?scrollTo=takeover"));
  }

  return {
    title: action?.title || "Account Takeover",
    description: action?.description || defaultDescription(action?.type),
    info: action?.info ?? "",
    isNavigatingToTakeover,
    closeDialog,
    handleTakeover,
  };
}

export default function OnsiteTakeoverDialog(props: RequiredActionDialogProps) {
  // What is left over after the named values is the title, description and info, which go to the
  // layout unchanged.
  const { isNavigatingToTakeover, closeDialog, handleTakeover, ...texts } = useOnsiteTakeoverDialog(props);
  const actions = (
    <>
      <ActionButton disabled={isNavigatingToTakeover} onClick={closeDialog}>
        Cancel
      </ActionButton>
      {isNavigatingToTakeover ? (
        <Stack role="status" direction="row" sx={{ alignItems: "center", gap: 1, px: 1 }}>
          <CircularProgress aria-hidden size={16} />
          <Typography variant="body2">Navigating to System Takeover...</Typography>
        </Stack>
      ) : (
        <ActionButton onClick={handleTakeover}>Begin On-Site Takeover</ActionButton>
      )}
    </>
  );
  return <RequiredActionLayout {...texts} actions={actions} />;
}
