/*
 * Gathers all that can be set on the selected output: levels and mono sum, speaker settings and
 * HDMI resolution. The output's values come in with `selection` and change through `setOutput`,
 * whereas the speaker set is read here and the resolution is written here. Each block appears only
 * if the selection has something for it.
 */
import Box from "@mui/material/Box";
import CircularProgress from "@mui/material/CircularProgress";
import Divider from "@mui/material/Divider";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useDevice } from "~/device-page/DeviceContext";
import { ON_OPENING } from "~/services/useReadOnOpening";
import { CollapseCard } from "~/ui/cards/CollapseCard";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { useReadFailureMessage } from "~/ui/snackbar/useReadFailureMessage";
import { useCommand } from "~/ui/writes/useCommand";
import { SettingSelect, SettingSwitch } from "../../SettingControls";
import { settingWrite } from "../orrinSetting";
import { ChannelLevelSettings } from "./ChannelLevelSettings";
import { OutputLevelSliders } from "./OutputLevelSliders";
import type { HdmiOutput, OutputsSelection, SpeakerSet } from "./outputSettings";
import { usePutOrrinDeviceIdSettingsHdmiV1Mutation } from "./outputs.slice";
import { SpeakerDistanceBlock } from "./SpeakerDistanceBlock";
import { useGetOrrinDeviceIdSettingsSpeakersV1Query } from "./speakers.slice";
import { type SetOutput, useOutputSettingControls } from "./useOutputWrites";

export type OutputAreaProps = { selection: OutputsSelection; setOutput: SetOutput };

export function OutputSettingsCard({ selection, setOutput }: OutputAreaProps) {
  const { isLoading, outputSettings, hdmiSettings, hasSpeaker } = selection;
  const { deviceId } = useDevice();
  // A test tone volume of 0 counts too, so an output without a speaker set can still get this
  // block for its test tone.
  const hasSpeakerSettings = hasSpeaker || outputSettings?.testToneVolume !== undefined;

  return (
    <CollapseCard title="Output Settings" titleVariant="h4" loading={isLoading}>
      <Stack sx={{ gap: 3 }}>
        <OutputControls selection={selection} setOutput={setOutput} />
        {hasSpeakerSettings && <SpeakerSettings deviceId={deviceId} selection={selection} />}
        {hdmiSettings && <HdmiOutBlock deviceId={deviceId} data={hdmiSettings} />}
      </Stack>
    </CollapseCard>
  );
}

/** Takes the room of a set that is being read, unseen, so that what follows doesn't move away under a finger. */
const awaitedSpeakers: SpeakerSet = { gain: { surroundLeft: 0, surroundRight: 0, sub: 0 }, distance: {} };

/**
 * Joins two sources: the test tone belongs to the output in `selection`, the gains and distances
 * to the speaker set that is read here.
 */
function SpeakerSettings({ deviceId, selection }: { deviceId: string; selection: OutputsSelection }) {
  const { outputSettings, hasSpeaker } = selection;
  const { onChangeSpeakerSettingsControl } = useOutputSettingControls(deviceId);
  // Without a speaker set nothing is read, so `speakers` stays undefined and only the test tone
  // can show.
  const speakerRead = useGetOrrinDeviceIdSettingsSpeakersV1Query({ deviceId }, { ...ON_OPENING, skip: !deviceId || !hasSpeaker });
  useReadFailureMessage(speakerRead, "Error fetching speaker settings");
  // True for the first read. A later one shows in `isFetching`, which keeps the blocks in sight
  // and disables the level sliders and distance fields.
  const isAwaited = speakerRead.isLoading;
  // `awaitedSpeakers` needs its zeros and its empty `distance`, because the blocks below test for
  // what is defined: a gain of 0 gets a slider, and an empty object counts as present. Of the sets
  // in an answer only the first is shown.
  const speakers = isAwaited ? awaitedSpeakers : speakerRead.currentData?.setting.value[0];

  // `visibility` hides the blocks but keeps their height, and hidden fields can't take the focus.
  // The channel levels need a gain and a distance together, unless the output has a test tone
  // volume, which is enough by itself.
  return (
    <Box sx={{ position: "relative" }}>
      {isAwaited && <CircularProgress aria-label="Loading" sx={{ position: "absolute", inset: 0, top: 24, mx: "auto" }} />}
      <Stack sx={{ gap: 3, visibility: isAwaited ? "hidden" : undefined }}>
        {(outputSettings?.testToneVolume !== undefined || (speakers?.gain && speakers.distance)) && (
          <ChannelLevelSettings
            isLoading={speakerRead.isFetching}
            data={speakers}
            currentBindingId={outputSettings?.currentBindingId}
            testToneTargets={outputSettings?.testToneTargets}
            testToneVolume={outputSettings?.testToneVolume}
            onChangeSliderValue={(gain, channel) => onChangeSpeakerSettingsControl(gain, channel, speakers?.output ?? 0)}
          />
        )}
        {speakerRead.isError && <ReadFailure text="The speaker settings could not be read." onReload={speakerRead.refetch} />}
        {speakers?.distance && (
          <SpeakerDistanceBlock deviceId={deviceId} data={speakers} isLoading={speakerRead.isFetching} error={speakerRead.error} />
        )}
      </Stack>
    </Box>
  );
}

/**
 * The sliders are drawn even without settings, but disabled. The Mono Sum switch needs a defined
 * value: `false` shows it switched off, undefined leaves it out.
 */
function OutputControls({ selection: { outputSettings, outputsDisabled }, setOutput }: OutputAreaProps) {
  return (
    <>
      <OutputLevelSliders settingsData={outputSettings} setOutput={setOutput} disabled={outputsDisabled || !outputSettings} />
      {outputSettings?.monoSum !== undefined && (
        <SettingSwitch
          label="Mono Sum"
          checked={outputSettings.monoSum}
          disabled={outputsDisabled}
          onChange={(isOn) => setOutput(isOn, outputSettings.currentBindingId ?? 0, "monoSum")}
        />
      )}
    </>
  );
}

const RESOLUTIONS = ["720p", "1080p", "4K"];

function HdmiOutBlock({ deviceId, data }: { deviceId: string; data: HdmiOutput }) {
  // An output that reports no resolution shows "720p", the first of the list; nothing is written
  // until a choice is made.
  const { currentBindingId: bindingId, videoResolution: shown = RESOLUTIONS[0] } = data;
  const [putHdmi] = usePutOrrinDeviceIdSettingsHdmiV1Mutation();
  const { run, isBusy } = useCommand();

  const save = (videoResolution: string) =>
    run({
      // `unwrap` rejects when the write is refused, which lets `run` report the failure.
      send: () => putHdmi(settingWrite(deviceId, { bindingId, videoResolution })).unwrap(),
      failure: "Unable to update resolution. Please try again.",
    });

  // The shown resolution joins the options, so the select has an entry for its value. "480p" would
  // become a fourth option, while "1080p" is already in the list and the `Set` drops the repeat.
  return (
    <>
      <Divider />
      <Typography variant="h5">HDMI Out</Typography>
      <SettingSelect
        label="Video resolution"
        width={200}
        options={[...new Set([...RESOLUTIONS, shown])].map((value) => ({ value, label: value }))}
        value={shown}
        disabled={isBusy}
        onChange={save}
      />
    </>
  );
}
