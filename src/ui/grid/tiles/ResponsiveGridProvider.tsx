/*
 * Keeps which tile of a grid is expanded and shares it with the tiles below through a context. A
 * single id is stored, so expanding one tile closes another, and a click outside the grid clears
 * it.
 */
import ClickAwayListener from "@mui/material/ClickAwayListener";
import Grid, { type GridProps } from "@mui/material/Grid";
import { createContext, type ReactNode, use, useState } from "react";
import { useIsBelow } from "../../theme/useIsBelow";

type ResponsiveGrid = { isMobile: boolean; expandedItemId: number | null; handleItemToggle(index: number): void; handleClickAway(): void };

const ResponsiveGridContext = createContext<ResponsiveGrid | null>(null);

export function useResponsiveGrid() {
  const grid = use(ResponsiveGridContext);
  if (!grid) throw new Error("useResponsiveGrid must be used within a ResponsiveGridProvider");
  return grid;
}

/** A grid of tiles, of which on a phone one at a time can spread over its row. */
export function ResponsiveGridProvider({ children, containerProps }: { children: ReactNode; containerProps?: GridProps }) {
  const isMobile = useIsBelow("sm");
  const [expandedItemId, setExpandedItemId] = useState<number | null>(null);
  const handleClickAway = () => setExpandedItemId(null);

  // With tile 0 open, toggling 1 gives 1, and toggling 1 again gives null. Off the phone width a
  // toggle does nothing; an id set earlier stays, so readers must check isMobile too, as the card
  // does.
  function handleItemToggle(index: number) {
    if (isMobile) setExpandedItemId(index === expandedItemId ? null : index);
  }

  return (
    <ResponsiveGridContext value={{ isMobile, expandedItemId, handleItemToggle, handleClickAway }}>
      <ClickAwayListener onClickAway={handleClickAway}>
        <Grid container spacing={2} {...containerProps}>
          {children}
        </Grid>
      </ClickAwayListener>
    </ResponsiveGridContext>
  );
}
