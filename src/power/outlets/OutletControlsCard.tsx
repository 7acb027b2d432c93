/*
 * Shows one outlet as a card with its icon, name and status, and in its full form also a switch
 * and a reset button. Turning on is sent at once, while turning off and resetting go through a
 * dialog first. The card never changes the outlet itself: it calls `onTurn` or `onReset` and shows
 * the new state when it arrives in the props.
 */
import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import ButtonBase from "@mui/material/ButtonBase";
import Stack from "@mui/material/Stack";
import Switch from "@mui/material/Switch";
import { useState } from "react";
import { useResponsiveGridCard } from "~/ui/grid/tiles/ResponsiveGridCard";
import { useResponsiveGrid } from "~/ui/grid/tiles/ResponsiveGridProvider";
import { FontIcon } from "~/ui/icons/FontIcon";
import { TruncatedText } from "~/ui/text/TruncatedText";
import { OutletIconTile } from "./OutletIconTile";
import { OutletStatusLine } from "./OutletStatusLine";
import type { OutletView } from "./outlet";
import { ResetOutletDialog, TurnOffOutletDialog } from "./outletDialogs";

type Props = { outlet: OutletView; isProcessing: boolean; onTurn(direction: "on" | "off"): void; onReset(): void };

export function OutletControlsCard({ outlet, isProcessing, onTurn, onReset }: Props) {
  const { isMobile } = useResponsiveGrid();
  // These hooks answer for the grid and the grid card around this component, so it belongs inside
  // both, as `OutletCardsPanel` places it.
  const { isFullCard, handleToggleExpand } = useResponsiveGridCard();
  // Undefined means that nothing is being asked. Both dialogs are opened from this one value, so
  // they can never be open together.
  const [question, setQuestion] = useState<"turn off" | "reset">();
  const close = () => setQuestion(undefined);
  // Gives "3 Bilge pump" for outlet 3. It is both the visible title and the name of the group for
  // screen readers.
  const label = `${outlet.number} ${outlet.name}`;

  const title = (
    <TruncatedText component="span" variant="body1" color="primary" title={outlet.name} sx={{ fontWeight: 700 }}>
      {label}
    </TruncatedText>
  );

  // Only the upper area expands or folds the card. The controls and dialogs are placed beside it
  // and not within it, so using the switch does not reach `handleToggleExpand`.
  return (
    <Stack role="group" aria-label={label} sx={{ height: "100%", minHeight: 148 }}>
      <Stack
        direction={isFullCard ? "row" : "column"}
        onClick={handleToggleExpand}
        sx={[{ flex: 1, alignItems: "center", gap: 2, p: 2 }, !isFullCard && { justifyContent: "center", textAlign: "center" }]}
      >
        <OutletIconTile outlet={outlet} isProcessing={isProcessing} isFull={isFullCard} />
        <Box sx={{ minWidth: 0 }}>
          {/* For the keyboard; its click reaches the area around it. */}
          {isMobile ? <ButtonBase aria-expanded={isFullCard}>{title}</ButtonBase> : title}
          <OutletStatusLine outlet={outlet} isFull={isFullCard} />
        </Box>
      </Stack>
      {isFullCard && (
        <OutletCardControls
          outlet={outlet}
          isProcessing={isProcessing}
          onFlip={() => (outlet.isOn ? setQuestion("turn off") : onTurn("on"))}
          onReset={() => setQuestion("reset")}
        />
      )}
      <TurnOffOutletDialog outlet={outlet} open={question === "turn off"} onClose={close} onConfirm={() => onTurn("off")} />
      <ResetOutletDialog outlet={outlet} open={question === "reset"} onClose={close} onConfirm={onReset} />
    </Stack>
  );
}

/**
 * Asks for just the four outlet fields it uses, so a caller needs no complete `OutletView`.
 */
type ControlsProps = Pick<Props, "isProcessing" | "onReset"> & {
  outlet: Pick<OutletView, "name" | "isOn" | "canToggle" | "canReset">;
  /**
   * Carries no direction: the caller decides from the outlet's state whether this means on, or a
   * question about off.
   */
  onFlip(): void;
};

/**
 * The switch follows `outlet.isOn` and not the click. If the user flips it and then cancels the
 * question, it stays on; after a confirmation it moves once the outlet is reported off. Both
 * controls are disabled while a command runs, so a second one cannot be started from here.
 */
export function OutletCardControls({ outlet, isProcessing, onFlip, onReset }: ControlsProps) {
  return (
    <Stack
      direction="row"
      sx={{ alignItems: "center", justifyContent: "space-between", px: 2, py: 1, borderTop: 1, borderColor: "divider" }}
    >
      <Switch
        checked={outlet.isOn}
        disabled={!outlet.canToggle || isProcessing}
        onChange={onFlip}
        slotProps={{ input: { role: "switch", "aria-label": outlet.name } }}
      />
      <Button variant="text" startIcon={<FontIcon variant="reset" />} disabled={!outlet.canReset || isProcessing} onClick={onReset}>
        Reset
      </Button>
    </Stack>
  );
}
