/*
 * Draws the title of a link row, the signs beside it and the description below. The warning, the
 * tooltip's sign and the sign for unavailable don't depend on one another, so all three can show
 * together. It keeps no state: the row works out the flags and passes them in.
 */
import ErrorOutlineIcon from "@mui/icons-material/ErrorOutlineOutlined";
import InfoOutlinedIcon from "@mui/icons-material/InfoOutlined";
import WarningAmberIcon from "@mui/icons-material/WarningAmber";
import Box from "@mui/material/Box";
import type { TooltipProps } from "@mui/material/Tooltip";
import Typography from "@mui/material/Typography";
import type { ReactNode } from "react";
import { FontIcon } from "~/ui/icons/FontIcon";
import { Explanation } from "~/ui/text/Explanation";

export type LinkWidgetTitleProps = {
  title?: ReactNode;
  description?: ReactNode;
  warning?: boolean;
  tooltip?: ReactNode;
  /** Shows the tooltip over a warning sign instead of the information sign. */
  warningToolTip?: boolean;
  anchor?: TooltipProps["placement"];
};

/**
 * These flags stay out of `LinkWidgetTitleProps`, which the row's own props extend, so that users
 * of the row aren't offered them.
 */
type Props = LinkWidgetTitleProps & { isMarked: boolean; isHighlighted: boolean; isNewer: boolean };

/**
 * `LinkWidget` spreads all of its props in here, so `row` holds more than the three flags at run
 * time and shouldn't be spread onto an element.
 */
export function LinkWidgetTitle({ title, description, warning, tooltip, warningToolTip, anchor = "right", ...row }: Props) {
  // The tooltip's sign takes a `tabIndex` so that the keyboard can reach it, and a relative
  // position so that it lies above the row's stretched link and still receives the pointer.
  return (
    <Box sx={{ minWidth: 0, overflowWrap: "anywhere" }}>
      <Box sx={{ display: "flex", alignItems: "center", gap: 1 }}>
        <Typography variant="h5" color={row.isHighlighted ? "primary" : "textPrimary"}>
          {title}
        </Typography>
        {warning && <WarningAmberIcon color="warning" titleAccess="Warning" />}
        {tooltip && (
          <Explanation title={tooltip} placement={anchor} describeChild>
            <Box role="img" aria-label="More information" tabIndex={0} sx={{ position: "relative", display: "flex" }}>
              {warningToolTip ? <WarningAmberIcon color="warning" /> : <InfoOutlinedIcon color="primary" />}
            </Box>
          </Explanation>
        )}
        {row.isMarked &&
          (row.isNewer ? (
            <ErrorOutlineIcon color="error" role="img" aria-label="Unavailable" aria-hidden={false} />
          ) : (
            <FontIcon variant="popup-alert" color="danger" size="large" aria-label="Unavailable" />
          ))}
      </Box>
      {description && (
        <Typography component="div" variant="body2">
          {description}
        </Typography>
      )}
    </Box>
  );
}
