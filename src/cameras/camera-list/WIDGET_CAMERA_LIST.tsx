/*
 * Lists the cameras of this camera's location as cards and copies this camera's video quality to
 * the chosen ones, or to all that are connected. Clicking a card toggles its id in `selection`,
 * and the two buttons pass either that selection or the connected ids to `copyQualityTo`. This
 * reads the quality first and then updates the cameras side by side, while `useCommand` reports
 * one result for the whole batch.
 */
import AddCircleOutlined from "@mui/icons-material/AddCircleOutlined";
import CheckCircle from "@mui/icons-material/CheckCircle";
import SignalWifiConnectedNoInternet4 from "@mui/icons-material/SignalWifiConnectedNoInternet4";
import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import Card from "@mui/material/Card";
import CardActionArea from "@mui/material/CardActionArea";
import Grid from "@mui/material/Grid";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useState } from "react";
import type { WidgetProps } from "~/device-page/WidgetProps";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { FontIcon } from "~/ui/icons/FontIcon";
import { useCommand } from "~/ui/writes/useCommand";
import { storedCameraConfig, useUpdateCameraConfigMutation } from "../config/cameraConfig.slice";
import { type CameraListEntry, useFetchCameraListQuery } from "./cameraList.slice";

/** Copies this camera's video quality to others of its location. */
export default function CameraListWidget({ deviceId, deviceDetails }: WidgetProps) {
  // Without a location the query is skipped, and the widget says that no cameras were found
  // instead of waiting for an answer.
  const locationId = deviceDetails.locationId ?? "";
  const read = useFetchCameraListQuery({ locationId }, { skip: !locationId, refetchOnMountOrArgChange: true });
  const [updateCameraConfig] = useUpdateCameraConfigMutation();
  const { run, isBusy } = useCommand();
  const [selection, setSelection] = useState<string[]>([]);

  // `currentData` is undefined while another location is being read, whereas `data` would go on
  // showing the cameras of the previous one.
  const cameras = read.currentData?.cameras ?? [];
  // This camera is among them when it is connected, so applying to all also writes its own quality
  // back to it.
  const connectedIds = cameras.filter(({ isConnected }) => isConnected).map((camera) => camera.deviceId);
  // This camera has to be listed as connected, since its quality is what gets copied. Until the
  // list has arrived there are no connected ids, so both buttons stay disabled.
  const canApply = connectedIds.includes(deviceId) && !isBusy;

  async function copyQualityTo(ids: string[]) {
    // The quality is read when the button is clicked, so a change made since the widget opened is
    // copied too.
    const { videoQuality } = await storedCameraConfig(deviceId).read();
    // Throwing before the first update makes the command show its failure message with nothing
    // sent.
    if (!videoQuality) throw new Error("The camera has no video quality profile");
    // One refused update makes the whole command count as failed, although the others have been
    // sent by then and may succeed.
    await Promise.all(ids.map((id) => updateCameraConfig({ deviceId: id, videoQuality }).unwrap()));
  }

  const applyToAll = () =>
    run({ send: () => copyQualityTo(connectedIds), success: "Cameras updated", failure: "Cameras failed to update" });
  const applyToSelected = () =>
    run({ send: () => copyQualityTo(selection), success: "Selected cameras updated", failure: "Selected cameras failed to update" });
  // A second click takes the id out again: with a and b selected, toggling a leaves b. The new
  // array replaces the old one, which React needs to notice the change.
  const toggle = (id: string) => setSelection(selection.includes(id) ? selection.filter((other) => other !== id) : [...selection, id]);

  return (
    <Stack spacing={3} sx={{ my: 4 }}>
      <Stack direction="row" spacing={2}>
        <Button size="small" disabled={!canApply} onClick={applyToAll}>
          Apply to all
        </Button>
        <Button size="small" disabled={!canApply || !selection.length} onClick={applyToSelected}>
          Apply to selected
        </Button>
      </Stack>
      {locationId && !read.currentData ? (
        <WaitOrFailure read={read} text="The location's cameras could not be read." />
      ) : (
        !cameras.length && <Typography>No cameras found</Typography>
      )}
      <Grid container spacing={2}>
        {cameras.map((camera) => (
          <Grid key={camera.deviceId} size={{ xs: 12, sm: 6, md: 4, lg: 3 }}>
            <CameraChoice camera={camera} isSelected={selection.includes(camera.deviceId)} onToggle={() => toggle(camera.deviceId)} />
          </Grid>
        ))}
      </Grid>
    </Stack>
  );
}

/**
 * A disconnected camera can't be clicked, and shows "Disconnected" in place of its IP address.
 */
function CameraChoice({ camera, isSelected, onToggle }: { camera: CameraListEntry; isSelected: boolean; onToggle(): void }) {
  const { name, ipAddress, macAddress, isConnected } = camera;
  // Selection decides the icon first and connection second, but for the background below it is the
  // other way round: a disconnected card stays grey even when it is selected.
  const Mark = isSelected ? CheckCircle : isConnected ? AddCircleOutlined : SignalWifiConnectedNoInternet4;
  const bgcolor = !isConnected ? "action.disabledBackground" : isSelected ? "action.selected" : undefined;

  return (
    <Card variant="outlined">
      <CardActionArea aria-pressed={isSelected} disabled={!isConnected} sx={{ display: "flex", gap: 2, p: 2, bgcolor }} onClick={onToggle}>
        <FontIcon variant="surv-ip-camera" sx={{ fontSize: "2rem" }} />
        <Box sx={{ flex: 1, minWidth: 0 }}>
          <Typography noWrap>{name}</Typography>
          <Typography variant="body2">{isConnected ? ipAddress : "Disconnected"}</Typography>
          <Typography variant="body2">{macAddress}</Typography>
        </Box>
        <Mark color={isConnected ? "primary" : "disabled"} />
      </CardActionArea>
    </Card>
  );
}
