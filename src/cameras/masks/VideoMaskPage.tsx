/*
 * Lets a user draw up to four masks over a camera's live picture, switch them on or off, clear
 * them and save them. The stored record becomes a list of rectangles that feeds a draft. A
 * finished drag only adds to that draft, and nothing is sent until the switch, Save Mask or Clear
 * Area writes the whole set. Drawing needs the masks switched on, a free slot and the drawing
 * mode. Rectangles are kept in coordinates of the reference picture, so the size of the shown
 * picture matters only while dragging and painting.
 */
import Button from "@mui/material/Button";
import FormControlLabel from "@mui/material/FormControlLabel";
import Stack from "@mui/material/Stack";
import Switch from "@mui/material/Switch";
import { useRef, useState } from "react";
import { flushSync } from "react-dom";
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { ON_OPENING } from "~/services/useReadOnOpening";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { Resting } from "~/ui/form/Resting";
import { useCameraRecord } from "../controls/useCameraRecord";
import { DrawingLayer } from "../drawing/DrawingLayer";
import { DrawingPage } from "../drawing/DrawingPage";
import { useDraft } from "../drawing/useDraft";
import type { Stroke } from "../drawing/useStrokes";
import { type CameraViewSize, LiveFeedDrawingView } from "../picture/LiveDrawingViews";
import { PictureFrame } from "../picture/PictureFrame";
import { useSurveillanceAccess } from "../picture/useSurveillanceAccess";
import { storedVideoMask, useUpdateVideoMaskMutation, useVideoMaskQuery } from "./videoMask.slice";
import { draggedRectangle, drawMasks, hasArea, MASK_SLOTS, type MaskRectangle, rectanglesOf, toVideoMasks } from "./videoMasks";

export function VideoMaskPage() {
  return (
    <DrawingPage page="video-mask" title="Video Mask">
      <VideoMaskEditor />
    </DrawingPage>
  );
}

