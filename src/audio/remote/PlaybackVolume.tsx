/*
 * Draws the choice of volume type and, for each zone, a card with a volume slider and a mute
 * button. It keeps no state of its own: what it shows comes from `remote`, and what the user does
 * goes out through `onVolumeType` and `onZone`, so a change appears only when the parent passes a
 * new `remote`.
 */
import VolumeOffIcon from "@mui/icons-material/VolumeOff";
import VolumeUpIcon from "@mui/icons-material/VolumeUp";
import Button from "@mui/material/Button";
import IconButton from "@mui/material/IconButton";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { CollapseCard } from "~/ui/cards/CollapseCard";
import { SetupSection, SetupSlider } from "../setup/setupControls";
import { unitMarks } from "../unitMarks";
import type { AurixRemote } from "./remote.slice";

/**
 * Must match the place of "Current" in the label array below, because a button's index is the
 * `volumeType` it reports: 0 for "Current", 1 for "Absolute". At 0 the sliders are disabled, but
 * the mute buttons still work.
 */
const CURRENT_VOLUME = 0;

type Props = {
  remote: AurixRemote;
  onVolumeType(volumeType: number): void;
  /**
   * Gets only the field that changed, such as `{ volume: -20 }`, so the caller has to merge it
   * into the zone.
   */
  onZone(id: number, fields: { volume?: number; isMuted?: boolean }): void;
};

export function PlaybackVolume({ remote: { volumeType, playbackOptions }, onVolumeType, onZone }: Props) {
  return (
    <SetupSection title="Playback Volume">
      <Stack direction="row" sx={{ alignItems: "center", flexWrap: "wrap", gap: 2 }}>
        <Typography>Zone Volume Type</Typography>
        {["Current", "Absolute"].map((label, type) => (
          <Button
            key={label}
            size="small"
            data-testid={`remote-playback-volume-${label.toLowerCase()}-btn`}
            variant={type === volumeType ? "contained" : "outlined"}
            aria-pressed={type === volumeType}
            onClick={() => onVolumeType(type)}
          >
            {label}
          </Button>
        ))}
      </Stack>
      {playbackOptions.map(({ id, name, volume, isMuted }) => (
        <CollapseCard key={id} title={name} open={id === 0} data-testid={`remote-playback-volume-zone-${id}`}>
          <Stack direction="row" sx={{ alignItems: "center", gap: 2 }}>
            <SetupSlider
              label="Output Volume"
              data-testid={`remote-playback-volume-slider-${id}`}
              marks={unitMarks(-80, 0, " dB")}
              value={volume}
              disabled={volumeType === CURRENT_VOLUME}
              onChange={(next) => onZone(id, { volume: next })}
            />
            <IconButton
              aria-label={`Mute ${name}`}
              aria-pressed={isMuted}
              data-testid={`remote-playback-volume-mute-btn-${id}`}
              onClick={() => onZone(id, { isMuted: !isMuted })}
            >
              {isMuted ? <VolumeOffIcon /> : <VolumeUpIcon />}
            </IconButton>
          </Stack>
        </CollapseCard>
      ))}
    </SetupSection>
  );
}
