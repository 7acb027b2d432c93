/*
 * Shows whether a unit's control API is on and lets the user switch it. The setting is read only
 * while the unit is online, and the toggle shows the last known value. A switch sends a PUT
 * through the command, which is given the stored setting to read afterwards.
 */
import Alert from "@mui/material/Alert";
import { ConfigurationToggle } from "~/device-page/cards/ConfigurationToggle";
import { useDevice } from "~/device-page/DeviceContext";
import { devicePolling } from "~/device-page/record/deviceQueryOptions";
import { isOnline } from "~/services/devices/ConnectionState";
import { isFirstLoad } from "~/services/isFirstLoad";
import { useLocalStorage } from "~/services/storage/useStorage";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { useIsBelow } from "~/ui/theme/useIsBelow";
import { useCommand } from "~/ui/writes/useCommand";
import { storedTelnet, useGetVoltaroTelnetV1Query, useLastTelnet, usePutVoltaroTelnetV1Mutation } from "./telnet.slice";

const WARNING = "Device will reboot to apply the new settings. This may take up to 3 minutes. Outlets will not be affected.";

export default function TelnetControlWidget() {
  const { deviceId, connectionState } = useDevice();
  const isReachable = isOnline(connectionState);
  // The skip follows the spread, so it wins over any such option in the shared polling settings.
  const read = useGetVoltaroTelnetV1Query({ deviceId }, { ...devicePolling, skip: !deviceId || !isReachable });
  const [putTelnet] = usePutVoltaroTelnetV1Mutation();
  // The storage key has no device id, so dismissing the warning for one unit dismisses it for the
  // others too.
  const [isDismissed, setIsDismissed] = useLocalStorage("VOLTARO_TELNET_ALERT_DISMISSED", false);
  const command = useCommand();
  const isPhone = useIsBelow("sm");
  // Undefined as long as no value is known. The toggle is then drawn as off but disabled, so an
  // unknown setting can't be switched.
  const isOn = useLastTelnet(deviceId)?.unencryptedApi;

  function switchTo(unencryptedApi: boolean) {
    command.run({
      send: () => putTelnet({ deviceId, unencryptedApi }).unwrap(),
      success: "Changes applied successfully",
      failure: "Unable to change Telnet settings.",
      thenRead: storedTelnet(deviceId),
    });
  }

  // The warning stands in the card until it is dismissed, and from then on it is the toggle's
  // tooltip.
  return (
    <ConfigurationToggle
      link
      title="Telnet Control"
      description="Enables/Disables control API communication."
      connectionState={connectionState}
      tooltip={isDismissed && WARNING}
      anchor={isPhone ? "bottom" : "right"}
      loading={isFirstLoad(read)}
      disabled={!isReachable || command.isBusy || typeof isOn !== "boolean"}
      checked={isOn === true}
      onToggle={switchTo}
    >
      {!isDismissed && (
        <Alert role="note" severity="warning" closeText="close" onClose={() => setIsDismissed(true)}>
          {WARNING}
        </Alert>
      )}
      {isReachable && <WaitOrFailure read={read} text="The telnet setting could not be read." wait={null} />}
    </ConfigurationToggle>
  );
}
