/*
 * Puts the three LAN sections of a router on one page: DHCP servers, VLANs and reservations. A
 * single busy timer is shared by all three, so a change in one section also shows the others as
 * busy. The reservations receive isBusy but no startWait, so they follow a wait without being able
 * to begin one.
 */
import Stack from "@mui/material/Stack";
import { useDevice } from "~/device-page/DeviceContext";
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { PageBase } from "~/ui/page/PageBase";
import { useLeaveScreen } from "~/ui/routing/useLeaveScreen";
import { DhcpReservationsSection } from "./DhcpReservationsSection";
import { DhcpServerSettingsSection } from "./DhcpServerSettingsSection";
import { LanVlansSection } from "./LanVlansSection";
import { useDeviceBusyTimer } from "./useDeviceBusyTimer";

export function LanConfigurationPage() {
  const { deviceId } = useDevice();
  const { url } = useDeviceMatch();
  // The configure page of this device is the fallback for the back button.
  const { goBackOr } = useLeaveScreen();
  const { isLoading: isBusy, startWait } = useDeviceBusyTimer(deviceId);

  return (
    <PageBase
      page="lanConfiguration"
      title="LAN Configuration"
      description="Configure and manage DHCP server settings, reservations and VLANs"
      backClickHandler={() => goBackOr(`${url}/configure`)}
    >
      <Stack sx={{ gap: 6 }}>
        <DhcpServerSettingsSection deviceId={deviceId} isBusy={isBusy} startWait={startWait} />
        <LanVlansSection deviceId={deviceId} isBusy={isBusy} startWait={startWait} />
        <DhcpReservationsSection deviceId={deviceId} isBusy={isBusy} />
      </Stack>
    </PageBase>
  );
}
