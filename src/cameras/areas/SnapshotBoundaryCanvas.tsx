/*
 * Shows the snapshot of one stream with a drawing over it, passing the draw and pick handlers
 * through unchanged; the waiting text lasts until a snapshot has arrived.
 */
import type { Drawing } from "../drawing/DrawingLayer";
import { DrawingOnStill } from "../drawing/DrawingPictures";
import { useCameraStreamSnapshotQuery } from "../picture/useCameraSnapshotQuery";
import type { Stream } from "./regions.slice";

export function SnapshotBoundaryCanvas({ stream: { deviceId, streamIndex }, ...drawing }: Drawing & { stream: Stream }) {
  const snapshot = useCameraStreamSnapshotQuery({ deviceId, streamId: String(streamIndex) });
  return <DrawingOnStill snapshot={snapshot} wait={snapshot.data ? undefined : "Loading..."} {...drawing} />;
}
