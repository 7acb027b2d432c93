/*
 * Joins a camera's picture with the layer that draws on it. The frame hands down the dimensions,
 * the layer inside it hands down a canvas ref, and the view puts that ref on its canvas; through
 * it the layer gets the element to draw and listen on. The zone picture chooses between the live
 * stream and the still, and passes the drawing handlers on unchanged.
 */
import type { ReactNode } from "react";
import { useDevice } from "~/device-page/DeviceContext";
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { LiveStreamDrawingView, streamIndexForZonePage } from "../picture/LiveDrawingViews";
import { PictureFrame } from "../picture/PictureFrame";
import { SnapshotDrawingView } from "../picture/SnapshotDrawingView";
import { useCameraSnapshotQuery } from "../picture/useCameraSnapshotQuery";
import { useSurveillanceAccess } from "../picture/useSurveillanceAccess";
import { useCameraDeviceType } from "../useCameraDeviceType";
import { type Drawing, DrawingLayer } from "./DrawingLayer";

/**
 * The snapshot query comes from the caller, so this picture starts no read of its own and reloads
 * through the caller's refetch.
 */
type StillProps = Drawing & { snapshot: ReturnType<typeof useCameraSnapshotQuery>; wait?: ReactNode };

export function DrawingOnStill({ snapshot, wait, ...drawing }: StillProps) {
  return (
    <PictureFrame>
      {(dimensions) => (
        <DrawingLayer {...drawing}>
          {(canvasRef) => (
            <SnapshotDrawingView
              canvasRef={canvasRef}
              dimensions={dimensions}
              image={snapshot.data?.result.data}
              snapshotIsLoading={snapshot.isLoading}
              snapshotReload={snapshot.refetch}
              wait={wait}
            />
          )}
        </DrawingLayer>
      )}
    </PictureFrame>
  );
}

/**
 * A component of its own, so that the snapshot is queried only when a floodlight camera is shown;
 * a hook could not be called behind a condition in the parent.
 */
function DrawingOnFloodlight({ deviceId, ...drawing }: Drawing & { deviceId: string }) {
  const snapshot = useCameraSnapshotQuery({ deviceId });
  return <DrawingOnStill snapshot={snapshot} {...drawing} />;
}

/** The open camera's live stream, or a floodlight camera's still picture. Operations users get none. */
export function ZonePicture({ page, ...drawing }: Drawing & { page: "Activity" | "Intrusion" }) {
  const { deviceId } = useDeviceMatch().params;
  const device = useDevice();
  const { isFloodlightCamera } = useCameraDeviceType(device);
  // This hook runs on each render although it stands in a condition. A hook added below the early
  // returns would be skipped on some renders, which React does not allow.
  if (!useSurveillanceAccess().notOpsAccount) return null;
  if (isFloodlightCamera) return <DrawingOnFloodlight deviceId={deviceId} {...drawing} />;

  const streamIndex = streamIndexForZonePage(device.fisheyeInstallationMethod, page);
  return (
    <PictureFrame>
      {(dimensions, loading) => (
        <DrawingLayer {...drawing}>
          {(canvasRef) => <LiveStreamDrawingView {...{ canvasRef, deviceId, dimensions, loading, streamIndex }} />}
        </DrawingLayer>
      )}
    </PictureFrame>
  );
}
