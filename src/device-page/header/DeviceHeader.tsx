/*
 * Lays out the top of a device's page: banners first, then the name with the health and PoE lines
 * on the left and the actions on the right. It reads the device record and hands it down, and it
 * owns the state its children share, whether the name is being edited. The actions switch that on
 * through onEditName, and the title switches it off through onDiscard. While the record loads, a
 * loading indicator stands in for the whole header.
 */
import Box from "@mui/material/Box";
import Stack from "@mui/material/Stack";
import type { SxProps, Theme } from "@mui/material/styles";
import { useState } from "react";
import { useAutomationProjectStatus } from "~/automation/project/useAutomationProjectStatus";
import { isSolvaneDisplay, useSolvaneAuthorizationStatus } from "~/av/displays/displayAuthorization";
import { DeviceNotificationsList } from "~/ui/banners/DeviceNotificationsList";
import { PageLoadingIndicator } from "~/ui/feedback/PageLoadingIndicator";
import { useDeviceRecord } from "../record/useDeviceRecord";
import { useDeviceMatch } from "../useDeviceMatch";
import { DeviceHeaderActions } from "./actions/DeviceHeaderActions";
import { ControllerOsUpdateBanner } from "./banners/ControllerOsUpdateBanner";
import { DeviceStatusBanners } from "./banners/DeviceStatusBanners";
import { DeviceHealthStatus } from "./DeviceHealthStatus";
import { DeviceNameTitle } from "./DeviceNameTitle";
import { PoeLine } from "./PoeLine";

type Props = {
  deviceId: string;
  /** Opens with the name being edited. It counts only when the header mounts. */
  doEditName?: boolean;
  sx?: SxProps<Theme>;
};

export function DeviceHeader({ deviceId, doEditName = false, sx }: Props) {
  // doEditName only seeds this state, so a later change of the prop neither opens nor closes the
  // field.
  const [isEditing, setIsEditing] = useState(doEditName);
  const { data: device, isLoading } = useDeviceRecord(deviceId);
  const { isProjectLocked } = useAutomationProjectStatus(useDeviceMatch().params);
  // The flag is true for a device that is no such display. Below, only an answer of exactly false
  // counts as needing authentication, so a pending one raises no warning.
  const authorization = useSolvaneAuthorizationStatus(deviceId, !isSolvaneDisplay(device));

  function endEditing() {
    // A call while nothing is edited must not pull the focus to the menu button.
    if (!isEditing) return;
    setIsEditing(false);
    // The field that holds the focus is about to go.
    document.getElementById("device-menu-button")?.focus();
  }

  // Stays below the hooks, which React needs in the same order on each render, and above the first
  // read of the device's fields.
  if (isLoading) return <PageLoadingIndicator />;
  return (
    <Box sx={sx}>
      <DeviceNotificationsList />
      <DeviceStatusBanners deviceId={deviceId} device={device} />
      {!isProjectLocked && device.updateType === "KT_OS" && <ControllerOsUpdateBanner deviceId={deviceId} device={device} />}
      <Stack direction="row" sx={{ justifyContent: "space-between", alignItems: "flex-start", gap: 2 }}>
        <Box sx={{ minWidth: 0 }}>
          <DeviceNameTitle deviceId={deviceId} deviceName={device.name} isEditing={isEditing} onDiscard={endEditing} />
          {/* In line with the name, past the back arrow; while it is edited, below the field's message. */}
          <Box sx={{ ml: "44px", mt: isEditing ? 4 : 0 }}>
            <DeviceHealthStatus
              deviceId={deviceId}
              deviceType={device.type}
              connectionState={device.connectionState}
              poe={device.poe}
              doesSolvaneNeedAuthentication={authorization.data === false}
            />
            {device.poe && <PoeLine poe={device.poe} />}
          </Box>
        </Box>
        <DeviceHeaderActions deviceDetails={device} onEditName={() => setIsEditing(true)} />
      </Stack>
    </Box>
  );
}
