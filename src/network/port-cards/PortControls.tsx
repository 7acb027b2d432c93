/*
 * Frames a group of port cards under a title and keeps track of the one that is open on a phone.
 * An array of cards goes to the grid, while a single element is drawn as it is. A click on the
 * frame or outside it closes the open card; the faces of the cards stop their own clicks, so a tap
 * is not undone by the frame.
 */
import Box from "@mui/material/Box";
import ClickAwayListener from "@mui/material/ClickAwayListener";
import Paper from "@mui/material/Paper";
import Typography from "@mui/material/Typography";
import { cloneElement, type ReactElement } from "react";
import { useNewerLook } from "~/device-page/cards/useNewerLook";
import { WidgetProgress } from "~/device-page/cards/WidgetSurface";
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { FontIcon } from "~/ui/icons/FontIcon";
import { AvProfileConfigButton } from "../av-profiles/AvProfileConfigButton";
import type { PortCardProps } from "./PortCardProps";
import { PortGrid, useActivePort } from "./PortGrid";

type Props = {
  title: string;
  /**
   * Decides only the warning beside the title; each card has a connected of its own.
   */
  connected: boolean;
  showCastlineButton?: boolean;
  /** The cards, or one element that stands in for them; without either, a spinner. */
  children?: ReactElement<PortCardProps>[] | ReactElement;
};

export function PortsTitle({ title, connected }: Pick<Props, "title" | "connected">) {
  return (
    <Box sx={{ display: "flex", alignItems: "center", gap: 1 }}>
      <Typography variant="h2">{title}</Typography>
      {!connected && <FontIcon variant="popup-alert" color="danger" size="x-large" aria-label="Not connected" />}
    </Box>
  );
}

/** The titled frame of a group of port cards. */
export function PortControls({ title, connected, showCastlineButton = false, children = <WidgetProgress /> }: Props) {
  const { deviceId } = useDeviceMatch().params;
  const isNewer = useNewerLook();
  const active = useActivePort();
  // Positions count from 1 because 0 stands for no open card: the card at index 2 is active at
  // position 3. Cloning replaces any isActive or onMobileClick the card came with.
  const withActivity = (card: ReactElement<PortCardProps>, index: number) =>
    cloneElement(card, { isActive: active.position === index + 1, onMobileClick: () => active.toggle(index + 1) });

  // Being an array is what marks children as cards. One PortCard passed by itself would get
  // neither of the two props.
  return (
    <ClickAwayListener onClickAway={active.clear}>
      <Paper
        component="section"
        aria-label={title}
        {...(isNewer ? { variant: "outlined" } : { elevation: 1 })}
        sx={{ display: "flex", flexDirection: "column", gap: 3, p: 3 }}
        onClick={active.clear}
      >
        <Box sx={{ display: "flex", flexWrap: "wrap", alignItems: "center", gap: 2 }}>
          <PortsTitle title={title} connected={connected} />
          {showCastlineButton && <AvProfileConfigButton deviceId={deviceId} />}
        </Box>
        {Array.isArray(children) ? <PortGrid cards={children.map(withActivity)} /> : children}
      </Paper>
    </ClickAwayListener>
  );
}
