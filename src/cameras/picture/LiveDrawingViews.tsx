import type { MouseEvent, Ref, TouchEvent } from "react";
import { LiveFeedCanvas } from "~/live-video/view/LiveFeedCanvas";
import type { Dimensions } from "~/live-video/view/useContainerDimensions";

/** In CSS pixels. */
export type CameraViewSize = Dimensions;

type ViewProps = { canvasRef?: Ref<HTMLCanvasElement>; deviceId: string; dimensions: CameraViewSize; loading: boolean };

type OverlayHandler = (event: MouseEvent<HTMLCanvasElement> | TouchEvent<HTMLCanvasElement>) => void;

type FeedProps = ViewProps & { isPointerEventEnabled?: boolean } & Partial<
    Record<"onMouseDown" | "onMouseMove" | "onMouseUp", OverlayHandler>
  >;

const WHOLE_PICTURE_STREAM = 1;
const PANORAMA_STREAM = 3;

/** Zones are drawn on the whole picture, except that a fisheye camera on a wall watches for intruders in its panorama. */
export function streamIndexForZonePage(fisheyeInstallationMethod: string | undefined, page: "Activity" | "Intrusion") {
  return fisheyeInstallationMethod === "Wall" && page === "Intrusion" ? PANORAMA_STREAM : WHOLE_PICTURE_STREAM;
}

/** One of the camera's live streams, under a canvas on which the page itself listens. */
export function LiveStreamDrawingView({ loading, ...view }: ViewProps & { streamIndex: number }) {
  return <LiveFeedCanvas {...view} showLivefeed isResponsive snapshotIsLoading={loading} />;
}

/** The live feed under a canvas whose mouse and touch events reach the same three handlers. */
export function LiveFeedDrawingView({ loading, isPointerEventEnabled = false, onMouseDown, onMouseMove, onMouseUp, ...view }: FeedProps) {
  const handlers = { onMouseDown, onMouseMove, onMouseUp, onTouchStart: onMouseDown, onTouchMove: onMouseMove, onTouchEnd: onMouseUp };
  return (
    <LiveFeedCanvas
      {...view}
      {...(isPointerEventEnabled && handlers)}
      showLivefeed
      isResponsive
      snapshotIsLoading={loading}
      isPointerEventEnabled={isPointerEventEnabled}
    />
  );
}
