/*
 * Lets a user view one camera stream's areas of interest as a list, or edit one area in a form,
 * beside a snapshot of the picture. The address decides both: it gives the stream and, when
 * present, the area whose form is open. The stored areas and the points drawn so far meet in one
 * canvas state, which feeds the outline on the picture, the boundary buttons and the form. Points
 * stay in that state until the form takes them, so leaving the form drops them.
 */
import Button from "@mui/material/Button";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useRef, useState } from "react";
import { flushSync } from "react-dom";
import { useParams } from "react-router";
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { useLeaveScreen } from "~/ui/routing/useLeaveScreen";
import type { Draw } from "../drawing/DrawingLayer";
import { DrawingPage, PictureColumns } from "../drawing/DrawingPage";
import { drawOutline, type Point } from "../drawing/outline";
import { AreaDetectionForm } from "./AreaDetectionForm";
import { AreasOfInterestList } from "./AreasOfInterestList";
import { pointsOf, type RegionOfInterest, withPickedPoint } from "./regions";
import type { Stream } from "./regions.slice";
import { SnapshotBoundaryCanvas } from "./SnapshotBoundaryCanvas";
import { useRegions } from "./useRegions";

/**
 * Area ids count from 0, so -1 matches no stored area and yields an empty outline.
 */
const NO_AREA = -1;

export function AreasOfInterestPage() {
  const { deviceId = "", camera = "", regionId } = useParams();
  // Channels count from 1 in the address and from 0 in the stream: "camera-2" gives 1. An address
  // that does not match gives 0 - 1 = -1, which shows the text instead of the editor.
  const streamIndex = Number(camera.match(/^camera-(\d+)$/)?.[1] ?? 0) - 1;
  const address = `${useDeviceMatch().url}/${camera}/areas-of-interest`;
  // Areas also count from 1 in the address: "3" opens the form for id 2. A missing or non-numeric
  // part becomes NaN, fails the comparison and leaves the list open.
  const formAreaId = Number(regionId) >= 1 ? Number(regionId) - 1 : NO_AREA;
  return (
    <DrawingPage page="areas-of-interest" title="Areas of Interest">
      {streamIndex >= 0 ? (
        <AreasEditor key={streamIndex} stream={{ deviceId, streamIndex }} address={address} formAreaId={formAreaId} />
      ) : (
        <Typography>This address names no camera.</Typography>
      )}
    </DrawingPage>
  );
}

/** What the picture shows. Opening or leaving a form, by whichever way, starts it over from the stored areas. */
function useAreasOfInterestCanvas(regions: RegionOfInterest[] | undefined, formAreaId: number) {
  const start = { formAreaId, activeId: formAreaId, isDrawingEnabled: false, drawn: undefined as Point[] | undefined };
  const [state, setState] = useState(start);
  // Setting state while rendering makes React render again before it shows anything, so the last
  // form's points never appear under the next one. The new state holds the new id, which ends the
  // repetition.
  if (state.formAreaId !== formAreaId) setState(start);

  // An empty `drawn` is a cleared boundary and must stay empty. Only undefined, meaning nothing
  // was drawn or cleared yet, falls back to the stored points.
  const points = state.drawn ?? pointsOf(regions, state.activeId);
  const change = (changes: Partial<typeof start>) => setState((last) => ({ ...last, ...changes }));
  return {
    activeId: state.activeId,
    isDrawingEnabled: state.isDrawingEnabled,
    points,
    select: (activeId: number) => change({ activeId }),
    enableDrawing: () => change({ isDrawingEnabled: true }),
    addPoint: (picked: Point) => change({ drawn: withPickedPoint(points, picked) }),
    // Drawing goes off too, which is what enables the Draw Boundary button again.
    clear: () => change({ isDrawingEnabled: false, drawn: [] }),
  };
}

function AreasEditor({ stream, address, formAreaId }: { stream: Stream; address: string; formAreaId: number }) {
  const regions = useRegions(stream);
  const canvas = useAreasOfInterestCanvas(regions.list, formAreaId);
  const { goBackOr } = useLeaveScreen();
  // This return has to follow the hooks above, as React needs the same hooks in each render.
  if (regions.hasFailed) return <WaitOrFailure read={regions.read} text="The areas of interest could not be read." />;

  const isFormOpen = formAreaId !== NO_AREA;
  const draw: Draw = (context, size) => drawOutline(context, size, canvas.points);
  // Picks reach the canvas state only while drawing is enabled. The boundary buttons wait for the
  // list, since before that a stored outline would look empty and drawing would be offered.
  const picture = (
    <>
      <SnapshotBoundaryCanvas stream={stream} draw={draw} onPick={canvas.isDrawingEnabled ? canvas.addPoint : undefined} />
      {isFormOpen && regions.list && <AreaBoundaryEditor {...canvas} />}
    </>
  );

  return (
    <PictureColumns sideBySideFrom="md" picture={picture}>
      {isFormOpen ? (
        <AreaDetectionForm key={formAreaId} stream={stream} regionId={formAreaId} points={canvas.points} leave={() => goBackOr(address)} />
      ) : (
        <AreasOfInterestList stream={stream} address={address} regions={regions} activeId={canvas.activeId} onSelect={canvas.select} />
      )}
    </PictureColumns>
  );
}

function AreaBoundaryEditor({ points, isDrawingEnabled, clear, enableDrawing }: ReturnType<typeof useAreasOfInterestCanvas>) {
  const [buttons, drawButton] = [useRef<HTMLDivElement>(null), useRef<HTMLButtonElement>(null)];

  /** Each of the two buttons disables itself. Drawing wakes the other only with its first point, so their group keeps the keyboard's place. */
  function switchDrawing(isOn: boolean) {
    // The buttons' disabled state must be in the DOM before the focus moves: without the flush,
    // Draw Boundary would still be disabled after a clear and could not take the focus.
    flushSync(isOn ? enableDrawing : clear);
    (isOn ? buttons : drawButton).current?.focus();
  }

  return (
    <Stack
      ref={buttons}
      role="group"
      aria-label="Boundary"
      tabIndex={-1}
      direction="row"
      sx={{ justifyContent: "flex-end", gap: 2, outline: "none" }}
    >
      <Button variant="outlined" disabled={points.length === 0} onClick={() => switchDrawing(false)}>
        Clear Boundary
      </Button>
      <Button ref={drawButton} disabled={isDrawingEnabled || points.length > 0} onClick={() => switchDrawing(true)}>
        Draw Boundary
      </Button>
    </Stack>
  );
}
