/*
 * Handles choosing a controller and showing its registration on one page, switched by whether
 * there is a current device id. The id comes from the address or, after a successful attempt, from
 * the attempt itself, so the page moves from the table to the details without navigating. The page
 * data supplies candidates, account and current device, from which the project type and the
 * registration flow are derived. A pending read or transaction blocks the buttons in both states.
 */
import Button from "@mui/material/Button";
import Stack from "@mui/material/Stack";
import type { Theme } from "@mui/material/styles";
import { use, useState } from "react";
import { useParams, useSearchParams } from "react-router";
import { LocationContext } from "~/locations/LocationContext";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import type { Room } from "~/services/slices/rooms.slice";
import { PageLoadingIndicator } from "~/ui/feedback/PageLoadingIndicator";
import { PageBase } from "~/ui/page/PageBase";
import { useLeaveScreen } from "~/ui/routing/useLeaveScreen";
import { AutomationControllerBanner } from "../../controller/AutomationControllerBanner";
import { useDealerVerification } from "../../partner-link/useDealerVerification";
import { AutomationErrorAlert } from "../../project/AutomationErrorAlert";
import { useProjectAddresses } from "../../project-cards/useProjectAddresses";
import { NoAutomationDevicesFound } from "../../project-options/NoAutomationDevicesFound";
import { LocationDetailsMissingAlert } from "../../project-settings/LocationDetailsMissingAlert";
import { blocksUnregistering } from "../../project-settings/registrationRules";
import { SetupTemporaryCredentials } from "../../project-settings/temporaryCredentials";
import { useRegisterFlow } from "../../project-settings/useRegisterFlow";
import { AutomationProjectType, projectTypeName, projectTypeOf } from "../../projectTypes";
import { useCustomerLocationValidation } from "../../registration/useCustomerLocationValidation";
import { ProjectExistsAlert } from "../setUpParts";
import { ControllerChooser } from "./ControllerChooser";
import { PrimaryControllerDetails } from "./PrimaryControllerDetails";
import { useSetupAttempt } from "./useSetupAttempt";
import { useSetupPageData } from "./useSetupPageData";

/**
 * Gives the project type's own title, except for OCULIN while its flag is off, which gets the
 * general one. An unknown type without a name falls back to the general title as well.
 */
function useTitle(projectType?: string) {
  const [offersOculin] = useSplitTreatment(FeatureFlag.bobsledOculin);
  const isOffered = offersOculin || projectTypeOf(projectType) !== AutomationProjectType.OCULIN;
  return (isOffered && projectTypeName(projectType)) || "Automation Project";
}

