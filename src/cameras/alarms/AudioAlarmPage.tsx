/*
 * Shows a camera's audio alarm: a form for the stored phrase, repeat and volume, a panel that
 * plays a trial sound at the camera, and a schedule. The page reads the alarm once; that record
 * fills the form, and its flags decide whether the panel and the schedule appear. The form saves
 * through the writer that comes with the read, while the panel keeps separate form values and
 * sends them with its own mutations. Starting and stopping a test share one queue per device, so
 * their order at the camera follows the order of the clicks.
 */
import Button from "@mui/material/Button";
import Divider from "@mui/material/Divider";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { FormProvider, useForm } from "react-hook-form";
import { WidgetSlider } from "~/device-page/controls/WidgetSlider";
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { takeTurn } from "~/services/requestOrder";
import { PageLoadingIndicator } from "~/ui/feedback/PageLoadingIndicator";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { getChangedValues } from "~/ui/form/changedValues";
import { FormField } from "~/ui/form/FormField";
import { FormV2 } from "~/ui/form/FormV2";
import { SubmitButton } from "~/ui/form/SubmitButton";
import { PageBase } from "~/ui/page/PageBase";
import { useCommand } from "~/ui/writes/useCommand";
import { useCameraAudioConfig } from "../audio/useCameraAudioConfig";
import { SettingSelect } from "../controls/SettingSelect";
import type { WriteFields } from "../controls/useCameraRecord";
import { AlarmSchedule } from "../schedule/AlarmScheduleCard";
import { AlarmSection, EditLink } from "./AlarmSection";
import { phraseChoices, repeatChoices } from "./alarmOptions";
import {
  type AlarmSound,
  type CameraAudioAlarm,
  useDeleteOculinAudioalarmtestV1Mutation,
  usePostOculinAudioalarmtestV1Mutation,
} from "./alarms.slice";
import { useAudioAlarm } from "./useDeterrenceSettings";

const LANGUAGE = { value: "en-us", label: "en-us" };

/**
 * Adds an unlabelled mark at the given value to the two labelled ends: 60 gives marks at 0, 100
 * and 60. The form passes the stored volume, so its mark stays put while the thumb moves; the test
 * panel passes the live value, so there the mark follows the thumb.
 */
function volumeSlider(marked: number) {
  const marks = [{ value: 0, label: "0" }, { value: 100, label: "100" }, { value: marked }];
  return { label: "VOLUME", min: 0, max: 100, step: 1, marks };
}

export function AudioAlarmPage() {
  const { deviceId } = useDeviceMatch().params;
  const { read, writer } = useAudioAlarm(deviceId);
  // While this is empty, the wait or failure message takes the form's place. The form therefore
  // mounts with a stored alarm at hand, which it needs for its default values.
  const alarm = read.currentData;
  return (
    <PageBase page="audio-alarm" title="Audio Alarm">
      <Stack spacing={4} divider={<Divider />} sx={{ maxWidth: 600 }}>
        <AlarmSection title="Audio Alarm Configuration">
          {alarm ? (
            <AudioAlarmForm
              alarm={alarm}
              write={writer({ success: "Audio Alarm updated", failure: "There was an error, please try again" })}
            />
          ) : (
            <WaitOrFailure read={read} text="The audio alarm could not be read." wait={<PageLoadingIndicator />} />
          )}
        </AlarmSection>
        {alarm?.hasAudioAlarmTest && <AudioAlarmTestPanel deviceId={deviceId} />}
        {alarm?.hasSchedule && <AlarmSchedule deviceId={deviceId} type="Audio" />}
      </Stack>
    </PageBase>
  );
}

