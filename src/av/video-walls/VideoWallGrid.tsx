/*
 * Draws the wall's cells as a grid of editors and hands every edit to the caller as an "update"
 * action; the cells themselves are not kept here. The one piece of state is the chosen quarter,
 * which gets tabs once a side is longer than four. Rows and columns keep their numbers in the
 * whole wall, so labels and updates hold in each quarter.
 */
import Box from "@mui/material/Box";
import Stack from "@mui/material/Stack";
import Tab from "@mui/material/Tab";
import Tabs from "@mui/material/Tabs";
import { useReducer } from "react";
import { usePlatform } from "~/services/phone/platform";
import type { CastlineReceiverOption } from "../controller/systemQueries";
import { VideoWallCell } from "./VideoWallCell";
import { type CellsAction, FIRST_QUARTER, halfOf, positionLabel, quartersOf, type WallCells, wallSectionReducer } from "./wallCells";

type Props = { cells: WallCells; options: CastlineReceiverOption[]; onChange(action: CellsAction): void };

/** The wall's positions; of a large wall, one quarter at a time. */
export function VideoWallGrid({ cells, options, onChange }: Props) {
  const [isNative] = usePlatform();
  const [quarter, changeQuarter] = useReducer(wallSectionReducer, FIRST_QUARTER);
  const quarters = quartersOf(cells);
  // Dispatching during render makes React render again at once, before a lost quarter is drawn. It
  // can't loop: the reducer falls back to the first quarter, which is always in the list.
  if (!quarters.includes(quarter)) changeQuarter({ type: "resize", cells });

  // For 6 rows the bottom half is [4, 5], labelled e and f.
  const rows = halfOf(cells.length, quarter.isBottom);
  const columns = halfOf(cells[0].length, quarter.isRight);
  // A minimum of 0 lets columns shrink to a phone's width; elsewhere they stop at 140px and the
  // box scrolls sideways.
  const gridTemplateColumns = `repeat(${columns.length}, minmax(${isNative ? 0 : 140}px, 280px))`;

  return (
    <Stack direction={{ xs: "column", sm: "row" }} sx={{ gap: 2 }}>
      {quarters.length > 1 && (
        <Tabs
          orientation="vertical"
          aria-label="Part of the wall"
          value={quarters.indexOf(quarter)}
          sx={{ flexShrink: 0, alignSelf: "flex-start", borderBottom: 0 }}
          onChange={(_event, index: number) => changeQuarter({ type: "select", quarter: quarters[index] })}
        >
          {quarters.map(({ name }) => (
            <Tab key={name} label={name} />
          ))}
        </Tabs>
      )}
      <Box sx={{ flexGrow: 1, display: "grid", gridTemplateColumns, alignContent: "start", gap: 1.5, overflowX: "auto" }}>
        {rows.flatMap((row) =>
          columns.map((column) => (
            <VideoWallCell
              key={positionLabel(row, column)}
              label={positionLabel(row, column)}
              value={cells[row][column]}
              options={options}
              onChange={(value) => onChange({ type: "update", row, column, value })}
            />
          )),
        )}
      </Box>
    </Stack>
  );
}