/** The older set-up: a table of the free controllers, and afterwards the details of the one that was set up. */
export function AutomationProjectSetupPage() {
  // The type may be missing from the address, in which case it is later taken from the current
  // controller.
  const queryType = projectTypeOf(useSearchParams()[0].get("projectType") ?? "");
  const isSharedIn = use(LocationContext).customerData?.isSharedIn;
  const { dealerNotVerified } = useDealerVerification();
  const { invalidCustomer, invalidLocation } = useCustomerLocationValidation();
  // The address only supplies the first value. After that the set-up attempt sets it, and this is
  // what turns the choice into the details view.
  const [currentId, setCurrentId] = useState(useParams().deviceId ?? "");
  const [selectedId, setSelectedId] = useState("");
  const [room, setRoom] = useState<Room>();

  const { account, candidates, currentDevice, currentController, isRegistered, isError, ...data } = useSetupPageData(queryType, currentId);
  // An existing account means that the location is already linked, and both the registration and
  // the set-up attempt depend on that.
  const locationMapped = Boolean(account);
  // The type in the address takes precedence. The controller's type fills in when the page was
  // opened by device id alone.
  const projectType = queryType || projectTypeOf(currentController?.projectType);
  const flow = useRegisterFlow({ deviceId: currentDevice?.deviceId, projectType, locationMapped });
  const attempt = useSetupAttempt({ projectType, locationMapped, onSetUp: setCurrentId });
  // The account is the last source for the title, for when neither the address nor a controller
  // tells the type.
  const title = useTitle(projectType || account?.projectType);

  // Joins the reads with the transactions of both flows, so that nothing new can be started while
  // one of them is at work.
  const isLoading = data.isLoading || flow.transactionLoading || attempt.transactionLoading;
  // An incomplete customer or location blocks registering but not unregistering, which has its own
  // conditions further down.
  const cannotRegister = isLoading || isError || invalidCustomer || invalidLocation;
  const isChoosing = !currentId && candidates.length > 0;
  // The opposite of this holds with a current device but also during loading, so the controller
  // banner may show before any device is known.
  const isIdleWithoutDevice = !currentId && !isLoading;
  // Looked up anew on each rendering, so a selection that is no longer among the candidates counts
  // as none and disables the button.
  const device = candidates.find(({ deviceId }) => deviceId === selectedId);

  // The parts exclude one another through the current id: table, notices and footer appear without
  // one, credentials and details with one. The click handler checks device and room again, as both
  // may be undefined for the compiler although the button is disabled then.
  return (
    <PageBase
      page="AutomationProjectSetup"
      noDivider
      title={title}
      description={isChoosing && "Select a primary device to run this project."}
    >
      {attempt.dialogs}
      {flow.registerDialogs}
      <Stack sx={{ gap: 3 }}>
        {isLoading && <PageLoadingIndicator />}
        <AutomationErrorAlert show={isError} onRetry={data.retry} />
        {!isRegistered && !isLoading && invalidLocation && <LocationDetailsMissingAlert />}
        {isIdleWithoutDevice && data.hasProject && <ProjectExistsAlert />}
        {isIdleWithoutDevice && isChoosing && (
          <ControllerChooser
            controllers={candidates}
            selectedDevice={selectedId}
            setSelectedDevice={setSelectedId}
            selectedRoom={room}
            setSelectedRoom={setRoom}
          />
        )}
        {isIdleWithoutDevice && !isChoosing && !isError && <NoAutomationDevicesFound />}
        {!isIdleWithoutDevice && !dealerNotVerified && <AutomationControllerBanner />}
        {currentId && !isSharedIn && (
          <SetupTemporaryCredentials
            isLoading={isLoading}
            automationAccount={data.accountAnswer}
            automationController={currentController}
            isRegistered={isRegistered}
          />
        )}
        {currentId && (
          <PrimaryControllerDetails
            controller={currentDevice}
            automationController={currentController}
            automationAccount={account}
            isRegistered={isRegistered}
            disableRegisterButton={cannotRegister || data.isFetching}
            disableUnregisterButton={isLoading || data.isFetching || isError || blocksUnregistering(account)}
            handleRegisterController={flow.register}
            handleUnregisterController={() => flow.unregisterController(currentDevice?.deviceId)}
          />
        )}
        {!currentId && (
          <SetupPageActions
            disableRegistration={cannotRegister || !device || !room || attempt.isUnderWay}
            onClick={() => device && room && attempt.start({ device, room })}
          />
        )}
      </Stack>
    </PageBase>
  );
}

/**
 * Below the medium width the buttons are fixed above the lower edge and need a background of their
 * own, because the content scrolls beneath them. On wider screens they simply follow the content.
 */
const footerStyle = (theme: Theme) => ({
  justifyContent: "flex-end",
  gap: 3,
  py: 3,
  [theme.breakpoints.down("md")]: {
    position: "fixed",
    inset: "auto 0 95px",
    zIndex: 2,
    px: 4,
    bgcolor: "background.default",
    boxShadow: 2,
  },
});

/**
 * Belongs to the choosing state only, since the details view has its own buttons for registering.
 * Cancel goes back where that is possible and otherwise to the project's category page.
 */
function SetupPageActions({ disableRegistration, onClick }: { disableRegistration: boolean; onClick: () => void }) {
  const { category } = useProjectAddresses();
  const { goBackOr } = useLeaveScreen();
  return (
    <Stack direction="row" sx={footerStyle}>
      <Button variant="text" onClick={() => goBackOr(category)}>
        Cancel
      </Button>
      <Button disabled={disableRegistration} onClick={onClick}>
        Set Up And Register
      </Button>
    </Stack>
  );
}
