/*
 * Lists the user's known devices in a grid, where each row's menu can rename or delete. The
 * query's answer is turned into rows with fallback texts; choosing to rename puts the row into
 * state, which opens the dialog. Neither action reads the list again from here: the slice's
 * mutations patch the cached list and mark it stale, and the grid follows the cache.
 */
import DeleteOutlinedIcon from "@mui/icons-material/DeleteOutlined";
import EditOutlinedIcon from "@mui/icons-material/EditOutlined";
import { useMemo, useState } from "react";
import { formatServiceTime } from "~/services/format/formatServiceTime";
import { useUserDetails } from "~/services/session/UserDetailsContext";
import { PageLoadingIndicator } from "~/ui/feedback/PageLoadingIndicator";
import type { GridColumn } from "~/ui/grid/GridColumn";
import { ResponsiveDataGridV2 } from "~/ui/grid/ResponsiveDataGridV2";
import { BaseLayout } from "~/ui/page/BaseLayout";
import { PageBase } from "~/ui/page/PageBase";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { type KnownDevice, useGetKnowndevicesV1Query, usePutKnowndevicesV1Mutation } from "./knownDevices.slice";
import { RenameDeviceDialog } from "./RenameDeviceDialog";
import { useForgetDevice } from "./useForgetDevice";

/**
 * `||` lets empty strings fall through as well: name "" with model "Safari" shows "Safari", and
 * both empty show "Unknown Device".
 */
const toRow = ({ knownDeviceId, name, model, os, ipAddress, createdAt }: KnownDevice) => ({
  id: knownDeviceId ?? "",
  device: name || model || "Unknown Device",
  os: os || "Unknown",
  ip: ipAddress ?? "",
  verified: createdAt ?? "",
});

type Row = ReturnType<typeof toRow>;

const deviceColumns = (rename: (row: Row) => void, forget: (id: string) => void): GridColumn<Row>[] => [
  // Names repeat: every browser of one make starts with the same.
  { field: "id", isKey: true, hide: true, togglable: false, filterable: false },
  { field: "device", headerName: "Device", flex: 1, isTitle: true },
  { field: "os", headerName: "OS Version", flex: 1, isImportant: true },
  { field: "ip", headerName: "IP Address", flex: 1 },
  {
    field: "verified",
    headerName: "Verified",
    flex: 1,
    // Formatted only for display, so the row itself keeps the service's time.
    valueFormatter: (_, { verified }) => formatServiceTime(verified, "MM/DD/YYYY h:mm A"),
  },
  {
    field: "actions",
    type: "actions",
    width: 80,
    // Both actions work from the row's id, as the shown name may belong to several devices.
    getActions: ({ row }) => [
      { label: "Rename Device", icon: <EditOutlinedIcon />, showInMenu: true, onClick: () => rename(row) },
      { label: "Delete Device", icon: <DeleteOutlinedIcon />, showInMenu: true, onClick: () => forget(row.id) },
    ],
  },
];

export function KnownDevicesGrid() {
  const { userId } = useUserDetails();
  // Waits for a user id. `currentData`, unlike `data`, never holds the list of an earlier
  // `parentUser`.
  const { currentData, isFetching, refetch } = useGetKnowndevicesV1Query({ parentUser: userId }, { skip: !userId });
  const [updateDevices] = usePutKnowndevicesV1Mutation();
  const forget = useForgetDevice();
  const { enqueueErrorSnackbar, enqueueSuccessSnackbar } = useSnackbar();
  const [renamed, setRenamed] = useState<Row>();
  // `setRenamed` never changes, so the columns are rebuilt only when `forget` does.
  const columns = useMemo(() => deviceColumns(setRenamed, forget), [forget]);

  async function rename(id: string, name: string) {
    // Closes the dialog before the answer is in, so the snackbar alone tells how it went.
    setRenamed(undefined);
    // The trigger resolves with `error` instead of rejecting, hence no `try`.
    const { error } = await updateDevices({ ids: [id], properties: { name } });
    if (error) enqueueErrorSnackbar("Device couldn't be renamed, please try again later");
    else enqueueSuccessSnackbar("Device successfully renamed");
  }

  // Also true during a reload after a failed first read, but not while a list already shown is
  // being refreshed.
  const isFirstRead = isFetching && !currentData;
  // An empty list counts as empty only once it has been read; without data the text speaks of a
  // failure and offers another try.
  const noRowsOverlay = currentData
    ? { text: "No known devices" }
    : { text: "Known devices weren't able to be loaded, please try again later", btnText: "Reload", onBtnClick: refetch };

  return (
    <BaseLayout page="known-devices">
      <PageBase page="known-devices-list" title="Known Devices">
        {isFirstRead && <PageLoadingIndicator />}
        <ResponsiveDataGridV2
          label="Known Devices"
          noTitle
          autoHeight
          hideFooter
          showMobileMenu
          rows={currentData?.map(toRow) ?? []}
          columns={columns}
          slotProps={{ noRowsOverlay: isFirstRead ? { text: "" } : noRowsOverlay }}
        />
      </PageBase>
      {renamed && (
        <RenameDeviceDialog
          currentName={renamed.device}
          onRename={(name) => rename(renamed.id, name)}
          onClose={() => setRenamed(undefined)}
        />
      )}
    </BaseLayout>
  );
}
