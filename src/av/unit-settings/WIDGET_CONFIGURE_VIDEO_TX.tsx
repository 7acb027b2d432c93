/*
 * Shows the form for a transmitter's video, audio, IR and serial settings. The unit is read first,
 * and the form is mounted when every read has succeeded, so that it does not start from the values
 * of an earlier visit. Fields are bound by dotted names such as "audio_tx.delay", and `UnitForm`
 * gets the unit together with the functions that make its values and save them. The video card and
 * the IR and serial card depend on what the unit has.
 */
import Stack from "@mui/material/Stack";
import type { WidgetProps } from "~/device-page/WidgetProps";
import { ConfigureCard } from "~/ui/cards/ConfigureCard";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { serialModeOptions } from "../endpoints/options";
import { IrPowerSwitch, SerialModeRow } from "./controlFields";
import { EdidFields } from "./EdidFields";
import { isOffered } from "./offered";
import { FieldRow, LatencyField, OfferedSelect } from "./settingFields";
import { UnitForm } from "./UnitForm";
import { type UnitToConfigure, useUnitToConfigure } from "./useUnitToConfigure";
import { hasPortSettings, hasVideoSettings, useVideoTxSave, videoTxValues } from "./videoTxSettings";

export default function ConfigureVideoTx({ deviceId }: WidgetProps) {
  const { unit, reads } = useUnitToConfigure(deviceId, "videoTxInfo");
  // One failed read is enough to end here. Once `unit` has been given it stays, so a later refetch
  // that fails does not take the form away while someone is typing.
  if (!unit) return <WaitOrFailure read={reads} text="The transmitter could not be read." wait={null} />;
  return <VideoTxForm unit={unit} />;
}

function VideoTxForm({ unit }: { unit: UnitToConfigure }) {
  // Either endpoint may be missing. The empty object then makes the lookups below give undefined
  // instead of throwing.
  const video = unit.video_tx?.settings ?? {};
  const audio = unit.audio_tx?.settings ?? {};
  const save = useVideoTxSave();

  return (
    <UnitForm unit={unit} groups={["group_tx"]} actionsLabel="Transmitter Logs" valuesOf={videoTxValues} onSubmit={save}>
      {hasVideoSettings(unit) && (
        <ConfigureCard title="Video Settings">
          <Stack sx={{ gap: 3 }}>
            <OfferedSelect name="video_tx.hdcpcap" label="HDCP Capability" supported={video.supported_hdcpcap} />
            <FieldRow>
              <EdidFields controllerId={unit.controllerDeviceId} path="video_tx.edid" stored={video.edid} />
            </FieldRow>
          </Stack>
        </ConfigureCard>
      )}
      <ConfigureCard title="Audio Settings">
        <FieldRow columns="2fr 2fr minmax(160px, 1fr)">
          <OfferedSelect name="audio_tx.source[0]" label="Source" supported={audio.supported_source} labelKind="source" />
          <OfferedSelect name="audio_tx.edid.audio_format" label="EDID" supported={audio.edid?.supported_audio_format} labelKind="edid" />
          {isOffered(audio.supported_delay) && <LatencyField name="audio_tx.delay" title="Latency" supported={audio.supported_delay} />}
        </FieldRow>
      </ConfigureCard>
      {hasPortSettings(unit) && (
        <ConfigureCard title="IR / Serial Settings" noPadding>
          <IrPowerSwitch name="ir_tx.ir_power" title="Enable IR Receiver 12v" />
          <SerialModeRow name="serial_tx.mode" options={serialModeOptions} />
        </ConfigureCard>
      )}
    </UnitForm>
  );
}
