/*
 * Shows a device's messages in a grid below the card of its audio files, and links to the pages
 * that create or edit one. Rows come from the messages query with the cleared records dropped,
 * because a deleted message lives on in the device as a blank record. Deletion goes from the row
 * menu to an id in state, which opens the dialog, and on confirmation to a save of blank values
 * under that same id.
 */
import AddIcon from "@mui/icons-material/Add";
import Button from "@mui/material/Button";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useState } from "react";
import { Link, useNavigate } from "react-router";
import { useDevice } from "~/device-page/DeviceContext";
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { isFailedRead } from "~/services/failure";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import type { GridColumn } from "~/ui/grid/GridColumn";
import { ResponsiveDataGridV2 } from "~/ui/grid/ResponsiveDataGridV2";
import { useCommand } from "~/ui/writes/useCommand";
import { AudioPage } from "../AudioPage";
import { AudioFilesCard } from "./AudioFilesCard";
import { DeleteDialog, PlayButton } from "./libraryControls";
import { clearedMessage, formatDuration, playTimeMs, withoutCleared } from "./message";
import { type AurixMessage, storedMessages, useFetchAurixMessagesQuery, useSaveAurixMessageMutation } from "./messages.slice";

const GRID_ID = "aurix-messages-table";

/**
 * A message also lists zones that are switched off, so these are dropped before joining. With
 * Lobby enabled and Bar disabled the cell reads "Lobby"; with none enabled it is empty.
 */
const enabledZoneNames = ({ playbackZones }: AurixMessage) =>
  playbackZones
    .filter(({ enabled }) => enabled)
    .map(({ name }) => name)
    .join(", ");

const messageColumns: GridColumn<AurixMessage>[] = [
  {
    field: "id",
    headerName: "ID",
    hide: true,
    togglable: false,
    isKey: true,
    width: 40,
    align: "center",
    resizable: false,
    editable: false,
  },
  { field: "name", headerName: "Message Name", isTitle: true, flex: 1 },
  { field: "playbackZones", headerName: "Enabled Zones", isImportant: true, flex: 1.5, valueGetter: (_, row) => enabledZoneNames(row) },
  {
    field: "duration",
    headerName: "Time",
    flex: 0.5,
    // The value stays a number of milliseconds and only its display is formatted. One file of
    // 30000 ms with a pre-delay of 5 s and one repeat gives (30000 + 5000) * 2 = 70000, shown as
    // "1:10".
    valueGetter: (_, row) => playTimeMs(row),
    valueFormatter: (ms) => formatDuration(Number(ms)),
  },
  { field: "isActive", headerName: "Status", isImportant: true, flex: 0.5, valueGetter: (isActive) => (isActive ? "Active" : "Inactive") },
  { field: "playAction", headerName: "Play", isImportant: true, sortable: false, renderCell: ({ row }) => <PlayButton name={row.name} /> },
];

export function AudioFilesAndMessagesPage() {
  const { deviceId } = useDevice();
  const { url } = useDeviceMatch();
  const navigate = useNavigate();
  const read = useFetchAurixMessagesQuery({ deviceId });
  const [saveMessage] = useSaveAurixMessageMutation();
  const { run } = useCommand();
  // Undefined means that no dialog is open. The check below compares with undefined, so an id of 0
  // would open it too.
  const [idToDelete, setIdToDelete] = useState<number>();
  // There is no `currentData` until the current device's list has been read; `withoutCleared`
  // turns that into an empty list.
  const messages = withoutCleared(read.currentData?.messages);

  async function remove(id: number) {
    // An id that is not in the list ends here without a write or a notice. The promise still
    // resolves, so the dialog closes.
    if (!messages.some((message) => message.id === id)) return;
    await run({
      // `clearedMessage` has no id of its own, so the spread leaves the given one in place.
      // `unwrap` makes a failed request reject instead of resolving with an error object.
      send: () => storedMessages(deviceId).write(() => saveMessage({ deviceId, id, ...clearedMessage }).unwrap()),
      success: "Message deleted successfully",
      failure: "Failed to delete message",
    });
  }

  // Built inside the component because its handlers need the route and the state setter, unlike
  // the columns above.
  const actions: GridColumn<AurixMessage> = {
    field: "actions",
    type: "actions",
    align: "center",
    maxWidth: 50,
    getActions: ({ row }) => [
      {
        label: "Edit Message",
        "data-testid": "edit-message-action",
        showInMenu: true,
        onClick: () => navigate(`${url}/edit-message/${row.id}`),
      },
      { label: "Delete Message", "data-testid": "delete-message-action", showInMenu: true, onClick: () => setIdToDelete(row.id) },
    ],
  };

  return (
    <AudioPage page="audio-files-and-messages" title="Audio Files and Messages">
      <AudioFilesCard deviceId={deviceId} />
      <Stack direction="row" sx={{ alignItems: "center", justifyContent: "space-between", mt: 5, mb: 2 }}>
        <Typography variant="h4">Messages</Typography>
        <Button variant="outlined" component={Link} to={`${url}/create-message`} startIcon={<AddIcon />}>
          Create new message
        </Button>
      </Stack>
      {isFailedRead(read) ? (
        <WaitOrFailure read={read} text="The messages could not be read." />
      ) : (
        <ResponsiveDataGridV2
          id={GRID_ID}
          name={GRID_ID}
          storageKey={GRID_ID}
          autoHeight
          rows={messages}
          columns={[...messageColumns, actions]}
          loading={read.isFetching}
        />
      )}
      {idToDelete !== undefined && (
        <DeleteDialog
          testId="message-delete"
          title="Delete Message"
          question="Are you sure you want to delete this message?"
          name={messages.find(({ id }) => id === idToDelete)?.name}
          onDelete={() => remove(idToDelete)}
          onClose={() => setIdToDelete(undefined)}
        />
      )}
    </AudioPage>
  );
}
