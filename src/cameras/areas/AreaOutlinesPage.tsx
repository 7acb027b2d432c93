/*
 * Lets the user draw the outlines of a camera's areas of interest on a snapshot and save them
 * together. The page turns the address into a stream, and the editor lays a draft of the touched
 * areas over the list read from the camera. Picking a point, clearing and switching areas change
 * the draft or the selection; nothing is sent until save. At that moment the draft is laid over a
 * fresh list, so areas the user did not touch keep what the camera holds.
 */
import Button from "@mui/material/Button";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useState } from "react";
import { useParams } from "react-router";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { Resting } from "~/ui/form/Resting";
import { SettingSelect } from "../controls/SettingSelect";
import { TitledCard } from "../controls/TitledCard";
import type { Draw } from "../drawing/DrawingLayer";
import { DrawingPage, PictureColumns } from "../drawing/DrawingPage";
import { drawOutline, MOST_OUTLINE_POINTS, type Point } from "../drawing/outline";
import { useDraft } from "../drawing/useDraft";
import { defaultRegionName, pointsOf, REGION_IDS, type RegionOfInterest, withPickedPoint } from "./regions";
import type { Stream } from "./regions.slice";
import { SnapshotBoundaryCanvas } from "./SnapshotBoundaryCanvas";
import { useRegions } from "./useRegions";

const AREA_CHOICES = REGION_IDS.map((id) => ({ value: id, label: defaultRegionName(id) }));

export function AreaOutlinesPage() {
  const { deviceId = "", channel } = useParams();
  // Channels count from 1 and streams from 0, so channel "1" gives 0. A missing channel gives NaN,
  // which fails the `>= 0` test just as -1 does, and the message appears. The key on the editor
  // gives a new channel a new editor, so a draft is not carried over.
  const streamIndex = Number(channel) - 1;
  return (
    <DrawingPage page="areas-of-interest" title="Create Area of Interest" lowerSubtitle="Create up to 4 Areas">
      {streamIndex >= 0 ? (
        <AreaOutlinesEditor key={streamIndex} stream={{ deviceId, streamIndex }} />
      ) : (
        <Typography>This address names no camera.</Typography>
      )}
    </DrawingPage>
  );
}

/** Each of the `edited` areas takes the place of the one with its id, or joins the list. */
function withAreas(list: RegionOfInterest[], edited: RegionOfInterest[]) {
  // A Map keeps the place of a key's first entry but the value of its last. With stored areas 0
  // and 1, an edited 0 stays first with its new outline, while an edited 3 goes to the end.
  return [...new Map([...list, ...edited].map((area) => [area.id, area])).values()];
}

function AreaOutlinesEditor({ stream }: { stream: Stream }) {
  const { read, hasFailed, list, writer } = useRegions(stream);
  // Only the areas that were touched: a save leaves the others as the camera has them by then.
  const edited = useDraft<RegionOfInterest[]>([]);
  const [id, setId] = useState(0);
  // Just a failure replaces the editor. During the read it is already shown, with picking and both
  // buttons off because `list` is still empty.
  if (hasFailed) return <WaitOrFailure read={read} text="The areas of interest could not be read." />;

  // What the user sees: the stored areas with the draft on top.
  const areas = withAreas(list ?? [], edited.shown);
  const points = pointsOf(areas, id);
  // The area is copied from the shown list, so its name and other fields survive, and then gets
  // the new points. If it is not stored yet, the spread adds nothing and the draft holds just the
  // id and points. Clearing stores an empty outline; it does not remove the area.
  const setOutline = (outline: Point[]) =>
    edited.edit((others) => withAreas(others, [{ ...areas.find((area) => area.id === id), id, points: outline }]));
  const addPoint = (picked: Point) => setOutline(withPickedPoint(points, picked));
  const draw: Draw = (context, size) => drawOutline(context, size, points, points.length === MOST_OUTLINE_POINTS);

  function save() {
    const write = writer({
      success: "Area of Interest successfully created",
      failure: "Could not create Area of Interest",
      autoHideDuration: 2000,
    });
    // The first argument is empty because the body depends on the list as it stands at the write.
    // If the draft holds just area 2, areas 0 and 1 are sent as `fresh` has them, even if they
    // changed after this page was opened.
    edited.save(() => write({}, (fresh) => ({ regionsOfInterest: withAreas(fresh.regionsOfInterest, edited.shown) })));
  }

  return (
    <Resting isResting={edited.isSaving}>
      <PictureColumns sideBySideFrom="md" picture={<SnapshotBoundaryCanvas stream={stream} draw={draw} onPick={list && addPoint} />}>
        <TitledCard title="Event Controls">
          <SettingSelect<number> label="Select Area" options={AREA_CHOICES} value={id} onChange={setId} />
          <Stack direction="row" sx={{ justifyContent: "flex-end", gap: 2 }}>
            <Button size="small" variant="outlined" disabled={!list} onClick={() => setOutline([])}>
              clear
            </Button>
            <Button size="small" disabled={!list} loading={edited.isSaving} onClick={save}>
              save
            </Button>
          </Stack>
        </TitledCard>
      </PictureColumns>
    </Resting>
  );
}
