/*
 * Shows its children in one line that scrolls sideways and returns to the start when the set of
 * items changes. `useSideScroll` does the measuring and moving; this component joins the
 * children's keys into one string and calls `rewind` when that string differs. Children without a
 * key get one from their position, so swapping one for another then goes unnoticed.
 */
import Box from "@mui/material/Box";
import { type SxProps, type Theme, useTheme } from "@mui/material/styles";
import { Children, isValidElement, type ReactNode, useEffect } from "react";
import { sxList } from "../theme/sxList";
import { hideScrollbar } from "../theme/ThemeTokens";
import { ScrollArrow } from "./ScrollArrow";
import { useSideScroll } from "./useSideScroll";

const SETTLE_MS = 1000;

const rowStyle = {
  display: "flex",
  alignItems: "center",
  gap: 1.5,
  width: "100%",
  overflowX: "auto",
  whiteSpace: "nowrap",
  ...hideScrollbar,
};

/** `sx` goes to the inner row. */
export function SideScrollBox({ children, sx }: { children?: ReactNode; sx?: SxProps<Theme> }) {
  const { boxRef, rowProps, left, right, rewind } = useSideScroll(0);
  const look = useTheme().palette.mode === "light" ? "shadow" : "plain";
  // Compared by key: a poll that redraws the same items must not throw the reader back to the first.
  const itemKeys = Children.toArray(children)
    .map((child) => (isValidElement(child) ? child.key : "text"))
    .join();

  // Rewinds at once and again after `SETTLE_MS`. Other items or an unmount within that time cancel
  // the second call, so it can't act on a row that is gone.
  useEffect(() => {
    // The string is empty just when there are no children, since `toArray` gives each element a
    // key; the arrows are left out then as well.
    if (!itemKeys) return;
    rewind();
    const timer = setTimeout(rewind, SETTLE_MS);
    return () => clearTimeout(timer);
  }, [itemKeys, rewind]);

  return (
    <Box ref={boxRef} sx={{ position: "relative", display: "flex", minWidth: 0 }}>
      <Box data-testid="SideScrollBox-children" sx={[rowStyle, { "& > *": { flexShrink: 0 } }, ...sxList(sx)]} {...rowProps}>
        {children}
      </Box>
      {itemKeys && (
        <>
          <ScrollArrow side="left" id="DeviceDetails-SideScrollBox-LeftArrow" look={look} {...left} />
          <ScrollArrow side="right" id="DeviceDetails-SideScrollBox-RightArrow" look={look} {...right} />
        </>
      )}
    </Box>
  );
}
