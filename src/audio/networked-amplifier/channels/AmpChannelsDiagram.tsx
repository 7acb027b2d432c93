/*
 * Draws an amplifier's channels as numbered cards grouped by zone, then the channels left over,
 * then its sub outs. Zones take channels one after another in the order of `ampZones`, so that
 * order decides both the channel numbers and which sub out belongs to which zone.
 * `describeChannel` works out the title and state of a channel within its zone, and the cards only
 * draw what they are given.
 */
import LinkIcon from "@mui/icons-material/Link";
import Divider from "@mui/material/Divider";
import Stack from "@mui/material/Stack";
import type { Theme } from "@mui/material/styles";
import Typography from "@mui/material/Typography";
import type { ReactNode } from "react";
import { getChannelTitle, isBridgedChannel } from "./channelTitles";
import type { AmpModel } from "./zoneConfigurations";

export type AmpZoneEntry = {
  name: string;
  channels: number;
  subOuts: number;
  bridged: boolean;
  passiveSub: boolean;
  bridgedSub?: boolean;
  isCenterless?: boolean;
};

type Props = { horizontal?: boolean; ampZones: AmpZoneEntry[]; ampModel: Pick<AmpModel, "channels" | "subs"> };

/**
 * `numbersFrom(3, 2)` gives 3 and 4; a count of 0 gives an empty list.
 */
const numbersFrom = (first: number, count: number) => Array.from({ length: count }, (_, index) => first + index);

const channelsOf = (zones: AmpZoneEntry[]) => zones.reduce((sum, { channels }) => sum + channels, 0);

/** A bridged subwoofer takes its zone's last two channels. */
function describeChannel({ channels, bridged, passiveSub, bridgedSub = false, isCenterless }: AmpZoneEntry, index: number) {
  // `index` counts from 0 within the zone, not across the amplifier. For its titles, a bridged
  // subwoofer is treated as both bridged and passive.
  const title = getChannelTitle(channels, bridged || bridgedSub, passiveSub || bridgedSub, index);
  // Without `active` the card looks like a free one, but the channel still belongs to the zone and
  // counts as used.
  if (isCenterless && title === "Center") return { title: "Unused" };
  // `bridged` marks the first channel of a pair, because the link icon is drawn after its card.
  // With a bridged subwoofer in a zone of four channels that is index 2, which links the third
  // card to the fourth.
  return { active: true, title, bridged: bridgedSub ? index === channels - 2 : isBridgedChannel(passiveSub, bridged, index) };
}

export function AmpChannelsDiagram({ horizontal = false, ampZones, ampModel }: Props) {
  const used = channelsOf(ampZones);
  // Zero or less when the zones take up all channels; the group of free ones is then left out.
  const free = ampModel.channels - used;
  const subOutsUsed = ampZones.reduce((sum, { subOuts }) => sum + subOuts, 0);
  const direction = horizontal ? "row" : "column";

  return (
    <Stack role="group" aria-label="Amp Channels" sx={{ gap: 2 }}>
      <Typography variant="h5">Amp Channels</Typography>
      <Stack direction={direction} sx={{ flexWrap: "wrap", gap: horizontal ? 3 : 1 }}>
        {ampZones.map((zone, position) => {
          // Zones of 2, 4 and 2 channels start at 1, 3 and 7. The number doubles as the React key,
          // which is unique as long as every zone has at least one channel.
          const first = 1 + channelsOf(ampZones.slice(0, position));
          return (
            <ChannelGroup key={first} caption={zone.name} direction={direction}>
              {numbersFrom(first, zone.channels).map((channel, index) => (
                <AmpChannelCard key={channel} channel={channel} horizontal={horizontal} {...describeChannel(zone, index)} />
              ))}
            </ChannelGroup>
          );
        })}
        {free > 0 && (
          <ChannelGroup caption="Available Zones" direction={direction}>
            {numbersFrom(used + 1, free).map((channel) => (
              <AmpChannelCard key={channel} channel={channel} horizontal={horizontal} />
            ))}
          </ChannelGroup>
        )}
      </Stack>
      <Typography variant="h5">Sub Outs</Typography>
      <Stack direction="row" sx={{ flexWrap: "wrap", gap: 1 }}>
        {numbersFrom(1, ampModel.subs).map((subOut) => {
          // Sub out 1 belongs to the first zone, and so on. Where there is no such zone, the
          // comparison below is false and the sub out shows as free, as it does for a zone with a
          // passive subwoofer.
          const zone = ampZones.at(subOut - 1);
          return <AmpSubOutCard key={subOut} subOut={subOut} active={zone?.subOuts === 1 && !zone.passiveSub} />;
        })}
      </Stack>
      {!horizontal && (
        <>
          <Divider />
          <div>
            <Typography>{`Channels Used: ${used}/${ampModel.channels}`}</Typography>
            <Typography>{`Sub Outs Used: ${subOutsUsed}/${ampModel.subs}`}</Typography>
          </div>
        </>
      )}
    </Stack>
  );
}

/**
 * The caption also names the group for assistive technology, so cards can be found by their zone.
 */
function ChannelGroup({ caption, direction, children }: { caption: string; direction: "row" | "column"; children: ReactNode }) {
  return (
    <Stack role="group" aria-label={caption} sx={{ gap: 0.5, minWidth: 0 }}>
      <Typography variant="caption" sx={{ overflowWrap: "anywhere" }}>
        {caption}
      </Typography>
      <Stack direction={direction} sx={{ flexWrap: "wrap", alignItems: "center", gap: 0.5 }}>
        {children}
      </Stack>
    </Stack>
  );
}

/**
 * Takes the state first and the theme later, because `sx` calls the inner function with the theme.
 * The text colour is derived from the fill, so it stays readable when the palette changes.
 */
const cardStyle =
  (active: boolean) =>
  ({ palette }: Theme) => ({
    alignItems: "center",
    justifyContent: "center",
    boxSizing: "border-box" as const,
    border: `1px solid ${active ? palette.primary.light : palette.divider}`,
    bgcolor: active ? palette.primary.light : "transparent",
    color: active ? palette.getContrastText(palette.primary.light) : palette.text.secondary,
    fontSize: "0.8125rem",
  });

/**
 * A free channel passes only its number and the layout; the defaults then give an empty, inactive
 * card.
 */
type CardProps = { channel: number; horizontal: boolean; active?: boolean; bridged?: boolean; title?: string | number };

function AmpChannelCard({ channel, horizontal, active = false, bridged = false, title = "" }: CardProps) {
  // A row of zones uses squares with the title below the number. A column uses flat bars as wide
  // as their group, with the two side by side.
  const shape = horizontal ? { width: 56, height: 56 } : { width: "100%", height: 26, flexDirection: "row", gap: 1 };
  return (
    <>
      <Stack sx={[cardStyle(active), shape, { borderRadius: 1 }]}>
        <b>{channel}</b>
        <span>{title}</span>
      </Stack>
      {bridged && <LinkIcon titleAccess="bridged with" color="primary" fontSize="small" sx={{ rotate: horizontal ? "0deg" : "90deg" }} />}
    </>
  );
}

/**
 * Whether a sub out is in use shows only in its colour, so the label says it in words as well.
 */
function AmpSubOutCard({ subOut, active }: { subOut: number; active: boolean }) {
  return (
    <Stack
      role="img"
      aria-label={`Sub out ${subOut}, ${active ? "in use" : "free"}`}
      data-testid={`sub-out-card-${subOut}`}
      sx={[cardStyle(active), { width: 32, height: 32, borderRadius: "50%" }]}
    >
      {subOut}
    </Stack>
  );
}
