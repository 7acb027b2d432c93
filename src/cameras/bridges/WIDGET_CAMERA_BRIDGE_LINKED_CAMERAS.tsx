/*
 * Shows two tables for a camera bridge: the cameras in its slots and those that could be assigned
 * to one. Each table has its own read and can fail without hiding the other. Assigning starts from
 * the second table and unassigning from the first, both through the same slots hook.
 */
import Stack from "@mui/material/Stack";
import { useMemo } from "react";
import type { WidgetProps } from "~/device-page/WidgetProps";
import { isFailedRead } from "~/services/failure";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { SurveillanceAccessNotice } from "../picture/SurveillanceAccessNotice";
import { useSurveillanceAccess } from "../picture/useSurveillanceAccess";
import { LinkedCamerasDataGrid } from "../recorders/tables/LinkedCamerasDataGrid";
import { BRIDGE_SLOTS, useGetOculinbridgeLinkedcamerasV1Query, useGetOculinbridgeUnlinkedcamerasV1Query } from "./bridge.slice";
import { useBridgeSlots } from "./useBridgeSlots";

export default function CameraBridgeLinkedCamerasWidget({ deviceId, match }: WidgetProps) {
  const { isHandoffComplete } = useSurveillanceAccess();
  // The linked cameras are read again every 10 seconds while the widget is mounted; the unassigned
  // ones below have no polling.
  const linked = useGetOculinbridgeLinkedcamerasV1Query({ deviceId }, { refetchOnMountOrArgChange: true, pollingInterval: 10_000 });
  const unlinked = useGetOculinbridgeUnlinkedcamerasV1Query({ deviceId }, { refetchOnMountOrArgChange: true });
  const { assign, unassign, isAssigning, isUnassigning } = useBridgeSlots(deviceId);

  const inSlots = linked.currentData?.cameras;
  // Slots count from 0 and channels from 1, so index 2 becomes channel 3, and a camera without an
  // index gets channel 1. The memo keeps the same array between renders until the cameras change.
  const linkedCameras = useMemo(() => inSlots?.map((camera) => ({ ...camera, channelNumber: (camera.index ?? 0) + 1 })), [inSlots]);
  const unlinkedCameras = unlinked.currentData?.cameras;

  // Each table shows loading during the action started from it. The linked one otherwise does so
  // only until its first cameras arrive, so polling does not make it flicker, while the unassigned
  // one does so on each fetch.
  return (
    <Stack spacing={4} sx={{ mt: 4 }}>
      {isHandoffComplete && <SurveillanceAccessNotice />}
      {isFailedRead(linked) ? (
        <WaitOrFailure read={linked} text="The linked cameras could not be read." />
      ) : (
        <LinkedCamerasDataGrid
          title="Linked Cameras"
          cameraType="linkedCameras"
          isNVR={false}
          parameters={match.params}
          data={linkedCameras}
          availabilityData={{ numOfCameras: linkedCameras?.length ?? 0, maxNumOfCameras: BRIDGE_SLOTS.length }}
          isLoading={!linkedCameras || isUnassigning}
          isPackageDetectionEnabled={linked.currentData?.isPackageDetectionEnabled}
          changeCameraState={unassign}
        />
      )}
      {isFailedRead(unlinked) ? (
        <WaitOrFailure read={unlinked} text="The unassigned cameras could not be read." />
      ) : (
        <LinkedCamerasDataGrid
          title="Unassigned Cameras"
          cameraType="availableCameras"
          isNVR={false}
          parameters={match.params}
          data={unlinkedCameras}
          availabilityData={{ numOfCameras: unlinkedCameras?.length ?? 0 }}
          isLoading={unlinked.isFetching || isAssigning}
          changeCameraState={assign}
        />
      )}
    </Stack>
  );
}
