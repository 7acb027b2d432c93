/*
 * Offers the device's actions: a row of icons on wide screens, and the menu at every width. Each
 * action's handler and the rule for showing it come from a hook that the menu's phone items use
 * too, so both places follow the same rules. Just one of the two sets is mounted at a time, as
 * both follow the same breakpoint.
 */
import LanguageIcon from "@mui/icons-material/Language";
import NotificationsIcon from "@mui/icons-material/Notifications";
import NotificationsOffIcon from "@mui/icons-material/NotificationsOff";
import RestartAltIcon from "@mui/icons-material/RestartAlt";
import SystemUpdateAltIcon from "@mui/icons-material/SystemUpdateAlt";
import IconButton from "@mui/material/IconButton";
import Stack from "@mui/material/Stack";
import { Link } from "react-router";
import { useIsBelowMd } from "~/ui/theme/useIsBelowMd";
import { useDeviceMatch } from "../../useDeviceMatch";
import { deviceConditions } from "../deviceConditions";
import { useRebootDevice } from "../reboot/useRebootDevice";
import { type DeviceActionProps, DeviceMenu } from "./DeviceMenu";
import { useDeviceNotificationsToggle } from "./useDeviceNotificationsToggle";
import { useDeviceWebConnect } from "./useDeviceWebConnect";

/** On narrow screens the icons become the first items of the menu. */
export function DeviceHeaderActions(props: DeviceActionProps) {
  const [isMobile] = useIsBelowMd();
  return (
    <Stack direction="row" sx={{ gap: 1, flexShrink: 0 }}>
      {!isMobile && <ActionIcons {...props} />}
      <DeviceMenu {...props} />
    </Stack>
  );
}

/**
 * Being a component of its own keeps these hooks from running on a phone, where PhoneItems calls
 * them instead.
 */
function ActionIcons({ deviceDetails: device, onEditName }: DeviceActionProps) {
  const { url, params } = useDeviceMatch();
  // The toggle needs onEditName because an unnamed device is sent to the name field before its
  // notifications can be switched on.
  const { isShowNotificationsBell, handleToggleNotifications } = useDeviceNotificationsToggle({ ...device, onEditName });
  const { showConnectAction, handleConnectDevice } = useDeviceWebConnect(device);
  const { showRebootAction, handleRebootDevice } = useRebootDevice(device);
  const { isDisconnected, isLimited, isUpdateOnOffer } = deviceConditions(device);
  // The update link needs a location in the route, so a device in the inventory gets a disabled
  // icon even when an update is on offer. A limited device gets the same.
  const isUpdateEnabled = Boolean(params.locationId) && isUpdateOnOffer && !isLimited;
  // Turns a missing value into false, so that aria-pressed is always written out and the bell
  // reads as off.
  const isNotifying = Boolean(device.hasNotificationsEnabled);
  // Concerns the colour alone: unlike Update, the Connect and Reboot buttons take no disabled prop
  // and still call their handlers.
  const colorIfConnected = isDisconnected ? "disabled" : "primary";

  return (
    <>
      {device.hasFirmwareUpdate && !device.isVirtualDevice && (
        <IconButton
          component={Link}
          to={`${url}/update-firmware`}
          title="Update"
          aria-label="navigate update firmware"
          disabled={!isUpdateEnabled}
        >
          <SystemUpdateAltIcon color={isUpdateEnabled ? "primary" : "disabled"} />
        </IconButton>
      )}
      {isShowNotificationsBell && (
        <IconButton
          title={isNotifying ? "Notifications On" : "Notifications Off"}
          aria-label="toggle notifications"
          aria-pressed={isNotifying}
          onClick={handleToggleNotifications}
        >
          {isNotifying ? <NotificationsIcon color="primary" /> : <NotificationsOffIcon color="disabled" />}
        </IconButton>
      )}
      {showConnectAction && (
        <IconButton title="Connect" aria-label="navigate web connect" onClick={handleConnectDevice}>
          <LanguageIcon color={colorIfConnected} />
        </IconButton>
      )}
      {showRebootAction && (
        <IconButton title="Reboot" aria-label="reboot device" onClick={handleRebootDevice}>
          <RestartAltIcon color={colorIfConnected} />
        </IconButton>
      )}
    </>
  );
}
