/*
 * Draws a small table from a list of column descriptions, so that a tab states only its headers
 * and how each cell is made from a row. The run and stop buttons that tabs place in their action
 * cells are here too. Neither component holds state or knows what kind of record it shows.
 */
import PlayArrowIcon from "@mui/icons-material/PlayArrow";
import StopIcon from "@mui/icons-material/Stop";
import IconButton, { type IconButtonProps } from "@mui/material/IconButton";
import Table from "@mui/material/Table";
import TableBody from "@mui/material/TableBody";
import TableCell from "@mui/material/TableCell";
import TableHead from "@mui/material/TableHead";
import TableRow from "@mui/material/TableRow";
import type { ReactNode } from "react";

/**
 * `cell` may return false or undefined, which React renders as nothing, so a column can leave
 * single cells blank.
 */
type PtzColumn<Row> = { header: string; cell(row: Row): ReactNode; align?: "right" };
/**
 * `idOf` has to be unique within the rows, as it serves both as the React key and as `data-id`.
 */
type Props<Row> = { columns: PtzColumn<Row>[]; rows: Row[]; idOf(row: Row): number | string };

/**
 * Headers double as column keys, so two columns of one table must not share a header.
 */
export function PtzTable<Row>({ columns, rows, idOf }: Props<Row>) {
  return (
    <Table size="small" sx={{ "& td": { height: 48, whiteSpace: "nowrap" }, "& td, & th": { px: 2 } }}>
      <TableHead>
        <TableRow>
          {columns.map(({ header, align }) => (
            <TableCell key={header} align={align}>
              {header}
            </TableCell>
          ))}
        </TableRow>
      </TableHead>
      <TableBody>
        {rows.map((row) => (
          <TableRow key={idOf(row)} data-id={idOf(row)}>
            {columns.map(({ header, cell, align }) => (
              <TableCell key={header} align={align}>
                {cell(row)}
              </TableCell>
            ))}
          </TableRow>
        ))}
      </TableBody>
    </Table>
  );
}

type RunProps = Pick<IconButtonProps, "size" | "disabled"> & { subject: string; onRun(): void; onStop?(): void };

/**
 * The icons carry no text, so `subject` completes the spoken label, as in "Run patrol 2". Without
 * `onStop` there is no stop button, as for presets, and `disabled` covers both buttons.
 */
export function RunButtons({ subject, onRun, onStop, size = "small", disabled }: RunProps) {
  return (
    <>
      <IconButton aria-label={`Run ${subject}`} title="Run" color="primary" size={size} disabled={disabled} onClick={onRun}>
        <PlayArrowIcon />
      </IconButton>
      {onStop && (
        <IconButton aria-label={`Stop ${subject}`} title="Stop" color="primary" size={size} disabled={disabled} onClick={onStop}>
          <StopIcon />
        </IconButton>
      )}
    </>
  );
}
