/*
 * Shows a record as a table of two columns, label and value, without a header row. Entries with a
 * blank value are left out in both looks, and the newer look also drops blank labels. With nothing
 * left, the newer look draws no card at all, while the older one still shows its empty table.
 */
import Box from "@mui/material/Box";
import { Table } from "~/ui/older/table/Table";
import { DeviceWidgetCollapsible } from "../cards/DeviceWidgetCollapsible";
import { useNewerLook } from "../cards/useNewerLook";
import type { WidgetProps } from "../WidgetProps";
import { TableCard } from "./older/TableCard";
import { LABEL_COLUMN_WIDTH, withoutHeaderRow } from "./pairTable";
import { cellText, contentEntries } from "./widgetContent";

const columnConfig = [
  { name: "label", label: "Key", width: LABEL_COLUMN_WIDTH },
  { name: "value", label: "Value" },
];

export default function ValueTableWidget({ widgetData: { title, content }, deviceDetails }: WidgetProps) {
  const isNewer = useNewerLook();
  // The check runs on the text, not on the raw value, so a 0 stays as "0" while null and " " go.
  const entries = contentEntries(content)
    .map(([label, value]) => ({ label, value: cellText(value) }))
    .filter(({ value }) => value.trim());
  if (!isNewer) return <TableCard title={title} headers={["Key", "Value"]} rows={entries.map(({ label, value }) => [label, value])} />;

  // Only the newer look drops a label such as " ". The older table would still show its row.
  const rows = entries.filter(({ label }) => label.trim());
  if (rows.length === 0) return null;
  return (
    <DeviceWidgetCollapsible title={title} connectionState={deviceDetails.connectionState}>
      <Box sx={{ width: "100%", ...withoutHeaderRow }}>
        <Table columnConfig={columnConfig} rowData={rows} scrollOnOverflow />
      </Box>
    </DeviceWidgetCollapsible>
  );
}
