/*
 * Lets the user outline an intrusion area on the camera's picture and save it. Picked points
 * become edits of a draft that starts from the stored areas, and the drawing and the save both
 * take the active area's points from that draft. A save writes this one area.
 */
import { useState } from "react";
import { useParams } from "react-router";
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { useReadFailureMessage } from "~/ui/snackbar/useReadFailureMessage";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { DrawingPage } from "../../drawing/DrawingPage";
import { acceptsPoint, type Point } from "../../drawing/outline";
import { useDraft } from "../../drawing/useDraft";
import { useIntrusionZones } from "../useZoneRecords";
import { drawZonePolygon, toZonePoint } from "../zoneDrawing";
import { INTRUSION_AREAS, type IntrusionAreaName, type IntrusionAreas, intrusionAreaTitle } from "../zoneRecords";
import { AreaZoneControls } from "./AreaZoneControls";
import { ZoneEditorLayout } from "./ZoneEditorLayout";
import { type IntrusionEdit, intrusionAreaFault, intrusionZoneEditReducer } from "./zoneEdits";

export function IntrusionZoneEditorPage() {
  // An id that names no known area falls back to the first. It is also the editor's key, so a new
  // id starts with a new draft.
  const { id } = useParams();
  return (
    <DrawingPage page="intrusion-zones" title="Create Intrusion Area">
      <IntrusionZoneEditor key={id} firstArea={INTRUSION_AREAS.find((name) => name === id) ?? INTRUSION_AREAS[0]} />
    </DrawingPage>
  );
}

function useIntrusionZoneEditor(deviceId: string, firstArea: IntrusionAreaName) {
  const zones = useIntrusionZones(deviceId);
  const draft = useDraft<IntrusionAreas>(zones.record ?? {});
  const [activeArea, setActiveArea] = useState(firstArea);
  const storedPoints = zones.record?.[activeArea];
  // Remembers which stored points were on record when Clear was pressed. The comparison is by
  // identity, so Clear stays disabled until the record brings another array.
  const [clearedPoints, setClearedPoints] = useState<Point[]>();
  const { enqueueErrorSnackbar } = useSnackbar();
  useReadFailureMessage(zones.read, "There was a problem fetching the intrusion zones. Please try again.");

  const points = draft.shown[activeArea] ?? [];
  const dispatch = (action: IntrusionEdit) => draft.edit((state) => intrusionZoneEditReducer(state, action));
  const setIntrusionZones = zones.writer({
    success: "Intrusion zones successfully updated.",
    failure: "There was a problem updating the intrusion zones. Please try again.",
  });

  function addPoint(picked: Point) {
    // Converted first, because the points it is checked against are already in zone coordinates.
    const point = toZonePoint(picked);
    if (acceptsPoint(points, point)) dispatch({ type: "add", zone: activeArea, point });
  }

  function chooseArea(area: IntrusionAreaName) {
    // A save sends only the active area, so edits left on the former one would stay in the draft
    // unsaved.
    draft.discard();
    setActiveArea(area);
    // The discarded draft takes the clearing with it, so Clear has to be available again.
    setClearedPoints(undefined);
  }

  function clear() {
    // Empties the draft only; the stored area remains until the user saves.
    dispatch({ type: "clear", zone: activeArea });
    setClearedPoints(storedPoints);
  }

  function save() {
    // The fault is itself the message to show, and an outline that has one is not sent.
    const fault = intrusionAreaFault(points);
    if (fault) enqueueErrorSnackbar(fault);
    else draft.save(() => setIntrusionZones({ [activeArea]: points }));
  }

  const controls = {
    activeArea,
    setActiveArea: chooseArea,
    disableClear: !storedPoints?.length || storedPoints === clearedPoints,
    clearZoneControls: clear,
    isSaving: draft.isSaving,
    save,
  };
  return { zones, points, addPoint, controls };
}

function IntrusionZoneEditor({ firstArea }: { firstArea: IntrusionAreaName }) {
  const { deviceId } = useDeviceMatch().params;
  const { zones, points, addPoint, controls } = useIntrusionZoneEditor(deviceId, firstArea);
  return (
    <ZoneEditorLayout
      zones={zones}
      failureText="The intrusion zones could not be read."
      drawing={{ draw: (context, size) => drawZonePolygon(context, size, points), onPick: controls.isSaving ? undefined : addPoint }}
    >
      <AreaZoneControls
        deviceId={deviceId}
        firstDropdownLabel="Select Intrusion Area"
        areas={INTRUSION_AREAS}
        areaTitle={intrusionAreaTitle}
        isRead={Boolean(zones.record)}
        {...controls}
      />
    </ZoneEditorLayout>
  );
}
