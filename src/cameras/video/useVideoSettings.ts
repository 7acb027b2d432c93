/*
 * Joins the read of a camera's video settings with the changes still under way, so that a field
 * shows what was asked before the stored settings catch up. The asked channel shapes the query,
 * the channel in the answer decides which waiting changes are laid over the streams, and both
 * kinds of change go out through setVideoSettings.
 */
import { useState } from "react";
import { useDevice } from "~/device-page/DeviceContext";
import { ON_OPENING } from "~/services/useReadOnOpening";
import { useCommand } from "~/ui/writes/useCommand";
import { withChanges } from "../controls/bindFields";
import { type CameraModelLists, useCameraDeviceType } from "../useCameraDeviceType";
import {
  type StreamChange,
  storedVideoSettings,
  useGetOculinVideosettingsV1Query,
  usePutOculinVideosettingsV1Mutation,
} from "./videoSettings.slice";

type VideoChange = { channelId: number; streams?: StreamChange[] };

export function useVideoSettings() {
  const device = useDevice();
  const { deviceId, model = "", widgets } = device;
  const { isPtzCamera, isActiveDeterrenceCamera } = useCameraDeviceType(device);
  const settingsNode = widgets?.find(({ localPath }) => localPath === "/configure")?.widgets?.[0] as CameraModelLists | undefined;
  const isMultiChannel = Boolean(settingsNode?.fisheyeDevices?.includes(model));

  const [askedChannel, setAskedChannel] = useState(1);
  // The same query object is used for the read and for the stored record, so both must agree on
  // whether a channel is named.
  const query = isMultiChannel ? { deviceId, channelId: String(askedChannel) } : { deviceId };
  const read = useGetOculinVideosettingsV1Query(query, { ...ON_OPENING, skip: !deviceId });
  const [putVideoSettings] = usePutOculinVideosettingsV1Mutation();
  const { run, underWay } = useCommand<VideoChange>();
  const channelId = read.currentData?.channelId ?? askedChannel;

  function setVideoSettings(change: VideoChange) {
    const stored = storedVideoSettings(query);
    run({
      asked: change,
      send: () => stored.write(() => putVideoSettings({ deviceId, ...change }).unwrap()),
      success: "Setting updated",
      failure: "There was an error, please try again",
      thenRead: change.streams && stored,
    });
  }

  // Only changes for the shown channel count: one still waiting for channel 1 must not appear on
  // channel 4. A bare channel choice has no streams and falls out as an empty list.
  const waiting = underWay.flatMap((change) => (change.channelId === channelId && change.streams) || []);
  const changesOf = (id: number) => waiting.filter(({ streamId }) => streamId === id);

  return {
    read,
    channelId,
    hasChannelChoice: isMultiChannel && !isPtzCamera && !isActiveDeterrenceCamera,
    streams: (read.currentData?.streams ?? []).map((stream) => withChanges(stream, changesOf(stream.streamId))),
    chooseChannel(chosen: number) {
      setAskedChannel(chosen);
      // This call still sees the query from before the new channel was set. Without streams,
      // thenRead is undefined.
      setVideoSettings({ channelId: chosen });
    },
    changeStream: (change: StreamChange) => setVideoSettings({ channelId, streams: [change] }),
  };
}
