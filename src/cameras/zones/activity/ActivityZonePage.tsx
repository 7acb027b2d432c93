/*
 * Lets the user paint sensitivity levels on a grid over the camera's picture. Strokes and the fill
 * buttons edit a draft of the stored grid, which both the picture and the controls card show, and
 * saving writes that draft. The SD settings come from the same record but have a writer of their
 * own, outside the draft.
 */
import { Suspense, useState } from "react";
import { useParams } from "react-router";
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { lazyScreen } from "~/ui/routing/lazyScreen";
import { useReadFailureMessage } from "~/ui/snackbar/useReadFailureMessage";
import type { PaintMode } from "../../controls/PaintModeChoice";
import { DrawingPage, PictureColumns } from "../../drawing/DrawingPage";
import { ZonePicture } from "../../drawing/DrawingPictures";
import { useDraft } from "../../drawing/useDraft";
import { clamp, type Stroke } from "../../drawing/useStrokes";
import { SdSettingsCard } from "../cards/SdSettingsCard";
import { useActivityZones } from "../useZoneRecords";
import { drawActivityGrid } from "../zoneDrawing";
import { HIGHEST_LEVEL } from "../zoneRecords";
import { filledGrid, paintedGrid } from "./activityGrid";
import { ZoneControlsCard } from "./ZoneControlsCard";

const EventScheduleDialog = lazyScreen(() => import("../../schedule/EventScheduleDialog"), "EventScheduleDialog");

const DEFAULT_LEVEL = 4;

export function ActivityZonePage() {
  const { id = "" } = useParams();
  // Only leading digits count: "3" starts at level 3, while an empty id gives NaN and so the
  // default of 4. Other numbers are clamped to the range from 1 up.
  const level = Number.parseInt(id, 10);
  return (
    <DrawingPage page="activity-zones" title="Create Activity Zone">
      <ActivityZoneEditor key={id} firstLevel={Number.isNaN(level) ? DEFAULT_LEVEL : clamp(level, 1, HIGHEST_LEVEL)} />
    </DrawingPage>
  );
}

/**
 * The first level only seeds the state, so a new one takes effect because the page keys the editor
 * by id and mounts it afresh.
 */
function ActivityZoneEditor({ firstLevel }: { firstLevel: number }) {
  const { deviceId } = useDeviceMatch().params;
  const { read, hasFailed, record, writer } = useActivityZones(deviceId);
  // Until the record is read the draft is an empty grid, and the picture is given no stroke
  // handler.
  const draft = useDraft(record?.sensitivities ?? []);
  const [action, setAction] = useState<PaintMode>("add");
  const [level, setLevel] = useState(firstLevel);
  // Held here because the select in the controls card and the dialog beside that card share it.
  const [isScheduleOpen, setIsScheduleOpen] = useState(false);
  useReadFailureMessage(read, "Unable to update zones");
  // This return has to stay below the hooks, which must run in the same order on every render.
  if (hasFailed) return <WaitOrFailure read={read} text="The activity zones could not be read." />;

  const writeGrid = writer({ success: "Activity zones successfully updated.", failure: "Unable to update activity zones." });
  const updateSdSettings = writer({
    success: "SD settings successfully updated.",
    failure: "There was a problem updating the SD settings. Please try again.",
  });
  // Erasing is painting with level 0, so the chosen level is kept for the next time an area is
  // added.
  const paint = (stroke: Stroke) => draft.edit((grid) => paintedGrid(grid, stroke, action === "erase" ? 0 : level));

  return (
    <PictureColumns
      sideBySideFrom="xl"
      picture={
        <ZonePicture
          page="Activity"
          draw={(context, size) => drawActivityGrid(context, size, draft.shown)}
          onStroke={draft.isSaving ? undefined : record && paint}
        />
      }
    >
      <ZoneControlsCard
        deviceId={deviceId}
        grid={record && draft.shown}
        action={action}
        changeAreaAction={setAction}
        all={(everywhere) => draft.edit((grid) => filledGrid(grid, everywhere))}
        sensitivity={level}
        setSensitivity={setLevel}
        isSaving={draft.isSaving}
        save={() => draft.save(() => writeGrid({ sensitivities: draft.shown }))}
        isScheduleOpen={isScheduleOpen}
        setIsScheduleOpen={setIsScheduleOpen}
      />
      <SdSettingsCard settings={record} update={updateSdSettings} />
      <Suspense fallback="...">
        <EventScheduleDialog deviceId={deviceId} type="activity" open={isScheduleOpen} setOpen={setIsScheduleOpen} />
      </Suspense>
    </PictureColumns>
  );
}
