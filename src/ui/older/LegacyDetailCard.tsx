/*
 * Shows one value with an uppercase caption and an optional icon as a small tile. A feature flag
 * chooses between a newer look, with a thin border, and an older one with a raised edge; it also
 * decides the caption's colour and size. The variant's colours come last, so they replace the
 * background and text colour of either look.
 */
import Box from "@mui/material/Box";
import type { ReactNode } from "react";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { FontIcon, type FontIconProps } from "../icons/FontIcon";
import { type Named, raisedEdge, tint, tokenOf } from "../theme/namedTokens";
import { colors, sizes } from "../theme/ThemeTokens";

/**
 * The `ink.` names are paths into the theme's palette, which `sx` resolves, while the backgrounds
 * are plain colours.
 */
const variantStyles = {
  info: { backgroundColor: colors.blue.lightest, color: "ink.info" },
  danger: { backgroundColor: tint(colors.accent.error, 10), color: "ink.error" },
};

const tileStyle = {
  display: "inline-flex",
  flexShrink: 0,
  alignItems: "center",
  justifyContent: "center",
  gap: sizes.xsmall,
  verticalAlign: "top",
  margin: `0 ${sizes.xsmall} ${sizes.xsmall}`,
  padding: `${sizes.small} ${sizes.normal}`,
};
const newerLook = { border: 1, borderColor: "divider", borderRadius: 1 };
const olderLook = { ...raisedEdge, backgroundColor: colors.gray.lightest };

type Props = {
  /** Without one, or with 0, there is no card. */
  value?: ReactNode;
  title?: ReactNode;
  percent?: ReactNode;
  icon?: FontIconProps["variant"];
  variant?: Named<keyof typeof variantStyles>;
  /** Of the value, in the newer look. */
  color?: string;
  className?: string;
};

export function LegacyDetailCard({ value, title, percent, icon, variant, color = "text.primary", className }: Props) {
  const [isNewer] = useSplitTreatment(FeatureFlag.newDeviceDetails);
  // The hook has to run before this return, since React needs the same hooks on each render. An
  // empty string is dropped like 0, but the text "0" is shown.
  if (!value) return null;
  const captionLook = isNewer ? { color: "text.secondary", fontSize: 14 } : { color: colors.gray.dark, fontSize: sizes.small };
  return (
    <Box className={className} sx={[tileStyle, isNewer ? newerLook : olderLook, { ...tokenOf<object>(variantStyles, variant) }]}>
      {icon && <FontIcon variant={icon} size="large" />}
      <Box sx={{ textAlign: icon ? "left" : "center" }}>
        <Box sx={[isNewer && { color, fontSize: 20, fontWeight: 500 }]}>{value}</Box>
        <Box sx={{ ...captionLook, fontWeight: 400, textTransform: "uppercase" }}>
          {percent ? <span>{percent} </span> : null}
          <span>{title}</span>
        </Box>
      </Box>
    </Box>
  );
}
