/*
 * Draws the slider for the test tone's volume and a split button that starts a tone on one channel
 * and stops it again. The `tone` state holds the output and channel that were started. While it is
 * set, an effect repeats the same write on a timer, and the button turns into a plain Stop button.
 * Stopping writes to the stored output and channel, whatever the props name by then.
 */
import PlayArrowIcon from "@mui/icons-material/PlayArrow";
import StopIcon from "@mui/icons-material/Stop";
import Stack from "@mui/material/Stack";
import { useEffect, useEffectEvent, useState } from "react";
import { useDevice } from "~/device-page/DeviceContext";
import { SplitButton } from "~/ui/menus/SplitButton";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { SetupSlider } from "../../setup/setupControls";
import { unitMarks } from "../../unitMarks";
import { type OrrinOutput, OutputControl } from "./outputSettings";
import { useOutputSettingControls } from "./useOutputWrites";

// The amplifier ends a tone by itself unless it is asked again, so none outlasts the page.
const RENEWAL_MS = 4000;
const VOLUME_MARKS = unitMarks(-50, 0, " dB");
const NO_BINDING = "currentBindingId is not defined";

type Props = { currentBindingId?: number; targets: NonNullable<OrrinOutput["testToneTargets"]>; volume: number };

export function TestToneControl({ currentBindingId, targets, volume }: Props) {
  const { onChangeOutputSettingControl: write } = useOutputSettingControls(useDevice().deviceId);
  const { enqueueErrorSnackbar } = useSnackbar();
  const [tone, setTone] = useState<{ bindingId: number; channel: string }>();

  // Sees the latest `write` and `tone` without being a dependency of the effect, so a render
  // during a tone does not restart the interval.
  const renew = useEffectEvent(() => tone && write(true, OutputControl.TestTone, tone.bindingId, tone.channel));
  useEffect(() => {
    if (!tone) return;
    const timer = setInterval(() => renew(), RENEWAL_MS);
    // Runs when the tone changes and when the component unmounts. Leaving the page sends no stop;
    // the renewals just cease.
    return () => clearInterval(timer);
  }, [tone]);

  async function start(bindingId: number, channel: string) {
    const started = { bindingId, channel };
    // Set before the answer arrives, so that a second click already stops this tone.
    setTone(started);
    const isPlaying = await write(true, OutputControl.TestTone, bindingId, channel);
    // Compares by identity: if the tone was stopped and another one started during the wait, a
    // late failure must not clear the newer one.
    if (!isPlaying) setTone((current) => (current === started ? undefined : current));
  }

  function toggle(channel: string) {
    // The passed channel counts only for a start; while a tone plays, any click ends that tone.
    if (tone) {
      write(false, OutputControl.TestTone, tone.bindingId, tone.channel);
      setTone(undefined);
    } else if (currentBindingId) start(currentBindingId, channel);
    else enqueueErrorSnackbar(NO_BINDING);
  }

  function changeVolume(db: number) {
    if (currentBindingId === undefined) enqueueErrorSnackbar(NO_BINDING);
    else write(db, OutputControl.TestSignalVolume, currentBindingId);
  }

  return (
    <Stack
      direction={{ xs: "column", sm: "row" }}
      sx={{ alignItems: { xs: "flex-start", sm: "center" }, gap: { xs: 1, sm: 4 }, mb: { xs: 2, sm: 0 } }}
    >
      <SetupSlider label="Test Tone Volume" marks={VOLUME_MARKS} value={volume} onChange={changeVolume} />
      <SplitButton
        options={targets.map(({ label }) => label)}
        handleClick={(_label, index) => toggle(targets[index].value)}
        showButtonOnly={Boolean(tone)}
        startIcon={tone ? <StopIcon titleAccess="Stop" /> : <PlayArrowIcon titleAccess="Play" />}
        style={tone ? "contained" : "outlined"}
        ButtonGroupProps={{ "aria-label": "test tone selector split button", color: tone ? "error" : "primary", sx: { flexShrink: 0 } }}
      />
    </Stack>
  );
}
