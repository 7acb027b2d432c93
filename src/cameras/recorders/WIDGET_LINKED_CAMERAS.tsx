/*
 * Shows the cameras linked to a recorder, as a channel grid or as the older tables depending on a
 * flag. It waits for the flags before reading, polls for as long as pollUntilPlaced gives an
 * interval, and reads again when the cached channel list changes. Each new answer also sets off
 * requests for activation users and snackbars. A firmware banner, an access notice or a progress
 * bar can take the place of the cameras.
 */
import Box from "@mui/material/Box";
import LinearProgress from "@mui/material/LinearProgress";
import { useEffect, useEffectEvent, useRef } from "react";
import R70Banner from "~/device-page/firmware/WIDGET_R70_BANNER";
import type { WidgetProps } from "~/device-page/WidgetProps";
import { isFailedRead } from "~/services/failure";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { recorderChannelsApi } from "~/services/slices/recorderChannels.slice";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { useReadFailureMessage } from "~/ui/snackbar/useReadFailureMessage";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { SurveillanceAccessNotice } from "../picture/SurveillanceAccessNotice";
import { useSurveillanceAccess } from "../picture/useSurveillanceAccess";
import { needsR70FirmwareUpdate, postCameraActivationUsers } from "../r70Firmware";
import { RecorderChannelsGrid } from "./grid/RecorderChannelsGrid";
import { type LinkedCameraData, needsActivationUsers } from "./linkedCamera";
import { pollUntilPlaced, useGetLinkedCameraDataQuery } from "./linkedCameras.slice";
import { RecorderCameraTables } from "./older/RecorderCameraTables";

export default function LinkedCamerasWidget(props: WidgetProps) {
  const { deviceId, deviceDetails, match } = props;
  const { locationId } = match.params;
  const [isNewerParser] = useSplitTreatment(FeatureFlag.uiDetailsParsingV2);
  const [hasChannelGrid] = useSplitTreatment(FeatureFlag.nvrEditChannel);
  const [fisheyeFeature, areFlagsReady] = useSplitTreatment(FeatureFlag.fisheyeUI);
  const { isAccessKnown, isHandoffComplete } = useSurveillanceAccess();

  // With the grid, this is its read too.
  const argument = hasChannelGrid ? { deviceId } : { deviceId, fisheyeFeature };
  // Skipped until the flags are known, because fisheyeFeature is part of the argument and a later
  // change of it would start a second read.
  const read = useGetLinkedCameraDataQuery(argument, { skip: !areFlagsReady });
  const pollingInterval = pollUntilPlaced(read.currentData);
  // The interval depends on the answer of the read above, so polling is a second subscription to
  // the same cache entry. It is skipped once there is no interval.
  useGetLinkedCameraDataQuery(argument, { skip: !pollingInterval, pollingInterval });
  // Refetching a query that was never started throws in RTK Query, hence the check of the flags.
  useChannelChanges(deviceId, () => areFlagsReady && read.refetch());
  useReadFailureMessage(read, "Unable to retrieve camera data");
  useAnswerEffects(read.currentData, locationId);

  // The order of these returns matters: an R70 with old firmware gets the banner whatever the
  // state of access or flags.
  if (isNewerParser && needsR70FirmwareUpdate(deviceDetails)) return <R70Banner {...props} />;
  if (isHandoffComplete) return <SurveillanceAccessNotice />;
  // Access is waited for only when the route has a location.
  if (!areFlagsReady || (locationId && !isAccessKnown)) return <LinearProgress aria-label="Loading" sx={{ mt: 4 }} />;
  if (hasChannelGrid) {
    return (
      <Box sx={{ mt: 4 }}>
        <RecorderChannelsGrid deviceId={deviceId} />
      </Box>
    );
  }
  if (isFailedRead(read)) return <WaitOrFailure read={read} text="The recorder's cameras could not be read." />;
  // Reads made while polling are not reported as reading, so the tables do not show themselves as
  // loading at every round.
  return <RecorderCameraTables data={read.currentData} isReading={read.isFetching && !pollingInterval} parameters={match.params} />;
}

/** The channel cards on the same page are polled. When they see a camera come or go, the lists must not say otherwise. */
function useChannelChanges(deviceId: string, onChange: () => void) {
  // useQueryState only looks at the cache: it neither starts a read nor keeps the entry alive.
  const { currentData: channels } = recorderChannelsApi.endpoints.getRecorderChannels.useQueryState({ deviceId });
  const seen = useRef(channels);
  const report = useEffectEvent(onChange);

  useEffect(() => {
    // The first list to arrive is not a change, as nothing was seen before it. After that, a new
    // reference counts as one.
    if (seen.current && channels !== seen.current) report();
    seen.current = channels;
  }, [channels]);
}

/** Once for each changed answer: prepares the cameras that could be added, and passes on the service's notices. */
function useAnswerEffects(answer: LinkedCameraData | undefined, locationId?: string) {
  const { enqueueSuccessSnackbar } = useSnackbar({ autoHideDuration: 10_000, preventDuplicate: false });
  const handled = useRef<LinkedCameraData>(undefined);

  const handle = useEffectEvent(({ availableCameras, autoclaimedDevices }: LinkedCameraData) => {
    for (const { deviceId } of availableCameras.filter(needsActivationUsers)) {
      // Sent without waiting, and a failure is swallowed, so one camera's refusal holds up neither
      // the others nor the notices.
      if (deviceId) postCameraActivationUsers(deviceId, locationId).catch(() => {});
    }
    for (const notice of autoclaimedDevices) enqueueSuccessSnackbar(notice);
  });

  useEffect(() => {
    // Compared by identity, so an effect that runs again with the same answer does not repeat the
    // requests and notices.
    if (answer && answer !== handled.current) handle(answer);
    handled.current = answer;
  }, [answer]);
}
