/*
 * Holds the styles of the older sliding drawer, its mask and its content, as plain objects for sx.
 * State is expressed by classes: a closed panel is shifted out by its own width or height, and
 * "open" cancels the shift. The V2 entries restyle the same parts for a drawer that stands beside
 * the page and only covers it on a phone.
 */
import { colors, elevation3, mediaQueries, sizes, spacingSteps, standardEasing, zIndexLayers } from "~/ui/theme/ThemeTokens";

/**
 * Blocks for these queries weigh the same as each other, so where several match, the one written
 * later wins. Keep their order when adding one.
 */
const { forPhoneOnly, forTabletPortraitDown, forTabletLandscapeUp, forDesktopUp, forBigDesktopUp } = mediaQueries;

/**
 * Builds a multiple of a theme size: steps(5) is calc(5 * the normal size). The result can stand
 * inside another calc, as the heights below do.
 */
const steps = (count: number, step: string = sizes.normal) => `calc(${count} * ${step})`;
/**
 * One duration and easing for mask and panel, so that both finish moving together.
 */
const animated = (property: string) => `${property} 0.3s ${standardEasing}`;

/**
 * Fades by opacity and stays in the layout while closed; the wrapper's pointerEvents setting is
 * what lets clicks through to the page then.
 */
const mask = {
  position: "absolute",
  inset: 0,
  backgroundColor: colors.gray.darkest,
  opacity: 0,
  transition: animated("opacity"),
  "&.open": { opacity: 0.75 },
} as const;

/**
 * Base for the banner and older variants, which spread it and change only the height.
 */
const content = {
  display: "flex",
  flexDirection: "column",
  height: "100%",
  fontSize: sizes.small,
  textTransform: "uppercase",
  color: colors.permanent.grayLighter,
} as const;

/**
 * Each value is the end of an "anchor-" class. Those rules and the "open" rule have equal
 * specificity, so "open" must stay after them, or a right, top or bottom drawer would keep its
 * shift and never come into view.
 */
export type DrawerPlacement = "bottom" | "left" | "leftV2" | "right" | "top";

/** The older sliding drawer. "open", "customerList", "drawerOld" and the placements are classes on the styled elements. */
export const drawerStyles = {
  wrapper: { position: "fixed", inset: 0, zIndex: zIndexLayers.drawer, pointerEvents: "none", "&.open": { pointerEvents: "auto" } },
  wrapperV2: {
    position: "relative",
    display: "flex",
    flexDirection: "column",
    width: steps(22),
    [forTabletLandscapeUp]: { width: steps(20) },
    [forDesktopUp]: { width: steps(18) },
    [forBigDesktopUp]: { width: steps(16) },
    [forTabletPortraitDown]: { height: `calc(100% - ${steps(6)})` },
    [forPhoneOnly]: { position: "fixed", width: "100%", height: "100%", top: steps(4, spacingSteps.large) },
  },
  mask,
  maskV2: {
    ...mask,
    display: "none",
    height: `calc(100% - ${steps(2, spacingSteps.large)})`,
    [forPhoneOnly]: { display: "block", height: "100%" },
  },
  drawer: {
    position: "absolute",
    display: "flex",
    flexDirection: "column",
    width: "100%",
    height: "100%",
    maxWidth: 300,
    overflow: "hidden",
    backgroundColor: colors.permanent.grayDarker,
    boxShadow: elevation3.boxShadow,
    outline: 0,
    transform: "translateX(-100%)",
    // Hidden only once it has slid out, but visible at once, or it could not take the focus.
    visibility: "hidden",
    transition: `${animated("transform")}, visibility 0.3s`,
    "&.anchor-bottom": { bottom: 0, transform: "translateY(100%)" },
    "&.anchor-left": { left: 0 },
    "&.anchor-leftV2": {
      left: 0,
      maxWidth: 260,
      height: `calc(100% - ${steps(2, spacingSteps.xlarge)})`,
      boxShadow: "none",
      [forTabletPortraitDown]: { maxWidth: 300 },
    },
    "&.anchor-right": { right: 0, transform: "translateX(100%)" },
    "&.anchor-top": { top: 0, transform: "translateY(-100%)" },
    "&.open, &.customerList": { transform: "none", visibility: "visible", transition: animated("transform") },
    "&.customerList": { marginTop: steps(2, spacingSteps.xlarge) },
    [forPhoneOnly]: {
      height: "auto",
      maxHeight: `calc(100vh - ${steps(5)})`,
      "&.drawerOld": { maxHeight: "none" },
      "&.customerList": { marginTop: 0 },
      "&.open": { marginTop: 0, height: "inherit" },
    },
  },
  content,
  contentBanner: { ...content, height: "88%", [forTabletPortraitDown]: { height: "75%" } },
  contentOld: { ...content, height: "inherit" },
} as const;
