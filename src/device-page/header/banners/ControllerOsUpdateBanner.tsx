/*
 * Renders the offer of a controller's system update and separately announces the result of an
 * update that ended a moment ago. The offer is the component's own output, computed from the
 * device, the automation account and the room assignment. The result leaves by another path: an
 * effect hands a ready-made banner to the device notifications, so it can be shown even when the
 * offer renders nothing. That banner holds the id it was added under and takes itself away by that
 * id when its time is up.
 */
import { skipToken } from "@reduxjs/toolkit/query";
import { useEffect } from "react";
import { getControllerUpdateStatusMessage, getControllerUpdateVersionText } from "~/automation/controller/controllerUpdateTexts";
import { useAutomationProjectStatus } from "~/automation/project/useAutomationProjectStatus";
import { useRoomAssigned } from "~/automation/rooms/useRoomAssigned";
import { useSiteZone } from "~/locations/useSiteZone";
import type { DeviceFacts, KeysteadDetails } from "~/services/devices/deviceDetails";
import { sentenceCase } from "~/services/format/capitalize";
import { formatServiceTime } from "~/services/format/formatServiceTime";
import { serviceNow } from "~/services/serviceClock";
import { useGetAutomationControllersV1Query } from "~/services/slices/automationControllers.slice";
import { DeviceAlert } from "~/ui/banners/DeviceAlert";
import { useDeviceNotifications } from "~/ui/banners/useDeviceNotifications";
import { useDeviceMatch } from "../../useDeviceMatch";
import { deviceConditions } from "../deviceConditions";

/**
 * Applies to the age of the result when the effect runs: 30,000 ms still counts, 61,000 ms does
 * not. How long the banner then stays is decided by the timer in ResultBanner.
 */
const RESULT_IS_NEWS_MS = 60_000;

/** The offer of a controller's system update, and for a moment the result of one that has just ended. */
export function ControllerOsUpdateBanner({ deviceId, device }: { deviceId: string; device: DeviceFacts }) {
  const { keysteadDetails, type } = device;
  const { url, params } = useDeviceMatch();
  const { locationId } = params;
  const { automationAccountResponse, isOSUpdateInProgress } = useAutomationProjectStatus({ locationId });
  const { currentData: controllers } = useGetAutomationControllersV1Query(locationId ? { locationId } : skipToken);
  const { hasRoomAssigned } = useRoomAssigned(locationId, controllers?.items.find((item) => item.deviceId === deviceId)?.roomId);
  const { addNotification } = useDeviceNotifications();
  const label = type ? sentenceCase(type) : "Keystead";

  useEffect(() => {
    if (!keysteadDetails || !isNews(keysteadDetails)) return;
    // Status, site and device make up the id, so a rerun of the effect for the same result repeats
    // the same id, while a failure followed by a success gets a second one.
    const id = `KTOSUPDATE_${keysteadDetails.update?.status}_${locationId}_${deviceId}`;
    addNotification({ id, content: <ResultBanner id={id} label={label} details={keysteadDetails} /> });
  }, [keysteadDetails, label, locationId, deviceId, addNotification]);

  // Until the account has been read this is undefined, which counts as not set up, so the offer
  // does not flash up during loading.
  const isSetUp = automationAccountResponse?.account?.hasRegisteredController && hasRoomAssigned;
  if (!isSetUp || isOSUpdateInProgress || !deviceConditions(device).isUpdateOnOffer) return null;
  return (
    <DeviceAlert
      titleContent={`${label} Update`}
      content={`A ${label} system update is available. Update to get the latest performance, stability, and feature improvements.`}
      actionText="Update"
      actionId="ktUpdateStartButton"
      linkTo={`${url}/update-firmware`}
    />
  );
}

function isNews({ update }: KeysteadDetails) {
  // The age is measured with the service's clock, because the date was set there. With a browser
  // ten minutes ahead, a result 30 s old would otherwise seem 630 s old and never be announced. A
  // missing or unreadable date is no news either, as a comparison with NaN is false.
  const isRecent = update?.dateTime && serviceNow() - Date.parse(update.dateTime) <= RESULT_IS_NEWS_MS;
  return isRecent && (update.status === "COMPLETE" || update.status === "FAILED");
}

function ResultBanner({ id, label, details }: { id: string; label: string; details: KeysteadDetails }) {
  const siteZone = useSiteZone();
  const { dismissNotification } = useDeviceNotifications();
  const hasFailed = details.update?.status === "FAILED";
  useEffect(() => {
    // Counts from the moment the banner appears, not from the end of the update. A failure stays
    // three times as long as a success.
    const timer = setTimeout(() => dismissNotification(id), hasFailed ? 30_000 : 10_000);
    return () => clearTimeout(timer);
  }, [id, hasFailed, dismissNotification]);

  const update = `System update${getControllerUpdateVersionText(details)}`;
  if (hasFailed) {
    const content = `${update} failed. ${getControllerUpdateStatusMessage(details)}`;
    return <DeviceAlert variant="danger" titleContent={`${label} Update Issue`} content={content} />;
  }
  const date = formatServiceTime(details.update?.dateTime, "MMMM D, YYYY hh:mm A", siteZone);
  const content = `${update} completed successfully on ${date} and was added to the Activities log.`;
  return <DeviceAlert variant="success" titleContent={`${label} Update Completed`} content={content} />;
}
