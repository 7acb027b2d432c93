/*
 * Shows the light and audio alarm switches of one zone together with the camera's own alarm
 * settings. The switches write the zone's rules through the update function, while mode, duration,
 * voice and the rest are only displayed, with links to where they are edited. Nothing but the
 * waiting or failure notice appears until both the deterrence settings and the audio configuration
 * have been read.
 */
import Button from "@mui/material/Button";
import { Link } from "react-router";
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { capitalize } from "~/services/format/capitalize";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { useDeterrenceSettings } from "../../alarms/useDeterrenceSettings";
import { useCameraAudioConfig } from "../../audio/useCameraAudioConfig";
import { bindFields } from "../../controls/bindFields";
import { SwitchLine } from "../../controls/SwitchLine";
import { TitledCard } from "../../controls/TitledCard";
import type { ZoneRules } from "../zoneRecords";

/**
 * Ten characters still fit whole; a text of eleven keeps its first ten and gains three dots.
 */
const shortened = (text: string) => (text.length > 10 ? `${text.slice(0, 10)}...` : text);

export function DeterrenceControlsCard({ rules, update }: { rules?: ZoneRules; update(changes: ZoneRules): unknown }) {
  // Links start from the address of the device, not from the zone page on which the card is shown.
  const device = useDeviceMatch().url;
  const { reads, isRead, lightMode, duration, frequency, voice, repeat, volume, isPTZ, is4KCamera, url } = useDeterrenceSettings();
  const { enabledAudio, read: audioRead } = useCameraAudioConfig();
  // The empty object only stands in until the rules arrive, and both switches are disabled for
  // that time.
  const field = bindFields(rules ?? {}, update);

  const link = (label: string, to: string) => (
    <Button variant="outlined" component={Link} to={to} sx={{ alignSelf: "flex-start" }}>
      {label}
    </Button>
  );

  return (
    <TitledCard title="Deterrence Controls">
      {isRead && audioRead.currentData ? (
        <>
          <SwitchLine title="Light Alarm" disabled={!rules} {...field("lightAlarm")}>
            <div>Mode: {capitalize(lightMode)}</div>
            <div>Duration: {duration}</div>
            <div>Frequency: {capitalize(frequency)}</div>
          </SwitchLine>
          {is4KCamera && link("Edit Light Alarm", `${device}/light-alarm`)}
          <SwitchLine title="Audio Alarm" disabled={!rules || !enabledAudio} {...field("audioAlarm")}>
            <div>Voice: {shortened(voice)}</div>
            <div>Repeat: {repeat}</div>
            <div>Volume: {volume}</div>
          </SwitchLine>
          {enabledAudio && is4KCamera && link("Edit Audio Alarm", `${device}/audio-alarm`)}
          {enabledAudio && isPTZ && link("Edit Deterrence Controls", `${device}/deterrence-controls`)}
          {!enabledAudio && link("Enable Audio Settings", url)}
        </>
      ) : (
        <WaitOrFailure read={[...reads, audioRead]} text="The deterrence settings could not be read." />
      )}
    </TitledCard>
  );
}
