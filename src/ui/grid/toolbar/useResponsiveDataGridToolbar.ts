/*
 * Gathers the grid's API, the bulk action state and styles that depend on screen width into one
 * object for a toolbar.
 */
import { type SxProps, type Theme, useTheme } from "@mui/material/styles";
import { sxList } from "~/ui/theme/sxList";
import { useIsBelow } from "../../theme/useIsBelow";
import { useGrid } from "../GridContext";
import { useGridBulkActions } from "./GridBulkActions";

const buttonStyle = { whiteSpace: "nowrap", color: "primary.main", bgcolor: "transparent" };
/**
 * Spread first, so the 40-pixel minimum and the removed icon margin add to the common style.
 */
const iconButtonStyle = { ...buttonStyle, minWidth: 40, minHeight: 40, "& .MuiButton-startIcon": { m: 0 } };

/** What a screen needs to compose a toolbar of its own. */
export function useResponsiveDataGridToolbar(sx?: SxProps<Theme>, tableID = "ResponsiveDataGrid") {
  const baseTheme = useTheme();
  const isMobile = useIsBelow("sm");
  // The hooks called inside this literal run unconditionally and in the same order on each render.
  return {
    apiRef: useGrid().apiRef,
    baseTheme,
    buttonStyle: isMobile ? iconButtonStyle : buttonStyle,
    defaultStyles: sxList(sx),
    isBulkActionVisible: useGridBulkActions().isVisible,
    isMobile,
    showDownload: !useIsBelow("md"),
    toolbarID: `${tableID}-toolbar`,
  };
}
