/*
 * Draws one weekday as quarter-hour cells that are painted by dragging, with the active periods
 * written out below. A line turns each stroke into a range of cell indexes counted over the whole
 * day, and the row passes its parent a function that sets this range. The slots belong to the
 * parent and return as `settings`. Since the cells are hidden from screen readers, the written
 * times are what those can read.
 */
import Box from "@mui/material/Box";
import { styled } from "@mui/material/styles";
import Typography from "@mui/material/Typography";
import { useState } from "react";
import { capitalize } from "~/services/format/capitalize";
import { usePlatform } from "~/services/phone/platform";
import { useIsBelow } from "~/ui/theme/useIsBelow";
import { clamp, useStrokes } from "../drawing/useStrokes";
import { activePeriods, type ScheduleSlot, SLOTS_IN_DAY, type Weekday } from "./weeklySchedule";

type Props = {
  dayOfWeek: Weekday;
  settings: ScheduleSlot[];
  /** Painting activates cells; otherwise it clears them. */
  add: boolean;
  onChange(change: (slots: ScheduleSlot[]) => ScheduleSlot[]): void;
};

/**
 * With 96 quarter hours in a day this is 48, the cell that starts at 12:00.
 */
const NOON = SLOTS_IN_DAY / 2;

export function WeeklyScheduleDayRow({ dayOfWeek, settings, add, onChange }: Props) {
  const [isNative] = usePlatform();
  const isNarrow = useIsBelow("md");
  const name = capitalize(dayOfWeek);

  function paint(first: number, last: number) {
    // Passed as a function because several strokes can arrive before the next render, and each has
    // to build on the one before. Both ends of the range are included.
    onChange((slots) => slots.map((slot, index) => (index >= first && index <= last ? { ...slot, active: add } : slot)));
  }

  // Called as a plain function. Used as a component, it would be a new type on every render, and
  // its cells would be mounted afresh in the middle of a drag.
  const line = (from: number, to: number) => <CellLine slots={settings.slice(from, to)} from={from} mobile={isNative} onPaint={paint} />;
  return (
    <Box role="group" aria-label={name} sx={{ display: "flex", flexWrap: "wrap", alignItems: "baseline", columnGap: 2 }}>
      <Typography sx={{ width: 96 }}>{name}</Typography>
      <Box sx={{ flex: "1 1 260px" }}>
        <Box sx={{ px: 1.5, py: 1, borderRadius: 1, bgcolor: "action.hover" }}>
          {isNative || isNarrow ? (
            <>
              {line(0, NOON)}
              {line(NOON, SLOTS_IN_DAY)}
            </>
          ) : (
            line(0, SLOTS_IN_DAY)
          )}
        </Box>
        <Box sx={{ display: "flex", flexWrap: "wrap", columnGap: 2, mt: 0.5 }}>
          <Typography variant="caption">Times:</Typography>
          {activePeriods(settings).map(({ start, end }) => (
            <Typography key={start} variant="caption">{`${start}-${end}`}</Typography>
          ))}
        </Box>
      </Box>
    </Box>
  );
}

// One rule for the week's 672 cells, which are drawn anew during a drag.
const Cells = styled("div")(({ theme: { palette } }) => ({
  position: "relative",
  display: "flex",
  padding: "24px 0 4px",
  cursor: "pointer",
  userSelect: "none",
  "& > div": { position: "relative", flex: "1 0 5px", backgroundColor: palette.action.disabledBackground },
  "& > [data-active=true]": { backgroundColor: palette.primary.main },
  "& > [data-index='96']": { flex: "none" },
  "& > div::before": { content: '""', position: "absolute", bottom: "100%", height: 3, borderLeft: `1px solid ${palette.text.secondary}` },
  "& > [data-hour]::before": { height: 8 },
  "& span": { position: "absolute", bottom: "calc(100% + 8px)", translate: "-50%", fontSize: 11, color: palette.text.primary },
}));

type LineProps = { slots: ScheduleSlot[]; from: number; mobile: boolean; onPaint(first: number, last: number): void };

function CellLine({ slots, from, mobile, onPaint }: LineProps) {
  // Kept in state and not in a ref, so that a further render passes the mounted element to
  // `useStrokes`; on the first it is still null.
  const [element, ref] = useState<HTMLDivElement | null>(null);
  useStrokes(element, {
    onStroke({ previous, current }) {
      // `x` is a share of this line's width. On the afternoon line, which has 48 slots from 48 on,
      // 0.5 gives 24 and so cell 72, or 18:00. At 1 the clamp holds it to 47, which is cell 95.
      const indexes = [previous, current].map(({ x }) => from + clamp(Math.floor(x * slots.length), 0, slots.length - 1));
      // A drag may run leftwards, so the two are sorted. Painting all between them leaves no gaps
      // when the pointer moves fast.
      onPaint(Math.min(...indexes), Math.max(...indexes));
    },
    isScrolledOver: true,
  });

  return (
    <Cells ref={ref} aria-hidden>
      {slots.map((slot, index) => (
        <ScheduleSlotCell key={slot.time} slot={slot} i={from + index} mobile={mobile} />
      ))}
      {from + slots.length === SLOTS_IN_DAY && <ScheduleSlotCell slot={END_MARK} i={SLOTS_IN_DAY} mobile={mobile} />}
    </Cells>
  );
}

/**
 * Closes the day with a tick and the label "24". It is not among the slots, so strokes can neither
 * reach nor activate it.
 */
const END_MARK = { time: "24:00", active: false };

function ScheduleSlotCell({ slot, i, mobile }: { slot: ScheduleSlot; i: number; mobile: boolean }) {
  // Every fourth cell starts an hour: cell 32 is 08:00 and gets "08". Midnight's "00" is a
  // non-empty string, so it is drawn too.
  const hour = i % 4 === 0 ? slot.time.split(":")[0] : undefined;
  return (
    <div data-index={i} data-active={slot.active} data-hour={hour} style={{ height: mobile ? 20 : 10 }}>
      {hour && <span>{hour}</span>}
    </div>
  );
}
