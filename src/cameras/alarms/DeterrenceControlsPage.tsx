/*
 * Edits the main light and audio alarm settings of the open camera on one page, without a save
 * button. `useDeterrenceSettings` supplies the values of both alarms as one flat object, and
 * `bindFields` ties a control to a value in it and to the write of its alarm. Until both alarms
 * are read, the page shows the wait or the failure instead of controls filled with fallback
 * values.
 */
import Stack from "@mui/material/Stack";
import { PageLoadingIndicator } from "~/ui/feedback/PageLoadingIndicator";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { PageBase } from "~/ui/page/PageBase";
import { bindFields } from "../controls/bindFields";
import { asItIs, choicesOf } from "../controls/choices";
import { SettingSelect } from "../controls/SettingSelect";
import { SettingSlider } from "../controls/SettingSlider";
import { AlarmSection } from "./AlarmSection";
import { durationChoices, frequencyChoices, repeatChoices } from "./alarmOptions";
import { useDeterrenceSettings } from "./useDeterrenceSettings";

export function DeterrenceControlsPage() {
  const settings = useDeterrenceSettings();
  // Both binders read from the same object and differ in their write, so the binder decides which
  // alarm receives a change: `duration` has to go through `light` and `repeat` through `audio`.
  const light = bindFields(settings, settings.putOculinLightAlarm);
  const audio = bindFields(settings, settings.putOculinAudioAlarm);
  return (
    <PageBase page="deterrence-controls" title="Deterrence Controls">
      {settings.isRead ? (
        <Stack spacing={5} sx={{ maxWidth: 600 }}>
          <AlarmSection title="Light Alarm">
            <SettingSelect label="Light Mode" options={choicesOf(settings.mappedLightModeValues)} {...light("lightMode")} />
            <SettingSelect label="Duration" options={durationChoices} {...light("duration")} />
            <SettingSelect label="Frequency" options={frequencyChoices} {...light("frequency")} />
          </AlarmSection>
          <AlarmSection title="Audio Alarm">
            <SettingSelect label="Voice" options={choicesOf(settings.availableVoices, asItIs)} {...audio("voice")} />
            <SettingSelect label="Repeat" options={repeatChoices} {...audio("repeat")} />
            <SettingSlider label="Volume" min={0} max={100} {...audio("volume")} />
          </AlarmSection>
        </Stack>
      ) : (
        <WaitOrFailure read={settings.reads} text="The deterrence settings could not be read." wait={<PageLoadingIndicator />} />
      )}
    </PageBase>
  );
}
