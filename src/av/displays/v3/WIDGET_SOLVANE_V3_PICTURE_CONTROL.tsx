/*
 * Shows a display's picture mode and backlight and writes changes to either, once the feature is
 * offered and both the status and the settings have been read. The status supplies the modes to
 * choose from, the settings the values in force. Both controls write through `send` and the same
 * `stored` record, one setting at a time. Each has its own command, whose `underWay` list holds
 * the values asked for but not yet settled: the latest one is shown as the mode at once, and is
 * the base of the next backlight step.
 */
import AddCircle from "@mui/icons-material/AddCircle";
import RemoveCircle from "@mui/icons-material/RemoveCircle";
import IconButton from "@mui/material/IconButton";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import type { WidgetProps } from "~/device-page/WidgetProps";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { useWaitingReport } from "~/ui/fields/useWaitingReport";
import { TextField } from "~/ui/form/TextField";
import { BaseSlider } from "~/ui/touch/BaseSlider";
import { useCommand } from "~/ui/writes/useCommand";
import { DisplayCard } from "./DisplayCard";
import {
  type DisplayV3Status,
  type PictureSettings,
  storedPictureSettings,
  useGetSolvanePicturesettingsV1Query,
  useGetSolvaneStatusV1Query,
  usePutSolvanePicturesettingsV1Mutation,
} from "./displayV3.slice";

const BACKLIGHT_STEP = 10;
const BACKLIGHT_QUIET_MS = 25;

export default function SolvanePictureControlWidget({ deviceId }: WidgetProps) {
  const [isOffered] = useSplitTreatment(FeatureFlag.solvaneDeviceInfo);
  // Both hooks run before the early return, because React needs the same hooks at every render.
  // `skip` keeps the requests from going out while the feature is not offered.
  const status = useGetSolvaneStatusV1Query({ deviceId }, { skip: !isOffered });
  const settings = useGetSolvanePicturesettingsV1Query({ deviceId }, { skip: !isOffered });
  if (!isOffered) return null;
  // `currentData` is empty while another `deviceId` is being read, where `data` would still hold
  // the previous display's settings. The controls appear only with both answers, so they never
  // start from guessed values.
  if (!status.currentData || !settings.currentData) {
    return <WaitOrFailure read={[status, settings]} text="The picture settings could not be read." />;
  }
  return <PictureControls deviceId={deviceId} modes={status.currentData.pictureModes} settings={settings.currentData} />;
}

type Props = { deviceId: string; modes: DisplayV3Status["pictureModes"]; settings: PictureSettings };

/**
 * A status may come without modes; the list is then empty and the select blank.
 */
function PictureControls({ deviceId, modes = [], settings }: Props) {
  const [putSettings] = usePutSolvanePicturesettingsV1Mutation();
  const stored = storedPictureSettings(deviceId);
  const modeCommand = useCommand<number>();
  const backlightCommand = useCommand<number>();
  // `??` matters here because 0 is a valid mode: with 0 under way and 1 stored, 0 is shown. When a
  // write fails and leaves the list, the stored mode shows again.
  const mode = modeCommand.underWay.at(-1) ?? settings.pictureMode;
  // A missing level counts as 0, which also disables the dim button.
  const backlight = settings.backlightPercentage ?? 0;
  // The slider shows the stored level, but the buttons count from the latest one asked for. With
  // 50 stored and 60 under way, another step up asks for 70, not for 60 again.
  const stepFrom = backlightCommand.underWay.at(-1) ?? backlight;

  // `unwrap` makes a refused write reject. Without it the promise would resolve with an error
  // inside, and the command could not tell failure from success.
  const send = (setting: PictureSettings) => stored.write(() => putSettings({ deviceId, ...setting }).unwrap());

  const backlightSender = useWaitingReport((level: number) => {
    // The buttons can step past either end: 95 + 10 is cut to 100, and 5 - 10 is raised to 0.
    const backlightPercentage = Math.min(100, Math.max(0, level));
    // The slider stays behind until the next read, so a drag reports the same step at every move.
    if (backlightPercentage === backlightCommand.underWay.at(-1)) return;
    // The check above compares with the latest level only. With 60 and then 70 under way, going
    // back to 60 is a real change and is sent.
    backlightCommand.run({
      asked: backlightPercentage,
      send: () => send({ backlightPercentage }),
      success: "Backlight level updated",
      failure: "Unable to update backlight level, please try again",
      thenRead: stored,
    });
  }, BACKLIGHT_QUIET_MS);

  // Uses a command of its own, so that a mode number cannot be taken for a backlight level when
  // `underWay` is read.
  function chooseMode(pictureMode: number) {
    modeCommand.run({
      asked: pictureMode,
      send: () => send({ pictureMode }),
      success: "Picture mode updated",
      failure: "Unable to update picture mode, please try again",
      thenRead: stored,
    });
  }

  return (
    <DisplayCard title="Picture Control">
      <Stack direction={{ sm: "row" }} sx={{ alignItems: { sm: "flex-end" }, gap: 4 }}>
        <TextField
          select
          native={false}
          label="Picture Mode"
          data-testid="picture-mode-select"
          options={modes.map(({ requestValue, displayName }) => ({ value: requestValue, label: displayName }))}
          value={modes.some(({ requestValue }) => requestValue === mode) ? mode : ""}
          sx={{ width: { sm: "max(16%, 180px)" }, "& label": { textTransform: "uppercase" } }}
          onChange={({ target }) => chooseMode(Number(target.value))}
        />
        <Stack sx={{ width: { sm: "max(33%, 280px)" } }}>
          <Typography variant="caption">Backlight Level</Typography>
          <Stack direction="row" sx={{ alignItems: "center", gap: 2 }}>
            <IconButton
              aria-label="Dim the backlight"
              data-testid="backlight-decrement"
              disabled={backlight <= 0}
              onClick={() => backlightSender.later(stepFrom - BACKLIGHT_STEP)}
            >
              <RemoveCircle />
            </IconButton>
            <BaseSlider
              marks
              aria-label="Backlight Level"
              step={BACKLIGHT_STEP}
              valueLabelDisplay="auto"
              value={backlight}
              onChange={(_, level) => backlightSender.later(level)}
            />
            <IconButton
              aria-label="Brighten the backlight"
              data-testid="backlight-increment"
              disabled={backlight >= 100}
              onClick={() => backlightSender.later(stepFrom + BACKLIGHT_STEP)}
            >
              <AddCircle />
            </IconButton>
          </Stack>
        </Stack>
      </Stack>
    </DisplayCard>
  );
}
