/*
 * Lays two cards over the map's top left corner: how many locations are mapped out of the total,
 * and how many need attention. `StatusCards` takes its numbers from the groups it is given and
 * keeps no state, and `StatusCard` does the drawing. A click on the attention card goes straight
 * to the caller's `onShowAttention`.
 */
import Box from "@mui/material/Box";
import ButtonBase from "@mui/material/ButtonBase";
import Stack from "@mui/material/Stack";
import type { ReactNode } from "react";
import { FontIcon, type FontIconProps } from "~/ui/icons/FontIcon";
import { inks } from "~/ui/theme/palette";
import { colors, mediaQueries } from "~/ui/theme/ThemeTokens";
import type { LocationGroups } from "./locationGroups";

// Shades on which white text can be read, in both themes, with the map shining through.
const cardColors = {
  primary: inks.light.primary,
  secondary: inks.light.secondary,
  success: "#1b5e20",
  danger: "#a81c1c",
  warning: inks.light.warning,
  info: "#01579b",
  shared: "#8e24aa",
  light: colors.font.mid,
  dark: colors.gray.darkest,
  darkGray: colors.permanent.grayDarker,
};

/**
 * Meant to be spread into an `sx`. On the stack it hides both cards, on a description only the
 * small text.
 */
const wideScreensOnly = { [mediaQueries.forTabletPortraitDown]: { display: "none" } };

type CardProps = {
  id: string;
  icon: FontIconProps["variant"];
  title: ReactNode;
  description: string;
  color?: keyof typeof cardColors;
  /** Colours the whole card, not only its left edge. */
  filled?: boolean;
  /**
   * Its presence alone turns the card from a plain `div` into a button that can be focused.
   */
  onClick?: () => void;
};

/**
 * The inner boxes are spans because a button may not hold block elements. The blank after the
 * title keeps number and words apart in the text content, as in "2 Need Attention".
 */
function StatusCard({ id, icon, title, description, color = "info", filled, onClick }: CardProps) {
  return (
    <Box
      id={id}
      component={onClick ? ButtonBase : "div"}
      onClick={onClick}
      sx={[
        { display: "flex", alignItems: "center", justifyContent: "flex-start", gap: 2, px: 2, py: 1.5, borderRadius: 1, boxShadow: 2 },
        filled
          ? { bgcolor: cardColors[color], color: "common.white" }
          : { bgcolor: "background.default", borderLeft: `4px solid ${cardColors[color]}` },
      ]}
    >
      <FontIcon variant={icon} sx={{ fontSize: 32 }} />
      <Box component="span" sx={{ display: "grid", textAlign: "left" }}>
        <Box component="span" sx={{ typography: "h2" }}>
          {title}
        </Box>{" "}
        <Box component="span" sx={{ typography: "caption", ...wideScreensOnly }}>
          {description}
        </Box>
      </Box>
    </Box>
  );
}

type Props = { groups: LocationGroups; locationCount: number; onShowAttention: () => void };

/**
 * With 3 locations in `all` and a `locationCount` of 9, the first card reads "3 / 9". The second
 * is green at 0 and red from 1 on, and only a count of exactly 1 takes the singular "Needs".
 */
export function StatusCards({ groups: { all, attention }, locationCount, onShowAttention }: Props) {
  return (
    <Stack sx={{ position: "absolute", zIndex: 1, top: 80, left: 12, gap: 1.5, opacity: 0.9, ...wideScreensOnly }}>
      <StatusCard
        id="locations__card"
        filled
        icon="location"
        title={
          <>
            {all.length}
            <span style={{ opacity: 0.75 }}> / {locationCount}</span>
          </>
        }
        description="Mapped Locations"
      />
      <StatusCard
        id="attention__card"
        filled
        icon="location"
        color={attention.length > 0 ? "danger" : "success"}
        title={attention.length}
        description={attention.length === 1 ? "Needs Attention" : "Need Attention"}
        onClick={onShowAttention}
      />
    </Stack>
  );
}
