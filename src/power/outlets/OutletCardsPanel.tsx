/*
 * Shows a unit's outlets as a foldable panel of cards, with a button in the title bar that resets
 * them all. `useOutletControls` supplies the unit, the state of its reads and the commands; the
 * panel itself remembers only whether it is folded. Each card gets a view of its outlet and
 * commands already bound to that outlet's number. Until there is a unit, the open panel shows the
 * wait or the failure instead.
 */
import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import { useState } from "react";
import { ConfigurationToggle } from "~/device-page/cards/ConfigurationToggle";
import { ExpandArrow } from "~/device-page/cards/ExpandArrow";
import { dividerBorder } from "~/device-page/cards/WidgetSurface";
import type { WidgetProps } from "~/device-page/WidgetProps";
import { ConnectionState } from "~/services/devices/ConnectionState";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { ResponsiveGridCard } from "~/ui/grid/tiles/ResponsiveGridCard";
import { ResponsiveGridProvider } from "~/ui/grid/tiles/ResponsiveGridProvider";
import { useIsBelow } from "~/ui/theme/useIsBelow";
import { OutletControlsCard } from "./OutletControlsCard";
import { outletView, resetAllState } from "./outlet";
import { ResetAllOutletsDialog } from "./outletDialogs";
import { useOutletControls } from "./useOutletControls";

export function OutletCardsPanel({ deviceId, deviceDetails }: WidgetProps) {
  // `busyOutlet` is one outlet number, so a single card shows as processing at a time. A reset of
  // all is tracked apart from it, in `isResettingAll`.
  const { unit, reads, busyOutlet, isResettingAll, turn, reset, resetAll } = useOutletControls(deviceId, deviceDetails);
  const [isExpanded, setIsExpanded] = useState(true);
  // "hidden" leaves the button out, while "disabled" shows it without letting it be pressed.
  // Before the unit is there nothing is known about its outlets, so the button stays out.
  const resetAllIs = unit ? resetAllState(unit) : "hidden";

  // Folding removes the cards from the page instead of hiding them, so whatever state they hold,
  // such as an open question, is gone when the panel opens again.
  return (
    <ConfigurationToggle
      v2
      sx={dividerBorder}
      title="Outlet Controls"
      connectionState={deviceDetails.connectionState ?? ConnectionState.Disconnected}
      isExpanded={isExpanded}
      onTitleBarClick={() => setIsExpanded(!isExpanded)}
      action={
        <>
          {resetAllIs !== "hidden" && <ResetAllButton disabled={resetAllIs === "disabled" || isResettingAll} onConfirm={resetAll} />}
          <ExpandArrow isExpanded={isExpanded} />
        </>
      }
    >
      {isExpanded && !unit && <WaitOrFailure read={reads} text="The outlets could not be read." />}
      {isExpanded && unit?.outlets && (
        <ResponsiveGridProvider>
          {unit.outlets.map((outlet, index) => (
            <ResponsiveGridCard key={outlet.number} index={index} height={150} size={{ xs: 6, md: 4, xl: 3 }}>
              <OutletControlsCard
                outlet={outletView(unit, outlet)}
                isProcessing={outlet.number === busyOutlet}
                onTurn={(direction) => turn(outlet.number, direction)}
                onReset={() => reset(outlet.number)}
              />
            </ResponsiveGridCard>
          ))}
        </ResponsiveGridProvider>
      )}
    </ConfigurationToggle>
  );
}

/**
 * Pressing the button only opens the question; the reset runs from the dialog's `onConfirm`.
 */
function ResetAllButton({ disabled, onConfirm }: { disabled: boolean; onConfirm(): void }) {
  const isPhone = useIsBelow("sm");
  const [isAsking, setIsAsking] = useState(false);
  // The dialog sits inside the same Box because React passes events up through component parents,
  // even from a dialog drawn elsewhere in the page. Outside it, a click in the dialog would reach
  // the title bar and fold the panel.
  return (
    // Not on the button: a disabled one lets clicks fall through, and they would fold the panel.
    <Box onClick={(event) => event.stopPropagation()}>
      <Button variant="outlined" disabled={disabled} onClick={() => setIsAsking(true)}>
        {isPhone ? "Reset All" : "Reset All Outlets"}
      </Button>
      <ResetAllOutletsDialog open={isAsking} onClose={() => setIsAsking(false)} onConfirm={onConfirm} />
    </Box>
  );
}
