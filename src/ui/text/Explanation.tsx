import Tooltip, { type TooltipProps } from "@mui/material/Tooltip";
import { type MouseEvent, type SyntheticEvent, useState } from "react";

// Enough to read a long sentence; a touch elsewhere closes it earlier.
const SHOWN_AFTER_TOUCH_MS = 10_000;

const popper = {
  // React would pass a press on the sentence on to the row or menu that the icon stands in.
  onClick: (event: SyntheticEvent) => event.stopPropagation(),
  // Beside the icon a phone has no room for a sentence.
  popperOptions: { modifiers: [{ name: "flip", options: { fallbackPlacements: ["top", "bottom"] } }] },
};

function isOnBareIcon({ target, currentTarget }: MouseEvent) {
  const icon = target instanceof Element && target.closest("svg, [role=img]");
  return icon && !currentTarget.contains(icon.closest("a, button, li, [role=button]"));
}

/**
 * MUI's tooltip for icons that only explain, and for what says why a control is closed. It also opens at a tap that is too
 * short for MUI's own timers.
 */
export function Explanation({ slotProps, ...props }: TooltipProps) {
  const [isOpen, setIsOpen] = useState(false);
  const open = () => setIsOpen(true);

  function press(event: MouseEvent) {
    open();
    if (!isOnBareIcon(event)) return;
    // Else it would also choose the option whose label the icon stands in, or sort by the column.
    event.preventDefault();
    event.stopPropagation();
  }

  // MUI reports no end of a tooltip that has nothing to say.
  if (isOpen && !props.title) setIsOpen(false);
  return (
    <Tooltip
      leaveTouchDelay={SHOWN_AFTER_TOUCH_MS}
      {...props}
      slotProps={{ ...slotProps, popper }}
      open={isOpen}
      onOpen={open}
      onClose={() => setIsOpen(false)}
      // While it goes down: the element below may keep the press from the row that it stands in.
      onClickCapture={press}
    />
  );
}
