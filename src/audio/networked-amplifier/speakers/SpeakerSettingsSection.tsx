/*
 * Builds the speaker part of a zone's editor: models, distances, zone delay, subwoofer and channel
 * levels. Everything is read from the zone state, and changes go back through its two update
 * functions, one for the zone's settings and one for a single channel. The updates carry only the
 * members to be changed. The channels are filtered once, and the distances and the levels share
 * the result, so both list the same speakers. The model pickers work from the unfiltered list and
 * write by themselves.
 */
import Grid from "@mui/material/Grid";
import Stack from "@mui/material/Stack";
import { useState } from "react";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { SettingSelect } from "../../SettingControls";
import { SetupSection, SetupSlider } from "../../setup/setupControls";
import type { AmpChannel, SubSettings } from "../ampRecords";
import { EditorSection } from "../editor/EditorSection";
import { TestToneControls } from "../editor/soundSections";
import type { AmpZoneState } from "../editor/useAmpZoneState";
import { SpeakerDistanceFields, ZoneDelayField } from "./delayFields";
import { SpeakerModelPicker } from "./SpeakerModelPicker";

type Props = { zoneState: AmpZoneState };

const distanceUnits = ["Meters", "Feet"].map((value) => ({ value, label: value }));

export function SpeakerSettingsSection({ zoneState }: Props) {
  // The settings may be undefined, so the parts below either check for them or cope without.
  const { audioRxSettingsData: settings, currentZoneMetadata, updateAudioRxChannels, updateAudioRxSettings } = zoneState;
  const [hasPresets] = useSplitTreatment(FeatureFlag.dorvikAmpRedesign);
  // Lives only on this page and changes how distances are shown and typed; what is stored is a
  // time in either unit.
  const [unit, setUnit] = useState("Feet");
  // The amplifier keeps a centre's channel also for a zone that has none.
  const channels = zoneState.allChannelsData.filter(
    ({ kind, isBridgedHidden }) => !isBridgedHidden && (kind !== "center" || currentZoneMetadata.speakersPreset.center),
  );

  // The zone delay is compared with undefined so that a delay of 0 still gets its field. The
  // subwoofer part depends on the zone's metadata, not on whether its settings are there.
  return (
    <EditorSection title="Speaker Settings">
      {settings && hasPresets && <SpeakerPresets zoneState={zoneState} />}
      <SetupSection title="Distance">
        <SettingSelect label="Unit" width={140} options={distanceUnits} value={unit} onChange={setUnit} />
        <SpeakerDistanceFields dataArray={channels} updateDistance={updateAudioRxChannels} isMeters={unit === "Meters"} />
      </SetupSection>
      {settings?.delay !== undefined && (
        <SetupSection title="Zone Delay">
          <ZoneDelayField delay={settings.delay} onChange={(delay) => updateAudioRxSettings({ delay })} />
        </SetupSection>
      )}
      {currentZoneMetadata.sub !== "none" && <SubwooferSettings sub={settings?.sub} onChange={(sub) => updateAudioRxSettings({ sub })} />}
      <ChannelLevels zoneState={zoneState} channels={channels} />
    </EditorSection>
  );
}

/**
 * Shows one picker for each speaker group the zone has. The address is taken from the first
 * channel; if there are no channels, the picker gets an empty channel list, and then it neither
 * reads nor unlocks.
 */
function SpeakerPresets({ zoneState: { allChannelsData: channels, currentZoneMetadata } }: Props) {
  const { mono, fronts, center, rears } = currentZoneMetadata.speakersPreset;
  // The first group serves mono and stereo zones alike: its kinds name both, and the filter below
  // finds those that the zone really has. Mono decides the title even if fronts is set too.
  const groups = [
    { isPresent: fronts || mono, title: mono ? "Mono" : "Fronts (L + R) Preset", kinds: ["mono", "left", "right"] },
    { isPresent: center, title: "Center", kinds: ["center"] },
    { isPresent: rears, title: "Rears (L + R) Preset", kinds: ["r_left", "r_right"] },
  ].filter(({ isPresent }) => isPresent);

  return (
    <Grid container spacing={4}>
      {groups.map(({ title, kinds }) => (
        <Grid key={title} size={{ xs: 12, md: 4 }}>
          <SpeakerModelPicker
            title={title}
            speakerChannels={channels.filter(({ kind }) => kinds.includes(kind)).map(({ channelId }) => Number(channelId))}
            deviceId={channels[0]?.deviceId ?? ""}
            endpointId={Number(channels[0]?.endpointId)}
          />
        </Grid>
      ))}
    </Grid>
  );
}

