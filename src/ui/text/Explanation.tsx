import Tooltip, { type TooltipProps } from "@mui/material/Tooltip";
import { useState } from "react";

// Enough to read a long sentence; a touch elsewhere closes it earlier.
const SHOWN_AFTER_TOUCH_MS = 10_000;

/**
 * MUI's tooltip for icons that only explain, and for what says why a control is closed. It also opens at a tap that is too
 * short for MUI's own timers.
 */
export function Explanation(props: TooltipProps) {
  const [isOpen, setIsOpen] = useState(false);
  const open = () => setIsOpen(true);
  // MUI reports no end of a tooltip that has nothing to say.
  if (isOpen && !props.title) setIsOpen(false);
  return (
    <Tooltip
      leaveTouchDelay={SHOWN_AFTER_TOUCH_MS}
      {...props}
      open={isOpen}
      onOpen={open}
      onClose={() => setIsOpen(false)}
      // While it goes down: the element below may keep the press from the row that it stands in.
      onClickCapture={open}
    />
  );
}
