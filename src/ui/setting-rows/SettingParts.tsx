/*
 * Supplies the pieces that setting rows and cards are put together from: a shared props type, the
 * markers beside a title, the row with its link, and the link around a card. The props travel
 * whole as `setting`, and a piece picks out what concerns it; what `outerProps` leaves over lands
 * on the row's outermost box. `disabled` takes the link's target away, whereas
 * `disallowNavigation` covers the row and cancels the clicks inside it. None of the pieces keeps
 * state.
 */
import Box, { type BoxProps } from "@mui/material/Box";
import type { MouseEvent, ReactNode } from "react";
import type { LinkTarget } from "../older/ButtonOrLink";
import { TooltipGlyph } from "../older/fields/TooltipGlyph";
import { LinkCard } from "../older/LinkCard";
import { LinkCardv2 } from "../older/LinkCardv2";
import { sxList } from "../theme/sxList";
import { colors, mediaQueries, sizes } from "../theme/ThemeTokens";

/**
 * The box's own `title` is a plain string attribute, so it is left out to make room for a node.
 * `children` is left out because the content arrives through named props.
 */
export type SettingProps = Omit<BoxProps, "title" | "children"> & {
  title?: ReactNode;
  description?: ReactNode;
  tooltip?: ReactNode;
  linkTo?: LinkTarget;
  disabled?: boolean;
  disabledTooltip?: ReactNode;
  hasDisableStyling?: boolean;
  showIconOnDisabled?: boolean;
  isCard?: boolean;

  // Row only.
  contentLeft?: ReactNode;
  contentRight?: ReactNode;
  noContentWrap?: boolean;
  contentWrapPhoneOnly?: boolean;
  /** Neither the link nor the row's controls can be used. */
  disallowNavigation?: boolean;
  /**
   * Only hides the ripple of the link card; the link itself stays in force.
   */
  hasClickableContent?: boolean;

  // Card only.
  iconName?: string;
  customIcon?: ReactNode;
  customContent?: ReactNode;
};

/** The props that belong to the outermost element. */
export function outerProps(props: SettingProps): BoxProps {
  // biome-ignore format: one name a line would bury the function
  const {
    title, description, tooltip, linkTo, disabled, disabledTooltip, hasDisableStyling, showIconOnDisabled, isCard, contentLeft, contentRight,
    noContentWrap, contentWrapPhoneOnly, disallowNavigation, hasClickableContent, iconName, customIcon, customContent, ...outer
  } = props;
  // Whatever is not named above ends up on the DOM element. A prop added to `SettingProps` must
  // therefore be added to the list as well.
  return outer;
}

/**
 * Being disabled outranks the icon: a disabled card with "popup-alert" gets "disabled", not
 * "danger".
 */
export function cardGlyphColor({ disabled, iconName }: SettingProps) {
  if (disabled) return "disabled";
  return iconName === "popup-alert" ? "danger" : "info";
}

export const titleLineLook = { display: "flex", alignItems: "center", gap: sizes.xsmall };

type MarkerProps = { setting: SettingProps; icon?: ReactNode };

export function InfoMarker({ setting: { tooltip }, icon }: MarkerProps) {
  return tooltip && <TooltipGlyph variant="more-info" color="info" size="large" anchor="right" content={tooltip} icon={icon} />;
}

export function DisabledMarker({ setting, icon }: MarkerProps) {
  // Both flags count as true when left out, so a disabled setting has its marker unless one of
  // them is explicitly false.
  const { disabled, disabledTooltip, hasDisableStyling = true, showIconOnDisabled = true } = setting;
  if (!disabled || !hasDisableStyling || !showIconOnDisabled) return null;
  return (
    <TooltipGlyph
      variant="popup-alert"
      color="danger"
      size="large"
      anchor="top"
      background="danger"
      content={disabledTooltip}
      icon={icon}
    />
  );
}

/**
 * The order decides when props meet: `noContentWrap` beats the rest, and `contentWrapPhoneOnly`
 * beats the wider range of `disallowNavigation`. A row with the last two stacks on phones only.
 * Undefined means that it stays side by side at every width.
 */
function stackingWidths({ contentWrapPhoneOnly, disallowNavigation, noContentWrap }: SettingProps) {
  if (noContentWrap) return undefined;
  if (contentWrapPhoneOnly) return mediaQueries.forPhoneOnly;
  return disallowNavigation ? mediaQueries.forTabletPortraitDown : undefined;
}

// The layer stops the pointer; this stops the clicks that keys make.
function swallowClick(event: MouseEvent) {
  // Cancelling the default keeps a link from being followed and a checkbox from changing. Stopping
  // the event while it is still on its way down keeps it from the handlers of the controls inside.
  event.preventDefault();
  event.stopPropagation();
}

// The row's link would cancel the click, so that the switch stayed as it was, and leave the page.
function keepFromLink(event: MouseEvent) {
  // A label counts too, because a click on it is passed on to its input. Clicks on anything else
  // in the content still bubble up to the link.
  if (event.target instanceof Element && event.target.closest("input, label")) event.stopPropagation();
}

type RowProps = {
  setting: SettingProps;
  background?: string;
  align: "center" | "flex-start";
  contentClassName?: string;
  children: ReactNode;
};

export function SettingRow({ setting, background, align, contentClassName, children }: RowProps) {
  const { linkTo, disabled, contentLeft, contentRight, disallowNavigation, hasClickableContent } = setting;
  // `sx` is taken out so that the caller's styles can be appended after the row's own and win over
  // them.
  const { sx, ...outer } = outerProps(setting);
  const stacking = stackingWidths(setting);

  return (
    <Box {...outer} sx={[{ position: "relative", borderBottom: `1px solid ${colors.gray.light}`, background }, ...sxList(sx)]}>
      <LinkCard
        linkTo={disabled ? undefined : linkTo}
        hideRipple={hasClickableContent}
        onClickCapture={disallowNavigation ? swallowClick : undefined}
      >
        <Box
          className={contentClassName}
          sx={[
            { display: "flex", alignItems: align, gap: sizes.normal, p: sizes.normal },
            stacking ? { [stacking]: { flexDirection: "column", alignItems: "stretch" } } : null,
          ]}
        >
          <Box sx={{ minWidth: 0 }}>{children}</Box>
          {(contentLeft || contentRight) && (
            <Box onClick={keepFromLink} sx={{ display: "flex", flexGrow: 1, alignItems: align, justifyContent: "space-between" }}>
              <div>{contentLeft}</div>
              <div>{contentRight}</div>
            </Box>
          )}
        </Box>
      </LinkCard>
      {disallowNavigation && <Box sx={{ position: "absolute", inset: 0, zIndex: 1 }} />}
    </Box>
  );
}

/**
 * A disabled card passes the word "disabled" as its target, where a row passes undefined. The
 * active state needs both a target and an enabled setting.
 */
export function SettingCardLink({ setting: { linkTo, disabled }, children }: { setting: SettingProps; children: ReactNode }) {
  return (
    <LinkCardv2 linkTo={disabled ? "disabled" : linkTo} hasActiveState={!disabled && Boolean(linkTo)} sx={{ height: "100%" }}>
      {children}
    </LinkCardv2>
  );
}
