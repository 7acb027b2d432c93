/*
 * Shows a recorder's push notification settings as a grid with two switches for each channel,
 * behind a feature flag. The outer component waits for the flag and either mounts the grid or
 * leaves the page, so nothing is read while the feature is not offered. A switch passes its change
 * to the row's onToggle, and its new position comes back through the rows; the grid keeps no state
 * of its own.
 */
import Switch from "@mui/material/Switch";
import { useEffect, useEffectEvent, useRef } from "react";
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { isFailedRead } from "~/services/failure";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import type { GridColumn } from "~/ui/grid/GridColumn";
import { ResponsiveDataGrid } from "~/ui/grid/ResponsiveDataGrid";
import { PageBase } from "~/ui/page/PageBase";
import { useLeaveScreen } from "~/ui/routing/useLeaveScreen";
import { type ExpandedPushNotification, useCameraPushNotifications } from "./useCameraPushNotifications";

/**
 * The field name serves both to read the row and to build the change: line crossing switched on
 * for channel 2 sends [{ channelId: 2, lineCrossing: true }], without the other switch.
 */
function switchColumn(field: "lineCrossing" | "intrusionZone", headerName: string): GridColumn<ExpandedPushNotification> {
  return {
    field,
    headerName,
    width: 140,
    isImportant: true,
    renderCell({ row, tabIndex }) {
      const { channelId } = row;
      // Boolean turns a missing value into off, which also keeps the Switch controlled from its
      // first render.
      return (
        <Switch
          checked={Boolean(row[field])}
          slotProps={{ input: { tabIndex, "aria-label": `${headerName}, channel ${channelId}` } }}
          onChange={(_event, isOn) => row.onToggle([{ channelId, [field]: isOn }])}
        />
      );
    },
  };
}

const columns: GridColumn<ExpandedPushNotification>[] = [
  { field: "channelId", headerName: "Channel", width: 100, isKey: true, isImportant: true },
  { field: "cameraName", headerName: "Camera Name", flex: 1, minWidth: 140, isTitle: true },
  switchColumn("lineCrossing", "Line Crossing"),
  switchColumn("intrusionZone", "Intrusion Zone"),
];

const channelOf = ({ channelId }: ExpandedPushNotification) => channelId;

export function PushNotificationsPage() {
  const { url, params } = useDeviceMatch();
  const [isOffered, areFlagsReady] = useSplitTreatment(FeatureFlag.oculinNvrPushNotifications);
  const { goBackOr } = useLeaveScreen();

  // Remembers that leaving has been asked for, so an effect that runs again cannot navigate a
  // second time.
  const hasLeft = useRef(false);
  // As an effect event it sees the current url without making the effect depend on it.
  const leave = useEffectEvent(() => goBackOr(url));
  useEffect(() => {
    // Until the flags are ready, a false isOffered is no reason to leave.
    if (!areFlagsReady || isOffered || hasLeft.current) return;
    hasLeft.current = true;
    leave();
  }, [areFlagsReady, isOffered]);

  return isOffered && <PushNotifications deviceId={params.deviceId} />;
}

function PushNotifications({ deviceId }: { deviceId: string }) {
  const { read, expandedPushNotifications, isLoading } = useCameraPushNotifications({ deviceId });
  return (
    <PageBase
      page="push-notifications"
      title="Push Notifications"
      description="The push notification settings below are supported only on Oculin r70 and newer cameras. They are not backward compatible with r60 models or third-party cameras."
    >
      {isFailedRead(read) ? (
        <WaitOrFailure read={read} text="The push notification settings could not be read." />
      ) : (
        <ResponsiveDataGrid
          id="camera-push-notifications"
          label="Push Notifications"
          sx={{ width: { md: "50%" }, minWidth: { md: 540 } }}
          noMobileMenu
          columns={columns}
          rows={expandedPushNotifications}
          getRowId={channelOf}
          loading={isLoading}
        />
      )}
    </PageBase>
  );
}
