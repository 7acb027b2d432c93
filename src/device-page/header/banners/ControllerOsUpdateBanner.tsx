import { skipToken } from "@reduxjs/toolkit/query";
import dayjs from "dayjs";
import { useEffect } from "react";
import { getControllerUpdateStatusMessage, getControllerUpdateVersionText } from "~/automation/controller/controllerUpdateTexts";
import { useAutomationProjectStatus } from "~/automation/project/useAutomationProjectStatus";
import { useRoomAssigned } from "~/automation/rooms/useRoomAssigned";
import type { DeviceFacts, KeysteadDetails } from "~/services/devices/deviceDetails";
import { sentenceCase } from "~/services/format/capitalize";
import { serviceNow } from "~/services/serviceClock";
import { useGetAutomationControllersV1Query } from "~/services/slices/automationControllers.slice";
import { DeviceAlert, type DeviceAlertProps } from "~/ui/banners/DeviceAlert";
import { useDeviceNotifications } from "~/ui/banners/useDeviceNotifications";
import { useDeviceMatch } from "../../useDeviceMatch";
import { deviceConditions } from "../deviceConditions";

const RESULT_IS_NEWS_MS = 60_000;

type Result = DeviceAlertProps & { shownForMs: number };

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
    const result = recentResult(label, keysteadDetails);
    const id = `KTOSUPDATE_${keysteadDetails?.update?.status}_${locationId}_${deviceId}`;
    if (result) addNotification({ id, content: <ResultBanner id={id} {...result} /> });
  }, [keysteadDetails, label, locationId, deviceId, addNotification]);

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

function recentResult(label: string, details?: KeysteadDetails): Result | undefined {
  const { status, dateTime } = details?.update ?? {};
  const isRecent = dateTime && serviceNow() - Date.parse(dateTime) <= RESULT_IS_NEWS_MS;
  const update = `System update${getControllerUpdateVersionText(details)}`;

  if (isRecent && status === "COMPLETE") {
    const date = dayjs(dateTime).format("MMMM D, YYYY hh:mm A");
    const content = `${update} completed successfully on ${date} and was added to the Activities log.`;
    return { variant: "success", titleContent: `${label} Update Completed`, content, shownForMs: 10_000 };
  }
  if (isRecent && status === "FAILED") {
    const content = `${update} failed. ${getControllerUpdateStatusMessage(details)}`;
    return { variant: "danger", titleContent: `${label} Update Issue`, content, shownForMs: 30_000 };
  }
  return undefined;
}

function ResultBanner({ id, shownForMs, ...alert }: Result & { id: string }) {
  const { dismissNotification } = useDeviceNotifications();
  useEffect(() => {
    const timer = setTimeout(() => dismissNotification(id), shownForMs);
    return () => clearTimeout(timer);
  }, [id, shownForMs, dismissNotification]);
  return <DeviceAlert {...alert} />;
}
