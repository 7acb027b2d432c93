/*
 * Builds the configure page of an audio transmitter. Once the unit has been read, its analog
 * format, level and latency become the form's starting values. On save `UnitForm` reads the unit
 * again, merges the edits into it and passes the result to the audio save for "tx".
 */
import type { WidgetProps } from "~/device-page/WidgetProps";
import { ConfigureCard } from "~/ui/cards/ConfigureCard";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { LegacyProgress } from "~/ui/older/LegacyProgress";
import type { CastlineEndpoint } from "../endpoints/castlineEndpoint";
import { FieldRow, LatencyField, SupportedSelect } from "./settingFields";
import { UnitForm } from "./UnitForm";
import { useAudioUnitSave } from "./unitWrites";
import { type UnitToConfigure, useUnitToConfigure } from "./useUnitToConfigure";

export default function ConfigureAudioTx({ deviceId }: WidgetProps) {
  const { unit, reads } = useUnitToConfigure(deviceId, "audioTxInfo");
  // The form is mounted only with a unit at hand, so the components below need no loading state.
  if (!unit) return <WaitOrFailure read={reads} text="The transmitter could not be read." wait={<LegacyProgress variant="horizontal" />} />;
  return <AudioTxForm unit={unit} />;
}

/**
 * Picks just what the page edits. It also runs on the unit read at save time, so both results need
 * the same keys, and these must equal the field names, such as `audio_tx.analog_depth`.
 */
function audioTxValues({ audio_tx }: UnitToConfigure) {
  const { analog_depth, analog_rate, level, delay } = audio_tx?.settings ?? {};
  return { audio_tx: { analog_depth, analog_rate, level, delay } };
}

function AudioTxForm({ unit }: { unit: UnitToConfigure }) {
  const save = useAudioUnitSave("tx");

  // If the unit has no `audio_tx`, the card stays empty, but the name can still be edited and
  // saved.
  return (
    <UnitForm unit={unit} groups={["group_tx"]} actionsLabel="Transmitter Logs" valuesOf={audioTxValues} onSubmit={save}>
      <ConfigureCard title="Audio Settings">
        {unit.audio_tx && <AtxAudioSettings controllerId={unit.controllerDeviceId} endpoint={unit.audio_tx} />}
      </ConfigureCard>
    </UnitForm>
  );
}

/**
 * Each select takes its options from the `supported_` setting beside the value it edits. The
 * latency field also gets the endpoint's address, made of the controller's device id and the
 * endpoint's id.
 */
function AtxAudioSettings({ controllerId, endpoint: { id, settings } }: { controllerId: string; endpoint: CastlineEndpoint<"audio_tx"> }) {
  return (
    <FieldRow>
      <SupportedSelect
        name="audio_tx.analog_depth"
        label="Audio Resolution"
        supported={settings.supported_analog_depth}
        labelKind="depth"
      />
      <SupportedSelect name="audio_tx.analog_rate" label="Sample Frequency" supported={settings.supported_analog_rate} labelKind="rate" />
      <SupportedSelect name="audio_tx.level" label="Input Level (VRMs)" supported={settings.supported_level} labelKind="level" />
      <LatencyField
        name="audio_tx.delay"
        supported={settings.supported_delay}
        maxWidth={200}
        liveEndpoint={{ deviceId: controllerId, endpointId: id, type: "audio_tx" }}
      />
    </FieldRow>
  );
}
