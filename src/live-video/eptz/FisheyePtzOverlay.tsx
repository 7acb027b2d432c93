/*
 * Turns the window positions that the player reports into numbered badges on the fisheye picture.
 * A subscription feeds the latest report for each window into state, and rendering scales it to
 * the tile. Instances on other streams subscribe too but draw nothing.
 */
import { useEffect, useState } from "react";
import type { CameraStreamPlayer } from "../player/CameraStreamPlayer";
import { RelayUrl, type WindowPosition } from "../player/RelayEnvelope";
import type { Dimensions } from "../view/useContainerDimensions";
import { FISHEYE_STREAM, PTZ_WINDOWS, windowOfStream } from "./fisheyeStreams";
import { WindowBadge } from "./StreamIdentifier";

type Props = { streamIndex: number; player: CameraStreamPlayer | null; dimensions: Dimensions; focusedStream?: number };

/** Marks on the fisheye picture where each window looks. */
export function FisheyePtzOverlay({ streamIndex, player, dimensions, focusedStream }: Props) {
  const [positions, setPositions] = useState<Record<number, WindowPosition | undefined>>({});

  useEffect(() => {
    function moveMarker(position?: WindowPosition) {
      // A report without two finite numbers is dropped, so the window's last marker stays where it
      // was.
      const isPlaced = position && Number.isFinite(position.posX) && Number.isFinite(position.posY);
      if (isPlaced) setPositions((last) => ({ ...last, [position.ptzId]: position }));
    }
    player?.subscribe(RelayUrl.windowPosition, moveMarker);
    return () => player?.unsubscribe(RelayUrl.windowPosition, moveMarker);
  }, [player]);

  if (streamIndex !== FISHEYE_STREAM) return null;
  return PTZ_WINDOWS.map((ptzId) => {
    const position = positions[ptzId];
    if (!position) return null;
    const isFocused = ptzId === windowOfStream(focusedStream);
    // Positions count in ten-thousandths of the picture: a `posX` of 2500 on a tile 640 wide gives
    // 160 pixels. The shift by half its own size centres the badge on that point.
    const style = {
      left: (position.posX / 10_000) * dimensions.width,
      top: (position.posY / 10_000) * dimensions.height,
      transform: `translate(-50%, -50%) scale(${isFocused ? 1.3 : 1})`,
    };
    return (
      <WindowBadge key={ptzId} role="img" aria-label={`Position of PTZ ${ptzId}`} isFocused={isFocused} style={style}>
        {ptzId}
      </WindowBadge>
    );
  });
}
