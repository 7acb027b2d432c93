/*
 * Edits the light alarm of a camera field by field and shows, for reference, two image settings
 * that are changed on another page. It needs two reads, the alarm and the image settings, and
 * draws the controls once both are there. The image settings also decide which day and night modes
 * are offered.
 */
import Divider from "@mui/material/Divider";
import Stack from "@mui/material/Stack";
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { PageLoadingIndicator } from "~/ui/feedback/PageLoadingIndicator";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { PageBase } from "~/ui/page/PageBase";
import { bindFields } from "../controls/bindFields";
import { SettingSelect } from "../controls/SettingSelect";
import { useImageSettingsController } from "../image/useImageSettingsController";
import { AlarmSchedule } from "../schedule/AlarmScheduleCard";
import { AlarmSection, AlarmSettingLine } from "./AlarmSection";
import { dayLightChoices, durationChoices, frequencyChoices, LIGHT_OFF, nightLightChoices, whiteNightLightChoices } from "./alarmOptions";
import { useLightAlarm } from "./useDeterrenceSettings";

/**
 * Wording for the image setting values in the two read-only lines. A value that is missing here
 * shows as empty text instead of its raw name.
 */
const DISPLAY_WORDS: Record<string, string | undefined> = {
  whiteLight: "Color at night",
  irLight: "Night Light",
  off: "Off",
  auto: "Auto",
  manual: "Manual",
};

export function LightAlarmPage() {
  const { url, params } = useDeviceMatch();
  const { read, record, writer } = useLightAlarm(params.deviceId);
  const { imageSettingsRead, imageSettingsData: image, isFloodlightCamera, nightLightModeDisplayOptions } = useImageSettingsController();

  // The binder is built before the record is known, so an empty object stands in for it. No
  // control is drawn from that object, because the fields below wait for `record` and `image`.
  const field = bindFields(record ?? {}, writer({ success: "Light Alarm updated", failure: "There was an error" }));
  const line = { getDisplayData: (value: string) => DISPLAY_WORDS[value] ?? "", url: `${url}/image-settings` };
  // A list, so that it can be spread behind both the day and the night choices: a floodlight
  // camera gets Flashing, On, Off by day, while another gets Flashing, On.
  const off = isFloodlightCamera ? [LIGHT_OFF] : [];
  // Replaces the night list as a whole: "on" gives way to "brighten", so the choices read
  // Flashing, Full brightness.
  const nightChoices = nightLightModeDisplayOptions ? whiteNightLightChoices : nightLightChoices;

  return (
    <PageBase page="light-alarm" title="Light Alarm">
      {record && image ? (
        <Stack spacing={4} divider={<Divider />} sx={{ maxWidth: 600 }}>
          <AlarmSection title="Light Alarm Configuration">
            <AlarmSettingLine title="Illumination Mode" value={image.illuminationMode} {...line} />
            <AlarmSettingLine title="Light Mode" value={image.whiteLight} {...line} />
            <SettingSelect label="Duration" options={durationChoices} {...field("duration")} />
            <SettingSelect label="Day Light Mode" options={[...dayLightChoices, ...off]} {...field("daylightMode")} />
            <SettingSelect label="Night Light Mode" options={[...nightChoices, ...off]} {...field("nightlightMode")} />
            <SettingSelect label="Flashing Frequency" options={frequencyChoices} {...field("frequency")} />
          </AlarmSection>
          {record.hasSchedule && <AlarmSchedule deviceId={params.deviceId} type="Light" />}
        </Stack>
      ) : (
        <WaitOrFailure read={[read, imageSettingsRead]} text="The light alarm could not be read." wait={<PageLoadingIndicator />} />
      )}
    </PageBase>
  );
}
