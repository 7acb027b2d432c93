/*
 * Lists a recorder's channels in a grid with counts above it, a button that removes the selected
 * cameras and a dialog for push notifications. Rows, selection and the remove and reboot calls
 * come from `cameras`; the component itself holds only how far the grid reaches. Row actions
 * travel through the columns: `channelColumns` gets the callbacks, and a click ends in
 * `openDialog`, in the reboot call or in the push hook, whose state opens the dialog at the
 * bottom.
 */
import CheckCircle from "@mui/icons-material/CheckCircle";
import DeleteOutlined from "@mui/icons-material/DeleteOutlined";
import ErrorIcon from "@mui/icons-material/Error";
import VideocamOutlined from "@mui/icons-material/VideocamOutlined";
import Button from "@mui/material/Button";
import Paper from "@mui/material/Paper";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { type ReactNode, useMemo, useState } from "react";
import { CollapseCard } from "~/ui/cards/CollapseCard";
import { useSteadyFunction } from "~/ui/grid/rows/useSteadyFunction";
import { PushNotificationDialog } from "../../push/PushNotificationDialog";
import { useCameraPushNotifications } from "../../push/useCameraPushNotifications";
import { channelColumns } from "./channelColumns";
import { isRemovable } from "./channelRows";
import { NVRDataGrid } from "./NVRDataGrid";
import type { OpenCameraDialog } from "./RecorderCameraModal";
import type { NvrLinkedCameras } from "./useNvrLinkedCameras";

/**
 * Both the first limit and what each "Load More" adds to it.
 */
const ROWS_PER_STEP = 16;
/**
 * Kept outside the component so that the grid gets the same object on every render. The actions
 * are pinned to the right to stay in reach when the grid scrolls sideways.
 */
const initialState = { pinnedColumns: { right: ["actions"] } };

type Props = { deviceId: string; cameras: NvrLinkedCameras; openDialog: OpenCameraDialog };

export function AssignedCameras({ deviceId, cameras, openDialog }: Props) {
  const { channelRows, numberOfChannels, numberOfLinkedCameras, selectedLinkedCameras } = cameras;
  const [nvrRowsPerPage, setNvrRowsPerPage] = useState(ROWS_PER_STEP);
  // Cuts by channel number, not by position. With channels 1 to 40 the grid shows 16, then 32,
  // then all 40 at a limit of 48, and the button goes away because both lists are equally long.
  const rows = useMemo(() => channelRows.filter(({ channelNumber }) => channelNumber <= nvrRowsPerPage), [channelRows, nvrRowsPerPage]);

  const push = useCameraPushNotifications({ deviceId });
  // The columns depend on this function and the next, so a new one on each render would rebuild
  // them each time; `useSteadyFunction` is there to prevent that.
  const reboot = useSteadyFunction(cameras.handleRebootMethod);
  const openPushDialog = useSteadyFunction(push.openDialogWithCorrectData);
  // Passing only this flag means that a list growing from one notification to three does not
  // rebuild the columns.
  const hasPushNotifications = push.pushNotifications.length > 0;
  const columns = useMemo(
    () => channelColumns({ openDialog, reboot, openPushDialog, hasPushNotifications }),
    [openDialog, reboot, openPushDialog, hasPushNotifications],
  );

  // Starts one removal for each selected row without waiting for the one before. Which rows a user
  // can select is decided by `isRemovable` in the grid below.
  function removeSelected() {
    for (const row of selectedLinkedCameras) cameras.handleDeleteLinkedCamera(row);
  }

  // The caption and the third tile use the same two numbers: 5 linked cameras on 16 channels read
  // "5/16" and leave 11 available.
  return (
    <CollapseCard
      title="Assigned Cameras"
      endAdornment={<Typography variant="caption">{`channels used: ${numberOfLinkedCameras}/${numberOfChannels}`}</Typography>}
    >
      <Stack sx={{ gap: 3 }}>
        <Button
          variant="outlined"
          color="error"
          startIcon={<DeleteOutlined />}
          sx={{ alignSelf: "flex-end" }}
          disabled={!selectedLinkedCameras.length}
          loading={cameras.isRemoving}
          onClick={removeSelected}
        >
          Remove Camera
        </Button>
        <Stack direction="row" sx={{ flexWrap: "wrap", gap: 2 }}>
          <ChannelSummaryTile label="online" count={cameras.numberOfOnlineCameras} icon={<CheckCircle color="success" />} />
          <ChannelSummaryTile label="offline" count={cameras.numberOfOfflineCameras} icon={<ErrorIcon color="error" />} />
          <ChannelSummaryTile
            isWide
            label="available channels"
            count={numberOfChannels - numberOfLinkedCameras}
            icon={<VideocamOutlined color="primary" />}
          />
        </Stack>
        <NVRDataGrid
          id="assigned-cameras"
          label="Assigned Cameras"
          columns={columns}
          rows={rows}
          loading={cameras.isLoadingGet}
          initialState={initialState}
          isRowSelectable={isRemovable}
          selected={selectedLinkedCameras}
          onRowSelectionModelChange={cameras.setLinkedSelection}
        />
        {rows.length < channelRows.length && (
          <Button variant="outlined" sx={{ alignSelf: "center" }} onClick={() => setNvrRowsPerPage(nvrRowsPerPage + ROWS_PER_STEP)}>
            Load More
          </Button>
        )}
      </Stack>
      <PushNotificationDialog
        isOpen={push.isPushNotificationModalOpen}
        data={push.currentPushNotificationData}
        isLoading={push.isLoadingPost}
        onSave={push.closeAndSave}
        onClose={push.closeDialog}
      />
    </CollapseCard>
  );
}

/**
 * The group label joins the number to its meaning for a screen reader. On the narrowest screens
 * the tiles grow to fill their row; from `sm` up they do not grow.
 */
function ChannelSummaryTile({ label, count, icon, isWide }: { label: string; count: number; icon: ReactNode; isWide?: boolean }) {
  return (
    <Paper
      variant="outlined"
      role="group"
      aria-label={label}
      sx={{ px: 3, py: 2, minWidth: isWide ? 220 : 120, flexGrow: { xs: 1, sm: 0 } }}
    >
      <Typography variant="caption" color="textSecondary" sx={{ letterSpacing: "0.1em", textTransform: "uppercase" }}>
        {label}
      </Typography>
      <Stack direction="row" sx={{ alignItems: "center", gap: 2 }}>
        {icon}
        <Typography variant="h4" component="span">
          {count}
        </Typography>
      </Stack>
    </Paper>
  );
}
