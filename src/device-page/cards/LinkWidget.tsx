/*
 * Draws a settings row with its texts at the start and a spinner, an action or an arrow at the
 * end. Whether the device is connected and the row enabled decides nearly everything else: whether
 * the texts become a link, a pressable element or a plain box, and whether the title carries the
 * sign for unavailable. Children go below the row, outside the area that can be pressed.
 */
import Box from "@mui/material/Box";
import ButtonBase from "@mui/material/ButtonBase";
import CircularProgress from "@mui/material/CircularProgress";
import Divider from "@mui/material/Divider";
import Paper from "@mui/material/Paper";
import type { SxProps, Theme } from "@mui/material/styles";
import Typography from "@mui/material/Typography";
import type { ReactNode } from "react";
import { Link, resolvePath, useLocation } from "react-router";
import { FontIcon } from "~/ui/icons/FontIcon";
import { useRouteBase } from "~/ui/routing/useRouteBase";
import { sxList } from "~/ui/theme/sxList";
import { colors } from "~/ui/theme/ThemeTokens";
import { LinkWidgetTitle, type LinkWidgetTitleProps } from "./LinkWidgetTitle";
import { useNewerLook } from "./useNewerLook";

export type LinkWidgetProps = LinkWidgetTitleProps & {
  connected?: boolean;
  disabled?: boolean;
  loading?: boolean;
  /** A sub-page such as "ip-settings", below the open device whichever tab is shown; or a whole address. */
  linkTo?: string;
  /** In place of `linkTo`, for a row that opens a dialog. */
  onClick?: () => void;
  linkContent?: ReactNode;
  action?: ReactNode;
  stackActionForMobile?: boolean;
  children?: ReactNode;
  noBorder?: boolean;
  v2?: boolean;
  sx?: SxProps<Theme>;
};

/**
 * Matches up to the first `/device/` and the one segment after it, so `/app/device/42/logs` gives
 * `/app/device/42`.
 */
const DEVICE_ADDRESS = /^.*?\/device\/[^/]+/;

const rowStyle = {
  position: "relative",
  display: "flex",
  alignItems: "center",
  columnGap: 3,
  rowGap: 2,
  minHeight: 64,
  boxSizing: "border-box",
  px: 3,
  py: 2,
  // A switch lifts itself. Its hidden input, and that of a select, must keep their own places.
  "& :where(button, input:not([type=checkbox], [aria-hidden]), select)": { position: "relative" },
};
const stackedStyle = { flexDirection: { xs: "column", md: "row" }, alignItems: { xs: "flex-start", md: "center" } };
/**
 * The inherited values make the texts follow the row, including its change from column to row at
 * `md` in `stackedStyle`.
 */
const textsStyle = { display: "flex", flexDirection: "inherit", alignItems: "inherit", gap: "inherit", minWidth: 0 };

// The link is stretched over the row instead of wrapped around it, so that a press on the row's control never follows it.
const stretchedStyle = {
  position: "static",
  textAlign: "left",
  "&::before": { content: '""', position: "absolute", inset: 0 },
  "&.Mui-focusVisible": { outline: 0 },
  "&.Mui-focusVisible::before": { outline: "2px solid", outlineColor: "primary.main", outlineOffset: -2 },
  "@media (hover: hover)": { "&:hover::before": { bgcolor: "action.hover" } },
};

export function LinkWidget(props: LinkWidgetProps) {
  const { connected = false, disabled, loading, linkTo, onClick, linkContent, action, stackActionForMobile, noBorder } = props;
  const isNewer = useNewerLook(props.v2);
  const routeBase = useRouteBase();
  // Resolving against the device's own address keeps the current tab out of the result: on
  // `/device/42/logs`, "ip-settings" leads to `/device/42/ip-settings`. The route base serves
  // where the address names no device.
  const base = useLocation().pathname.match(DEVICE_ADDRESS)?.[0] ?? routeBase;

  // `connected` defaults to false, so a row that isn't told its state counts as unavailable.
  const isActive = connected && !disabled;
  const isLink = isActive && Boolean(linkTo);
  // If both are given, `linkTo` wins and `onClick` isn't attached.
  const isPressable = isLink || (isActive && Boolean(onClick));
  // This asks for `linkTo`, not `isLink`, so an unavailable row keeps its arrow.
  const arrow = linkTo && !isNewer && <FontIcon variant="arrow-right" color="secondary" size="large" />;
  // The spinner outranks the action, which takes the control away while the row is loading.
  const end = loading ? <CircularProgress size={28} aria-label="Loading" /> : action || arrow;
  // The older look highlights the title of an active row even if it can't be pressed; the newer
  // one highlights only a pressable row.
  const texts = (
    <>
      <LinkWidgetTitle {...props} isMarked={!isActive} isNewer={isNewer} isHighlighted={isNewer ? isPressable : isActive} />
      {linkContent && <Typography component="div">{linkContent}</Typography>}
    </>
  );

  // The test id sits on the link if there is one and otherwise on the row, so one element carries
  // it in either case. The `onClick` form is a `div`, to which `ButtonBase` adds the button role
  // and the key handling.
  return (
    <div>
      <Paper
        variant="outlined"
        square
        sx={[{ border: 0 }, !isNewer && !noBorder && { borderBottom: `1px solid ${colors.gray.light}` }, ...sxList(props.sx)]}
      >
        <Box data-testid={isLink ? undefined : "LinkWidget"} sx={[rowStyle, Boolean(stackActionForMobile) && stackedStyle]}>
          {isPressable ? (
            <ButtonBase
              disableRipple
              sx={[textsStyle, stretchedStyle]}
              {...(linkTo
                ? { component: Link, to: resolvePath(linkTo, base || "/"), "data-testid": "LinkWidget" }
                : { component: "div", onClick })}
            >
              {texts}
            </ButtonBase>
          ) : (
            <Box sx={textsStyle}>{texts}</Box>
          )}
          {end && <Box sx={{ display: "flex", flexShrink: 0, ml: stackActionForMobile ? { md: "auto" } : "auto" }}>{end}</Box>}
        </Box>
        {props.children && <Box sx={{ px: 3, pb: 2, "&:empty": { display: "none" } }}>{props.children}</Box>}
      </Paper>
      {isNewer && !noBorder && <Divider />}
    </div>
  );
}
