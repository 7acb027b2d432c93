/*
 * Shows the switch and the sensitivity of a camera's microphone, and writes each change on its
 * own. What is drawn is the cached configuration with the changes under way laid over it, plus the
 * last flip of the switch. Both controls go through update, which sends just the changed fields.
 */
import Paper from "@mui/material/Paper";
import Switch from "@mui/material/Switch";
import { useState } from "react";
import { LinkWidget } from "~/device-page/cards/LinkWidget";
import { useCommand } from "~/ui/writes/useCommand";
import {
  type CameraConfig,
  storedCameraConfig,
  useGetCameraConfigQuery,
  useUpdateCameraConfigMutation,
} from "../../config/cameraConfig.slice";
import { withChanges } from "../../controls/bindFields";
import { SettingSlider } from "../../controls/SettingSlider";

export function MicrophoneSettingsRow({ deviceId }: { deviceId: string }) {
  // The time stamp of the last finished read serves to tell whether a flip is older than the
  // configuration at hand.
  const { currentData, fulfilledTimeStamp: readAt } = useGetCameraConfigQuery({ deviceId });
  const [updateCameraConfig] = useUpdateCameraConfigMutation();
  const { run, underWay } = useCommand<CameraConfig>();
  // The switch keeps its position until the next read, which a failed write brings about.
  const [flip, setFlip] = useState<{ microphoneEnabled: boolean; readAt?: number }>();

  // A flip made at time stamp 1000 counts while readAt is 1000. When a new answer is stamped 1500
  // the two differ, and the camera's own value shows again.
  const config = currentData && withChanges(currentData, flip && flip.readAt === readAt ? [flip, ...underWay] : underWay);
  // Only the configuration tells which of the two the camera has. The list above says when it can't be read.
  if (!config) return null;

  const title = config.microphoneSupported ? "Microphone" : "Audio Input";
  const description = config.microphoneSupported
    ? "This camera features an integrated onboard microphone."
    : "A physical connection is required as there is no internal microphone.";

  function update(changes: CameraConfig) {
    // asked hands the changes to the command, which gives them back in underWay, so the slider can
    // show its new value before the write has ended.
    run({
      asked: changes,
      send: () => storedCameraConfig(deviceId).write(() => updateCameraConfig({ deviceId, ...changes }).unwrap()),
      success: "Settings updated",
      failure: "Unable to update config",
    });
  }

  const toggle = (
    <Switch
      checked={Boolean(config.microphoneEnabled)}
      onChange={(_event, microphoneEnabled) => {
        // Keeps the time stamp of the read that the flip was made on. Without it the flip would
        // cover the camera's state for good, even after a refused write.
        setFlip({ microphoneEnabled, readAt });
        update({ microphoneEnabled });
      }}
      slotProps={{ input: { "aria-label": title } }}
    />
  );

  return (
    <LinkWidget connected title={title} description={description} action={toggle}>
      <Paper variant="outlined" sx={{ maxWidth: 600, p: 3 }}>
        <SettingSlider
          label="Sensitivity"
          variant="subtitle1"
          min={0}
          max={100}
          value={config.microphoneSensitivity ?? 0}
          disabled={!config.microphoneEnabled}
          onChange={(microphoneSensitivity) => update({ microphoneSensitivity })}
        />
      </Paper>
    </LinkWidget>
  );
}
