import { useParams } from "react-router";
import { FirmwareUpdateStatus } from "~/services/devices/deviceDetails";
import { DeviceAlert } from "~/ui/banners/DeviceAlert";
import { useAutomationProjectStatus } from "../useAutomationProjectStatus";
import { getControllerUpdateStatusMessage, getControllerUpdateVersionText } from "./controllerUpdateTexts";

/** The one most urgent thing about the automation project of the route's location. */
export function AutomationControllerBanner({ isParentLoading = false }: { isParentLoading?: boolean }) {
  const { locationId } = useParams();
  const { deviceDetails: primary, isOSUpdateInProgress, isProjectLocked } = useAutomationProjectStatus({ locationId });
  if (isParentLoading || !primary || (!primary.connected && !isOSUpdateInProgress)) return null;

  if (isProjectLocked) {
    return (
      <DeviceAlert
        titleContent="The project is locked."
        content="Please wait while the system completes the update and initialization process."
      />
    );
  }
  if (primary.firmwareUpdateStatus === FirmwareUpdateStatus.Waiting) {
    return (
      <DeviceAlert
        titleContent="Controller Update Queued"
        content="The system is queued for an update. Once the update begins devices may disconnect from Velmora while the update is applied."
      />
    );
  }
  if (primary.firmwareUpdateStatus !== FirmwareUpdateStatus.InProgress) return null;

  const { keysteadDetails } = primary;
  return (
    <DeviceAlert
      variant="progress"
      titleContent="Controller Update In Progress"
      content={`System update${getControllerUpdateVersionText(keysteadDetails)} in progress. ${getControllerUpdateStatusMessage(keysteadDetails)}`}
    />
  );
}
