/*
 * Lays its children in a row that scrolls sideways, with an arrow over either end that has more to
 * show. `useSideScroll` measures the box and the row through their refs and returns each arrow's
 * state and click handler; the look and place of the arrows are settled here.
 */
import Box from "@mui/material/Box";
import { Children, type ReactNode } from "react";
import { getPlatform } from "~/services/phone/platform";
import { classNames } from "../theme/namedTokens";
import { hideScrollbar, mediaQueries, sizes } from "../theme/ThemeTokens";
import { ScrollArrow } from "./ScrollArrow";
import { useSideScroll } from "./useSideScroll";

const rowStyle = { display: "flex", overflowX: "auto", "& > *": { flexShrink: 0 }, ...hideScrollbar };

const marginStyle = {
  mt: sizes.small,
  // Doubled to outweigh the child's own margin.
  "&& > :not(* + *)": { ml: 0 },
  "& > :last-child": { mr: sizes.normal },
  [mediaQueries.forPhoneOnly]: { mt: 0, pt: sizes.small, pr: sizes.normal, "& > :last-child": { mr: 0 } },
};

/**
 * Chrome's user agent names Safari too, so the lookahead turns down a string with "chrome" or
 * "android" anywhere in it.
 */
const isIosOrSafari = () => getPlatform().isIOS || /^(?!.*(chrome|android)).*safari/i.test(navigator.userAgent);

type Props = { children?: ReactNode; className?: string; showFullHeightArrows?: boolean; noMargin?: boolean };

export function CardBox({ children, className, showFullHeightArrows, noMargin }: Props) {
  const { boxRef, rowProps, left, right } = useSideScroll(1);
  // `toArray` drops null, undefined and booleans, so a row of unmet conditions counts as empty.
  // This return must stay below the hook, which has to run on every render.
  if (Children.toArray(children).length === 0) return null;
  const look = isIosOrSafari() ? "gray" : "shadow";
  const place = {
    top: noMargin ? undefined : sizes.small,
    bottom: noMargin ? undefined : sizes.xsmall,
    maxHeight: showFullHeightArrows ? undefined : `calc(4 * ${sizes.normal})`,
  };
  return (
    <Box ref={boxRef} className={classNames("CardBox", className)} sx={{ position: "relative", display: "flow-root", minWidth: 0 }}>
      <ScrollArrow side="left" look={look} {...place} {...left} />
      <ScrollArrow side="right" look={look} {...place} {...right} />
      <Box sx={[rowStyle, !noMargin && marginStyle]} {...rowProps}>
        {children}
      </Box>
    </Box>
  );
}
