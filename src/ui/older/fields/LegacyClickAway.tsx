import ClickAwayListener from "@mui/material/ClickAwayListener";
import type { ReactNode } from "react";

type Props = { onClickAway: (event: MouseEvent | TouchEvent) => void; className?: string; children?: ReactNode };

/** What the children draw in a portal counts as inside. */
export function LegacyClickAway({ onClickAway, className, children }: Props) {
  return (
    <ClickAwayListener onClickAway={onClickAway} mouseEvent="onMouseDown" touchEvent="onTouchStart">
      <div className={className}>{children}</div>
    </ClickAwayListener>
  );
}
