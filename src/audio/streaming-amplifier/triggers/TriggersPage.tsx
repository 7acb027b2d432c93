/*
 * Draws one select for each trigger of the amplifier and writes a choice through `modifyTrigger`.
 * Until there is data, a waiting or failure notice takes the place of the list.
 */
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useDevice } from "~/device-page/DeviceContext";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { AudioPage } from "../../AudioPage";
import { SettingSelect } from "../../SettingControls";
import { useTriggerSettings } from "./useTriggerSettings";

export function TriggersPage() {
  // `isPutting` locks all the selects during a write, not just the one that was changed.
  // `modifyTrigger` takes the position counted from 0, so "Trigger 3" writes index 2.
  const { read, data, isLoading, isPutting, modifyTrigger } = useTriggerSettings(useDevice().deviceId);
  // An answer may lack either list. Without triggers the page says that there are none, which
  // differs from having no data yet.
  const { triggers = [], options = [] } = data ?? {};

  return (
    <AudioPage page="triggers" title="Triggers" lowerSubtitle="Send 12V control signal to automatically power connected devices on or off.">
      {data ? (
        <Stack sx={{ gap: 4 }}>
          {triggers.length === 0 && <Typography color="textSecondary">This amplifier has no triggers.</Typography>}
          {triggers.map(({ assignment }, index) => (
            <SettingSelect
              // biome-ignore lint/suspicious/noArrayIndexKey: a trigger is known by its position
              key={index}
              label={`Trigger ${index + 1}`}
              width={320}
              options={options}
              value={assignment}
              disabled={isLoading || isPutting}
              onChange={(value) => modifyTrigger(index, value)}
            />
          ))}
        </Stack>
      ) : (
        <WaitOrFailure read={read} text="The triggers could not be read." />
      )}
    </AudioPage>
  );
}
