/*
 * Shows at most one alert about the automation project of the location in the route. The project
 * status goes through mostUrgentNotice, which ranks the conditions and returns a single key;
 * useSteadyNotice holds that key while a refresh runs, and the switch turns it into an alert with
 * its text and link. Which notice wins is therefore decided outside the component, and how it
 * looks inside. BelowControllerBanner goes by the same status to hold back what follows the banner
 * on the page.
 */
import { type ReactNode, use, useState } from "react";
import { useLocation, useParams } from "react-router";
import { LocationContext } from "~/locations/LocationContext";
import { useLocationIds } from "~/locations/useLocationIds";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { sentenceCase } from "~/services/format/capitalize";
import { deviceAddress, locationAddress } from "~/services/session/addresses";
import { DeviceAlert } from "~/ui/banners/DeviceAlert";
import { HeldBack } from "~/ui/feedback/HeldBack";
import { LoadsLater } from "~/ui/feedback/LoadsLater";
import { lazyScreen } from "~/ui/routing/lazyScreen";
import { useAutomationProjectStatus } from "../project/useAutomationProjectStatus";
import { AutomationProjectType, isOrrin, projectSetupPage } from "../projectTypes";
import { ControllerUpdateAlert } from "./ControllerUpdateAlert";
import { getControllerUpdateStatusMessage, getControllerUpdateVersionText } from "./controllerUpdateTexts";
import { mostUrgentNotice, type Notice } from "./mostUrgentNotice";
import { AlertLink, ProjectAlert } from "./ProjectAlert";

// These bring the dialogs of registration, and this banner stands on the page of every device.
const MismatchAlert = lazyScreen(() => import("./registrationAlerts"), "MismatchAlert");
const UnregisteredAlert = lazyScreen(() => import("./registrationAlerts"), "UnregisteredAlert");

/** The last notice stays through a refresh: every poll of the device page would otherwise take it away, with its open dialog. */
function useSteadyNotice(notice: Notice | undefined, isRefreshing: boolean) {
  // The wrapping object tells "nothing settled yet" (undefined) from "settled on no notice" ({
  // notice: undefined }). With the bare notice in the state, a page that had settled on nothing
  // would let half-read data through at its next refresh.
  const [settled, setSettled] = useState<{ notice?: Notice }>();
  // Setting state while rendering makes React render again at once, before any child does. The
  // comparison ends this after one round, since the stored notice then equals the new one; notices
  // are plain strings, so they compare by value.
  if (!isRefreshing && (!settled || settled.notice !== notice)) setSettled({ notice });
  // With "mismatch" settled, a refresh that passes through undefined still returns "mismatch";
  // undefined takes over once the refresh has ended. During the first load nothing is settled, so
  // the current notice passes straight through.
  return isRefreshing && settled ? settled.notice : notice;
}

/**
 * `showKTUpdateAlert` set to false silences just the "updateAvailable" notice, and that only for
 * controllers below major version 4. The Orrin update and the other notices ignore it.
 */
type Props = { isParentLoading?: boolean; showKTUpdateAlert?: boolean };

