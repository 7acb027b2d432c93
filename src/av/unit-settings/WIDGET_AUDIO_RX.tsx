/*
 * Builds the configure page of an audio receiver. The unit is read first, and only then is the
 * form mounted, which starts from the unit's values. `UnitForm` adds the device card, the name and
 * the save, in which it reads the unit again before handing the values to the audio save.
 */
import Stack from "@mui/material/Stack";
import type { WidgetProps } from "~/device-page/WidgetProps";
import { ConfigureCard } from "~/ui/cards/ConfigureCard";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { LegacyProgress } from "~/ui/older/LegacyProgress";
import { InfoItem } from "~/ui/text/InfoItem";
import type { CastlineEndpoint } from "../endpoints/castlineEndpoint";
import { formatSampleRate } from "../endpoints/fieldOptions";
import { FieldRow, LatencyField, SupportedSelect } from "./settingFields";
import { UnitForm } from "./UnitForm";
import { useAudioUnitSave } from "./unitWrites";
import { type UnitToConfigure, useUnitToConfigure } from "./useUnitToConfigure";
import { VolumeField } from "./VolumeField";

export default function AudioRx({ deviceId }: WidgetProps) {
  const { unit, reads } = useUnitToConfigure(deviceId, "audioRxInfo");
  // `AudioRxForm` is a component of its own so that its form never starts without a unit to take
  // values from.
  if (!unit) return <WaitOrFailure read={reads} text="The receiver could not be read." wait={<LegacyProgress variant="horizontal" />} />;
  return <AudioRxForm unit={unit} />;
}

/**
 * Called for the unit as first shown and again for the one read at save time, so it must depend on
 * its argument alone. The keys have to match the field names below, such as `audio_rx.level`.
 * Without the endpoint all three values are undefined.
 */
function audioRxValues({ audio_rx }: UnitToConfigure) {
  const { level, volume, delay } = audio_rx?.settings ?? {};
  return { audio_rx: { level, volume, delay } };
}

function AudioRxForm({ unit }: { unit: UnitToConfigure }) {
  const { audio_rx } = unit;
  const save = useAudioUnitSave("rx");

  // Naming only `group_rx` leaves the name of `group_tx` undefined in the form, so that it is not
  // edited here.
  return (
    <UnitForm unit={unit} groups={["group_rx"]} actionsLabel="Receiver Logs" valuesOf={audioRxValues} onSubmit={save}>
      <ConfigureCard title="Audio Details">
        <Stack direction="row" sx={{ gap: 6 }}>
          <InfoItem title="Audio Resolution" value={`${audio_rx?.status?.depth ?? 0}-bit`} />
          <InfoItem title="Sample Frequency" value={formatSampleRate(audio_rx?.status?.rate)} />
        </Stack>
      </ConfigureCard>
      <ConfigureCard title="Audio Settings">
        {audio_rx && <ArxAudioSettings controllerId={unit.controllerDeviceId} endpoint={audio_rx} />}
      </ConfigureCard>
    </UnitForm>
  );
}

/**
 * The live endpoint is addressed by the controller's device id together with the endpoint's id,
 * not by the unit's own.
 */
function ArxAudioSettings({ controllerId, endpoint: { id, settings } }: { controllerId: string; endpoint: CastlineEndpoint<"audio_rx"> }) {
  return (
    <FieldRow columns="2fr 2fr minmax(180px, 1fr)">
      <SupportedSelect name="audio_rx.level" label="Maximum Output Level (VRMs)" supported={settings.supported_level} labelKind="level" />
      <VolumeField name="audio_rx.volume" supported={settings.supported_volume} />
      <LatencyField
        name="audio_rx.delay"
        supported={settings.supported_delay}
        liveEndpoint={{ deviceId: controllerId, endpointId: id, type: "audio_rx" }}
      />
    </FieldRow>
  );
}
