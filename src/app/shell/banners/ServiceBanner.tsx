/*
 * Draws one announcement as a strip across the page: an icon for its type, the title and text
 * where present, and the action buttons passed as children. It keeps no state; what the buttons do
 * is up to the caller.
 */
import InfoIcon from "@mui/icons-material/Info";
import WarningIcon from "@mui/icons-material/Warning";
import Box from "@mui/material/Box";
import Paper, { type PaperProps } from "@mui/material/Paper";
import Typography from "@mui/material/Typography";
import { Children } from "react";
import { sxList } from "~/ui/theme/sxList";
import type { Banner } from "./banners.slice";

type Props = PaperProps & Pick<Banner, "titleText" | "bannerText" | "type">;

/**
 * Stacks text and buttons on narrow screens and puts them side by side from `md` up. `flexShrink:
 * 0` keeps a strip at its full height inside a flex column.
 */
const layout = {
  display: "flex",
  flexDirection: { xs: "column", md: "row" },
  alignItems: { md: "center" },
  justifyContent: "space-between",
  flexShrink: 0,
  gap: { xs: 1, md: 3 },
  px: 3,
  py: 1.5,
  borderBottom: 1,
  borderColor: "divider",
};

/**
 * The comparison is exact, so "DANGER" gives the red sign, while "danger" or an unknown type falls
 * through to the information icon.
 */
function BannerIcon({ type }: Pick<Banner, "type">) {
  if (type === "DANGER") return <WarningIcon fontSize="large" color="error" titleAccess="Danger" />;
  if (type === "WARNING") return <WarningIcon fontSize="large" color="warning" titleAccess="Warning" />;
  return <InfoIcon fontSize="large" color="info" titleAccess="Information" />;
}

/** `children` are the action buttons. */
export function ServiceBanner({ titleText, bannerText, type, children, sx, ...surface }: Props) {
  // `sx` is taken out of the rest so that the caller's styles follow `layout` and win where both
  // set a key; `surface` comes last, so a passed `role` replaces "status". `Children.toArray`
  // drops `false` and `null`, so a banner without buttons draws no empty row.
  return (
    <Paper square elevation={0} role="status" sx={[layout, ...sxList(sx)]} {...surface}>
      <Box sx={{ display: "flex", alignItems: "center", gap: 2 }}>
        <BannerIcon type={type} />
        <Box sx={{ overflowWrap: "anywhere", maxHeight: "20vh", overflowY: "auto" }}>
          {titleText && (
            <Typography variant="h4" component="p">
              {titleText}
            </Typography>
          )}
          {bannerText && (
            <Typography variant="subtitle1" component="p" sx={{ lineHeight: 1.4 }}>
              {bannerText}
            </Typography>
          )}
        </Box>
      </Box>
      {Children.toArray(children).length > 0 && (
        <Box sx={{ display: "flex", justifyContent: "flex-end", flexShrink: 0, gap: 1.5 }}>{children}</Box>
      )}
    </Paper>
  );
}