/** The one most urgent thing about the automation project of the route's location, with the action that settles it. */
export function AutomationControllerBanner({ isParentLoading = false, showKTUpdateAlert = true }: Props) {
  const ids = useLocationIds();
  const { deviceId, categoryId } = useParams();
  const { pathname } = useLocation();
  const isSharedIn = use(LocationContext).customerData?.isSharedIn;
  const [ktOrrinUpgrades] = useSplitTreatment(FeatureFlag.ktOrrinUpgrades);
  const status = useAutomationProjectStatus({ locationId: ids.locationId });
  // Everything besides the project status that can change the choice: where the user stands,
  // whether the location is shared in, and the caller's wish about updates.
  const place = { pathname, deviceId, categoryId, isSharedIn, showKTUpdateAlert };
  const notice = useSteadyNotice(mostUrgentNotice(status, place), status.isRefreshing);
  // This return has to stay below the hooks, because React needs the same hooks in the same order
  // on every render. It also lets the notice settle while the parent is still loading.
  if (isParentLoading) return null;

  const primary = status.deviceDetails;
  const projectType = status.automationAccountResponse?.account?.projectType;
  // Titles follow the controller's own type, such as "Orrin Update"; without a type they fall back
  // to "Keystead Update".
  const typeName = primary?.type ? sentenceCase(primary.type) : "Keystead";
  // The device id comes from the status and not from the route: on the page of a switch, the link
  // still has to lead to the controller.
  const updateLink = <AlertLink to={deviceAddress({ ...ids, deviceId: status.deviceId }, "update-firmware")}>UPDATE DEVICE</AlertLink>;

  switch (notice) {
    case "severalProjects":
      return (
        <ProjectAlert severity="warning">
          More than one automation system has been detected. This could be because there are secondary controllers that have not yet been
          identified, or because there are multiple primary controllers at this Location. Please note that multiple primary controllers on a
          single Location and network is not supported. For full support in Velmora, each primary controller should be assigned its own
          Location and network.
        </ProjectAlert>
      );
    case "locked":
      return (
        <DeviceAlert
          titleContent="The project is locked."
          content="Please wait while the system completes the update and initialization process."
        />
      );
    // The alert picks its wording from the primary's own update status, queued or in progress, and
    // renders nothing for other values.
    case "updating":
      return (
        <ControllerUpdateAlert
          firmwareUpdateStatus={primary?.firmwareUpdateStatus}
          updateVersionInfoText={getControllerUpdateVersionText(primary?.keysteadDetails)}
          ktUpdateStatusMsg={getControllerUpdateStatusMessage(primary?.keysteadDetails)}
        />
      );
    // The alert holds the dialog that mends the mismatch. If the notice changed during a refresh,
    // this branch would unmount and the user's open question would be lost.
    case "mismatch":
      return (
        <LoadsLater>
          <MismatchAlert status={status} />
        </LoadsLater>
      );
    case "orrinUpdateNeeded":
      return (
        <ProjectAlert title={`${typeName} Update`} action={updateLink}>
          A Orrin update is available. Your system must be updated before devices can be fully configured.
        </ProjectAlert>
      );
    case "updateAvailable":
      return (
        <ProjectAlert title={`${typeName} Update`} action={updateLink}>
          A {typeName} system update is available. Update to get the latest performance, stability, and feature improvements.
        </ProjectAlert>
      );
    case "invitedWithoutProject": {
      const setUp = <AlertLink to={locationAddress(ids, projectSetupPage(projectType, ktOrrinUpgrades))}>CREATE A PROJECT</AlertLink>;
      // On the control-automation pages the action becomes false and the alert shows its text
      // without a link.
      return (
        <ProjectAlert severity="error" action={!pathname.includes("control-automation") && setUp}>
          The customer has been invited to take control of this system, but there is no project configured. Please rescind the invitation or
          create a project now.
        </ProjectAlert>
      );
    }
    case "invitedWithoutRegistration":
      // On the settings page the text stays but registration is not offered again.
      return (
        <LoadsLater>
          <UnregisteredAlert status={status} offersRegistration={!pathname.includes("automation-project-settings")} />
        </LoadsLater>
      );
    case "handoffForbidden":
      return (
        <ProjectAlert severity="error">
          The customer handoff process cannot be started, adding users in a shared location is disabled.
        </ProjectAlert>
      );
    case "handoffPossible": {
      // Travels as router state and not in the address. A KT project gives { kthandoff: true,
      // orrinhandoff: false }, from which the access page learns the kind of handoff.
      const state = { kthandoff: projectType === AutomationProjectType.KT, orrinhandoff: isOrrin(projectType) };
      const start = (
        <AlertLink to={locationAddress(ids, "project-settings/manage-access")} state={state}>
          START CUSTOMER HANDOFF
        </AlertLink>
      );
      return <ProjectAlert action={start}>This project is in setup mode and is currently inaccessible to your customer.</ProjectAlert>;
    }
    default:
      return null;
  }
}

/** For what stands below the banner on its page. */
export function BelowControllerBanner({ isParentLoading = false, children }: Pick<Props, "isParentLoading"> & { children: ReactNode }) {
  // The same flag freezes the banner's notice, so the banner and the content below it go by the
  // same phase of loading.
  const { isRefreshing } = useAutomationProjectStatus(useLocationIds());
  return <HeldBack isWaiting={isParentLoading || isRefreshing}>{children}</HeldBack>;
}
