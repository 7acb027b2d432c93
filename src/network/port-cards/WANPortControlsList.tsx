/*
 * Lays out a router's ports as cards that show the link state and lead to the information page. On
 * a wide screen each grid cell is a full card. On a phone the cells are compact, and the tapped
 * port gets a full card above the grid until a click elsewhere or a resize closes it.
 */
import Box from "@mui/material/Box";
import ClickAwayListener from "@mui/material/ClickAwayListener";
import Stack from "@mui/material/Stack";
import { useIsBelow } from "~/ui/theme/useIsBelow";
import { type PortCardProps, portLabel } from "./PortCardProps";
import { PortGlyph } from "./PortGlyph";
import { PortGrid, useActivePort } from "./PortGrid";
import { COMPACT_GLYPH_SIZE, CompactFace, FULL_GLYPH_SIZE, FullFace, LinkLines, PortHeading, PortInformationLink } from "./portFaces";

/**
 * Neither isPowered nor a direction is passed, so these glyphs show no PoE.
 */
const glyph = ({ isUp, connected }: PortCardProps, size: number) => <PortGlyph size={size} isUp={isUp} connected={connected} />;

function FullCard({ port }: { port: PortCardProps }) {
  const details = (
    <>
      <PortHeading number={port.number} name={port.name} />
      <LinkLines port={port} />
    </>
  );
  return (
    <FullFace port={port} glyph={glyph(port, FULL_GLYPH_SIZE)} details={details}>
      <Box sx={{ textAlign: "right" }}>
        <PortInformationLink port={port} />
      </Box>
    </FullFace>
  );
}

/** A router's WAN or LAN ports as cards without controls. */
export function WANPortControlsList({ ports }: { ports: PortCardProps[] }) {
  const isPhone = useIsBelow("sm");
  const active = useActivePort();
  // Stays below the hooks, which React needs to run in the same order on each render.
  if (!ports.length) return null;
  // Position 2 gives ports[1]; position 0 reads ports[-1], which is undefined, so no card is open.
  const activePort = isPhone ? ports[active.position - 1] : undefined;

  function card(port: PortCardProps, index: number) {
    if (!isPhone) return <FullCard key={port.number} port={port} />;
    // The open port's cell is hidden and not left out: the grid places its dividers by index, and
    // a missing card would shift those after it.
    return (
      <div key={port.number} hidden={port === activePort}>
        <CompactFace glyph={glyph(port, COMPACT_GLYPH_SIZE)} onTap={() => active.toggle(index + 1)}>
          {port.number} {portLabel(port)}
        </CompactFace>
      </div>
    );
  }

  return (
    <ClickAwayListener onClickAway={active.clear}>
      <Stack spacing={1} onClick={active.clear}>
        {activePort && <FullCard port={activePort} />}
        <PortGrid cards={ports.map(card)} />
      </Stack>
    </ClickAwayListener>
  );
}
