/*
 * Lists a device's zones as collapsible cards, with a button below them that brings the next zone
 * into use. `useAurixZones` supplies the zones and the one function through which the cards write,
 * so the page itself keeps no copy. Until there is an answer for this device, the wait or the
 * failure is shown instead of the list and the button.
 */
import Button from "@mui/material/Button";
import Stack from "@mui/material/Stack";
import { Link } from "react-router";
import { useDevice } from "~/device-page/DeviceContext";
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { CollapseCard } from "~/ui/cards/CollapseCard";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { AudioPage } from "../AudioPage";
import { MonoOrStereo, NameField, SetupSection } from "../setup/setupControls";
import { type PostZone, useAurixZones } from "./useAurixZones";
import { ZoneOutputGain, ZoneOutputSelector, ZoneVolumeSettings } from "./ZoneOutputBlocks";
import type { AurixZone, OutputOption } from "./zone";

/**
 * Output options are worked out here and not in the card, because they depend on the other zones
 * too. An output ticked in one card is thereby disabled in the others at the next drawing.
 */
export function ZoneSetupPage() {
  const { deviceId } = useDevice();
  const { read, zones, postAURIXZones, canAddZone, isAddingZone, addAnotherZone, determineOptionsOutput } = useAurixZones(deviceId);

  return (
    <AudioPage page="create-zones" title="Add Zone" description="Create zones for your project">
      {read.currentData ? (
        <Stack sx={{ gap: 4 }}>
          {zones.map((zone) => (
            <ZoneCard key={zone.id} zone={zone} outputOptions={determineOptionsOutput(zone)} postAURIXZones={postAURIXZones} />
          ))}
          <Button variant="text" disabled={!canAddZone} loading={isAddingZone} onClick={addAnotherZone} sx={{ alignSelf: "flex-start" }}>
            Add Another zone
          </Button>
        </Stack>
      ) : (
        <WaitOrFailure read={read} text="The zones could not be read." />
      )}
    </AudioPage>
  );
}

type CardProps = { zone: AurixZone; outputOptions: OutputOption[]; postAURIXZones: PostZone };

/**
 * Ids count from 0 but labels from 1: the zone with id 2 is labelled "Zone 3", while its link
 * leads to `create-zones/2/zone-settings`. The label stays the same when the zone is renamed,
 * unlike the title.
 */
function ZoneCard({ zone, outputOptions, postAURIXZones }: CardProps) {
  const { url } = useDeviceMatch();
  const { id, name, isMono } = zone;
  return (
    <CollapseCard id={String(id)} title={name} role="group" aria-label={`Zone ${id + 1}`}>
      <Stack sx={{ gap: 4 }}>
        <NameField label="Zone Name" name={name} onSave={(text) => postAURIXZones(id, { name: text })} />
        <SetupSection title="Zone Setup">
          <MonoOrStereo idPrefix="zone-setup" isMono={isMono} onChange={(chosen) => postAURIXZones(id, { isMono: chosen })} />
        </SetupSection>
        <ZoneOutputSelector zone={zone} options={outputOptions} postAURIXZones={postAURIXZones} />
        <ZoneOutputGain zone={zone} postAURIXZones={postAURIXZones} />
        <ZoneVolumeSettings zone={zone} postAURIXZones={postAURIXZones} />
        <Button variant="outlined" component={Link} to={`${url}/create-zones/${id}/zone-settings`} sx={{ alignSelf: "flex-end" }}>
          Zone Settings
        </Button>
      </Stack>
    </CollapseCard>
  );
}
