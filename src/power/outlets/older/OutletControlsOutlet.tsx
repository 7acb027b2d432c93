/*
 * Shows one outlet of the older panel with its switch, reset button and confirmations. On a wide
 * screen the control card is the tile itself; on a phone the tile is a small face, and the card
 * floats over the grid while the parent keeps it open. Commands run through `useTileCommands`,
 * which also tells whether the tile is busy and whether it is shown as on. Turning off and
 * resetting first set `question`, which puts an overlay in the card, and the command is sent on
 * confirmation.
 */
import Box from "@mui/material/Box";
import ButtonBase from "@mui/material/ButtonBase";
import Paper from "@mui/material/Paper";
import Stack from "@mui/material/Stack";
import { type SyntheticEvent, useState } from "react";
import { LegacySwitch } from "~/ui/older/fields/LegacySwitch";
import { IconButton } from "~/ui/older/IconButton";
import { useIsBelow } from "~/ui/theme/useIsBelow";
import type { OutletView } from "../outlet";
import { OutletFace } from "./OutletFace";
import { OutletOverlay } from "./OutletOverlay";
import { type SendOutletCommand, useTileCommands } from "./tileCommands";

type Props = {
  outlet: OutletView;
  /**
   * Only an input to `useTileCommands`; everything below goes by the `isBusy` that the hook
   * returns.
   */
  isMarkedBusy: boolean;
  /** On a phone: its control card floats over the grid. */
  isOpen: boolean;
  /**
   * On a phone both the small face and the face of the open card call this. The parent owns
   * `isOpen` and decides what a tap does.
   */
  onTap(): void;
  sendOutletCommand: SendOutletCommand;
};

/**
 * On a phone `floating` follows `card` in the `sx` list, so its absolute position and automatic
 * height replace the ones set here.
 */
export const card = { position: "relative", display: "flex", flexDirection: "column", minHeight: 160, height: "100%" };
// Without `top` it stays at the height of its tile; the sides are the grid's.
export const floating = {
  position: "absolute",
  left: 0,
  right: 0,
  height: "auto",
  zIndex: 2,
  border: 2,
  borderColor: "primary.main",
  bgcolor: "background.paper",
};
export const phoneFace = { width: "100%", height: "100%", p: 2, border: 1, borderColor: "divider", borderRadius: 1 };

/** The control card is a named form, and so a landmark for screen readers; submitting it does what its switch does. */
export function OutletControlsOutlet({ outlet, isMarkedBusy, isOpen, onTap, sendOutletCommand }: Props) {
  const { number, name, dualBay, connected, outletMethod, isOcpTriggered, canToggle } = outlet;
  const isPhone = useIsBelow("sm");
  // The switch, the icon and the questions all go by `isShownOn` and not by `outlet.isOn`, so they
  // agree with one another.
  const { isBusy, isShownOn, turn, reset } = useTileCommands(outlet, isMarkedBusy, sendOutletCommand);
  const [question, setQuestion] = useState<"turn off" | "reset">();
  const closeOverlay = () => setQuestion(undefined);
  const hasCard = !isPhone || isOpen;
  // Drops a question that no longer fits: its card has closed on a phone, or the over-current
  // protection tripped while a reset was being asked. Otherwise a closed card would open again
  // with the old question. Setting state while rendering is allowed here because the condition is
  // false on the next pass, so it cannot loop.
  if (question && (!hasCard || (question === "reset" && isOcpTriggered))) closeOverlay();

  // Both the switch and the form's submit end here. A submit does not pass through the switch's
  // `disabled`, and the switch is not disabled while busy, so both conditions are checked again.
  function toggle() {
    if (isBusy || !canToggle) return;
    // Turning off only asks. Turning on is sent at once and clears any question still open.
    setQuestion(isShownOn ? "turn off" : undefined);
    if (!isShownOn) turn("on");
  }

  function submit(event: SyntheticEvent) {
    // Without this the browser would submit the form itself and load the page anew.
    event.preventDefault();
    toggle();
  }

  function confirmTurnOff() {
    // The outlet may have gone off or become busy while the question stood open. Then nothing is
    // sent and the question stays.
    if (!isShownOn || isBusy) return;
    closeOverlay();
    turn("off");
  }

  function confirmReset() {
    closeOverlay();
    reset();
  }

  const face = { outlet, isBusy, isShownOn };
  // The width from which a tile grows to fill its line. A dual bay shows two icons and starts
  // wider: 320 against 250, or 180 against 120 on a phone.
  const width = isPhone ? (dualBay ? 180 : 120) : dualBay ? 320 : 250;

  // While a question is open the face and the controls are inert, so neither pointer nor keyboard
  // reaches them behind the overlay. On a phone the small face stays in the grid under the
  // floating card and holds its place.
  return (
    // Any other click on the panel closes the open outlet.
    <Box sx={{ flex: `1 1 ${width}px`, minWidth: 0 }} onClick={(event) => event.stopPropagation()}>
      {hasCard && (
        <Paper component="form" variant="outlined" aria-label={`${number} ${name}`} sx={[card, isPhone && floating]} onSubmit={submit}>
          <Box inert={Boolean(question)} sx={{ flex: 1, p: 2 }} onClick={isPhone ? onTap : undefined}>
            <OutletFace {...face} isFull />
          </Box>
          <Stack inert={Boolean(question)} direction="row" sx={{ alignItems: "center", justifyContent: "space-between", px: 2, pb: 1 }}>
            <LegacySwitch ariaLabel={name} checked={isShownOn} disabled={!canToggle} onChange={toggle} />
            <IconButton
              iconVariant="reset"
              size="x-large"
              aria-label="Reset"
              disabled={isBusy || !isShownOn || !connected || outletMethod === "DISABLED" || isOcpTriggered}
              onClick={() => setQuestion("reset")}
            />
          </Stack>
          {question === "turn off" && (
            <OutletOverlay
              title={`Turn Off “${name}”?`}
              text="Turning off networking equipment may make remote access unavailable."
              onCancel={closeOverlay}
              onConfirm={confirmTurnOff}
            />
          )}
          {question === "reset" && <OutletOverlay title={`Reset “${name}”?`} onCancel={closeOverlay} onConfirm={confirmReset} />}
        </Paper>
      )}
      {isPhone && (
        <ButtonBase aria-expanded={isOpen} sx={phoneFace} onClick={onTap}>
          <OutletFace {...face} isFull={false} />
        </ButtonBase>
      )}
    </Box>
  );
}
