/*
 * Draws one figure of a health row as an icon, a count and, from the sm breakpoint up, a caption.
 * The same content goes into a button when there is a link or handler, and into a plain group
 * otherwise. Loading comes from its own prop, since the flag inside the status value is not read
 * here.
 */
import Box from "@mui/material/Box";
import ButtonBase from "@mui/material/ButtonBase";
import CircularProgress from "@mui/material/CircularProgress";
import type { Theme } from "@mui/material/styles";
import Typography from "@mui/material/Typography";
import type { ReactNode } from "react";
import { Link } from "react-router";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";

export type HealthTileValue = {
  /** Absent while it is not known. */
  number?: number;
  isLoading?: boolean;
  type: "critical" | "limited" | "healthy" | "updates" | "total" | "tickets" | "wirelessClients";
  onClick?: () => void;
  linkTo?: { pathname: string; state?: unknown };
};

export type HealthTileConfig = { id: string; icon: ReactNode; description: string | ((count: number) => string) };

type Props = { statusValue: HealthTileValue; config: HealthTileConfig; isLoading?: boolean; isCenterBox?: boolean };

const NARROW = "@media (max-width: 450px)";

/**
 * The doubled && outweighs the colour an icon sets through its own single class. The number's rule
 * adds one more class, so it wins over the first and stays in the secondary text colour.
 */
const greyed = ({ palette }: Theme) => ({
  "&& > *": { color: palette.mode === "dark" ? "rgba(255, 255, 255, 0.26)" : "rgba(0, 0, 0, 0.26)" },
  "&& > .HealthTile__number": { color: palette.text.secondary },
});

const figureStyle = {
  display: "flex",
  alignItems: "center",
  gap: { xs: 1, sm: 1.5 },
  "& > svg": { fontSize: { xs: 24, sm: 28 } },
  [NARROW]: { gap: 0.67, "& > svg": { fontSize: 20 }, "& > .HealthTile__number": { fontSize: 16 } },
};

export function HealthTile({ statusValue: { number, type, onClick, linkTo }, config, isLoading, isCenterBox }: Props) {
  const [isCompact] = useSplitTreatment(FeatureFlag.locationDashboardUpdates);
  const description = typeof config.description === "string" ? config.description : config.description(number ?? 0);
  // Tickets never become a router link, even with linkTo set; they can react only through onClick.
  // A false or undefined link spreads into no props.
  const link = linkTo && type !== "tickets" && { component: Link, to: linkTo.pathname, state: linkTo.state };

  const frame = {
    id: config.id,
    // A phone shows no description.
    "aria-label": isLoading ? description : `${description}: ${number ?? "could not be loaded"}`,
    sx: {
      display: "flex",
      flexDirection: "column",
      justifyContent: "center",
      alignItems: isCenterBox || !isCompact ? "center" : "flex-start",
      minHeight: 48,
      px: { sm: isCompact ? 1.5 : 0.5, lg: 3 },
      py: { sm: 1.5 },
      "&.MuiButtonBase-root:is(:hover, :focus-visible)": { bgcolor: "action.hover" },
    },
  };
  // A count of 0 is greyed just like a missing one, but reads 0 and not a dash. The spinner's
  // margins hold the height: 20 + 2 × 4 = 28px in the compact layout and 20 + 2 × 10 = 40px
  // otherwise, the number's size at lg.
  const content = (
    <>
      <Typography variant="overline" color="textSecondary" noWrap sx={{ display: { xs: "none", sm: "block" }, maxWidth: "100%" }}>
        {description}
      </Typography>{" "}
      <Box component="span" sx={[figureStyle, !number && greyed]}>
        {config.icon}
        {isLoading ? (
          <CircularProgress size={20} aria-label="Loading" sx={{ my: { sm: isCompact ? "4px" : "10px" } }} />
        ) : (
          <Typography
            component="span"
            className="HealthTile__number"
            sx={{ fontSize: { xs: 24, sm: 28, lg: isCompact ? 28 : 40 }, fontWeight: 500, lineHeight: 1 }}
          >
            {number ?? "—"}
          </Typography>
        )}
      </Box>
    </>
  );

  // The group takes no focus and no hover colour, as that selector needs the button's class.
  return link || onClick ? (
    <ButtonBase focusRipple {...frame} {...link} onClick={onClick}>
      {content}
    </ButtonBase>
  ) : (
    <Box role="group" {...frame}>
      {content}
    </Box>
  );
}