/**
 * Serves both as the top of the frequency slider and as the frequency that is sent when the
 * crossover is switched off.
 */
const HIGHEST_CROSSOVER_HZ = 250;

/**
 * A type that is not listed here is still offered, under the name the amplifier gives it.
 */
const crossoverLabels: Record<string, string | undefined> = { none: "None", butterworth: "Butterworth", linkwitz_riley: "Linkwitz-Riley" };

/**
 * The values are numbers, so a chosen slope is sent on as a number and not as its label.
 */
const slopes = [12, 24, 48].map((value) => ({ value, label: `${value} dB/octave` }));

/**
 * Which types can be chosen is up to the amplifier's own list. Choosing none sends the type
 * together with frequency 250; choosing another type sends the present frequency along with it.
 * Slope and frequency changes are sent alone.
 */
function SubwooferSettings({ sub = {}, onChange }: { sub?: SubSettings; onChange(changes: SubSettings): void }) {
  // A missing type counts as none, which hides slope and frequency, and a missing list of types
  // leaves the select without options.
  const { crossover_type: type = "none", supported_crossover_type = [], crossover_slope = 0, crossover_freq } = sub;
  return (
    <SetupSection title="Subwoofer Settings">
      <Stack direction={{ xs: "column", sm: "row" }} sx={{ gap: 3 }}>
        <SettingSelect
          label="Crossover"
          width={220}
          options={supported_crossover_type.map((value) => ({ value, label: crossoverLabels[value] ?? value }))}
          value={type}
          onChange={(next) => onChange({ crossover_type: next, crossover_freq: next === "none" ? HIGHEST_CROSSOVER_HZ : crossover_freq })}
        />
        {type !== "none" && (
          <SettingSelect
            label="Crossover Slope"
            width={220}
            options={slopes}
            value={crossover_slope}
            onChange={(slope) => onChange({ crossover_slope: slope })}
          />
        )}
      </Stack>
      {type !== "none" && (
        <Stack sx={{ maxWidth: 720 }}>
          <SetupSlider
            label="Crossover Frequency"
            min={40}
            max={HIGHEST_CROSSOVER_HZ}
            value={crossover_freq}
            onChange={(hz) => onChange({ crossover_freq: hz })}
          />
        </Stack>
      )}
    </SetupSection>
  );
}

/**
 * Shows a level slider and a test tone control for each channel it is given. The bounds come from
 * the zone's settings and are the same for every channel, while the volume offset and the tone
 * belong to one channel and are sent with its id. The tone control sends the opposite of the state
 * last shown.
 */
function ChannelLevels({ zoneState: { audioRxSettingsData, updateAudioRxChannels }, channels }: Props & { channels: AmpChannel[] }) {
  const [min, max] = audioRxSettingsData?.supported_channel_volume_offset?.range ?? [10, 20];
  return (
    <SetupSection title="Channel Level Settings">
      {channels.map(({ channelId, kind, volume_offset, test_enabled }) => (
        <Stack
          key={channelId}
          role="group"
          aria-label={`${kind} level`}
          direction={{ xs: "column", sm: "row" }}
          sx={{ alignItems: { xs: "flex-end", sm: "center" }, columnGap: 3, maxWidth: 860 }}
        >
          <SetupSlider
            label={kind}
            min={min}
            max={max}
            value={volume_offset}
            onChange={(db) => updateAudioRxChannels({ volume_offset: db }, channelId)}
          />
          <TestToneControls
            isTestToneEnabled={test_enabled}
            updateTestTone={() => updateAudioRxChannels({ test_enabled: !test_enabled }, channelId)}
          />
        </Stack>
      ))}
    </SetupSection>
  );
}
