/*
 * Renders the live drawing views and a small snapshot reader inside the app, then checks what
 * reaches the service and the handlers. Rendering is what causes the traffic, so an answer has to
 * be set before `show` is called, and sockets or requests are looked at after it.
 */
import { fireEvent, screen, waitFor } from "@testing-library/react";
import type { ReactNode } from "react";
import { expect, it, vi } from "vitest";
import { LocationContext, type OpenLocation } from "~/locations/LocationContext";
import { runVideoWorkers } from "~test/liveVideo";
import { renderInApp } from "~test/render";
import { service } from "~test/service";
import { LiveFeedDrawingView, LiveStreamDrawingView, streamIndexForZonePage } from "./LiveDrawingViews";
import { useCameraStreamSnapshotQuery } from "./useCameraSnapshotQuery";

const view = { deviceId: "fisheye-camera-1", dimensions: { width: 400, height: 300 }, loading: false };

/**
 * Puts the MIME type on the page as text, so a test can wait for the answer by looking for that
 * text.
 */
const Probe = () => useCameraStreamSnapshotQuery({ deviceId: "camera-1", streamId: "2" }).data?.result.mime;

function show(ui: ReactNode) {
  runVideoWorkers();
  // The empty header object still counts as read and reports no handoff, so for a user outside
  // operations `canGrabSnapshots` makes the right "granted".
  const location = { locationData: { canGrabSnapshots: true }, locationHeaderData: {} } as OpenLocation;
  renderInApp(<LocationContext value={location}>{ui}</LocationContext>);
}

it("plays the stream of a zone page", async () => {
  show(<LiveStreamDrawingView {...view} streamIndex={streamIndexForZonePage("Wall", "Intrusion")} />);
  await waitFor(() => expect(String(service.sockets().at(-1)?.sent)).toContain('"streamIndex":3'));
});

it.each([true, false])("hands on mouse and touch only while the pointer is enabled (%s)", async (isEnabled) => {
  const onMouseDown = vi.fn();
  const canvasRef = { current: null as HTMLCanvasElement | null };
  show(<LiveFeedDrawingView {...view} canvasRef={canvasRef} isPointerEventEnabled={isEnabled} onMouseDown={onMouseDown} />);
  await screen.findByLabelText("Live picture");
  for (const press of [fireEvent.mouseDown, fireEvent.touchStart]) press(canvasRef.current as Element);
  // Mouse down and touch start share one handler, which makes two calls when enabled and none
  // otherwise.
  expect(onMouseDown).toHaveBeenCalledTimes(isEnabled ? 2 : 0);
});

it("asks for one stream's snapshot, which is a JPEG unless the answer says otherwise", async () => {
  // The answer leaves out `mime`, so the "image/jpeg" awaited below comes from the fallback in
  // `transformResponse`.
  service.answer("GET /v1/oculin/snapshot", { result: { data: "AAAA" } });
  show(<Probe />);
  await screen.findByText("image/jpeg");
  expect(service.requests("GET /v1/oculin/snapshot")[0].query).toEqual({ deviceId: "camera-1", streamId: "2" });
});
