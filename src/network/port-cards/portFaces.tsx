/*
 * The parts from which port cards are put together: a compact face to tap, a full face with room
 * for controls, the texts inside them and the link to the information page. Both faces keep their
 * clicks from bubbling, because the frames around them close the open card on a click that reaches
 * them. The glyph and details come in ready made, so cards with and without controls can share the
 * faces.
 */
import Box from "@mui/material/Box";
import ButtonBase from "@mui/material/ButtonBase";
import IconButton from "@mui/material/IconButton";
import Paper, { type PaperProps } from "@mui/material/Paper";
import Typography from "@mui/material/Typography";
import type { ReactNode } from "react";
import { Link } from "react-router";
import { FontIcon } from "~/ui/icons/FontIcon";
import { sxList } from "~/ui/theme/sxList";
import { downText } from "../ports/speedTexts";
import { hasPoeInformation, type PortCardProps, portLabel } from "./PortCardProps";

export const COMPACT_GLYPH_SIZE = 48;
export const FULL_GLYPH_SIZE = 72;

const compactStyle = {
  width: "100%",
  height: "100%",
  justifyContent: "flex-start",
  gap: 1,
  p: 1,
  border: 1,
  borderColor: "divider",
  borderRadius: 1,
};

/** What a phone shows of a port until it is tapped. */
export function CompactFace({
  glyph,
  isActive,
  onTap,
  children,
}: {
  glyph: ReactNode;
  /**
   * When left out, the button is announced as collapsed.
   */
  isActive?: boolean;
  onTap?(): void;
  children: ReactNode;
}) {
  return (
    <ButtonBase
      aria-expanded={Boolean(isActive)}
      sx={compactStyle}
      onClick={(event) => {
        // Without this the tap would go on to the frame: toggle would set position 3, clear would
        // set it back to 0, and the card would not open.
        event.stopPropagation();
        onTap?.();
      }}
    >
      {glyph}
      <Typography component="div" variant="body2" sx={{ flex: 1, minWidth: 0, textAlign: "left", overflowWrap: "anywhere" }}>
        {children}
      </Typography>
    </ButtonBase>
  );
}

type FullFaceProps = Pick<PaperProps, "sx" | "children"> & { port: PortCardProps; glyph: ReactNode; details: ReactNode };

/**
 * The group role and its label give the card a name for assistive technology. The caller's sx
 * joins the base style, which is how a card becomes an overlay on a phone.
 */
export function FullFace({ port, glyph, details, sx, children }: FullFaceProps) {
  return (
    <Paper
      variant="outlined"
      role="group"
      aria-label={portLabel(port)}
      sx={sxList({ display: "flex", flexDirection: "column", boxSizing: "border-box", p: 2, pb: 1 }, sx)}
      onClick={(event) => event.stopPropagation()}
    >
      <Box sx={{ display: "flex", flex: 1, gap: 2 }}>
        {glyph}
        <Typography component="div" variant="body2" sx={{ flex: 1, minWidth: 0, textAlign: "right", overflowWrap: "anywhere" }}>
          {details}
        </Typography>
      </Box>
      {children}
    </Paper>
  );
}

function Quiet({ children }: { children: ReactNode }) {
  return (
    <Box component="span" sx={{ color: "text.secondary" }}>
      {children}
    </Box>
  );
}

/**
 * Without a number the heading shows the name alone.
 */
export function PortHeading({ number, name }: { number?: number; name?: string }) {
  return (
    <Typography component="div" sx={{ fontWeight: "medium" }}>
      <Quiet>{number}</Quiet> {name}
    </Typography>
  );
}

/** Speed and duplex of a port that is up, else why it is down. */
export function LinkLines({ port: { isUp, speed, duplex }, power }: { port: PortCardProps; power?: string | false }) {
  if (!isUp) return <Quiet>{downText(speed)}</Quiet>;
  // Empty parts drop out together with their separator: "5W" and "1G" give "5W | 1G", while a
  // power of false leaves "1G".
  return (
    <>
      <div>{[power, speed].filter(Boolean).join(" | ")}</div>
      {duplex && <div>{duplex} Duplex</div>}
    </>
  );
}

/**
 * PoE appears in one of two forms. A router port that is up and has both voltage and current gets
 * separate lines for volts, watts and amperes; a port of another device gets its watts in front of
 * the speed.
 */
export function PortDetails({ port }: { port: PortCardProps }) {
  const { isUp, isRouterPort, poePower, poeVoltage, poeCurrent, poeMode } = port;
  const hasPoe = hasPoeInformation(port);
  // A missing or zero power reads "0W", which the router's lines show in the quiet colour.
  const watts = `${poePower || 0}W`;
  return (
    <>
      <PortHeading number={port.number} name={port.name} />
      {Boolean(isUp && isRouterPort && hasPoe && poeVoltage && poeCurrent) && (
        <>
          <div>{poeVoltage}V</div>
          <div>{poePower ? watts : <Quiet>{watts}</Quiet>}</div>
          <div>{poeCurrent}A</div>
        </>
      )}
      <LinkLines port={port} power={!isRouterPort && hasPoe && watts} />
      {isUp && poeMode && <div>{poeMode}</div>}
    </>
  );
}

/**
 * The rows keep the order SPEED, IN, OUT, and a figure that is missing or empty has no row. With
 * only rx set to "4 MB", the one row is "IN | 4 MB".
 */
export function AgentPortDetails({ port: { number, name, speed, rx, tx }, hidesNumber }: { port: PortCardProps; hidesNumber: boolean }) {
  return (
    <Box sx={{ textAlign: "right" }}>
      <PortHeading number={hidesNumber ? undefined : number} name={name} />
      {Object.entries({ SPEED: speed, IN: rx, OUT: tx })
        .filter(([, figure]) => figure)
        .map(([label, figure]) => (
          <div key={label}>{`${label} | ${figure}`}</div>
        ))}
    </Box>
  );
}

export function PortInformationLink({ port }: { port: PortCardProps }) {
  const { showInfo, is3PP, url, type, infoNumber, number } = port;
  // An agent's port gets no link even when showInfo and a url are given.
  if (!showInfo || is3PP || !url) return null;
  // The type becomes part of the path, so it must be "lan" or "wan" to meet a route. A given
  // infoNumber wins over the number shown: 18 and not 2 for the second uplink after 16 downlinks.
  return (
    <IconButton
      component={Link}
      to={`${url}/${type}-port-information/${infoNumber || number}`}
      aria-label={`${portLabel(port)} Information`}
    >
      <FontIcon variant="more-info" />
    </IconButton>
  );
}
