/*
 * Draws one PDU outlet as a tile of the older look, with a switch, a reset button and a
 * confirmation laid over the card. On wide screens the card is always there; on a phone a button
 * stands in its place, and the card appears while the panel says that this outlet is open. Turning
 * on is sent at once, while turning off and resetting wait for the overlay. The tile keeps no
 * on/off state of its own, so it changes when new content arrives.
 */
import Box from "@mui/material/Box";
import ButtonBase from "@mui/material/ButtonBase";
import CircularProgress from "@mui/material/CircularProgress";
import Paper from "@mui/material/Paper";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { type SyntheticEvent, useState } from "react";
import { type ActionTarget, attemptFailed, useHubPerformAction } from "~/device-page/protocols/useHubPerformAction";
import { FontIcon } from "~/ui/icons/FontIcon";
import { LegacySwitch } from "~/ui/older/fields/LegacySwitch";
import { IconButton } from "~/ui/older/IconButton";
import { useIsBelow } from "~/ui/theme/useIsBelow";
import { card, floating, phoneFace } from "../../outlets/older/OutletControlsOutlet";
import { OutletOverlay } from "../../outlets/older/OutletOverlay";
import type { PduOutlet } from "../pduOutlet";

/**
 * Counted in characters and inclusive: a name of 20 counts as long for the overlay, one of 19 does
 * not.
 */
const LONG_NAME = 20;

/**
 * The panel owns which tile is open. `onTap` asks it to switch this one, and `onCommand` tells it
 * that a command is being sent.
 */
type Props = { outlet: PduOutlet; target: ActionTarget; isOpen: boolean; onTap(): void; onCommand(): void };

export function PduOutletTile({ outlet, target, isOpen, onTap, onCommand }: Props) {
  const { number, name, isOn } = outlet;
  const isPhone = useIsBelow("sm");
  const { perform, isBusy, isConnected } = useHubPerformAction(target, "older");
  const [question, setQuestion] = useState<"turn off" | "reset">();
  const closeOverlay = () => setQuestion(undefined);
  // On a phone this is false while the tile is closed, and the overlay, which lives inside the
  // card, is not rendered either.
  const hasCard = !isPhone || isOpen;
  // Drops an unanswered question once its card is gone; otherwise it would be back when the tile
  // is opened again. Setting state during rendering is allowed here because the condition turns
  // false on the next pass, so it cannot loop.
  if (question && !hasCard) closeOverlay();

  // Closes the overlay and informs the panel before the action goes out, so the card is already
  // out of the way while the command runs. `what` completes the failure text, for example `turn
  // "Router" on`.
  function send(action: unknown, what: string) {
    closeOverlay();
    onCommand();
    perform(action, { failure: attemptFailed(what) });
  }

  // Serves both the switch and the form's submit. The guard is needed because the switch is
  // disabled only for a lost connection, not while a command runs.
  function toggle() {
    if (isBusy || !isConnected) return;
    if (isOn) setQuestion("turn off");
    else send(outlet.actionDiscreteOn, `turn "${name}" on`);
  }

  // Without `preventDefault` the browser would submit the form itself and reload the page.
  function submit(event: SyntheticEvent) {
    event.preventDefault();
    toggle();
  }

  // An outlet that is on but whose device is not connected gets the secondary colour, just like
  // one that is off.
  const glyph = { variant: "power-outlet", size: "xx-large", color: isOn && isConnected ? "primary" : "secondary" };
  // Used as a row in the card and as a column in the phone button. While busy the spinner replaces
  // the first icon; the second icon of a dual bay stays, and the rotation applies to the first
  // alone.
  const face = (direction: "row" | "column") => (
    <Stack direction={direction} sx={{ alignItems: "center", gap: 2 }}>
      <Stack direction="row" sx={{ alignItems: "center" }}>
        {isBusy ? (
          <CircularProgress size={32} aria-label="Working" />
        ) : (
          <FontIcon {...glyph} sx={{ transform: outlet.isRotated ? "rotate(270deg)" : undefined }} />
        )}
        {outlet.dualBay && <FontIcon {...glyph} />}
      </Stack>
      <Typography sx={{ overflowWrap: "anywhere" }}>
        <Typography component="span" color="primary" sx={{ fontWeight: "bold" }}>
          {number}
        </Typography>{" "}
        {name}
      </Typography>
    </Stack>
  );

  // While a question is open, `inert` keeps clicks and focus away from the controls beneath the
  // overlay. Confirming "turn off" checks `isOn` and `isBusy` again, because both can change
  // between the question and the answer.
  return (
    // Any other click on the panel closes the open outlet.
    <Box className="PDUCard" sx={{ flex: `1 1 ${isPhone ? 120 : 250}px`, minWidth: 0 }} onClick={(event) => event.stopPropagation()}>
      {hasCard && (
        <Paper component="form" variant="outlined" aria-label={`${number} ${name}`} sx={[card, isPhone && floating]} onSubmit={submit}>
          <Box inert={Boolean(question)} sx={{ flex: 1, p: 2 }} onClick={isPhone ? onTap : undefined}>
            {face("row")}
          </Box>
          <Stack inert={Boolean(question)} direction="row" sx={{ alignItems: "center", justifyContent: "space-between", px: 2, pb: 1 }}>
            <LegacySwitch ariaLabel={name} checked={isOn} disabled={!isConnected} onChange={toggle} />
            <IconButton
              iconVariant="reset"
              size="large"
              aria-label="Reset"
              disabled={isBusy || !isOn || !isConnected}
              onClick={() => setQuestion("reset")}
            />
          </Stack>
          {question === "turn off" && (
            <OutletOverlay
              title={`Turn Off “${name}”?`}
              text="Turning off networking equipment may make remote access unavailable."
              hasLongName={name.length >= LONG_NAME}
              onCancel={closeOverlay}
              onConfirm={() => isOn && !isBusy && send(outlet.actionDiscreteOff, `turn "${name}" off`)}
            />
          )}
          {question === "reset" && (
            <OutletOverlay
              title={`Reset “${name}”?`}
              onCancel={closeOverlay}
              onConfirm={() => send(outlet.actionReset, `reset "${name}"`)}
            />
          )}
        </Paper>
      )}
      {isPhone && (
        <ButtonBase aria-expanded={isOpen} sx={phoneFace} onClick={onTap}>
          {face("column")}
        </ButtonBase>
      )}
    </Box>
  );
}
