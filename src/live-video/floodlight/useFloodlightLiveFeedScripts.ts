import { useEffect } from "react";
import { getEnvironmentValue } from "~/services/environment";

/** Fetches the player's code and starts it. The returned function ends it, also while the code is on its way. */
export function openFloodlightPlayer(macAddress: string, relayHost: string) {
  let isClosed = false;
  let cleanUp: (() => void) | undefined;
  import("./initiatingPlayer")
    .then(({ loadRequiredScriptsForStream }) => {
      if (!isClosed) cleanUp = loadRequiredScriptsForStream(macAddress, relayHost);
    })
    .catch(() => {
      const status = document.getElementById("statusCanvas");
      if (status && !isClosed) status.textContent = "Camera Error";
    });
  return () => {
    isClosed = true;
    cleanUp?.();
  };
}

/** Plays the camera on the screen's `FloodlightLiveView`, which must be there by the time all three arguments hold. */
export function useFloodlightLiveFeedScripts(isFloodlightCamera: boolean, isLiveFeedOn: boolean, macAddress: string | undefined) {
  useEffect(() => {
    if (!isFloodlightCamera || !isLiveFeedOn || !macAddress) return;
    return openFloodlightPlayer(macAddress, getEnvironmentValue("FLOODLIGHT_LIVE_FEED_URL"));
  }, [isFloodlightCamera, isLiveFeedOn, macAddress]);
}
