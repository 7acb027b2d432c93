/*
 * Draws an arrow button that keeps no state: a click hands `onToggle` the opposite of `isOpen`,
 * and the arrow turns once the parent passes that value back.
 */
import IconButton from "@mui/material/IconButton";
import { FontIcon } from "~/ui/icons/FontIcon";

type Props = { label: string; isOpen: boolean; onToggle(isOpen: boolean): void };

/** Shows and hides the receivers under a wall's row. */
export function ExpandButton({ label, isOpen, onToggle }: Props) {
  return (
    <IconButton aria-label={label} aria-expanded={isOpen} onClick={() => onToggle(!isOpen)}>
      <FontIcon variant="dropdown-arrow" color="primary" sx={{ rotate: isOpen ? "180deg" : "0deg", transition: "rotate 150ms" }} />
    </IconButton>
  );
}
