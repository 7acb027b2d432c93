/*
 * Shows the paint mode, fill buttons, sensitivity slider, schedule and save button for an activity
 * grid. It holds no state: the values come in as props, and each action goes back through a
 * callback to the owner of the draft. While the grid is absent, filling, clearing and saving are
 * disabled.
 */
import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useId } from "react";
import { Resting } from "~/ui/form/Resting";
import { BaseSlider } from "~/ui/touch/BaseSlider";
import { type PaintMode, PaintModeChoice } from "../../controls/PaintModeChoice";
import { TitledCard } from "../../controls/TitledCard";
import { EventScheduleSelect } from "../../schedule/EventScheduleSelect";
import { type ActivityGrid, HIGHEST_LEVEL, zoneColorName } from "../zoneRecords";

type Props = {
  deviceId: string;
  /** Absent until the record has been read. */
  grid?: ActivityGrid;
  action: PaintMode;
  changeAreaAction(action: PaintMode): void;
  /** Gives every cell this level. */
  all(level: number): void;
  /**
   * Used by Select All as well as shown on the slider. It starts at 1, since 0 marks a cell
   * without paint.
   */
  sensitivity: number;
  setSensitivity(level: number): void;
  /**
   * Rests the whole card and puts the save button in its loading state.
   */
  isSaving: boolean;
  save(): void;
  isScheduleOpen: boolean;
  setIsScheduleOpen(isOpen: boolean): void;
};

/**
 * The index starts at 0 and the levels at 1, so the marks run from 1 up to and including the
 * highest level.
 */
const LEVEL_MARKS = Array.from({ length: HIGHEST_LEVEL }, (_, index) => ({ value: index + 1, label: index + 1 }));

export function ZoneControlsCard({ deviceId, grid, all, sensitivity, setSensitivity, ...props }: Props) {
  // Ties the caption to the slider as its accessible name, with an id that is unique on the page.
  const captionId = useId();
  // Undefined without a grid, and false when all cells are 0. A single cell at level 3 makes it
  // true, which disables Select All and enables Clear All, so the two are not on offer together.
  // To raise a partly painted grid to one level, the user clears it first.
  const hasPaint = grid?.some((row) => row.some((level) => level > 0));
  return (
    <Resting isResting={props.isSaving}>
      <TitledCard title="Zone Controls">
        <Stack direction="row" sx={{ flexWrap: "wrap", alignItems: "center", justifyContent: "space-between", gap: 2 }}>
          <PaintModeChoice labels={{ add: "Add Area", erase: "Erase Area" }} value={props.action} onChange={props.changeAreaAction} />
          <Stack direction="row" spacing={2}>
            <Button variant="outlined" disabled={!grid || hasPaint} onClick={() => all(sensitivity)}>
              Select All
            </Button>
            <Button variant="outlined" disabled={!hasPaint} onClick={() => all(0)}>
              Clear All
            </Button>
          </Stack>
        </Stack>
        <div>
          <Typography id={captionId} variant="caption">
            Sensitivity
          </Typography>
          <Box sx={{ px: 2 }}>
            <BaseSlider
              aria-labelledby={captionId}
              min={1}
              max={HIGHEST_LEVEL}
              marks={LEVEL_MARKS}
              value={sensitivity}
              onChange={(_event, level) => setSensitivity(level)}
              sx={{ "& .MuiSlider-track": { color: zoneColorName(sensitivity) } }}
            />
          </Box>
        </div>
        <Stack direction="row" sx={{ flexWrap: "wrap", alignItems: "flex-start", justifyContent: "flex-end", gap: 2 }}>
          <EventScheduleSelect
            deviceId={deviceId}
            type="activity"
            open={props.isScheduleOpen}
            setOpen={props.setIsScheduleOpen}
            sx={{ flex: "1 1 180px" }}
          />
          <Button disabled={!grid} loading={props.isSaving} onClick={props.save}>
            Save Zone Controls
          </Button>
        </Stack>
      </TitledCard>
    </Resting>
  );
}
