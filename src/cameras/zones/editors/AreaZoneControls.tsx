/*
 * Lays out the controls shared by the editors for intrusion areas and crossing lines: the choice
 * of area, the schedule, an optional direction, and the clear and save buttons. The draft belongs
 * to the calling editor, which receives each choice through a callback. Only whether the schedule
 * dialog is open is kept here.
 */
import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import Stack from "@mui/material/Stack";
import { useState } from "react";
import { Resting } from "~/ui/form/Resting";
import { choicesOf } from "../../controls/choices";
import { SettingSelect } from "../../controls/SettingSelect";
import { TitledCard } from "../../controls/TitledCard";
import { EventScheduleDialog } from "../../schedule/EventScheduleDialog";
import { EventScheduleSelect } from "../../schedule/EventScheduleSelect";
import { DIRECTIONS } from "../zoneRecords";

/**
 * The type parameter ties the list, the active area and its setter to one set of names, so an
 * intrusion area cannot be passed where a line is expected.
 */
type Props<Area> = {
  deviceId: string;
  firstDropdownLabel: string;
  areas: readonly Area[];
  areaTitle(area: string): string;
  activeArea: Area;
  setActiveArea(area: Area): void;
  /** For lines. */
  direction?: { value: string; onChange(direction: string): void };
  /** Nothing is changed or saved before the record has been read. */
  isRead: boolean;
  isSaving: boolean;
  /**
   * Left to the caller, since areas and lines judge differently whether there is something to
   * clear.
   */
  disableClear: boolean;
  clearZoneControls(): void;
  save(): void;
};

/**
 * A direction that is not among the known ones is displayed as "both", but the caller's value
 * stays as it is until the user picks another.
 */
export function AreaZoneControls<Area extends string>({ deviceId, direction, isRead, ...props }: Props<Area>) {
  // The select opens the dialog and both can set this, so they share one state.
  const [isScheduleOpen, setIsScheduleOpen] = useState(false);
  return (
    <Resting isResting={props.isSaving}>
      <TitledCard title="Zone Controls">
        <Box sx={{ display: "grid", gridTemplateColumns: { xs: "1fr", sm: "1fr 1fr" }, gap: 3 }}>
          <SettingSelect
            label={props.firstDropdownLabel}
            options={choicesOf(props.areas, props.areaTitle)}
            value={props.activeArea}
            onChange={props.setActiveArea}
          />
          {/* Areas and lines are never watched together, and share one schedule. */}
          <EventScheduleSelect deviceId={deviceId} type="intrusion" open={isScheduleOpen} setOpen={setIsScheduleOpen} />
          {direction && (
            <SettingSelect
              label="Direction"
              options={DIRECTIONS}
              value={DIRECTIONS.some(({ value }) => value === direction.value) ? direction.value : "both"}
              disabled={!isRead}
              onChange={direction.onChange}
            />
          )}
        </Box>
        <Stack direction="row" sx={{ justifyContent: "flex-end", gap: 2 }}>
          <Button variant="outlined" disabled={props.disableClear} onClick={props.clearZoneControls}>
            Clear
          </Button>
          <Button disabled={!isRead} loading={props.isSaving} onClick={props.save}>
            Save Zone Controls
          </Button>
        </Stack>
        <EventScheduleDialog deviceId={deviceId} type="intrusion" open={isScheduleOpen} setOpen={setIsScheduleOpen} />
      </TitledCard>
    </Resting>
  );
}
