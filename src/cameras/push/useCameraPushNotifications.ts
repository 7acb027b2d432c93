/*
 * Joins the read of a recorder's push notifications with the writes and the dialog state. Changes
 * still under way are laid over the records read, so the switches move before the recorder has
 * answered. Both a grid row's onToggle and the dialog's closeAndSave end in the same post, which
 * fills up each change from the stored list just before sending.
 */
import { useState } from "react";
import { isFirstLoad } from "~/services/isFirstLoad";
import { useCommand } from "~/ui/writes/useCommand";
import { withChanges } from "../controls/bindFields";
import {
  type CameraPushNotification,
  type PushNotificationList,
  storedPushNotifications,
  useGetOculinPushnotificationsV1Query,
  usePostOculinPushnotificationsV1Mutation,
} from "./pushNotifications.slice";

export type ExpandedPushNotification = CameraPushNotification & { onToggle(records: CameraPushNotification[]): void };

/** Both switches go out together; one that the user left alone goes as the recorder has it by now. */
function completed(change: CameraPushNotification, { pushNotifications }: PushNotificationList): CameraPushNotification {
  // A channel without a record counts as having both off.
  const { lineCrossing = false, intrusionZone = false } = pushNotifications.find(({ channelId }) => channelId === change.channelId) ?? {};
  // The change is spread last so that it wins. With { lineCrossing: false, intrusionZone: true }
  // stored, a change of { channelId: 2, lineCrossing: true } goes out with both on.
  return { lineCrossing, intrusionZone, ...change };
}

/** A recorder's push notifications, and the state of the dialog that sets one channel's. Without a `deviceId` nothing is read. */
export function useCameraPushNotifications({ deviceId }: { deviceId: string }) {
  const read = useGetOculinPushnotificationsV1Query({ deviceId }, { skip: !deviceId, refetchOnMountOrArgChange: true });
  const [post] = usePostOculinPushnotificationsV1Mutation();
  const { run, isBusy, underWay } = useCommand<CameraPushNotification[]>();
  const [current, setCurrentPushNotificationData] = useState<CameraPushNotification>();
  // Each command asks for a list of changes, hence the flattening before those for this channel
  // are picked.
  const askedOf = ({ channelId }: CameraPushNotification) => underWay.flat().filter((asked) => asked.channelId === channelId);
  const pushNotifications = (read.currentData?.pushNotifications ?? []).map((record) => withChanges(record, askedOf(record)));

  const postOculinPushNotifications = ({ pushNotifications: asked }: PushNotificationList) =>
    run({
      asked,
      // The body is built inside the callback, from the list handed to it, rather than from the
      // records this render happened to show.
      send: () =>
        storedPushNotifications(deviceId).change((fresh) =>
          post({ deviceId, pushNotifications: asked.map((change) => completed(change, fresh)) }).unwrap(),
        ),
      success: "Successfully updated",
      failure: "Unable to updated. Please try again",
    });
  const onToggle = (records: CameraPushNotification[]) => postOculinPushNotifications({ pushNotifications: records });

  /** A channel without a stored record starts with both notifications off. */
  function openDialog(channelId: number, cameraName?: string) {
    const stored = pushNotifications.find((record) => record.channelId === channelId);
    // The stored record is spread last, so its cameraName replaces the one passed in if it has
    // one.
    setCurrentPushNotificationData({ channelId, cameraName, ...stored });
  }

  return {
    read,
    data: read.currentData,
    pushNotifications,
    expandedPushNotifications: pushNotifications.map((record): ExpandedPushNotification => ({ ...record, onToggle })),
    isLoading: isFirstLoad(read),
    isLoadingPost: isBusy,
    onToggle,
    isPushNotificationModalOpen: Boolean(current),
    currentPushNotificationData: current,
    openDialog,
    closeDialog: () => setCurrentPushNotificationData(undefined),
    openDialogWithCorrectData(channelId: number, cameraName?: string) {
      // Does nothing while the list is empty, be it unread or without records.
      if (pushNotifications.length) openDialog(channelId, cameraName);
    },
    async closeAndSave(records: CameraPushNotification[]) {
      // Here current is the dialog data of the render that started the save. The comparison below
      // is by identity, so data set by a later openDialog stays open.
      await onToggle(records);
      // The dialog may have been opened for another channel meanwhile.
      setCurrentPushNotificationData((open) => (open === current ? undefined : open));
    },
  };
}
