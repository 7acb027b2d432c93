/*
 * Shows the auto-reboot switch on the device page, with its state taken from the polled unit
 * status. Switching sends an enable or disable command, and the power status is read again
 * afterwards. When the status can't be read, the switch loses its handler and a failure notice
 * appears beneath it.
 */
import { ConfigurationToggle } from "~/device-page/cards/ConfigurationToggle";
import { devicePolling } from "~/device-page/record/deviceQueryOptions";
import type { WidgetProps } from "~/device-page/WidgetProps";
import { ConnectionState } from "~/services/devices/ConnectionState";
import { isFailedRead } from "~/services/failure";
import { isFirstLoad } from "~/services/isFirstLoad";
import { useGetVoltaroStatusV1Query } from "~/services/slices/powerUnitStatus.slice";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { useCommand } from "~/ui/writes/useCommand";
import { storedPowerStatus } from "../outlets/outlets.slice";
import { usePostVoltaroAutorebootDisableV1Mutation, usePostVoltaroAutorebootEnableV1Mutation } from "./autoReboot.slice";

export default function AutoRebootToggleWidget({ deviceId, deviceDetails, widgetData }: WidgetProps) {
  const status = useGetVoltaroStatusV1Query({ deviceId }, { ...devicePolling, skip: !deviceId });
  const [postEnable] = usePostVoltaroAutorebootEnableV1Mutation();
  const [postDisable] = usePostVoltaroAutorebootDisableV1Mutation();
  const command = useCommand();
  const isUnknown = isFailedRead(status);
  // `currentData` is undefined while the status of a newly chosen device loads, whereas `data`
  // would still hold the previous device's. The switch is disabled for that time.
  const isOn = status.currentData?.autoReboot;

  function switchTo(wanted: boolean) {
    command.run({
      // `unwrap` makes a refused request reject, so that `useCommand` can report `failure` rather
      // than `success`.
      send: () => (wanted ? postEnable : postDisable)({ deviceId }).unwrap(),
      success: `Auto-reboot setting is ${wanted ? "enabled" : "disabled"}.`,
      failure: `Unable to ${wanted ? "enable" : "disable"} setting. Please try again.`,
      thenRead: storedPowerStatus(deviceId),
    });
  }

  return (
    <ConfigurationToggle
      link
      title={widgetData.title}
      description="Reset specific outlets when the device fails to connect to designated hosts"
      connectionState={deviceDetails.connectionState ?? ConnectionState.Disconnected}
      checked={isOn === true}
      disabled={!status.currentData}
      loading={isFirstLoad(status) || command.isBusy}
      onToggle={isUnknown ? undefined : switchTo}
    >
      {isUnknown && <WaitOrFailure read={status} text="The auto-reboot setting could not be read." />}
    </ConfigurationToggle>
  );
}
