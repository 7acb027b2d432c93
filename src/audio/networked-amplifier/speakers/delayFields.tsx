/*
 * Fields for the zone's delay and for the distance of each speaker. A typed number is checked
 * first, then waits for a pause, and is sent only if nothing invalid was typed meanwhile.
 * Distances are a view of the channel's delay: they are turned into milliseconds for sending and
 * back into the chosen unit for showing.
 */
import Stack from "@mui/material/Stack";
import { useState } from "react";
import { capitalize } from "~/services/format/capitalize";
import { useWaitingReport } from "~/ui/fields/useWaitingReport";
import type { AmpChannel } from "../ampRecords";
import { LimitedNumberField } from "../editor/LimitedNumberField";
import type { ZoneRecords } from "../editor/useZoneRecords";

/**
 * Each field has its own wait, so typing in one does not hold back another.
 */
const QUIET_MS = 1000;
const LONGEST_DELAY_MS = 250;

/**
 * The speed of sound per second in the same unit as the limit. The longest distance is about 22.2
 * ms in meters and 22.7 ms in feet, so the two limits are close but not equal.
 */
const METERS = { soundPerSecond: 343, limit: 7.6, name: "meters", symbol: "m" };
const FEET = { soundPerSecond: 1100, limit: 25, name: "feet", symbol: "ft" };

/**
 * Other kinds are shown by their own name with a capital letter.
 */
const kindLabels: Record<string, string | undefined> = { r_left: "Rear Left", r_right: "Rear Right", sub: "Subwoofer" };

/** Sends a number after a pause in the typing or when its field is left, unless what was typed since is not valid. */
function useTypedNumber(send: (number: number) => void) {
  const report = useWaitingReport(send, QUIET_MS);
  // No number means that the field's text is not valid, so the number typed before it must not be
  // sent either.
  return (number?: number) => (number === undefined ? report.cancel() : report.later(number));
}

export function ZoneDelayField({ delay, onChange }: { delay: number; onChange(delay: number): void }) {
  // The range comes first: 300 gets the range message, while -1 and 2.5 get the other. Both 0 and
  // 250 are accepted.
  function complaint(ms: number) {
    if (ms > LONGEST_DELAY_MS) return "Must be in range from 0 to 250";
    if (ms < 0 || !Number.isInteger(ms)) return "Must be a valid value";
  }

  return (
    <LimitedNumberField
      label="Delay (ms)"
      value={delay}
      complaint={complaint}
      htmlInput={{ "data-testid": "zone-delay-input", min: 0, max: LONGEST_DELAY_MS }}
      onType={useTypedNumber(onChange)}
    />
  );
}

type Props = { dataArray: AmpChannel[]; updateDistance: ZoneRecords["updateAudioRxChannels"]; isMeters: boolean };

export function SpeakerDistanceFields({ dataArray, updateDistance, isMeters }: Props) {
  const unit = isMeters ? METERS : FEET;
  // The key makes React build the fields anew when the unit changes. Otherwise a distance typed in
  // feet would stay on show as meters.
  return (
    <Stack key={unit.name} direction="row" sx={{ flexWrap: "wrap", gap: 3 }}>
      {dataArray.map((channel) => (
        <DistanceField
          key={channel.channelId}
          channel={channel}
          unit={unit}
          onChange={(delay) => updateDistance({ delay }, channel.channelId)}
        />
      ))}
    </Stack>
  );
}

/** The amplifier keeps a distance as the time that sound takes to cover it. */
function DistanceField({
  channel: { kind, delay = 0 },
  unit,
  onChange,
}: {
  channel: AmpChannel;
  unit: typeof FEET;
  onChange(ms: number): void;
}) {
  // A stored distance is shown rounded, a typed one as it was typed.
  const [entered, setEntered] = useState<{ distance: number; delay: number }>();

  // Runs after the pause. For example, 10.5 ft becomes 10.5 / 1100 * 1000 = 9.545 ms. Turned back
  // and rounded that would show 10, so the typed 10.5 is kept next to its delay and shown as long
  // as the channel has exactly that delay.
  function save(distance: number) {
    // Rounded before it is both kept and sent, so the delay that comes back can equal the kept
    // one.
    const ms = Number(((distance / unit.soundPerSecond) * 1000).toFixed(3));
    setEntered({ distance, delay: ms });
    onChange(ms);
  }

  // Judges the distance in the shown unit; 0 and the limit itself are accepted.
  function complaint(distance: number) {
    if (distance < 0) return "Must be a valid distance";
    if (distance > unit.limit) return `Must be in range of ${unit.limit} ${unit.name}`;
  }

  return (
    <Stack role="group" aria-label={`${kind} distance`} sx={{ width: 140 }}>
      <LimitedNumberField
        name={kind}
        label={kindLabels[kind] ?? capitalize(kind)}
        unit={unit.symbol}
        value={entered?.delay === delay ? entered.distance : Math.round((delay / 1000) * unit.soundPerSecond)}
        complaint={complaint}
        htmlInput={{ "aria-label": "distance-text-field", min: 0, max: unit.limit, step: "any" }}
        onType={useTypedNumber(save)}
      />
    </Stack>
  );
}
