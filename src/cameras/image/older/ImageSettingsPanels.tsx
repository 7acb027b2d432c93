/*
 * Lays out the image settings of one camera: live picture and action buttons in one half, sliders
 * and the settings list in the other. A single useImageSettings call feeds all of them, so every
 * control shows the same record. Changes of settings pass through update to write, and movements
 * pass through act, which also hands them to order so that the settings are read again afterwards.
 */
import Grid from "@mui/material/Grid";
import Stack from "@mui/material/Stack";
import { LiveFeedCanvas } from "~/live-video/view/LiveFeedCanvas";
import { CollapseCard } from "~/ui/cards/CollapseCard";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { useIsBelow } from "~/ui/theme/useIsBelow";
import { usePostOculinPtzV1Mutation, usePostOculinZoomfocusV1Mutation } from "../../ptz/ptzCommands.slice";
import { describeImageSettingChange, type ImageSettings, imageQualitySliders } from "../ImageSettings";
import { useImageSettings } from "../useImageSettings";
import { type CameraImageAction, ImageActionsPanel } from "./ImageActionsPanel";
import { ImageSettingsList } from "./ImageSettingsList";
import { ImageValueSlider } from "./ImageValueSlider";

export function ImageSettingsPanels({ deviceId, showsPicture }: { deviceId: string; showsPicture: boolean }) {
  const { read, settings, isUpdating, write, order, isRestoring, restoreDefaultsAndRead } = useImageSettings(deviceId);
  const [moveCamera] = usePostOculinPtzV1Mutation();
  const [moveLens] = usePostOculinZoomfocusV1Mutation();
  const isNarrow = useIsBelow("md");

  /** Takes one setting at a time. */
  function update(change: ImageSettings) {
    // Only the first entry is taken for the success text. A change of two fields would be written
    // whole but described by one, and an empty change would throw here.
    const [[field, value]] = Object.entries(change);
    write(change, { success: describeImageSettingChange(value, field), failure: "Unable to update image settings" });
  }

  function act(action: CameraImageAction) {
    // A camera with pan and tilt gets its zoom and focus commands through moveCamera as well;
    // moveLens serves those without it.
    const command = (settings?.panTiltSupported ? moveCamera : moveLens)({ deviceId, action });
    // The request has already been sent, so order receives only its unwrap to wait for. That
    // promise rejects on failure, whereas the returned command resolves either way.
    order(command.unwrap);
    return command;
  }

  const sliders = imageQualitySliders(settings, update).map(({ id, name, current, max, onChange }) => (
    <ImageValueSlider key={id} label={name} max={max} value={current} onChange={onChange} />
  ));

  return (
    <Grid container spacing={4}>
      <Grid size={{ xs: 12, lg: 6 }}>
        <Stack spacing={3} sx={{ maxWidth: 533 }}>
          {showsPicture && <LiveFeedCanvas deviceId={deviceId} height={400} showLivefeed isPointerEventEnabled={false} />}
          {settings && <ImageActionsPanel {...{ settings, update, act, isRestoring }} onRestore={restoreDefaultsAndRead} />}
        </Stack>
      </Grid>
      <Grid size={{ xs: 12, lg: 6 }}>
        {!settings && <WaitOrFailure read={read} text="The image settings could not be read." />}
        {settings && isNarrow ? (
          <CollapseCard title="Additional Image Settings" open={false}>
            {sliders}
          </CollapseCard>
        ) : (
          sliders
        )}
        {settings && <ImageSettingsList settings={settings} update={update} isUpdating={isUpdating} />}
      </Grid>
    </Grid>
  );
}
