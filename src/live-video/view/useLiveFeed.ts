import { skipToken } from "@reduxjs/toolkit/query";
import { use, useEffect, useEffectEvent, useState } from "react";
import { LocationContext } from "~/locations/LocationContext";
import { cameraRelayAddress } from "~/services/connection";
import { useGetOculinPortconfigV1Query } from "~/services/slices/cameraPorts.slice";
import { useGetDevicesDetailsV1Query } from "~/services/slices/devices.slice";
import { LocalStorageKey } from "~/services/storage/LocalStorageKey";
import { CameraStreamPlayer } from "../player/CameraStreamPlayer";
import { RelayUrl } from "../player/RelayEnvelope";

export type LiveFeedOptions = {
  deviceId?: string;
  /** The live stream; else the view shows `image`. */
  showLivefeed?: boolean;
  streamIndex?: number;
  /** For a view beside another of the same camera, whose sound would be heard twice. */
  isSilent?: boolean;
  /** The host behind the device, for the relay. */
  ip?: string;
  /** The relay's encoding. */
  type?: string;
  /** Gets the player once its stream has started, and null when that player has ended. */
  playerRef?: (player: CameraStreamPlayer | null) => void;
};

/** The relay takes anything else for the name of another target. */
export const isMacAddress = (text: string) => /^[\da-f]{2}([:.-]?[\da-f]{2}){5}$/i.test(text);

/** The camera's address at the relay, once all its parts are known. */
function useCameraRelayUrl({ deviceId, ip = "127.0.0.1", type = "plain" }: LiveFeedOptions) {
  const camera = deviceId ? { deviceId } : skipToken;
  // The record is polled, and changes with every answer.
  const { macAddress, hasFailed, refetch } = useGetDevicesDetailsV1Query(camera, {
    selectFromResult: ({ currentData, error }) => ({ macAddress: currentData?.macAddress, hasFailed: Boolean(error) }),
  });
  const ports = useGetOculinPortconfigV1Query(camera);
  const wsPort = ports.currentData?.wsPort;

  function readAgain() {
    refetch();
    ports.refetch();
  }

  if (macAddress && !isMacAddress(macAddress)) return { hasFailed: true, readAgain };
  const isKnown = macAddress && wsPort && localStorage.getItem(LocalStorageKey.accessToken);
  return {
    url: isKnown ? cameraRelayAddress([macAddress, ip, wsPort, type]) : undefined,
    // A lost poll says nothing about the running picture.
    hasFailed: !isKnown && (hasFailed || Boolean(ports.error)),
    readAgain,
  };
}

/** Plays the camera on the canvas for as long as it may, and answers what to say over the picture. */
export function useLiveFeed(canvas: HTMLCanvasElement | null, options: LiveFeedOptions) {
  const { showLivefeed, streamIndex = 1, isSilent, playerRef } = options;
  const canGrabSnapshots = use(LocationContext).locationData?.canGrabSnapshots;
  const { url, hasFailed, readAgain } = useCameraRelayUrl(options);
  const [status, setStatus] = useState<"connecting" | "playing" | "unsupported" | "lost">("connecting");
  const [attempt, setAttempt] = useState(0);
  const handOver = useEffectEvent((player: CameraStreamPlayer | null) => playerRef?.(player));

  // biome-ignore lint/correctness/useExhaustiveDependencies: each `attempt` is a new player
  useEffect(() => {
    if (!canvas || !url || canGrabSnapshots !== true) return;
    if (!("Worker" in globalThis)) return setStatus("unsupported");

    let isHandedOver = false;
    const player = new CameraStreamPlayer({
      requestData: { url, binaryType: "arraybuffer", isNeedHeatBeat: true },
      canvas,
      videoType: 1,
      isSilent,
      onload: () => player.play(),
      onopen() {
        player.sendRequest({ url: RelayUrl.streamStart, data: { streamIndex } });
        player.clearPacketList();
        setStatus("playing");
        isHandedOver = true;
        handOver(player);
      },
      onunsupported: () => setStatus("unsupported"),
      onlost() {
        // Else a login that was answered just before would still be reported as a running stream.
        player.terminate();
        setStatus("lost");
      },
    });
    return () => {
      player.terminate();
      if (isHandedOver) handOver(null);
    };
  }, [canvas, url, canGrabSnapshots, streamIndex, isSilent, attempt]);

  const isBroken = hasFailed || status === "lost";
  const canRetry = showLivefeed && (isBroken || status === "unsupported");

  function retry() {
    readAgain();
    if (status !== "lost" && status !== "unsupported") return;
    setStatus("connecting");
    setAttempt(attempt + 1);
  }

  function currentMessage() {
    if (showLivefeed && isBroken) return "Camera Error";
    if (canGrabSnapshots === false) return "Permission Denied, contact your Velmora Administrator";
    return showLivefeed && status === "unsupported" ? "This browser cannot play this camera's video" : "";
  }

  const message = currentMessage();
  return { loading: Boolean(showLivefeed) && status === "connecting" && !message, message, retry: canRetry ? retry : undefined };
}
