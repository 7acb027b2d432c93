/*
 * Carries the admin tab from its access check to a saved form in three stages. `WifiAdminTab`
 * waits for the site and its controller and redirects if the tab is disabled, `FreshSettings`
 * reads the stored settings, and `Editor` builds the form state from them. The stages are separate
 * components because the form takes its defaults once, at mount, and so must not mount before the
 * settings are there.
 */
import Box from "@mui/material/Box";
import { Navigate } from "react-router";
import { useLocationIds } from "~/locations/useLocationIds";
import { PageLoadingIndicator } from "~/ui/feedback/PageLoadingIndicator";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { FormV2 } from "~/ui/form/FormV2";
import { useLeaveScreen } from "~/ui/routing/useLeaveScreen";
import { useFreshRead } from "~/ui/writes/useFreshRead";
import { countWifi67AccessPoints } from "../access-points/accessPointRules";
import { useManagedWifiController } from "../controller/useManagedWifiController";
import { useWifiAdminTabStatus } from "../page/useWifiAdminTabStatus";
import { useDiscardWifiChanges } from "../site/siteCommands";
import { useSiteWifiManagement } from "../site/useSiteWifiManagement";
import { WifiApplyChangesBar } from "../site/WifiApplyChangesBar";
import { type AdminSettings, readAdminSettings, type WifiAdminFormValues } from "./readAdminSettings";
import { useWifiAdminState } from "./useWifiAdminState";
import { WifiAdminForm } from "./WifiAdminForm";

export function WifiAdminTab() {
  const { locationId, isLoading, adminTabDisabled, hasORBError } = useWifiAdminTabStatus();
  const { wfmLink, devices } = useSiteWifiManagement(locationId);
  const { activeControllerId, areDevicesLoading } = useManagedWifiController(locationId);
  if (isLoading || areDevicesLoading) return <PageLoadingIndicator />;
  // `replace` keeps the disabled tab out of the browser history, so that Back does not land on it
  // and redirect again.
  if (adminTabDisabled) return <Navigate replace to={wfmLink} />;
  // With an empty id, `readAdminSettings` skips the group requests and answers no group, so the
  // rest of the form still works when the ORB group has an error.
  const controllerId = hasORBError ? "" : activeControllerId;
  // The key remounts everything below when the controller changes, so settings and edits of one
  // controller are not carried over to another.
  return (
    <FreshSettings
      key={controllerId}
      locationId={locationId}
      controllerId={controllerId}
      hasSchedule={countWifi67AccessPoints(devices) > 0}
    />
  );
}

function FreshSettings(site: Parameters<typeof readAdminSettings>[0]) {
  const read = useFreshRead(() => readAdminSettings(site));
  if (!read.currentData) return <WaitOrFailure read={read} text="The admin settings could not be read." wait={<PageLoadingIndicator />} />;
  return <Editor stored={read.currentData} />;
}

function Editor({ stored }: { stored: AdminSettings }) {
  const { locationId } = useLocationIds();
  const { leaveTo } = useLeaveScreen();
  const site = useSiteWifiManagement(locationId);
  const state = useWifiAdminState(stored);
  const { handleDiscard } = useDiscardWifiChanges(locationId);
  // A running job blocks new edits from being submitted. Changes that are already pending keep the
  // submit button enabled: with `pendingChangesCount` 2 the condition below is false even without
  // edits.
  const hasJob = site.isBusyChannelOpt || site.isBusyApProximity;
  const { isSubmitting } = state.formContext.formState;

  async function save(values: WifiAdminFormValues) {
    // A declined confirmation or a failed save answers false, which keeps the tab open with the
    // edits in place.
    if (await state.saveChanges(values)) leaveTo(site.wfmLink);
  }

  return (
    <Box sx={{ maxWidth: 900, mt: 4 }}>
      <FormV2 formContext={state.formContext} onSuccess={save}>
        <WifiAdminForm formControls={state} />
        <WifiApplyChangesBar
          applyFailed={site.applyFailed}
          disabled={hasJob}
          isPushing={site.isPushInProgress || isSubmitting}
          isSubmitButtonDisabled={site.pendingChangesCount === 0 && (!state.hasEdits || hasJob || site.isPushInProgress)}
          pendingChangesCount={site.pendingChangesCount}
          onDiscard={handleDiscard}
          onCancel={() => leaveTo(site.wfmLink)}
        />
      </FormV2>
    </Box>
  );
}
