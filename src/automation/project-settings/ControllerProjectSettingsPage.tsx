import Box from "@mui/material/Box";
import Grid from "@mui/material/Grid";
import { use } from "react";
import { useParams } from "react-router";
import { LocationContext } from "~/locations/LocationContext";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { useLeaveScreen } from "~/ui/routing/useLeaveScreen";
import { AutomationControllerBanner, BelowControllerBanner } from "../controller/AutomationControllerBanner";
import { AutomationErrorAlert } from "../project/AutomationErrorAlert";
import { ClearProjectDialog } from "../project/ClearProjectDialog";
import { useAutomationControllers } from "../project/useAutomationControllers";
import { availabilityOf } from "../project-cards/availability";
import { HALF, RefreshProgress } from "../project-cards/cardParts";
import { useProjectAddresses } from "../project-cards/useProjectAddresses";
import { AudioQualityCard } from "../project-options/AudioQualityCard";
import { useAudioQualitySetting } from "../project-options/useAudioQualitySetting";
import { useCustomerLocationValidation } from "../registration/useCustomerLocationValidation";
import { MaintenanceCards, useClearProjectFlow } from "./maintenance";
import { PrimaryControllerCard } from "./PrimaryControllerCard";
import { blocksUnregistering } from "./registrationRules";
import { AutomationTemporaryCredentialsV2 } from "./temporaryCredentials";
import { useRegisterFlow } from "./useRegisterFlow";

/** The older settings of one controller's project. */
export function ControllerProjectSettingsPage() {
  const { deviceId = "" } = useParams();
  return <ControllerSettings key={deviceId} deviceId={deviceId} />;
}

function ControllerSettings({ deviceId }: { deviceId: string }) {
  const { locationId, category } = useProjectAddresses();
  const { leaveTo } = useLeaveScreen();
  const isSharedIn = use(LocationContext).customerData?.isSharedIn;
  const automation = useAutomationControllers({ locationId });
  const { invalidCustomer, invalidLocation } = useCustomerLocationValidation();
  const { askToClear, clearDialogProps } = useClearProjectFlow();

  const row = automation.locationControllersWithProjects.find((one) => one.deviceId === deviceId);
  const account = automation.automationAccountsResponse?.account;
  const flow = useRegisterFlow({ deviceId: row?.deviceId, projectType: row?.projectType, locationMapped: Boolean(account) });
  const [hasAudioQuality] = useSplitTreatment(FeatureFlag.orrinAudioRes);
  const audio = useAudioQualitySetting(hasAudioQuality ? row?.deviceId : undefined);

  const isFetching = automation.isFetching || flow.transactionLoading;
  const details = availabilityOf(automation, "AutomationDeviceDetails", row);
  const isClosed = isFetching || automation.isError || details.disabled;

  async function unregister() {
    // Only the account still knew of this project, so that nothing is left to show here.
    const wasOnlyInAccount = row?.registered && row.brokerStatus === "NoProject_BrokerUnregistered";
    const isUnregistered = await flow.withProgress("Unregistering Controller", flow.unregisterController(row?.deviceId));
    if (isUnregistered && wasOnlyInAccount) leaveTo(category);
  }

  return (
    <Box sx={{ py: 3 }}>
      <AutomationErrorAlert show={automation.isError && !isFetching} onRetry={automation.retry} />
      {!automation.dealerNotVerified && <AutomationControllerBanner isParentLoading={automation.isLoading} />}
      <BelowControllerBanner isParentLoading={automation.isLoading || audio.isAudioQualityLoading}>
        <RefreshProgress isShown={automation.isLoading} />
        <Grid container spacing={3} sx={{ "& > :empty": { display: "none" } }}>
          <Grid size={12}>
            <PrimaryControllerCard
              controllerInfo={row}
              automationAccount={account}
              isRegistered={automation.hasAccountFailed ? undefined : Boolean(row?.registered)}
              disableRegisterButton={isClosed || invalidCustomer || invalidLocation}
              disableUnregisterButton={isClosed || blocksUnregistering(account)}
              disableText={details.disabledDescription}
              handleRegisterController={flow.register}
              handleUnregisterController={unregister}
            />
          </Grid>
          <Grid size={hasAudioQuality ? HALF : 12}>{!isSharedIn && <AutomationTemporaryCredentialsV2 controllerInfo={row} />}</Grid>
          {(audio.audioQualitySettings || audio.retryAudioQuality) && (
            <Grid size={HALF}>
              <AudioQualityCard {...audio} />
            </Grid>
          )}
          <MaintenanceCards deviceId={deviceId} row={row} checks={automation} onClear={askToClear} />
          {flow.registerDialogs}
          <ClearProjectDialog {...clearDialogProps} />
        </Grid>
      </BelowControllerBanner>
    </Box>
  );
}
