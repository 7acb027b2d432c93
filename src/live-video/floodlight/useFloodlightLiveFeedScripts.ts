import { useEffect } from "react";
import { getEnvironmentValue } from "~/services/environment";
import { fetchCode } from "~/services/missingFiles";

/** Plays until the returned function is called, and starts anew whenever the view's Reload is pressed. */
export function openFloodlightPlayer(macAddress: string, relayHost: string) {
  const reloadButton = document.getElementById("reloadStream");
  let close = startPlayer(macAddress, relayHost);

  function reload() {
    close();
    close = startPlayer(macAddress, relayHost);
  }

  reloadButton?.addEventListener("click", reload);
  return () => {
    reloadButton?.removeEventListener("click", reload);
    close();
  };
}

/** Fetches the player's code and starts it. The returned function ends it, also while the code is on its way. */
function startPlayer(macAddress: string, relayHost: string) {
  let isClosed = false;
  let cleanUp: (() => void) | undefined;
  fetchCode(() => import("./initiatingPlayer"))
    .then(({ loadRequiredScriptsForStream }) => {
      if (!isClosed) cleanUp = loadRequiredScriptsForStream(macAddress, relayHost);
    })
    .catch(() => {
      const status = document.getElementById("statusCanvas");
      const reloadButton = document.getElementById("reloadStream");
      if (isClosed || !status || !reloadButton) return;
      status.textContent = "Camera Error";
      reloadButton.style.display = "block";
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