function AudioAlarmForm({ alarm, write }: { alarm: CameraAudioAlarm; write: WriteFields<CameraAudioAlarm> }) {
  const { voice, repeat, volume } = alarm;
  // Defaults for display: a camera that reports no repeat shows as 1, and one without a volume as
  // 0.
  const stored = { voice: voice ?? "", repeat: repeat ?? 1, volume: volume ?? 0 };
  // Sends the whole sound, not just the edited part: the alarm's own values come first and the
  // changed ones replace them, so moving repeat from 5 to 10 still sends the voice and volume. The
  // comparison is with `stored`, so a filled-in default that the user left alone is not written as
  // if it had been chosen.
  const save = (sound: AlarmSound) => write({ voice, repeat, volume, ...getChangedValues(sound, stored) });
  return (
    <FormV2 defaultValues={stored} onSuccess={save}>
      <Stack spacing={3}>
        <SettingSelect label="Language" options={[LANGUAGE]} value={LANGUAGE.value} disabled />
        <FormField select name="voice" label="Phrase" options={phraseChoices} />
        <FormField select name="repeat" label="Repeat" options={repeatChoices} />
        <WidgetSlider isFormComponent required name="volume" {...volumeSlider(stored.volume)} />
        <SubmitButton size="medium" sx={{ alignSelf: "flex-end" }}>
          Save
        </SubmitButton>
      </Stack>
    </FormV2>
  );
}

function AudioAlarmTestPanel({ deviceId }: { deviceId: string }) {
  const { url } = useDeviceMatch();
  const { read, enabledAudio } = useCameraAudioConfig();
  // The volume starts at 0 whatever the stored alarm says, which keeps Play disabled until the
  // user picks a level.
  const form = useForm<AlarmSound>({ mode: "onChange", defaultValues: { voice: "Hello, Welcome", repeat: 1, volume: 0 } });
  // An emptied number box holds null.
  const volume = form.watch("volume") ?? 0;
  const [startTest] = usePostOculinAudioalarmtestV1Mutation();
  const [stopTest] = useDeleteOculinAudioalarmtestV1Mutation();
  // Two commands, so that each button has its own busy state: while Play waits for its answer,
  // Stop can still be clicked.
  const start = useCommand();
  const end = useCommand();
  const disabled = !enabledAudio;

  // A stop that overtook its start would leave the camera sounding.
  const inTurn = (send: () => Promise<unknown>) => () => takeTurn(`audio alarm test ${deviceId}`, send);

  // The form is read inside the callback, so the request carries the values at the moment it is
  // sent, not at the click. `unwrap` turns a refused request into a rejection; without it the
  // mutation's promise would resolve even on an error.
  function play() {
    const send = inTurn(() => startTest({ deviceId, ...form.getValues() }).unwrap());
    start.run({ send, success: "Test updated", failure: "There was an error, please try again" });
  }

  // Goes through the same queue name as `play`. It does not ask whether this panel started a test,
  // so one left running can still be ended after the page is reopened.
  function stop() {
    end.run({ send: inTurn(() => stopTest({ deviceId }).unwrap()), success: "Test stopped", failure: "There was an error" });
  }

  return (
    <AlarmSection title="Audio Alarm Test">
      <Typography variant="body2">
        The audio alarm will continue to broadcast at the camera. Press "STOP" when test is complete{" "}
        <EditLink to={`${url}/audio-settings`} />
      </Typography>
      <WaitOrFailure read={read} text="The audio settings could not be read." wait={null} />
      <FormProvider {...form}>
        <FormField select name="repeat" label="Repeat" options={repeatChoices} disabled={disabled} />
        <FormField select name="voice" label="Phrase" options={phraseChoices} disabled={disabled} />
        <Stack direction="row" spacing={2}>
          <Button disabled={disabled || volume === 0 || !form.formState.isValid} loading={start.isBusy} onClick={play}>
            Play
          </Button>
          <Button variant="outlined" disabled={disabled} loading={end.isBusy} onClick={stop}>
            Stop
          </Button>
        </Stack>
        <WidgetSlider isFormComponent name="volume" disabled={disabled} {...volumeSlider(volume)} />
      </FormProvider>
    </AlarmSection>
  );
}
