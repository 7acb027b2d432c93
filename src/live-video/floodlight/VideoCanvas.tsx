import { useEffect } from "react";
import { FloodlightLiveView } from "./FloodlightLiveView";
import { openFloodlightPlayer } from "./useFloodlightLiveFeedScripts";

/**
 * For development: the player and its markup, without a camera.
 * @unlinked No route leads here.
 */
export function VideoCanvas() {
  useEffect(() => openFloodlightPlayer("", ""), []);
  return <FloodlightLiveView width="640" height="480" />;
}
