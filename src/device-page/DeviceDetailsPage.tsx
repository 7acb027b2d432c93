import Stack from "@mui/material/Stack";
import { use, useEffect, useRef } from "react";
import { DeviceAlert } from "~/ui/banners/DeviceAlert";
import { DeviceNotificationsList } from "~/ui/banners/DeviceNotificationsList";
import { DeviceNotificationsProvider } from "~/ui/banners/DeviceNotificationsProvider";
import { useDeviceNotifications } from "~/ui/banners/useDeviceNotifications";
import { PageLoadingIndicator } from "~/ui/feedback/PageLoadingIndicator";
import { PageTitle } from "~/ui/page/PageTitle";
import { MergedRecordContext, useDevice } from "./DeviceContext";
import { WidgetTree } from "./tree/WidgetTree";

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
  return (
    <DeviceNotificationsProvider>
      <RefreshBanner />
      <Stack sx={{ flexGrow: 1, minWidth: 0 }}>
        <Stack useFlexGap spacing={2} sx={{ my: 2 }}>
          <DeviceNotificationsList />
          {device?.name && <PageTitle backArrow title={device.name} />}
        </Stack>
        {device ? <WidgetTree device={device} /> : <PageLoadingIndicator />}
      </Stack>
    </DeviceNotificationsProvider>
  );
}
