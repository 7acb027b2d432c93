import Box from "@mui/material/Box";
import ButtonBase from "@mui/material/ButtonBase";
import { type MouseEvent, type ReactNode, useId } from "react";
import type { WidgetSize } from "./WidgetSurface";
import { WidgetTitle } from "./WidgetTitle";

type Props = {
  title?: ReactNode;
  description?: string;
  action?: ReactNode;
  disabled?: boolean;
  isConnected?: boolean;
  size?: WidgetSize;
  onTitleBarClick?: () => void;
  /** For screen readers, where the click folds the card. */
  isExpanded?: boolean;
};

export function DeviceWidgetHeader({ title, description, action, disabled, isConnected, size, onTitleBarClick, isExpanded }: Props) {
  const titleId = useId();
  if (!title) return null;
  const isPressable = onTitleBarClick && !disabled;

  function press({ target, currentTarget: row }: MouseEvent<HTMLElement>) {
    // React also hands the row the clicks of dialogs and menus that its action has opened elsewhere in the page.
    if (target instanceof Node && row.contains(target)) onTitleBarClick?.();
  }

  return (
    <Box
      data-testid="DeviceWidgetHeader"
      onClick={isPressable ? press : undefined}
      sx={{
        position: "relative",
        display: "flex",
        flexWrap: "wrap",
        alignItems: "center",
        gap: 2,
        cursor: isPressable ? "pointer" : "default",
      }}
    >
      {/* The row holds a heading and other controls, so it can't be a button. The keyboard presses this one, which lies beneath them. */}
      {onTitleBarClick && (
        <ButtonBase
          disableRipple
          aria-labelledby={titleId}
          aria-expanded={isExpanded}
          disabled={disabled}
          sx={{ position: "absolute", inset: -6, borderRadius: 1 }}
        />
      )}
      <Box id={titleId} sx={{ position: "relative", flex: "1 1 10rem", minWidth: 0, overflowWrap: "anywhere" }}>
        <WidgetTitle connected={isConnected} description={description} size={size === "small" ? size : undefined}>
          {title}
        </WidgetTitle>
      </Box>
      {action && <Box sx={{ position: "relative", display: "flex", alignItems: "center", gap: 2, ml: "auto" }}>{action}</Box>}
    </Box>
  );
}
