/*
 * Connects a viewer to the canvas with the id `videoPreview` and gives it the stream's address.
 * When the viewer reports that it is ready, `startStream` checks the MAC address and starts it
 * with the default stream settings; the other callback switches to the live view. A page that uses
 * the loader gets back a function that stops and destroys the viewer.
 */
import { getEnvironmentValue } from "~/services/environment";
import { LocalStorageKey } from "~/services/storage/LocalStorageKey";
import { isMacAddress } from "../view/useLiveFeed";
import { Viewer } from "./viewer/Viewer";

/** Builds a viewer on the page's canvas, which starts the camera's stream as soon as its decoder is ready. */
export function initPlayer(macAddress: string, streamIp: string, width = 640, height = 480) {
  const session = localStorage.getItem(LocalStorageKey.accessToken);
  const viewer = new Viewer({
    liveCanvasID: "videoPreview",
    view: { width, height },
    // Both callbacks read `viewer`, so the constructor must not call them before it returns; the
    // constant would not be set yet.
    onReadyState: () => startStream(macAddress),
    onGetImageState: () => viewer.ShowLive(),
  });

  function startStream(
    mac: string,
    {
      index = 0,
      ip = streamIp,
      rtspport = 554,
      user = getEnvironmentValue("FLOODLIGHT_STREAM_USER"),
      pwd = getEnvironmentValue("FLOODLIGHT_STREAM_PASSWORD"),
      path = "spe",
      resolution = "704x480",
      webPort = 443,
      codec = "H264",
      url = "/ws_server?x-kt-skybolt=",
      host = "127.0.0.1,80",
      encoding = "plain",
    } = {},
  ) {
    // The path below separates its fields by commas, so the value must be exactly one address.
    if (!isMacAddress(mac)) return viewer.ShowFailure("Camera Error");
    const [srcWidth, srcHeight] = resolution.split("x").map(Number);
    viewer.Start({
      codec,
      src: { width: srcWidth, height: srcHeight },
      webIP: ip,
      webPort,
      webPath: `${url}${mac},${host},${encoding}`,
      user,
      password: pwd,
      rtspPort: rtspport,
      rtspPath: path,
      index,
      session,
    });
  }

  return viewer;
}

/** Starts the player, where the page has its canvas, and returns the way to end it for good. */
export function loadRequiredScriptsForStream(macAddress: string, relayHost: string) {
  if (!document.getElementById("videoPreview")) return () => {};
  const playerInstance = initPlayer(macAddress, relayHost);
  return () => {
    try {
      playerInstance.Stop();
    } catch (error) {
      console.warn("Error stopping player:", error);
    }
    // Outside the `try`, so the viewer is destroyed even when stopping fails.
    playerInstance.destroy();
  };
}
