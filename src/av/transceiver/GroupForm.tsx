/*
 * Renders the form in which one group is edited: a name card, followed by audio, video and control
 * cards for the endpoints that the group has. Field names are paths into `GroupValues`, so an
 * entry lands under its endpoint's kind, where `groupValues` puts the stored value and `saveGroup`
 * later looks for the edited one. The cards take their choices from the group held since mounting,
 * while the values are computed from the latest prop at each render. The conditions that show a
 * field must therefore agree with those in `groupValues`.
 */
import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import Stack from "@mui/material/Stack";
import { useState } from "react";
import { ConfigureCard } from "~/ui/cards/ConfigureCard";
import { FormField } from "~/ui/form/FormField";
import { FormPage } from "~/ui/older/form/FormPage";
import { colors } from "~/ui/theme/ThemeTokens";
import { nameFieldProps } from "../controller/castlineRecords";
import { getFieldOptions } from "../endpoints/fieldOptions";
import { AudioReturnSwitch, IrPowerSwitch, LinkFields, SerialModeRow, SignalLostFields } from "../unit-settings/controlFields";
import { EdidFields } from "../unit-settings/EdidFields";
import { isOffered } from "../unit-settings/offered";
import { FieldRow, LatencyField, OfferedSelect } from "../unit-settings/settingFields";
import { VolumeField } from "../unit-settings/VolumeField";
import { type AudioSettings, editedEndpoints, type GroupValues, groupValues, isAudioReturn } from "./groupValues";
import type { UnitGroup } from "./unitGroups";

/**
 * As many equal columns of at least 220px as fit. Leaving gaps aside, 700px holds three of about
 * 233px.
 */
const COLUMNS = "repeat(auto-fill, minmax(220px, 1fr))";

type CardProps = { controllerId: string; group: UnitGroup };

type Props = CardProps & { isSaving: boolean; onSubmit(values: GroupValues): unknown };

/** One input or output with all its endpoints. Its choices stay those that it was opened with; untouched fields follow the latest record. */
export function GroupForm({ controllerId, group: latest, isSaving, onSubmit }: Props) {
  // There is no setter, so a later `group` prop does not reach the cards. Showing another group
  // needs a new mount, which the parent forces with a `key`.
  const [group] = useState(latest);
  const footer = (
    <Box sx={{ p: 2, textAlign: "right", bgcolor: `rgba(${colors.rgb.grayLightest}, 0.9)` }}>
      <Button type="submit" variant="contained" size="large" loading={isSaving}>
        Save
      </Button>
    </Box>
  );

  // The name sits under the group's own kind, for example `group_rx.settings.name`, because
  // `groupValues` and `saveGroup` use that same place.
  return (
    <FormPage noPadding values={groupValues(latest)} footer={footer} onSubmit={onSubmit}>
      <Stack sx={{ gap: 3, pb: 3 }}>
        <ConfigureCard title="Group">
          <FormField {...nameFieldProps} required name={`${group.type}.settings.name`} label="Name" sx={{ maxWidth: { md: 400 } }} />
        </ConfigureCard>
        <AudioCard group={group} />
        <VideoCard controllerId={controllerId} group={group} />
        <ControlCard controllerId={controllerId} group={group} />
      </Stack>
    </FormPage>
  );
}

