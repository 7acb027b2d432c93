/*
 * Draws the volume and tone settings of a zone from its records and sends each change straight
 * back through the matching update function. Nothing is stored here: what the controls show comes
 * from the records, with defaults filling in for values that are absent, as they are before a zone
 * exists.
 */
import PlayArrowIcon from "@mui/icons-material/PlayArrow";
import StopIcon from "@mui/icons-material/Stop";
import Button from "@mui/material/Button";
import Stack from "@mui/material/Stack";
import type { ReactNode } from "react";
import { SettingSwitch } from "../../SettingControls";
import { SetupSlider } from "../../setup/setupControls";
import { unitMarks } from "../../unitMarks";
import { defaultBass, defaultTreble } from "../ampRecords";
import { EditorSection } from "./EditorSection";
import type { ZoneRecords } from "./useZoneRecords";

const TONE_MARKS = unitMarks(-12, 12, " dB");

/**
 * Holds no state of its own: a click only calls updateTestTone, and the caller works out the new
 * value from the one it passed in.
 */
export function TestToneControls({ isTestToneEnabled = false, updateTestTone }: { isTestToneEnabled?: boolean; updateTestTone(): void }) {
  return (
    <Button
      variant="outlined"
      size="small"
      aria-pressed={isTestToneEnabled}
      startIcon={isTestToneEnabled ? <StopIcon /> : <PlayArrowIcon />}
      onClick={updateTestTone}
      sx={{ flexShrink: 0 }}
    >
      Test Tone
    </Button>
  );
}

function SliderPair({ children }: { children: ReactNode }) {
  return (
    <Stack direction={{ xs: "column", md: "row" }} sx={{ columnGap: 6, rowGap: 2 }}>
      {children}
    </Stack>
  );
}

export function VolumeSettingsSection({ zoneState: { audioRxSettingsData = {}, updateAudioRxSettings } }: { zoneState: ZoneRecords }) {
  // Muting is a list of outputs, not a flag. Switching it on sends all supported outputs, such as
  // [1, 2, 3], and switching it off sends []. With both lists empty, on and off would send the
  // same [], so the switch is disabled; a muted zone with no supported outputs listed can still be
  // unmuted.
  const { volume, maxvolume, supported_volume, test, mute = [], supported_output = [] } = audioRxSettingsData;
  // Both sliders share this range, which is 0 to 100 when the amplifier names none.
  const [min, max] = supported_volume?.range ?? [0, 100];

  const controls = (
    <>
      <TestToneControls
        isTestToneEnabled={Boolean(test?.enabled)}
        updateTestTone={() => updateAudioRxSettings({ test: { enabled: !test?.enabled } })}
      />
      <SettingSwitch
        label="Mute"
        checked={mute.length > 0}
        disabled={mute.length + supported_output.length === 0}
        onChange={(isOn) => updateAudioRxSettings({ mute: isOn ? supported_output : [] })}
      />
    </>
  );
  return (
    <EditorSection title="Volume Settings" action={controls}>
      <SliderPair>
        <SetupSlider label="Output" min={min} max={max} value={volume} onChange={(value) => updateAudioRxSettings({ volume: value })} />
        <SetupSlider label="Max" min={min} max={max} value={maxvolume} onChange={(value) => updateAudioRxSettings({ maxvolume: value })} />
      </SliderPair>
    </EditorSection>
  );
}

export function ToneControlSection({ zoneState }: { zoneState: ZoneRecords }) {
  // Until the tone bands are read, the default gains are shown. The writes take their band id from
  // the defaults in either case, and send the gain alone, leaving frequency and q out.
  const { bassConfiguration: bass = defaultBass, trebleConfiguration: treble = defaultTreble, updateAudioRxBiquads } = zoneState;
  return (
    <EditorSection title="Tone Control">
      <SliderPair>
        <SetupSlider
          label="Bass"
          marks={TONE_MARKS}
          value={bass.gain}
          onChange={(gain) => updateAudioRxBiquads({ gain }, defaultBass.biquadId)}
        />
        <SetupSlider
          label="Treble"
          marks={TONE_MARKS}
          value={treble.gain}
          onChange={(gain) => updateAudioRxBiquads({ gain }, defaultTreble.biquadId)}
        />
      </SliderPair>
    </EditorSection>
  );
}
