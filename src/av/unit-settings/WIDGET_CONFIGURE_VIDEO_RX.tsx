/*
 * Builds the configure page of a video receiver. The model decides once whether the unit is a
 * newer one, and that answer shapes the starting values, the save and the cards shown. The
 * sections below are rendered inside the form and reach their values by field name, so these names
 * must agree with what `videoRxValues` returns.
 */
import { useWatch } from "react-hook-form";
import type { WidgetProps } from "~/device-page/WidgetProps";
import { ConfigureCard } from "~/ui/cards/ConfigureCard";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { LegacyProgress } from "~/ui/older/LegacyProgress";
import { serialModeOptions } from "../endpoints/options";
import { AudioReturnSwitch, IrPowerSwitch, LinkFields, SerialModeRow, SignalLostFields } from "./controlFields";
import { isOffered } from "./offered";
import { FieldRow, LatencyField, OfferedSelect, SupportedSelect } from "./settingFields";
import { UnitForm } from "./UnitForm";
import { type UnitToConfigure, useUnitToConfigure } from "./useUnitToConfigure";
import { VolumeField } from "./VolumeField";
import { hasAudioReturnSwitch, isNewerReceiver, useVideoRxSave, videoRxValues } from "./videoRxSettings";

export default function ConfigureVideoRx({ deviceId, deviceDetails }: WidgetProps) {
  const { unit, reads } = useUnitToConfigure(deviceId, "videoRxConfigure");
  if (!unit) return <WaitOrFailure read={reads} text="The receiver could not be read." wait={<LegacyProgress variant="horizontal" />} />;
  // Worked out here and passed down, so that fields, values and save cannot disagree about the
  // kind of receiver.
  return <VideoRxForm unit={unit} isNewer={isNewerReceiver(deviceDetails.model)} />;
}

function VideoRxForm({ unit, isNewer }: { unit: UnitToConfigure; isNewer: boolean }) {
  // Without a video endpoint the selects stay on the page but get no supported values.
  const video = unit.video_rx?.settings ?? {};
  const save = useVideoRxSave(isNewer);

  // `valuesOf` is used again on the unit read at save time. Passing the same `isNewer` gives both
  // sets of values one shape, which the merging of the edits relies on. Both groups are listed, as
  // a receiver may have a name for its outputs and one for its inputs.
  return (
    <UnitForm
      unit={unit}
      groups={["group_rx", "group_tx"]}
      actionsLabel="Receiver Logs"
      valuesOf={(stored) => videoRxValues(stored, isNewer)}
      onSubmit={save}
    >
      <ConfigureCard title="Video Passthrough Settings">
        <FieldRow>
          <SupportedSelect
            name="video_rx.resolution"
            label="Max Video Resolution"
            supported={video.supported_resolution}
            labelKind="resolution"
          />
          <OfferedSelect name="video_rx.hdcp" label="HDCP" supported={video.supported_hdcp} labelKind="hdcp" />
          <SupportedSelect name="video_rx.rotation" label="Rotation" supported={video.supported_rotation} labelKind="rotation" />
        </FieldRow>
      </ConfigureCard>
      {isNewer && (
        <ConfigureCard title="Audio Settings" noPadding>
          <VrxAudioSettings unit={unit} />
        </ConfigureCard>
      )}
      <ConfigureCard title="Control Settings" noPadding>
        <VrxSerialIR controllerId={unit.controllerDeviceId} isNewer={isNewer} />
      </ConfigureCard>
    </UnitForm>
  );
}

/**
 * Shown for newer receivers only. Either audio endpoint may be missing: the downmix and other
 * options are then undefined, and without `audio_tx` the latency field gets no live endpoint.
 */
function VrxAudioSettings({ unit }: { unit: UnitToConfigure }) {
  const { controllerDeviceId, audio_rx, audio_tx } = unit;
  const { supported_downmix, supported_delay, supported_level, supported_volume } = audio_rx?.settings ?? {};
  const paths = audio_tx?.settings.supported_source;
  // `useWatch` finds the form through its context and so has to run in a component beneath
  // `UnitForm`. It follows the switch as edited, not as stored, so the path select reacts before a
  // save.
  const isReturnOn = useWatch({ name: "audio_tx.enabled" });

  // The path can be chosen only while the return is on and `isOffered` accepts the supported
  // paths. It edits the first entry of `source`, which is a list. Downmixing is likewise disabled,
  // not hidden, when it is not offered.
  return (
    <>
      {hasAudioReturnSwitch(unit) && (
        <AudioReturnSwitch name="audio_tx.enabled">
          <FieldRow isPadded columns="repeat(auto-fill, minmax(200px, 1fr))">
            <SupportedSelect
              name="audio_tx.source[0]"
              label="Audio Return Path"
              supported={paths}
              labelKind="source"
              disabled={!isReturnOn || !isOffered(paths)}
            />
          </FieldRow>
        </AudioReturnSwitch>
      )}
      <FieldRow isPadded>
        <SupportedSelect
          name="audio_rx.downmix"
          label="Downmixing"
          supported={supported_downmix}
          disabled={!isOffered(supported_downmix)}
        />
        {/* A save writes the latency to the audio output; the trial goes to the audio return, and units may rely on that. */}
        <LatencyField
          name="audio_rx.delay"
          supported={supported_delay}
          liveEndpoint={audio_tx && { deviceId: controllerDeviceId, endpointId: audio_tx.id, type: "audio_tx" }}
        />
        <SupportedSelect name="audio_rx.level" label="Maximum Output Level (VRMs)" supported={supported_level} labelKind="level" />
        <VolumeField name="audio_rx.volume" supported={supported_volume} />
      </FieldRow>
    </>
  );
}

/**
 * IR power and serial mode appear for newer receivers only; the links and the signal-lost fields
 * appear for all. The names here contain `settings`, unlike `audio_rx.level` above, so a field
 * moved between the sections needs its path checked against the form's values.
 */
function VrxSerialIR({ controllerId, isNewer }: { controllerId: string; isNewer: boolean }) {
  return (
    <>
      {isNewer && <IrPowerSwitch name="ir_rx.settings.ir_power" />}
      <LinkFields controllerId={controllerId} kind="ir_rx" switchName="enabled" />
      <LinkFields controllerId={controllerId} kind="serial_rx" switchName="enabled" />
      {isNewer && <SerialModeRow name="serial_rx.settings.mode" options={serialModeOptions} />}
      <SignalLostFields path="video_rx.signal_lost" />
    </>
  );
}
