/*
 * Lets the user draw a crossing line on the camera's picture, choose its direction and save it.
 * Clicks, direction changes and clearing all become edits that run through one reducer on a draft
 * of the stored lines. The picture and the controls show the chosen line from that draft, and a
 * save writes this line alone.
 */
import { useState } from "react";
import { useParams } from "react-router";
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { useReadFailureMessage } from "~/ui/snackbar/useReadFailureMessage";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import type { Draw } from "../../drawing/DrawingLayer";
import { DrawingPage } from "../../drawing/DrawingPage";
import { drawDot, type Point } from "../../drawing/outline";
import { useDraft } from "../../drawing/useDraft";
import { useLineCrossings } from "../useZoneRecords";
import { drawCrossingLine, toPixel, toZonePoint } from "../zoneDrawing";
import { CLEARED_LINE, type CrossingLines, isConfiguredLine, LINE_AREAS, type LineAreaName, lineAreaTitle } from "../zoneRecords";
import { AreaZoneControls } from "./AreaZoneControls";
import { ZoneEditorLayout } from "./ZoneEditorLayout";
import { editsOfClick, type LineEdit, lacksEndPoint, lineCrossingEditReducer } from "./zoneEdits";

export function LineCrossingEditorPage() {
  // An unknown or missing id opens the first line, and a changed id remounts the editor.
  const { id } = useParams();
  return (
    <DrawingPage page="line-crossing" title="Create Line Crossing">
      <LineCrossingEditor key={id} firstArea={LINE_AREAS.find((name) => name === id) ?? LINE_AREAS[0]} />
    </DrawingPage>
  );
}

function LineCrossingEditor({ firstArea }: { firstArea: LineAreaName }) {
  const { deviceId } = useDeviceMatch().params;
  const zones = useLineCrossings(deviceId);
  const draft = useDraft<CrossingLines>(zones.record ?? {});
  const [line, setLine] = useState(firstArea);
  const { enqueueErrorSnackbar } = useSnackbar();
  useReadFailureMessage(zones.read, "There was a problem fetching the line crossings. Please try again.");

  // A line that is not on record counts as a cleared one, so the code below always has points and
  // a direction to work with.
  const drawn = draft.shown[line] ?? CLEARED_LINE;
  // One click can give several edits. They are applied in order within a single change of the
  // draft, each to the result of the one before. Since reduce also passes an index, a third
  // parameter added to the reducer would receive it.
  const dispatch = (...actions: LineEdit[]) => draft.edit((state) => actions.reduce(lineCrossingEditReducer, state));
  const setLineCrossings = zones.writer({
    success: "Line crossings successfully updated.",
    failure: "There was a problem updating the line crossings. Please try again.",
  });

  // The line as drawn so far goes along, because the edits for a click are worked out from it.
  const pick = (picked: Point) => dispatch(...editsOfClick(line, drawn, toZonePoint(picked)));
  const draw: Draw = (context, size) => {
    // A line that is not configured leaves the picture without dots or line.
    if (!isConfiguredLine(drawn)) return;
    for (const end of [drawn.startPoint, drawn.endPoint]) drawDot(context, toPixel(end, size));
    drawCrossingLine(context, size, drawn);
  };

  function chooseLine(name: LineAreaName) {
    // Only the chosen line is ever saved, so unsaved edits are dropped before moving to another.
    draft.discard();
    setLine(name);
  }

  function save() {
    // A line without its end point is refused with a message and stays in the draft, so the user
    // can still complete it.
    if (lacksEndPoint(drawn)) enqueueErrorSnackbar("Line must have a start and an end point");
    else draft.save(() => setLineCrossings({ [line]: drawn }));
  }

  return (
    <ZoneEditorLayout
      zones={zones}
      failureText="The line crossings could not be read."
      drawing={{ draw, onPick: draft.isSaving ? undefined : pick }}
    >
      <AreaZoneControls
        deviceId={deviceId}
        firstDropdownLabel="Select Line Crossing Area"
        areas={LINE_AREAS}
        areaTitle={lineAreaTitle}
        activeArea={line}
        setActiveArea={chooseLine}
        direction={{ value: drawn.direction, onChange: (direction) => dispatch({ type: "direction", line, direction }) }}
        isRead={Boolean(zones.record)}
        isSaving={draft.isSaving}
        disableClear={!isConfiguredLine(drawn)}
        clearZoneControls={() => dispatch({ type: "clear", line })}
        save={save}
      />
    </ZoneEditorLayout>
  );
}
