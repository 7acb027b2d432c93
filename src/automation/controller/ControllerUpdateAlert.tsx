/*
 * Tells the user how far a controller's firmware update has come: one alert while it waits,
 * another while it runs.
 */
import { FirmwareUpdateStatus } from "~/services/devices/deviceDetails";
import { DeviceAlert } from "~/ui/banners/DeviceAlert";

type Props = { firmwareUpdateStatus?: FirmwareUpdateStatus; updateVersionInfoText: string; ktUpdateStatusMsg: string };

export function ControllerUpdateAlert({ firmwareUpdateStatus, updateVersionInfoText, ktUpdateStatusMsg }: Props) {
  if (firmwareUpdateStatus === FirmwareUpdateStatus.Waiting) {
    return (
      <DeviceAlert
        titleContent="Controller Update Queued"
        content="The system is queued for an update. Once the update begins devices may disconnect from Velmora while the update is applied."
      />
    );
  }
  // Finished, failed and missing statuses all end here, so a caller may mount the alert without
  // checking the status. The version text brings its own leading space, which is why it joins
  // "System update" directly.
  if (firmwareUpdateStatus !== FirmwareUpdateStatus.InProgress) return null;
  return (
    <DeviceAlert
      variant="progress"
      titleContent="Controller Update In Progress"
      content={`System update${updateVersionInfoText} in progress. ${ktUpdateStatusMsg}`}
    />
  );
}
