import Box from "@mui/material/Box";
import { useEffect, useEffectEvent } from "react";
import { sxList } from "~/ui/theme/sxList";
import { useCardToggle } from "./cards/useCardToggle";
import { GridLoadingOverlay } from "./GridOverlayMessage";
import type { ResponsiveDataGridProps } from "./ResponsiveDataGridProps";
import { GridActionsRow } from "./responsive/GridActionsRow";
import { ResponsiveDataGridContent } from "./responsive/ResponsiveDataGridContent";
import { ResponsiveDataGridTitle } from "./responsive/ResponsiveDataGridTitle";

/** Of three rows, so that what stands below a short list hardly moves when it comes, and below a long one only out of view. */
const EXPECTED_HEIGHT = { cards: 340, table: 220 };

/** The same rows as a table or as cards, with the user's choices kept in browser storage. */
export function ResponsiveDataGrid<Row extends object>({
  id = "ResponsiveDataGrid",
  title = "",
  error = false,
  noTitle = false,
  isLoading = false,
  cardToggle,
  onResponsiveChange,
  actionsLeft,
  actionsRight,
  rowsPerformingAction,
  showActionsOnCardView = false,
  noMobileMenu = false,
  showMobileMenu = !noMobileMenu,
  noStickyHeaders: _,
  height,
  sx,
  ...content
}: ResponsiveDataGridProps<Row>) {
  const { cardToggleButton, isMobile, ...toggle } = useCardToggle(cardToggle, id || content.name);
  // Where nobody can choose, the window's width does: a phone that is turned upright would stay in the table.
  const isCardView = noTitle && !cardToggle ? isMobile : toggle.isCardView;

  const report = useEffectEvent((view: { isCardView: boolean; isMobile: boolean }) => onResponsiveChange?.(view));
  useEffect(() => {
    report({ isCardView, isMobile });
  }, [isCardView, isMobile]);

  return (
    <Box id={id} sx={sxList({ display: "flex", flexDirection: "column", minWidth: 0, minHeight: 0, height }, sx)}>
      {!noTitle && <ResponsiveDataGridTitle {...{ cardToggleButton, error, isCardView, isMobile, title }} />}
      {(!isCardView || showActionsOnCardView) && (
        <GridActionsRow
          actionsLeft={actionsLeft}
          actionsRight={actionsRight}
          rowsPerformingAction={isCardView ? [] : rowsPerformingAction}
        />
      )}
      {isLoading ? (
        <Box sx={{ display: "grid", minHeight: isCardView ? EXPECTED_HEIGHT.cards : EXPECTED_HEIGHT.table }}>
          <GridLoadingOverlay />
        </Box>
      ) : (
        <ResponsiveDataGridContent
          // Nothing of one site's grid may be stored under the next site's keys.
          key={`${content.name}/${content.storageKey}`}
          label={title || undefined}
          {...content}
          id={`${id}-ResponsiveDataGridContent`}
          gridId={id}
          isCardView={isCardView}
          showMobileMenu={showMobileMenu}
          autoHeight={content.autoHeight || height === undefined}
        />
      )}
    </Box>
  );
}
