/*
 * Shows one page for both creating and editing an amplifier zone, depending on whether the address
 * holds a zone id. One zoneState, made in ZoneEditor, is handed to all the sections, so the name,
 * the configuration and the settings work on the same zone. The page first waits for the unit,
 * then for the zone if one is being edited, and then for that zone's records. During creation the
 * settings are visible but covered, and they open in place once the new zone has been set up.
 */
import Alert from "@mui/material/Alert";
import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import CircularProgress from "@mui/material/CircularProgress";
import Divider from "@mui/material/Divider";
import Stack from "@mui/material/Stack";
import TextField from "@mui/material/TextField";
import { useState } from "react";
import { useParams } from "react-router";
import { nameFieldProps } from "~/av/controller/castlineRecords";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { useReadOnOpening } from "~/services/useReadOnOpening";
import { PageLoadingIndicator } from "~/ui/feedback/PageLoadingIndicator";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { RestingForm } from "~/ui/form/Resting";
import { useIsBelow } from "~/ui/theme/useIsBelow";
import { AudioPage } from "../../AudioPage";
import { AmpChannelsDiagram } from "../channels/AmpChannelsDiagram";
import { RoomEqSection } from "../room-eq/RoomEqSection";
import { SpeakerSettingsSection } from "../speakers/SpeakerSettingsSection";
import { useAmpZones } from "../zones/useAmpZones";
import { AmpConfigurationSection } from "./AmpConfigurationSection";
import { Cover } from "./EditorSection";
import { ToneControlSection, VolumeSettingsSection } from "./soundSections";
import { type AmpZoneState, useAmpZoneState } from "./useAmpZoneState";

/**
 * The key remounts the editor when the id changes, so a typed name or a choice made for one zone
 * is not carried over to the next. Without an id, 0 is passed, which stands for creation. An id
 * that is no number becomes NaN: that counts as editing, matches no zone, and ends in the warning
 * below.
 */
export function AmpZoneEditorPage() {
  const { zoneId } = useParams();
  return (
    <AudioPage page="amp-zone" parent="zone-configuration" title={zoneId ? "Edit Zone" : "Create Zone"}>
      <ZoneEditor key={zoneId} endpointId={Number(zoneId ?? 0)} />
    </AudioPage>
  );
}

function ZoneEditor({ endpointId }: { endpointId: number }) {
  const zoneState = useAmpZoneState(endpointId);
  const { unit, zone, isEditMode, isFinishing } = zoneState;
  const { zoneConfigurationData } = useAmpZones(unit);
  const [hasDiagram] = useSplitTreatment(FeatureFlag.dorvikAmpRedesign);
  // Unit data can be there already while the read made on opening is still waiting. A zone missing
  // from that data is reported as absent only after the wait, since the fresh answer may contain
  // it.
  const isOpening = useReadOnOpening(unit.read) === "waiting";
  const isPhone = useIsBelow("sm");

  // This must come before the check for the zone: without unit data, an existing zone would be
  // reported as missing.
  if (!unit.unitData) return <WaitOrFailure read={unit.read} text="The amplifier could not be read." />;
  if (isEditMode && !zone) {
    return isOpening ? <PageLoadingIndicator /> : <Alert severity="warning">The amplifier has no such zone.</Alert>;
  }

  return (
    <Stack sx={{ gap: 4 }}>
      <Stack direction="row" sx={{ gap: 6 }}>
        <Stack sx={{ flex: 1, minWidth: 0, gap: 4 }}>
          <ZoneNameControl zoneState={zoneState} />
          <AmpConfigurationSection zoneState={zoneState} />
        </Stack>
        {hasDiagram && !isPhone && (
          <Box sx={{ flex: "0 0 222px" }}>
            <AmpChannelsDiagram ampModel={unit.modelMetaData} ampZones={zoneConfigurationData} />
          </Box>
        )}
      </Stack>
      {isFinishing && (
        <Alert severity="info" icon={<CircularProgress size={20} aria-label="Loading" />}>
          The settings open when the zone has been set up.
        </Alert>
      )}
      <ZoneSettingsAreas zoneState={zoneState} />
    </Stack>
  );
}

/** The name can be typed before the zone exists: the creation saves it. */
function ZoneNameControl({ zoneState }: { zoneState: AmpZoneState }) {
  const { zoneName, storedName, setZoneName, updateZoneName, isEditMode } = zoneState;
  const [isSaving, setIsSaving] = useState(false);
  // An unnamed zone has the stored name "" once it is read, so only undefined means not read.
  // While creating there is nothing stored yet: the field can be used, but Save stays disabled.
  const isRead = storedName !== undefined;

  // The busy state is kept here because zoneState's isSaving belongs to the configuration. The
  // result is returned so that the form learns how the write ended.
  async function save() {
    setIsSaving(true);
    const isSaved = await updateZoneName();
    setIsSaving(false);
    return isSaved;
  }

  return (
    <Stack component={RestingForm} direction="row" onSubmit={save} sx={{ alignItems: "center", gap: 2 }}>
      <TextField
        label="Zone Name"
        autoComplete="off"
        value={zoneName}
        disabled={isEditMode && !isRead}
        onChange={({ target }) => setZoneName(target.value)}
        {...nameFieldProps}
        sx={{ maxWidth: 320 }}
      />
      <Button type="submit" variant="outlined" loading={isSaving} disabled={!isRead || zoneName === storedName}>
        Save
      </Button>
    </Stack>
  );
}

/** Until there is a zone they show, covered, what will be there to set. */
function ZoneSettingsAreas({ zoneState }: { zoneState: AmpZoneState }) {
  const { zone, presetsRead, presetMetadata } = zoneState;
  const reads = Object.values(zoneState.reads);
  // The zone has to be checked first: without one the reads are skipped and have no data, so the
  // creation page would wait here instead of showing its covered sections. One unread record holds
  // back all sections, so no control shows a default as if it were the zone's value.
  if (zone && reads.some(({ currentData }) => !currentData))
    return <WaitOrFailure read={reads} text="The zone's settings could not be read." />;

  // The presets are read apart from the zone's records, so a failure there costs only the room EQ
  // section and is told below the others.
  return (
    <>
      <Cover isCovered={!zone} opacity={0.7} data-testid="disabled-component-one">
        <Divider />
        <VolumeSettingsSection zoneState={zoneState} />
        <Divider />
        <SpeakerSettingsSection zoneState={zoneState} />
        <Divider />
        <ToneControlSection zoneState={zoneState} />
      </Cover>
      {presetMetadata.length > 0 && (
        <Cover isCovered={!zone} opacity={0.7} data-testid="disabled-component-two">
          <Divider />
          <RoomEqSection zoneState={zoneState} />
        </Cover>
      )}
      {!presetsRead.currentData && <WaitOrFailure read={presetsRead} text="The room EQ presets could not be read." wait={null} />}
    </>
  );
}
