import Stack from "@mui/material/Stack";
import { use, useEffect, useRef } from "react";
import { useLocation } from "react-router";
import { AutomationControllerBanner } from "~/automation/controller/AutomationControllerBanner";
import { useDealerVerification } from "~/automation/partner-link/useDealerVerification";
import { DeviceAlert } from "~/ui/banners/DeviceAlert";
import { DeviceNotificationsProvider } from "~/ui/banners/DeviceNotificationsProvider";
import { useDeviceNotifications } from "~/ui/banners/useDeviceNotifications";
import { PageLoadingIndicator } from "~/ui/feedback/PageLoadingIndicator";
import { MergedRecordContext, useDevice } from "./DeviceContext";
import { DeviceHeader } from "./header/DeviceHeader";
import { useDeviceRecord } from "./record/useDeviceRecord";
import { WidgetTree } from "./tree/WidgetTree";
import { useDeviceMatch } from "./useDeviceMatch";

function RefreshBanner() {
  const { deviceId, isBeingScanned } = useDevice();
  const { addNotification, dismissNotification } = useDeviceNotifications();
  const refreshCycle = useRef(0);

  useEffect(() => {
    if (!isBeingScanned) return;
    const id = `REFRESH_IN_PROGRESS_${deviceId}_${refreshCycle.current++}`;
    const content = (
      <DeviceAlert
        variant="progress"
        titleContent="Device Information Refresh in Progress"
        content="The Velmora Pro device is gathering information for this device, please wait."
      />
    );
    addNotification({ id, content });
    return () => dismissNotification(id);
  }, [deviceId, isBeingScanned, addNotification, dismissNotification]);

  return null;
}

export function DeviceDetailsPage() {
  const device = use(MergedRecordContext);
  const { deviceId } = useDeviceMatch().params;
  // The header needs only the record. The tabs also wait for reads that go to the device itself, which may take long to fail.
  const { isLoading: isHeaderLoading } = useDeviceRecord(deviceId);
  const { state } = useLocation();
  const { dealerNotVerified, isLoadingDealerMapping } = useDealerVerification();
  return (
    <DeviceNotificationsProvider>
      <RefreshBanner />
      <Stack sx={{ flexGrow: 1, minWidth: 0 }}>
        <Stack sx={{ my: 2 }}>
          {!dealerNotVerified && <AutomationControllerBanner isParentLoading={isLoadingDealerMapping} />}
          <DeviceHeader deviceId={deviceId} doEditName={Boolean(state?.doEditName)} />
        </Stack>
        {device ? <WidgetTree device={device} /> : !isHeaderLoading && <PageLoadingIndicator />}
      </Stack>
    </DeviceNotificationsProvider>
  );
}
