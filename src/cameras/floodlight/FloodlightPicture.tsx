/*
 * Chooses between the live view and the still picture of a floodlight camera. The flag, the kind
 * of camera and the viewer's right decide together, and the same decision tells the script hook
 * whether to load. The live picture follows the window's width, while the still one takes its size
 * from the frame.
 */
import { useSyncExternalStore } from "react";
import { useDevice } from "~/device-page/DeviceContext";
import { FloodlightLiveView } from "~/live-video/floodlight/FloodlightLiveView";
import { useFloodlightLiveFeedScripts } from "~/live-video/floodlight/useFloodlightLiveFeedScripts";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { PictureFrame } from "../picture/PictureFrame";
import { SnapshotDrawingView, type SnapshotDrawingViewProps } from "../picture/SnapshotDrawingView";
import { useSnapshotRight } from "../picture/useSurveillanceAccess";
import { useCameraDeviceType } from "../useCameraDeviceType";

type Props = Omit<SnapshotDrawingViewProps, "dimensions">;

/** The picture of a floodlight camera, whose stream the ordinary player cannot show. */
export function FloodlightPicture(still: Props) {
  const [hasLiveFeed] = useSplitTreatment(FeatureFlag.floodlightLiveFeed);
  const device = useDevice();
  const { isFloodlightCamera, isWirelessFloodlightCamera } = useCameraDeviceType(device);
  const right = useSnapshotRight();
  // A refusal is told by the still picture's view.
  const isLive = hasLiveFeed && !isWirelessFloodlightCamera && right !== "denied";
  // The hook must run on each render, so its conditions go in as arguments. While the right is
  // undecided the live view is already shown, but the scripts wait until it is granted.
  useFloodlightLiveFeedScripts(isFloodlightCamera, isLive && right === "granted", device.macAddress);

  if (isLive) return <FloodlightLivePicture />;
  return <PictureFrame>{(dimensions) => <SnapshotDrawingView {...still} dimensions={dimensions} />}</PictureFrame>;
}

const WIDEST = 640;

/**
 * Stands outside the component to stay the same function; a new one on each render would make
 * React subscribe again each time.
 */
function onResize(listener: () => void) {
  window.addEventListener("resize", listener);
  return () => window.removeEventListener("resize", listener);
}

function FloodlightLivePicture() {
  // A window of 500 gives 450 by 337.5, and one of 1000 would give 900 but is held at 640 by 480.
  // Once the limit is reached, further widening causes no new render.
  const width = useSyncExternalStore(onResize, () => Math.min(0.9 * window.innerWidth, WIDEST));
  return <FloodlightLiveView width={String(width)} height={String(width * 0.75)} />;
}
