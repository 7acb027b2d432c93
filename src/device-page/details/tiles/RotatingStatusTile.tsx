/*
 * Shows a list of readings in the space of one tile, moving to the next every five seconds. The
 * entries are repeated to form a ring, and the turn's position decides which place is in view and
 * where the others wait. A click opens a popup with the full list, and choosing an entry there
 * sets the position and restarts the time. Both the timer and the popup write the same turn state.
 */
import Box from "@mui/material/Box";
import ButtonBase from "@mui/material/ButtonBase";
import Popover from "@mui/material/Popover";
import Typography from "@mui/material/Typography";
import { useEffect, useState } from "react";
import { LegacyDetailCard } from "~/ui/older/LegacyDetailCard";
import { raisedEdge, tint } from "~/ui/theme/namedTokens";
import { colors, sizes, standardEasing } from "~/ui/theme/ThemeTokens";
import { useNewerLook } from "../../cards/useNewerLook";
import { dividerBorder } from "../../cards/WidgetSurface";
import { useSteadyData } from "../../record/useSteadyData";

export type RotatingEntry = { title?: string; value: string; hasError?: boolean };

const TURN_MS = 5000;

const frameStyle = { display: "grid", alignItems: "stretch", overflow: "hidden", mx: sizes.xsmall, mb: sizes.xsmall, font: "inherit" };
/**
 * The places share one grid cell and lie on top of each other, so the frame is as large as its
 * largest entry and does not change size as they turn.
 */
const placeStyle = {
  gridArea: "1 / 1",
  display: "grid",
  transition: `transform 0.5s ${standardEasing}, visibility 0.5s`,
  "@media (prefers-reduced-motion: reduce)": { transition: "none" },
  "&& > div": { m: 0, border: 0, boxShadow: "none" },
};

/** An entry must have left the view before it lines up again, which takes at least four places. */
function ringOf(entries: RotatingEntry[]) {
  // One entry stays alone, two fill eight places and three fill six. The ring always begins with
  // the entries in their own order, which choose relies on.
  if (entries.length === 1) return entries;
  const twice = [...entries, ...entries];
  return entries.length === 2 ? [...twice, ...twice] : twice;
}

/** `steps` counts the turns until the place is in view. The one that has just left is last. */
function placement(steps: number, ringLength: number) {
  // In a ring of six at position 2, place 2 has 0 steps and is in view. Place 1 has 5 and sits
  // above, having just left, and places 3, 4, 5 and 0 wait below.
  if (steps === 0) return undefined;
  return { visibility: "hidden", transform: `translateY(${steps === ringLength - 1 ? -100 : 100}%)` } as const;
}

const variantOf = ({ hasError }: RotatingEntry) => (hasError ? "danger" : "info");

type Props = { data: RotatingEntry[]; popupTitle?: string; title?: string };

export function RotatingStatusTile({ data, popupTitle, title }: Props) {
  const isNewer = useNewerLook();
  const entries = useSteadyData(data);
  // A record, so that choosing the entry in view starts its time anew as well.
  const [turn, setTurn] = useState({ position: 0 });
  // The clicked element is both the popup's anchor and the sign that it is open; undefined closes
  // it.
  const [popupAnchor, setPopupAnchor] = useState<HTMLElement>();

  // Both dependencies are compared by identity, so a new entries array clears the timer and starts
  // the five seconds again. An array that changed with every render would keep the tile from
  // turning on time.
  useEffect(() => {
    if (entries.length < 2) return;
    // The position just counts up here and is wrapped where it is read.
    const timer = setTimeout(() => setTurn({ position: turn.position + 1 }), TURN_MS);
    return () => clearTimeout(timer);
  }, [entries, turn]);

  // It has to follow the hooks and precede the ring: a remainder by a length of 0 is NaN, and no
  // entry would be found there.
  if (entries.length === 0) return null;
  const ring = ringOf(entries);
  // The remainder also covers a list that has become shorter: position 7 in a ring of six is place
  // 1.
  const position = turn.position % ring.length;
  // The color follows the entry in view and is used in the newer look, where the card inside gets
  // no variant.
  const background = ring[position].hasError ? tint(colors.accent.error, 10) : colors.blue.lightest;

  function choose(index: number) {
    // An index in the list is also the place of that entry in the first round of the ring, so it
    // needs no conversion.
    setTurn({ position: index });
    setPopupAnchor(undefined);
  }

  return (
    <>
      <ButtonBase
        aria-haspopup="dialog"
        aria-expanded={Boolean(popupAnchor)}
        onClick={({ currentTarget }) => setPopupAnchor(currentTarget)}
        sx={[frameStyle, isNewer ? { ...dividerBorder, borderRadius: 1, bgcolor: background } : raisedEdge]}
      >
        {ring.map((entry, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: the ring repeats its entries, so only the place tells them apart
          <Box key={index} sx={placeStyle} style={placement((index - position + ring.length) % ring.length, ring.length)}>
            <LegacyDetailCard title={title ?? entry.title} value={entry.value} variant={isNewer ? undefined : variantOf(entry)} />
          </Box>
        ))}
      </ButtonBase>
      <Popover
        open={Boolean(popupAnchor)}
        anchorEl={popupAnchor}
        anchorOrigin={{ vertical: "bottom", horizontal: "left" }}
        onClose={() => setPopupAnchor(undefined)}
        slotProps={{ paper: { role: "dialog", "aria-label": popupTitle ?? "All readings", sx: { maxHeight: 360, p: 2 } } }}
      >
        {popupTitle && (
          <Typography variant="h5" sx={{ mb: 2 }}>
            {popupTitle}
          </Typography>
        )}
        <Box sx={{ display: "grid", gap: 1 }}>
          {entries.map((entry, index) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: two entries may read the same
            <ButtonBase key={index} onClick={() => choose(index)} sx={{ font: "inherit", "&& > div": { flexGrow: 1, m: 0, py: 1 } }}>
              <LegacyDetailCard title={title ?? entry.title} value={entry.value} variant={variantOf(entry)} />
            </ButtonBase>
          ))}
        </Box>
      </Popover>
    </>
  );
}
