/*
 * Shows the settings of the one controller named in the route. The controllers are loaded for the
 * whole location, and the matching row then feeds the registration, audio quality, credentials and
 * maintenance parts. The page itself holds the dialogs for registering and clearing, while the
 * cards just ask for them.
 */
import Box from "@mui/material/Box";
import Grid from "@mui/material/Grid";
import { use } from "react";
import { useParams } from "react-router";
import { LocationContext } from "~/locations/LocationContext";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { AutomationControllerBanner, BelowControllerBanner } from "../controller/AutomationControllerBanner";
import { AutomationErrorAlert } from "../project/AutomationErrorAlert";
import { ClearProjectDialog } from "../project/ClearProjectDialog";
import { useAutomationControllers } from "../project/useAutomationControllers";
import { HALF, RefreshProgress } from "../project-cards/cardParts";
import { useProjectAddresses } from "../project-cards/useProjectAddresses";
import { AudioQualityCard } from "../project-options/AudioQualityCard";
import { useAudioQualitySetting } from "../project-options/useAudioQualitySetting";
import { MaintenanceCards, useClearProjectFlow } from "./maintenance";
import { PrimaryControllerCard } from "./PrimaryControllerCard";
import { AutomationTemporaryCredentialsV2 } from "./temporaryCredentials";
import { useProjectRegistration } from "./useProjectRegistration";

/** The older settings of one controller's project. */
export function ControllerProjectSettingsPage() {
  const { deviceId = "" } = useParams();
  // The key remounts the content when the route moves to another controller, so an open dialog or
  // a chosen clear target is not carried over.
  return <ControllerSettings key={deviceId} deviceId={deviceId} />;
}

function ControllerSettings({ deviceId }: { deviceId: string }) {
  const { locationId } = useProjectAddresses();
  // Temporary credentials are left out for a customer that is shared in.
  const isSharedIn = use(LocationContext).customerData?.isSharedIn;
  const automation = useAutomationControllers({ locationId });
  const { askToClear, clearDialogProps } = useClearProjectFlow();

  // Undefined while the controllers load, and also when the location has no project on this
  // device. The parts below accept a missing row.
  const row = automation.locationControllersWithProjects.find((one) => one.deviceId === deviceId);
  // Its `isFetching` also holds back the page's error alert.
  const registration = useProjectRegistration(automation, row);
  const [hasAudioQuality] = useSplitTreatment(FeatureFlag.orrinAudioRes);
  // The read waits for both the feature flag and the row. Until then the hook gets undefined,
  // sends no request, and the audio card has no cell.
  const audio = useAudioQualitySetting(hasAudioQuality ? row?.deviceId : undefined);

  // `isRegistered` is undefined after an account failure, since "not registered" would then be a
  // guess. For a shared-in customer the credentials cell is still rendered but empty, and the
  // container's `:empty` rule hides it so that it leaves no gap.
  return (
    <Box sx={{ py: 3 }}>
      <AutomationErrorAlert show={automation.isError && !registration.isFetching} onRetry={automation.retry} />
      {!automation.dealerNotVerified && <AutomationControllerBanner isParentLoading={automation.isLoading} />}
      <BelowControllerBanner isParentLoading={automation.isLoading || audio.isAudioQualityLoading}>
        <RefreshProgress isShown={automation.isLoading} />
        <Grid container spacing={3} sx={{ "& > :empty": { display: "none" } }}>
          <Grid size={12}>
            <PrimaryControllerCard
              controllerInfo={row}
              isRegistered={automation.hasAccountFailed ? undefined : Boolean(row?.registered)}
              {...registration.buttons}
            />
          </Grid>
          <Grid size={hasAudioQuality ? HALF : 12}>{!isSharedIn && <AutomationTemporaryCredentialsV2 controllerInfo={row} />}</Grid>
          {(audio.audioQualitySettings || audio.retryAudioQuality) && (
            <Grid size={HALF}>
              <AudioQualityCard {...audio} />
            </Grid>
          )}
          <MaintenanceCards deviceId={deviceId} row={row} checks={automation} onClear={askToClear} />
          {registration.registerDialogs}
          <ClearProjectDialog {...clearDialogProps} />
        </Grid>
      </BelowControllerBanner>
    </Box>
  );
}
