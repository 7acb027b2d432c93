/*
 * Draws one tile of a responsive grid and tells its content, through a context, whether to show
 * its full form. Which tile is expanded is the provider's state; a tile recognizes itself by its
 * index, so indexes must be unique within a provider.
 */
import Card from "@mui/material/Card";
import Grid, { type GridProps } from "@mui/material/Grid";
import { createContext, use } from "react";
import { sxList } from "~/ui/theme/sxList";
import { useResponsiveGrid } from "./ResponsiveGridProvider";

const TileContext = createContext<{ isFullCard: boolean; handleToggleExpand(): void } | null>(null);

/** Tells a tile's content whether to take its short or its full form. */
export function useResponsiveGridCard() {
  const tile = use(TileContext);
  if (!tile) throw new Error("useResponsiveGridCard must be used within a ResponsiveGridCard");
  return tile;
}

export function ResponsiveGridCard({
  children,
  index,
  height = 150,
  sx,
  ...item
}: GridProps & { index: number; height?: number | string }) {
  const { isMobile, expandedItemId, handleItemToggle } = useResponsiveGrid();
  const isExpanded = isMobile && expandedItemId === index;
  // On a phone two tiles share a row, so even indexes grow from the left edge and odd ones from
  // the right. Being absolute, the card leaves the layout, and its grid item's minHeight keeps the
  // place.
  const overRow = {
    position: "absolute",
    top: 0,
    [index % 2 === 0 ? "left" : "right"]: 0,
    width: "calc(100vw - 62px)",
    height: "auto",
    minHeight: "100%",
    zIndex: 1000,
    borderRadius: 0,
    bgcolor: "background.default",
  };

  return (
    <TileContext value={{ isFullCard: !isMobile || isExpanded, handleToggleExpand: () => handleItemToggle(index) }}>
      <Grid size={{ xs: 6, md: 4, lg: 2.5 }} {...item} sx={sxList({ position: "relative", minHeight: height }, sx)}>
        <Card variant="outlined" sx={sxList({ height: "100%", minHeight: height }, isExpanded && overRow)}>
          {children}
        </Card>
      </Grid>
    </TileContext>
  );
}
