/*
 * Shows a camera's audio switch and volume sliders once its configuration has been read, and a
 * waiting or failure message until then. Values and writes come from one hook, so the controls
 * hold no copy of the settings. Switching audio on also opens a notice, since the microphone
 * starts at volume 0.
 */
import Button from "@mui/material/Button";
import Dialog from "@mui/material/Dialog";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogTitle from "@mui/material/DialogTitle";
import Stack from "@mui/material/Stack";
import { useModalVisibility } from "~/ui/dialogs/ConfirmActionModal";
import { PageLoadingIndicator } from "~/ui/feedback/PageLoadingIndicator";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { PageBase } from "~/ui/page/PageBase";
import { SettingSlider } from "../controls/SettingSlider";
import { SwitchLine } from "../controls/SwitchLine";
import { useCameraAudioConfig } from "./useCameraAudioConfig";

export function AudioSettingsPage() {
  const audio = useCameraAudioConfig();
  const { enabledAudio, setOculinCameraConfiguration } = audio;
  const notice = useModalVisibility();
  // Shared by both sliders: volumes run from 0 to 100 and cannot be moved while audio is off.
  const slider = { min: 0, max: 100, disabled: !enabledAudio };

  function toggleAudio() {
    // `enabledAudio` is still the value before the switch, so the notice opens only when audio is
    // being turned on. It does not wait for the write or hold it back.
    if (!enabledAudio) notice.openModal();
    audio.updateAudioToggle();
  }

  function setMicVolume(microphoneSensitivity: number) {
    // The second argument picks the speaker volume from the camera's record to go with the change.
    // Moving the microphone to 25 while the camera holds a speaker volume of 11 sends both
    // numbers.
    setOculinCameraConfiguration({ microphoneSensitivity }, ({ speakerVolume }) => ({ speakerVolume }));
  }

  return (
    <PageBase page="audio-settings" title="Audio Settings">
      {audio.data ? (
        <Stack spacing={4} sx={{ maxWidth: 600 }}>
          <SwitchLine title="Enable Audio" value={enabledAudio} onChange={toggleAudio} />
          <SettingSlider {...slider} label={audio.audioInputTypeTitle} value={audio.micVolume} onChange={setMicVolume} />
          {audio.displayAudioOutVolume && (
            <SettingSlider
              {...slider}
              label="Audio Out Volume"
              value={audio.speakerVolume}
              onChange={(speakerVolume) => setOculinCameraConfiguration({ speakerVolume })}
            />
          )}
        </Stack>
      ) : (
        <WaitOrFailure read={audio.read} text="The audio settings could not be read." wait={<PageLoadingIndicator />} />
      )}
      <ConfirmNoticeDialog
        isOpen={notice.isVisible}
        closeModal={notice.closeModal}
        modalTitle="Enable Audio"
        modalText={
          audio.supportsActiveDeterrence
            ? "Please note enabling audio active deterrence will also enable the audio and microphone (volume will be set to 0).  Please increase the microphone volume for audio recording."
            : "Please increase the microphone volume for audio recording."
        }
        confirmButtonText="OK"
      />
    </PageBase>
  );
}

type NoticeProps = { isOpen: boolean; modalTitle: string; modalText: string; confirmButtonText: string; closeModal(): void };

/**
 * The button and a dismissal do the same thing: they close the notice. No write depends on the
 * answer.
 */
function ConfirmNoticeDialog({ isOpen, modalTitle, modalText, confirmButtonText, closeModal }: NoticeProps) {
  return (
    <Dialog open={isOpen} fullWidth maxWidth="xs" onClose={closeModal}>
      <DialogTitle>{modalTitle}</DialogTitle>
      <DialogContent>{modalText}</DialogContent>
      <DialogActions>
        <Button variant="text" onClick={closeModal}>
          {confirmButtonText}
        </Button>
      </DialogActions>
    </Dialog>
  );
}
