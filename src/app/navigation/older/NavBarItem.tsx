import ButtonBase from "@mui/material/ButtonBase";
import Typography from "@mui/material/Typography";
import type { HTMLAttributes } from "react";
import { NavLink } from "react-router";
import { colors, mediaQueries } from "~/ui/theme/ThemeTokens";
import { useIsBelowMd } from "~/ui/theme/useIsBelowMd";
import { NavItemIcon, type NavItemIconProps } from "./NavItemIcon";

type Props = Omit<NavItemIconProps, "hasImprFlag"> &
  Omit<HTMLAttributes<HTMLElement>, "color"> & {
    label: string;
    /** A path of the application. */
    linkTo?: string;
    /** An outside address. */
    href?: string;
    hideOnMobile?: boolean;
    hideOnTablet?: boolean;
  };

const column = { flexDirection: "column", gap: 0.5, "&.Mui-focusVisible": { outline: "2px solid", outlineOffset: -2 } };

const bottomAction = {
  flex: 1,
  minWidth: 0,
  minHeight: 56,
  px: 0.5,
  color: "text.secondary",
  "&.active": { color: "ink.primary" },
  // The icons stay in one line when a label takes two.
  "@media (min-width: 370px)": { justifyContent: "flex-start", pt: 1.5, pb: 0.5 },
};

// The icon bar is dark in both themes.
const barEntry = {
  flexShrink: 0,
  width: "100%",
  px: 1,
  py: 1.5,
  color: colors.permanent.grayLighter,
  "&:hover, &.active": { bgcolor: "rgba(255, 255, 255, 0.1)" },
  "&.active": { color: "link.navigation" },
};

/** An entry of the older icon bar, which below the medium breakpoint is a bottom navigation. */
export function NavBarItem({ label, icon, IconComponent, badge, linkTo, href, hideOnMobile, hideOnTablet, ...further }: Props) {
  const [isBottomBar] = useIsBelowMd();
  return (
    <ButtonBase
      // Without an address it is a real button, which the keyboard can reach.
      {...(linkTo ? { component: NavLink, to: linkTo } : href && { href })}
      aria-label={isBottomBar ? label : undefined}
      title={isBottomBar ? undefined : label}
      sx={[
        column,
        isBottomBar ? bottomAction : barEntry,
        !!hideOnMobile && { [mediaQueries.forPhoneOnly]: { display: "none" } },
        !!hideOnTablet && !isBottomBar && { [mediaQueries.forTabletPortraitOnly]: { display: "none" } },
      ]}
      {...further}
    >
      <NavItemIcon icon={icon} IconComponent={IconComponent} badge={badge} hasImprFlag={isBottomBar} />
      <Typography
        variant="caption"
        noWrap={isBottomBar}
        sx={{
          maxWidth: "100%",
          whiteSpace: "normal",
          color: "inherit",
          lineHeight: 1.2,
          textAlign: "center",
          "@media (max-width: 369px)": { display: "none" },
        }}
      >
        {label}
      </Typography>
    </ButtonBase>
  );
}
