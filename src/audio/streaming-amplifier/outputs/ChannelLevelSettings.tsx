/*
 * Shows the level sliders of a speaker set, and above them the test tone if the output has targets
 * for it. Only channels with a gain in `data` get a slider, and a change is passed up with its
 * channel, so this part keeps no state. The range comes from the set's own metadata, or from a
 * default.
 */
import Divider from "@mui/material/Divider";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { SetupSlider } from "../../setup/setupControls";
import type { LevelChannel, LevelRange, OrrinOutput, SpeakerSet } from "./outputSettings";
import { TestToneControl } from "./TestToneControl";

type Props = Pick<OrrinOutput, "currentBindingId" | "testToneTargets" | "testToneVolume"> & {
  isLoading: boolean;
  data?: SpeakerSet;
  onChangeSliderValue(value: number, channel: LevelChannel): void;
};

export function ChannelLevelSettings({
  isLoading,
  data,
  onChangeSliderValue,
  currentBindingId,
  testToneTargets = [],
  testToneVolume = 0,
}: Props) {
  const gain = data?.gain ?? {};
  // A level of 0 dB is a real value, so the test is for undefined and not for truth.
  const has = (channel: LevelChannel) => gain[channel] !== undefined;

  // Gives `false` for a channel without a gain, which React draws as nothing.
  const level = (channel: LevelChannel, label: string) =>
    has(channel) && (
      <ChannelLevelSlider
        label={label}
        value={gain[channel]}
        disabled={isLoading}
        stepSettings={data?.metadata?.gain}
        onChange={(value) => onChangeSliderValue(value, channel)}
      />
    );

  // The surround heading needs both sides, while each slider needs only its own channel.
  return (
    <>
      <Divider />
      <Typography variant="h4">Channel Level Settings</Typography>
      <Stack sx={{ gap: 2, maxWidth: 720 }}>
        {testToneTargets.length > 0 && (
          <TestToneControl currentBindingId={currentBindingId} targets={testToneTargets} volume={testToneVolume} />
        )}
        {has("surroundLeft") && has("surroundRight") && (
          <Typography variant="h5" data-testid="surround-speakers">
            Surround speakers
          </Typography>
        )}
        {level("surroundLeft", "Level (Left)")}
        {level("surroundRight", "Level (Right)")}
        {has("sub") && <Typography variant="h5">Subwoofer</Typography>}
        {level("sub", "Level Offset")}
      </Stack>
    </>
  );
}

type SliderProps = { label: string; value?: number; disabled: boolean; stepSettings?: LevelRange; onChange(value: number): void };

/**
 * The default holds only while the metadata has no range: the ends then read "-12 dB" and "+12
 * dB", in steps of 1.
 */
function ChannelLevelSlider({ stepSettings = { minimum: -12, maximum: 12, multipleOf: 1 }, ...slider }: SliderProps) {
  const { minimum, maximum, multipleOf } = stepSettings;
  // The marks carry the two ends of the range; `step` carries only the distance between values.
  const marks = [
    { value: minimum, label: `${minimum} dB` },
    { value: maximum, label: `+${maximum} dB` },
  ];
  return <SetupSlider {...slider} marks={marks} step={multipleOf} />;
}
