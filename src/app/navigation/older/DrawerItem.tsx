/*
 * Renders one link of the older flyout, with its icon, an optional status dot and a ripple. The
 * icon comes either from the older glyph font or from the newer set, depending on the key or
 * component passed in. NavLink marks the entry of the current page, and a choice also closes the
 * flyout where it covers the page.
 */
import type { SvgIconProps } from "@mui/material/SvgIcon";
import { alpha, styled } from "@mui/material/styles";
import type { ComponentType, ReactNode } from "react";
import { NavLink } from "react-router";
import { usePlatform } from "~/services/phone/platform";
import { FontIcon } from "~/ui/icons/FontIcon";
import type { GlyphName } from "~/ui/icons/glyphs";
import { Ripple } from "~/ui/older/Ripple";
import { classNames } from "~/ui/theme/namedTokens";
import { colors, mediaQueries, sizes } from "~/ui/theme/ThemeTokens";
import { useIsBelowMd } from "~/ui/theme/useIsBelowMd";
import type { ServiceStatus } from "../../shell/status/ServiceStatus";
import { navIcons } from "../navIcons";
import { StatusDot } from "./StatusDot";

/** Glyphs that the older set lacks. */
const kitGlyphs = {
  "newkit-sell": navIcons.sell,
  "newkit-move-down": navIcons.transfer,
  "newkit-currency": navIcons.paid,
  "newkit-storage": navIcons.storage,
  "newkit-update": navIcons.update,
  "newkit-cloud-sync": navIcons["cloud-sync"],
  "newkit-task": navIcons.task,
};

/**
 * Deriving the second half from kitGlyphs means that a glyph added there is accepted as a key at
 * once.
 */
type IconKey = GlyphName | keyof typeof kitGlyphs;

/**
 * The check also narrows the type: after it, EntryIcon can look the key up in kitGlyphs, and what
 * is left must be a GlyphName.
 */
const isKitGlyph = (icon: IconKey): icon is keyof typeof kitGlyphs => icon in kitGlyphs;

function EntryIcon({ icon }: { icon: IconKey }) {
  if (!isKitGlyph(icon)) return <FontIcon variant={icon} size="x-large" />;
  const Glyph = kitGlyphs[icon];
  return <Glyph sx={{ fontSize: sizes.xlarge }} />;
}

/**
 * NavLink adds the class "active" itself when its path matches. The class hideOnMobile comes from
 * DrawerItem and takes effect only within the phone media query.
 */
const Entry = styled(NavLink)(({ theme: { palette } }) => ({
  position: "relative",
  display: "flex",
  alignItems: "center",
  gap: sizes.small,
  maxHeight: 57,
  padding: `10px ${sizes.large}`,
  color: colors.permanent.grayLighter,
  fontSize: sizes.small,
  fontWeight: 400,
  letterSpacing: "0.04em",
  textAlign: "left",
  textTransform: "uppercase",
  userSelect: "none",
  "@media (hover: hover)": { "&:hover": { backgroundColor: alpha(palette.common.white, 0.08) } },
  "&.active": { color: palette.link.navigation, backgroundColor: alpha(palette.common.black, 0.24) },
  [mediaQueries.forPhoneOnly]: { "&.hideOnMobile": { display: "none" } },
}));

type Props = {
  children: ReactNode;
  linkTo: string;
  icon?: IconKey;
  /**
   * If both this and icon are given, this one is drawn. NavItemIcon decides the other way round.
   */
  IconComponent?: ComponentType<SvgIconProps>;
  /** Called after a choice on a phone. */
  close: () => void;
  hideOnMobile?: boolean;
  status?: ServiceStatus;
  id?: string;
  "data-testid"?: string;
};

/**
 * What remains in linkProps, the id and the test id, goes to the link itself.
 */
export function DrawerItem({ children, linkTo, icon, IconComponent, close, hideOnMobile, status, ...linkProps }: Props) {
  // Either condition is enough to close: the native app does so even on a screen above the
  // breakpoint.
  const [isNative] = usePlatform();
  // There the flyout lies over the page.
  const [isBelowMd] = useIsBelowMd();
  return (
    <Entry
      to={linkTo}
      draggable={false}
      className={classNames(hideOnMobile && "hideOnMobile")}
      onClick={isNative || isBelowMd ? close : undefined}
      {...linkProps}
    >
      {/* The margin keeps the label in line with those of the smaller glyphs. */}
      {IconComponent ? <IconComponent sx={{ fontSize: 34, m: "-5px" }} /> : icon && <EntryIcon icon={icon} />}
      {status && <StatusDot status={status} variant="drawer" />}
      {children}
      <Ripple contained />
    </Entry>
  );
}
