/*
 * Connects `CsvButton` to a table's API. Name, rows and columns are read at the press, so the file
 * follows the filter and column visibility of that moment; while the API is unset, nothing is
 * rendered.
 */
import type { SxProps, Theme } from "@mui/material/styles";
import { use } from "react";
import type { GridApiRef } from "../GridApi";
import { GridContext } from "../GridContext";
import { CsvButton } from "./CsvButton";
import { exportedColumns } from "./toCsv";

/** The rows that pass the table's filter, in the order shown, whatever is selected. */
export function DownloadCsvButton<Row>({ apiRef, id, sx }: { apiRef: GridApiRef<Row>; id?: string; sx?: SxProps<Theme> }) {
  // Undefined without a context, which brings in the default text of `CsvButton`.
  const text = use(GridContext)?.localeText.toolbarExport;
  const api = apiRef.current;
  if (!api) return null;

  const getFile = () => ({
    name: api.getCsvFileName(),
    rows: api.getFilteredRows(),
    columns: exportedColumns(api.getAllColumns(), api.exportState().columns.columnVisibilityModel),
  });
  return (
    <CsvButton id={id} sx={sx} getFile={getFile}>
      {text}
    </CsvButton>
  );
}