function VideoMaskEditor() {
  const { deviceId } = useDeviceMatch().params;
  // Without a device id there is nothing to ask for, so the query is skipped.
  const query = useVideoMaskQuery({ deviceId }, { ...ON_OPENING, skip: !deviceId });
  const [update] = useUpdateVideoMaskMutation();
  const { read, hasFailed, record, writer } = useCameraRecord(query, storedVideoMask(deviceId), (masks) =>
    update({ deviceId, ...masks }).unwrap(),
  );
  // Before the record has arrived the draft is given an empty list. Empty slots are dropped here,
  // so the length of the list counts only slots in use.
  const draft = useDraft(rectanglesOf(record ?? {}));
  const [isDrawingEnabled, setIsDrawingEnabled] = useState(false);
  const [drawButton, stopButton] = [useRef<HTMLButtonElement>(null), useRef<HTMLButtonElement>(null)];
  const { notOpsAccount } = useSurveillanceAccess();
  // This return stands below the hooks, because React needs the same hooks in the same order on
  // each render.
  if (hasFailed) return <WaitOrFailure read={read} text="The video masks could not be read." />;

  const rectangles = draft.shown;
  // The first slot speaks for all four, since a write gives them the same switch. A record that
  // has not arrived counts as off.
  const isEnabled = Boolean(record?.videoMask1?.switch);
  const canDraw = isEnabled && rectangles.length < MASK_SLOTS.length;
  const write = writer({ success: "Successfully updated", failure: "There was an issue, please try again" });

  /** Where nothing has been drawn, the camera's masks go back as they are now. */
  function updateVideoMask(isOn: boolean) {
    // An edited draft is sent as the screen shows it. Otherwise the second argument builds the
    // body from the fresh record: if the page shows two masks and the camera has one by now, just
    // that one goes back with the new switch.
    draft.save(() =>
      write(toVideoMasks(rectangles, isOn), draft.isEdited ? undefined : (fresh) => toVideoMasks(rectanglesOf(fresh), isOn)),
    );
  }

  /** Each of the two buttons disables itself and wakes the other, which takes over the keyboard. */
  function switchDrawing(isOn: boolean) {
    // The button to be focused is disabled until React has rendered the new state, and a disabled
    // button takes no focus. flushSync makes that render happen before the next line runs.
    flushSync(() => setIsDrawingEnabled(isOn));
    (isOn ? stopButton : drawButton).current?.focus();
  }

  // Sends four empty rectangles under the current switch, whatever the camera holds by then. The
  // drawing mode ends only after a successful write. After a failure it stays as it was, and with
  // it the Save Mask button, which depends on it.
  async function clear() {
    const isCleared = await draft.save(() => write(toVideoMasks([], isEnabled)));
    if (isCleared) setIsDrawingEnabled(false);
  }

  return (
    <Resting isResting={draft.isSaving}>
      <Stack spacing={3} sx={{ maxWidth: 760 }}>
        <FormControlLabel
          label="Enable"
          disabled={!record}
          sx={{ alignSelf: "flex-start", gap: 1 }}
          control={
            <Switch
              size="small"
              checked={isEnabled}
              onChange={() => updateVideoMask(!isEnabled)}
              slotProps={{ input: { "aria-label": "enable-video-mask" } }}
            />
          }
        />
        {notOpsAccount && (
          <MaskPicture
            deviceId={deviceId}
            rectangles={rectangles}
            takesDrawing={canDraw && isDrawingEnabled && !draft.isSaving}
            onDrawn={(rectangle) => draft.edit((others) => [...others, rectangle])}
          />
        )}
        <Stack direction="row" sx={{ flexWrap: "wrap", gap: 2 }}>
          <Button ref={drawButton} variant="outlined" disabled={!canDraw || isDrawingEnabled} onClick={() => switchDrawing(true)}>
            Draw Area
          </Button>
          <Button ref={stopButton} variant="outlined" disabled={!canDraw || !isDrawingEnabled} onClick={() => switchDrawing(false)}>
            Stop Draw
          </Button>
          <Button variant="outlined" disabled={!isEnabled || rectangles.length === 0} onClick={clear}>
            Clear Area
          </Button>
          <Button
            disabled={!isEnabled || !isDrawingEnabled}
            loading={draft.isSaving}
            onClick={() => updateVideoMask(isEnabled)}
            sx={{ ml: "auto" }}
          >
            Save Mask
          </Button>
        </Stack>
      </Stack>
    </Resting>
  );
}

type PictureProps = { deviceId: string; rectangles: MaskRectangle[]; takesDrawing: boolean; onDrawn(rectangle: MaskRectangle): void };

/**
 * The rectangle under the pointer lives here, apart from the draft, so a save cannot pick up an
 * unfinished drag.
 */
function MaskPicture({ deviceId, rectangles, takesDrawing, onDrawn }: PictureProps) {
  const [dragged, setDragged] = useState<MaskRectangle>();
  // The release can come before the last move has been rendered.
  const latest = useRef<MaskRectangle>(undefined);

  // The stroke comes in fractions of the canvas, and the canvas size is needed to bring it to the
  // reference picture. The ref serves release, the state repaints the preview.
  function drag({ start, current }: Stroke, canvas: CameraViewSize) {
    latest.current = draggedRectangle(start, current, canvas);
    setDragged(latest.current);
  }

  function release() {
    // A rectangle without width or height is dropped. In the draft it would count as one of the
    // four slots and mask nothing.
    if (latest.current && hasArea(latest.current)) onDrawn(latest.current);
    setDragged(undefined);
  }

  return (
    <PictureFrame>
      {(dimensions, loading) => (
        <DrawingLayer
          draw={(context, size) => drawMasks(context, size, dragged ? [...rectangles, dragged] : rectangles)}
          onStroke={takesDrawing ? (stroke) => drag(stroke, dimensions) : undefined}
          onStrokeEnd={release}
          isCaptured
        >
          {(canvasRef) => <LiveFeedDrawingView {...{ canvasRef, deviceId, dimensions, loading }} isPointerEventEnabled={takesDrawing} />}
        </DrawingLayer>
      )}
    </PictureFrame>
  );
}
