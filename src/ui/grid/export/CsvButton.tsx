import FileDownloadOutlined from "@mui/icons-material/FileDownloadOutlined";
import Button, { type ButtonProps } from "@mui/material/Button";
import { getPlatform } from "~/services/phone/platform";
import { saveFile } from "~/services/phone/saveFile";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import type { GridColumn } from "../GridColumn";
import { toCsv } from "./toCsv";

type Props<Row> = Omit<ButtonProps, "onClick"> & {
  /** Asked at the press. The name is without ".csv". */
  getFile(): { name: string; rows: readonly Row[]; columns: GridColumn<Row>[] };
};

// Without it spreadsheets read the file in the system's code page.
const BYTE_ORDER_MARK = "\uFEFF";

/** Downloads any list of records, in a grid or not. */
export function CsvButton<Row>({ getFile, children = "Download CSV", ...button }: Props<Row>) {
  const { enqueueErrorSnackbar, enqueueSuccessSnackbar } = useSnackbar();

  async function download() {
    const { name, rows, columns } = getFile();
    const isSaved = await saveFile(`${name}.csv`, BYTE_ORDER_MARK + toCsv(rows, columns), "text/csv;charset=utf-8");
    if (!isSaved) enqueueErrorSnackbar("The file could not be saved.");
    // A browser shows its downloads itself.
    else if (getPlatform().isNative) enqueueSuccessSnackbar("The file has been saved to your documents.");
  }

  return (
    <Button
      variant="text"
      size="small"
      aria-label={children ? undefined : "Download CSV"}
      data-testid={button.id}
      startIcon={<FileDownloadOutlined />}
      {...button}
      onClick={download}
    >
      {children}
    </Button>
  );
}
