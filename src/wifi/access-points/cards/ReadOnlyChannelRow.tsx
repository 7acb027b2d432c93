/*
 * Shows the radio settings of one access point as captioned texts, and holds the layout that the
 * editable columns share. The row chooses the bands, reads labels already prepared in
 * `currentSettings` and passes them down through `BandValueLabel` to `CaptionedValue`. Only the
 * power text is worked out on the way, by `transmitPowerDisplay`.
 */
import Box from "@mui/material/Box";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import type { ReactNode } from "react";
import type { BandKey } from "../../site/AccessPointMetadata";
import { type AccessPointItem, lacksAfc } from "../AccessPointItem";
import { bandLabels, RADIO_BANDS } from "../radios/radioBands";
import { transmitPowerDisplay } from "../radios/transmitPower";

/** Where there is room, three columns also without 6 GHz, so that those of all cards are in line. */
export const bandRow = {
  flex: 1,
  minWidth: 0,
  display: "grid",
  gap: 3,
  gridAutoFlow: { md: "column" },
  gridAutoColumns: "minmax(0, 1fr)",
  gridTemplateColumns: { lg: "repeat(3, minmax(0, 1fr))" },
};

/**
 * Only 6 GHz is dropped when it has no settings. Another band without settings keeps its column,
 * with its channel, mode and bandwidth empty.
 */
export function ReadOnlyChannelRow({ radioItem }: { radioItem: AccessPointItem }) {
  const settings = radioItem.currentSettings;
  return (
    <Box data-testid="access-points-card-channel-row" sx={bandRow}>
      {RADIO_BANDS.filter((band) => band !== "band6" || settings.band6).map((band) => {
        const radio = settings[band];
        // A 6 GHz radio that lacks its frequency coordination is greyed, but its values stay
        // readable.
        const disabled = band === "band6" && lacksAfc(radioItem);
        return (
          <BandColumn key={band} band={band} disabled={disabled} gap={1}>
            <BandValueLabel disabled={disabled} label="Channel" value={radio?.channelDisplayValue || radio?.channelLabel} />
            <BandValueLabel disabled={disabled} label="Wireless Mode" value={radio?.wirelessModeLabel} />
            <BandValueLabel disabled={disabled} label="Bandwidth" value={radio?.channelWidthLabel} />
            <BandValueLabel disabled={disabled} label="Transmit Power" value={transmitPowerDisplay(radioItem, band)} />
          </BandColumn>
        );
      })}
    </Box>
  );
}

/**
 * `disabled` here only greys the heading and sets the ARIA state; children must be given their own
 * flag. `|| undefined` leaves the attribute out instead of writing "false".
 */
export function BandColumn({ band, disabled, gap, children }: { band: BandKey; disabled: boolean; gap: number; children: ReactNode }) {
  return (
    <Stack role="group" aria-label={bandLabels[band]} aria-disabled={disabled || undefined} sx={{ minWidth: 0, gap }}>
      <Typography color={disabled ? "textDisabled" : undefined} sx={{ fontWeight: 500 }}>
        {bandLabels[band]}
      </Typography>
      {children}
    </Stack>
  );
}

/**
 * Upper-casing would also change the unit, so it is put back: "5 GHz" becomes "5 GHZ" and then "5
 * GHz:".
 */
function BandValueLabel({ disabled, label, value = "" }: { disabled: boolean; label: string; value?: string }) {
  return (
    <CaptionedValue disabled={disabled} caption={`${label.toUpperCase().replace("GHZ", "GHz")}:`}>
      {value}
    </CaptionedValue>
  );
}

/**
 * The value wraps below its caption when the column is narrow, and `overflowWrap` lets a long
 * value without spaces break instead of widening the column.
 */
export function CaptionedValue({ caption, disabled, children }: { caption: string; disabled?: boolean; children: ReactNode }) {
  return (
    <Stack direction="row" sx={{ alignItems: "baseline", flexWrap: "wrap", columnGap: 1 }}>
      <Typography variant="caption" color={disabled ? "textDisabled" : "textSecondary"}>
        {caption}
      </Typography>
      <Typography
        variant="body2"
        color={disabled ? "textDisabled" : undefined}
        sx={{ display: "flex", alignItems: "center", gap: 1, overflowWrap: "anywhere" }}
      >
        {children}
      </Typography>
    </Stack>
  );
}
