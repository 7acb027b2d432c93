/*
 * Draws a tooltip on a coloured surface by way of `Explanation`. The background word or colour
 * becomes a surface in `surfaceColor`, `inkOn` picks an ink to read on it, and both go down as
 * slot styles for bubble and arrow.
 */
import { type Palette, useTheme } from "@mui/material/styles";
import type { TooltipProps } from "@mui/material/Tooltip";
import Typography, { type TypographyProps } from "@mui/material/Typography";
import { isValidElement, type ReactNode } from "react";
import { Explanation } from "./Explanation";

const paletteNames = ["primary", "secondary", "success", "info", "error"] as const;

/**
 * "danger" and "warning" give the dark shade, the palette names their main one, and other text
 * passes through as a CSS colour: "teal" stays "teal". So "error" and "danger" are two different
 * reds.
 */
function surfaceColor(background: string, palette: Palette) {
  if (background === "danger") return palette.error.dark;
  if (background === "warning") return palette.warning.dark;
  // `find` returns the narrowed name, which may index the palette; `includes` would leave a plain
  // string.
  const name = paletteNames.find((paletteName) => paletteName === background);
  return name ? palette[name].main : background;
}

// `getContrastText` throws on colours that it can't take apart, such as "teal" or a `var(…)`.
const inkOn = (surface: string, palette: Palette) =>
  /^(#|rgb|hsl)/.test(surface) ? palette.getContrastText(surface) : palette.common.white;

export type TooltipCompatProps = Omit<TooltipProps, "title" | "content" | "children" | "placement" | "slotProps"> & {
  content?: ReactNode;
  /** The same as `content`. */
  title?: ReactNode;
  contentProps?: TypographyProps;
  anchor?: TooltipProps["placement"];
  /** "danger", "warning", a palette name or a colour value. */
  background?: string;
  children: ReactNode;
};

/**
 * `title` steps in just when `content` is undefined; a null `content` means no tooltip text even
 * beside a title.
 */
export function TooltipCompat({
  title,
  content = title,
  contentProps,
  anchor = "top",
  background = "primary",
  children,
  ...props
}: TooltipCompatProps) {
  const { palette } = useTheme();
  const surface = surfaceColor(background, palette);
  return (
    <Explanation
      arrow
      placement={anchor}
      title={
        content && (
          <Typography component="div" variant="body2" color="inherit" {...contentProps}>
            {content}
          </Typography>
        )
      }
      slotProps={{ tooltip: { sx: { bgcolor: surface, color: inkOn(surface, palette) } }, arrow: { sx: { color: surface } } }}
      {...props}
    >
      {isValidElement(children) ? children : <span>{children}</span>}
    </Explanation>
  );
}
