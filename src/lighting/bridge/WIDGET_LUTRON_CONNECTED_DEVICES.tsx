/*
 * Shows the devices connected to a lighting bridge in a sortable table and marks those whose
 * status is not the healthy text. The rows come from the widget's first source, which is read once
 * more a while after mounting. An unhealthy status is a button that opens a troubleshooting
 * dialog, and Retry there reloads the whole page, not just this read.
 */
import Box from "@mui/material/Box";
import ButtonBase from "@mui/material/ButtonBase";
import Tooltip from "@mui/material/Tooltip";
import Typography from "@mui/material/Typography";
import { use, useEffect, useEffectEvent, useState } from "react";
import { useDeviceWidgetDetails } from "~/device-page/record/useDeviceWidgetDetails";
import type { WidgetProps } from "~/device-page/WidgetProps";
import { compareNaturally } from "~/services/format/compareNaturally";
import { reloadPage } from "~/services/page";
import { DialogContext } from "~/ui/dialogs/DialogContext";
import type { DialogRecord } from "~/ui/dialogs/DialogRecord";
import { isConfirmed } from "~/ui/dialogs/isConfirmed";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { FontIcon } from "~/ui/icons/FontIcon";
import { Type } from "~/ui/older/Type";
import { PaginatedTable } from "~/ui/older/table/PaginatedTable";
import type { SortOrder } from "~/ui/older/table/tableModel";

/**
 * Compared exactly, so a status that differs even in case is drawn as not responding.
 */
const HEALTHY = "NO ERRORS";
const EXTRA_READ_MS = 7000;

type BridgeDevice = { name: string; type: string; room: string; status: string };
type Sort = { column: keyof BridgeDevice; order: SortOrder };

const columns = [
  { name: "name", label: "Name" },
  { name: "type", label: "Type" },
  { name: "room", label: "Room" },
  { name: "status", label: "Status" },
] as const;

/**
 * Without a sort the devices keep the order in which they were read. Otherwise `toSorted` makes a
 * new array, which leaves the array held by the read untouched. A missing field sorts as empty
 * text. For a descending order the comparison is negated: a result of 1 becomes -1, which swaps
 * the pair.
 */
function sorted(devices: BridgeDevice[], sort?: Sort) {
  if (!sort) return devices;
  const { column, order } = sort;
  return devices.toSorted((a, b) => (order === "asc" ? 1 : -1) * compareNaturally(a[column] ?? "", b[column] ?? ""));
}

export default function BridgeConnectedDevices({ deviceId, widgetData }: WidgetProps) {
  // Narrowed to the first source, the same one that the timer below refetches.
  const read = useDeviceWidgetDetails<{ data: BridgeDevice[] }>(deviceId, { sources: widgetData.sources?.slice(0, 1) });
  const [sort, setSort] = useState<Sort>();

  // An effect event sees the latest `read` when the timer fires, so the effect can keep its empty
  // dependency list. With `read` as a dependency, each new object from a render would start the
  // wait again. Without a source the call does nothing.
  const readAgain = useEffectEvent(() => read.sources[0]?.refetch());
  // Gives one extra read per mount, after 7 seconds; the cleanup cancels it if the widget goes
  // away sooner.
  useEffect(() => {
    const timer = setTimeout(() => readAgain(), EXTRA_READ_MS);
    return () => clearTimeout(timer);
  }, []);

  return (
    <Box sx={{ width: "100%", minWidth: 0 }}>
      <Typography variant="h2" sx={{ mb: 2 }}>
        {widgetData.title}
      </Typography>
      {read.isError ? (
        <ReadFailure text="The connected devices could not be read." onReload={read.reload} />
      ) : (
        <PaginatedTable
          scrollOnOverflow
          isLoading={read.isLoading}
          columnConfig={columns.map((column) => ({ ...column, sortAction: (order) => setSort({ column: column.name, order }) }))}
          rowData={sorted(read.data.data ?? [], sort).map(({ name, type, room, status }) => ({
            name: <Type weight="medium">{name}</Type>,
            type,
            room,
            status: <StatusCell status={status} />,
          }))}
          noResultsTitle=""
          noResultsDescription="There are no devices currently connected."
        />
      )}
    </Box>
  );
}

/**
 * Created once, since nothing in it depends on the row that was clicked.
 */
const troubleshooting: DialogRecord = {
  variant: "confirm",
  color: "danger",
  titleContent: "Not Responding",
  closeButtonContent: "Close",
  confirmButtonContent: "Retry",
  content: (
    <Box sx={{ textAlign: "left" }}>
      <Typography component="h3" sx={{ fontWeight: 500 }}>
        Check these options for troubleshooting:
      </Typography>
      <Box component="ol" sx={{ listStyle: "decimal", pl: 4 }}>
        <li>This device is out of range of your Bridge/Main Repeater.</li>
        <li>There may have been an issue when your device was added. Remove the device and add it again.</li>
        <li>The device may be unplugged/switched off.</li>
        <li>The batteries in the device may need to be replaced.</li>
        <li>A bulb may need to be replaced.</li>
        <li>The device may need to be reset to factory defaults. Perform a factory reset.</li>
      </Box>
    </Box>
  ),
};

const statusLine = { display: "inline-flex", alignItems: "center", gap: 1, font: "inherit", whiteSpace: "nowrap" };

function StatusCell({ status }: { status: string }) {
  const dialog = use(DialogContext);
  if (status === HEALTHY) {
    return (
      <Box component="span" sx={statusLine}>
        <FontIcon variant="check-round" color="success" />
        {status}
      </Box>
    );
  }

  // Closing the dialog leaves the page as it is, and without a `DialogContext` above, the click
  // has no effect.
  async function troubleshoot() {
    if (dialog && (await isConfirmed(dialog.open(troubleshooting)))) reloadPage();
  }

  return (
    <Tooltip describeChild title="This device is not responding" placement="right">
      <ButtonBase sx={{ ...statusLine, color: "ink.error" }} onClick={troubleshoot}>
        <FontIcon variant="delete-round" color="danger" />
        {status}
      </ButtonBase>
    </Tooltip>
  );
}
