import { useSyncExternalStore } from "react";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { PictureFrame } from "../picture/PictureFrame";
import { SnapshotDrawingView, type SnapshotDrawingViewProps } from "../picture/SnapshotDrawingView";

type Props = Omit<SnapshotDrawingViewProps, "dimensions">;

/** The picture of a floodlight camera, whose stream the ordinary player cannot show. */
export function FloodlightPicture(still: Props) {
  const [hasLiveFeed] = useSplitTreatment(FeatureFlag.floodlightLiveFeed);
  if (hasLiveFeed) return <FloodlightLivePicture {...still} />;
  return <PictureFrame>{(dimensions) => <SnapshotDrawingView {...still} dimensions={dimensions} />}</PictureFrame>;
}

const WIDEST = 640;

function onResize(listener: () => void) {
  window.addEventListener("resize", listener);
  return () => window.removeEventListener("resize", listener);
}

/** The place and size of the floodlight's own player. While the application has none, the still picture stands here. */
function FloodlightLivePicture(still: Props) {
  const width = useSyncExternalStore(onResize, () => Math.min(0.9 * window.innerWidth, WIDEST));
  return <SnapshotDrawingView {...still} dimensions={{ width, height: width * 0.75 }} />;
}