function AudioCard({ group }: { group: UnitGroup }) {
  const { audio } = editedEndpoints(group);
  if (!audio) return null;
  // The wider type allows one set of fields for both directions. Settings that this direction
  // lacks are undefined at run time.
  const stored: AudioSettings = audio.settings;
  // The kind is part of the path, so a receiver's fields go to `audio_rx.settings` and a
  // transmitter's to `audio_tx.settings`.
  const path = `${audio.type}.settings`;
  const levelLabel = audio.type === "audio_rx" ? "Maximum Output Level (VRMs)" : "Input Level (VRMs)";

  // `enabled` has a switch only under `isAudioReturn`, the same test by which `groupValues` fills
  // it. The source is stored as a list, of which the form edits the first entry only;
  // `audioValues` cuts it to that entry as well.
  return (
    <ConfigureCard title="Audio Settings" className="ArxAudioSettings" noPadding>
      {isAudioReturn(group) && <AudioReturnSwitch name={`${path}.enabled`} />}
      <FieldRow isPadded columns={COLUMNS}>
        <OfferedSelect name={`${path}.analog_depth`} label="Audio Resolution" supported={stored.supported_analog_depth} labelKind="depth" />
        <OfferedSelect name={`${path}.analog_rate`} label="Sample Frequency" supported={stored.supported_analog_rate} labelKind="rate" />
        <OfferedSelect name={`${path}.level`} label={levelLabel} supported={stored.supported_level} labelKind="level" />
        {isOffered(stored.supported_delay) && <LatencyField name={`${path}.delay`} supported={stored.supported_delay} />}
        {isOffered(stored.supported_volume) && <VolumeField name={`${path}.volume`} supported={stored.supported_volume} />}
        <OfferedSelect name={`${path}.source[0]`} label="Source" supported={stored.supported_source} labelKind="source" />
        <OfferedSelect name={`${path}.edid.audio_format`} label="EDID" supported={stored.edid?.supported_audio_format} labelKind="edid" />
        <OfferedSelect name={`${path}.downmix`} label="Downmixing" supported={stored.supported_downmix} />
      </FieldRow>
    </ConfigureCard>
  );
}

function VideoCard({ controllerId, group }: CardProps) {
  const { videoRx, videoTx } = editedEndpoints(group);
  // Unlike audio, video has no preferred direction: a group with both a receiver and a transmitter
  // gets the fields of both in this card.
  if (!videoRx && !videoTx) return null;
  // With only a transmitter, the empty object keeps the destructuring from throwing and leaves the
  // three lists undefined.
  const { supported_resolution, supported_hdcp, supported_rotation } = videoRx?.settings ?? {};

  return (
    <ConfigureCard title="Video Settings">
      <FieldRow columns={COLUMNS}>
        <OfferedSelect
          name="video_rx.settings.resolution"
          label="Max Video Resolution"
          supported={supported_resolution}
          labelKind="resolution"
        />
        <OfferedSelect name="video_rx.settings.hdcp" label="HDCP" supported={supported_hdcp} labelKind="hdcp" />
        <OfferedSelect name="video_rx.settings.rotation" label="Rotation" supported={supported_rotation} labelKind="rotation" />
        <OfferedSelect name="video_tx.settings.hdcpcap" label="HDCP Capability" supported={videoTx?.settings.supported_hdcpcap} />
        {videoTx && <EdidFields controllerId={controllerId} path="video_tx.settings.edid" stored={videoTx.settings.edid} />}
      </FieldRow>
    </ConfigureCard>
  );
}

function ControlCard({ controllerId, group }: CardProps) {
  const { ir, serial, videoRx } = editedEndpoints(group);
  // A receiver alone does not bring up this card, so its signal-lost fields need an IR or serial
  // endpoint beside it. `groupValues` leaves `signal_lost` out by the same rule.
  if (!ir && !serial) return null;
  // Without a serial endpoint this asks for the options of undefined, so the row below checks
  // `serial` as well as `showField`.
  const modes = getFieldOptions("array", serial?.settings.supported_mode);

  return (
    <ConfigureCard title="Control" noPadding>
      {ir && Boolean(ir.settings.supported_ir_power) && <IrPowerSwitch name={`${ir.type}.settings.ir_power`} />}
      {ir && <LinkFields controllerId={controllerId} kind={ir.type} switchName="static_routing" />}
      {serial && <LinkFields controllerId={controllerId} kind={serial.type} switchName="static_routing" />}
      {serial && modes?.showField && <SerialModeRow name={`${serial.type}.settings.mode`} options={modes.render} />}
      {videoRx?.settings.signal_lost && <SignalLostFields path="video_rx.settings.signal_lost" />}
    </ConfigureCard>
  );
}
