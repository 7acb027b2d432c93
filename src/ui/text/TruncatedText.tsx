/*
 * Shortens a text either by lines, through CSS, or by characters, through `slice`, and can show
 * the whole of it in a tooltip. A given `maxLength` switches the line clamp off.
 */
import Tooltip from "@mui/material/Tooltip";
import Typography, { type TypographyProps } from "@mui/material/Typography";
import { memo, type ReactNode } from "react";
import { sxList } from "../theme/sxList";

const clampTo = (lines: number) =>
  ({
    display: "-webkit-box",
    WebkitBoxOrient: "vertical",
    WebkitLineClamp: lines,
    overflow: "hidden",
    textOverflow: "ellipsis",
    overflowWrap: "anywhere",
  }) as const;

export type TruncatedTextProps = TypographyProps & {
  maxLines?: number;
  /** Cuts by characters instead of lines. */
  maxLength?: number;
  showTooltip?: boolean;
  tooltipTitle?: ReactNode;
};

export const TruncatedText = memo(function TruncatedText({
  children = "",
  maxLines = 1,
  maxLength,
  showTooltip = false,
  tooltipTitle,
  variant = "body2",
  sx,
  ...props
}: TruncatedTextProps) {
  // Other children than a string count as empty here: they are not cut by characters and need a
  // `tooltipTitle` for a tooltip to appear.
  const fullText = typeof children === "string" ? children : "";
  // A text of exactly `maxLength` stays whole; with 10, eleven characters become ten and the
  // ellipsis.
  const isCut = maxLength !== undefined && fullText.length > maxLength;
  const text = (
    <Typography variant={variant} sx={[maxLength === undefined && clampTo(maxLines), ...sxList(sx)]} {...props}>
      {isCut ? `${fullText.slice(0, maxLength)}…` : children}
    </Typography>
  );
  if (!showTooltip || !children) return text;
  return (
    <Tooltip placement="top-start" title={tooltipTitle || fullText}>
      {text}
    </Tooltip>
  );
});
