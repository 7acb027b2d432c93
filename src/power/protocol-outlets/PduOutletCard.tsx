/*
 * Draws one PDU outlet as a card that expands to show its switch and reset button. Turning on is
 * sent at once, while turning off and resetting first set `question`, which opens the matching
 * dialog, and its confirmation sends the action. The actions come with the outlet itself and go
 * out through `useHubPerformAction`, which also supplies the busy and connection state that the
 * card shows.
 */
import Box from "@mui/material/Box";
import ButtonBase from "@mui/material/ButtonBase";
import CircularProgress from "@mui/material/CircularProgress";
import Stack from "@mui/material/Stack";
import { useState } from "react";
import { type ActionTarget, useHubPerformAction } from "~/device-page/protocols/useHubPerformAction";
import { useFollowingState } from "~/ui/fields/useFollowingState";
import { useResponsiveGridCard } from "~/ui/grid/tiles/ResponsiveGridCard";
import { useResponsiveGrid } from "~/ui/grid/tiles/ResponsiveGridProvider";
import { FontIcon } from "~/ui/icons/FontIcon";
import { TruncatedText } from "~/ui/text/TruncatedText";
import { OutletCardControls } from "../outlets/OutletControlsCard";
import { ResetOutletDialog, TurnOffOutletDialog } from "../outlets/outletDialogs";
import type { PduOutlet } from "./pduOutlet";

const iconTile = { position: "relative", display: "grid", placeItems: "center", flex: "none", width: 60, height: 60, borderRadius: 2 };

export function PduOutletCard({ outlet, target }: { outlet: PduOutlet; target: ActionTarget }) {
  const { number, name, actionReset } = outlet;
  const { perform, tellFailure, isBusy, hasIds, isConnected } = useHubPerformAction(target);
  const { isMobile } = useResponsiveGrid();
  const { isFullCard, handleToggleExpand } = useResponsiveGridCard();
  // The shown state starts from the content but can be set here too, so the card can change before
  // new content arrives.
  const [isOn, setIsOn] = useFollowingState(outlet.isOn);
  // Holds which confirmation is open. One value for both dialogs means that they cannot be open
  // together.
  const [question, setQuestion] = useState<"turn off" | "reset">();
  const close = () => setQuestion(undefined);

  // Stops silently without ids, because `flip` has already reported that case before it gets here.
  // A missing action is reported, since an outlet may offer one direction and lack the other.
  function turn(direction: "on" | "off") {
    const action = direction === "on" ? outlet.actionDiscreteOn : outlet.actionDiscreteOff;
    if (!hasIds) return;
    if (!action) return tellFailure("Action not available for this outlet");
    perform(action, {
      success: `Outlet ${number} turned ${direction} successfully.`,
      failure: `Unable to turn ${direction} outlet ${number}. Please try again.`,
      // Sets the state that was asked for instead of inverting the current one, so a change that
      // came in meanwhile cannot turn the result round.
      onTaken: () => setIsOn(direction === "on"),
    });
  }

  // The ids are checked before the question is asked, so the user is not made to confirm a command
  // that cannot be sent.
  function flip() {
    if (!hasIds) tellFailure("Device information not available");
    else if (isOn) setQuestion("turn off");
    else turn("on");
  }

  function reset() {
    if (!hasIds) return;
    if (!actionReset) return tellFailure("Reset action not available for this outlet");
    perform(actionReset, {
      success: `Outlet ${number} has been reset successfully.`,
      failure: `Unable to reset outlet ${number}. Please try again.`,
    });
  }

  // Names the group for assistive technology as well as the visible title: outlet 3 called
  // "Router" reads "3 Router".
  const label = `${number} ${name}`;
  const title = (
    <TruncatedText component="span" variant="body1" color="primary" sx={{ fontWeight: 700 }}>
      {label}
    </TruncatedText>
  );
  // A reset needs a connected device, an outlet that is on and a reset action. A connected outlet
  // that is off therefore has `canToggle` true and `canReset` false.
  const controls = { name, isOn, canToggle: isConnected, canReset: isConnected && isOn && Boolean(actionReset) };
  return (
    <Stack role="group" aria-label={label} sx={{ height: "100%", minHeight: 148 }}>
      <Stack
        direction={isFullCard ? "row" : "column"}
        sx={{ flex: 1, alignItems: "center", justifyContent: isFullCard ? undefined : "center", gap: 2, p: 2 }}
        onClick={handleToggleExpand}
      >
        <Box sx={[iconTile, { bgcolor: isOn ? "rgba(25, 118, 210, 0.16)" : "background.paper" }]}>
          <FontIcon variant="power-outlet" size={outlet.dualBay ? "x-large" : "xx-large"} color={isOn ? "primary" : "disabled"} />
          {isBusy && <CircularProgress size={60} aria-label="Working" sx={{ position: "absolute" }} />}
        </Box>
        {isMobile ? (
          <ButtonBase aria-expanded={isFullCard} sx={{ maxWidth: "100%" }}>
            {title}
          </ButtonBase>
        ) : (
          title
        )}
      </Stack>
      {isFullCard && <OutletCardControls outlet={controls} isProcessing={isBusy} onFlip={flip} onReset={() => setQuestion("reset")} />}
      <TurnOffOutletDialog outlet={outlet} open={question === "turn off"} onClose={close} onConfirm={() => turn("off")} />
      <ResetOutletDialog outlet={outlet} open={question === "reset"} onClose={close} onConfirm={reset} />
    </Stack>
  );
}
