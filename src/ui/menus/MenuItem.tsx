/*
 * Draws one menu entry, as a router link when `linkTo` is set, and closes the surrounding menu
 * through `MenuContext` when it is chosen.
 */
import Box from "@mui/material/Box";
import MuiMenuItem from "@mui/material/MenuItem";
import { type MouseEvent, type ReactNode, use } from "react";
import { Link } from "react-router";
import { FontIcon } from "../icons/FontIcon";
import { colors } from "../theme/ThemeTokens";
import { MenuContext } from "./Menu";

/**
 * These tint the icon. `danger` alone also colours the label, so `error` gives the same icon
 * beside ordinary text.
 */
const iconColors = {
  primary: "primary.main",
  secondary: colors.brand.tertiary,
  success: colors.accent.success,
  danger: colors.accent.danger,
  error: colors.accent.danger,
  warning: colors.accent.warning,
  info: colors.accent.info,
  light: colors.gray.light,
  dark: colors.gray.darker,
  mid: colors.gray.mid,
  shared: colors.accent.purple,
};

type Props = {
  label?: ReactNode;
  /** A glyph name. */
  icon?: string;
  color?: keyof typeof iconColors;
  disabled?: boolean;
  linkTo?: string;
  onClick?: (event: MouseEvent) => void;
  id?: string;
  className?: string;
  children?: ReactNode;
};

/** An entry of the older `Menu`. */
export function MenuItem({ label, icon, color = "primary", disabled, linkTo, onClick, children, ...props }: Props) {
  const { toggleMenu } = use(MenuContext);

  function choose(event: MouseEvent) {
    // A disabled entry also loses its link, so a click that still arrives neither navigates,
    // closes the menu nor calls `onClick`.
    if (disabled) return;
    // An entry is picked while the list is open, so toggling closes it, and does so before
    // `onClick` runs.
    toggleMenu();
    onClick?.(event);
  }

  return (
    <MuiMenuItem
      {...props}
      {...(linkTo && !disabled && { component: Link, to: linkTo })}
      disabled={disabled}
      onClick={choose}
      sx={{ gap: 2, fontSize: "1rem", fontWeight: 400, color: color === "danger" && !disabled ? "ink.error" : "text.primary" }}
    >
      {icon && (
        <Box component="span" sx={{ display: "flex", color: iconColors[color] }}>
          <FontIcon variant={icon} />
        </Box>
      )}
      {children}
      {label}
    </MuiMenuItem>
  );
}
