/*
 * Draws a banner with an optional action, in one of two layouts chosen by the window's width. The
 * wide one keeps a phase: a click makes it busy, a resolved promise moves it to an end phase, and
 * a timer then makes it idle again and hides it if the result was truthy. The narrow one leaves
 * the drawing to `AlertBanner`, has no phase, and follows its link only after the action has
 * succeeded.
 */
import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import CircularProgress from "@mui/material/CircularProgress";
import Typography from "@mui/material/Typography";
import { type ReactNode, useEffect, useRef, useState } from "react";
import { Link, useNavigate } from "react-router";
import { AlertBanner } from "../feedback/AlertBanner";
import { FontIcon } from "../icons/FontIcon";
import { classNames, tint } from "../theme/namedTokens";
import { colors, sizes } from "../theme/ThemeTokens";
import { useIsBelow } from "../theme/useIsBelow";

const AUTO_CLOSE_MS = 3000;
const ACTION_END_MS = 1000;

/**
 * A variant without a glyph gets the spinner at all times, busy or not.
 */
const looks = {
  info: { glyph: "more-info", accent: colors.accent.info, buttonColor: "info" },
  progress: { glyph: undefined, accent: colors.accent.info, buttonColor: "info" },
  success: { glyph: "check-round", accent: colors.accent.success, buttonColor: "success" },
  warning: { glyph: "popup-alert", accent: colors.accent.warning, buttonColor: "warning" },
  danger: { glyph: "popup-alert", accent: colors.accent.danger, buttonColor: "error" },
} as const;

export type DeviceAlertProps = {
  variant?: keyof typeof looks;
  titleContent?: ReactNode;
  content?: ReactNode;
  actionText?: string;
  actionId?: string;
  /** The banner is busy from the click until a second after the answered promise resolves; a truthy value then closes it. */
  onClick?: () => unknown;
  /**
   * The wide layout makes the button itself a link, followed at the click. The narrow one
   * navigates after a promise from `onClick` resolves, or at once if there is none.
   */
  linkTo?: string;
  /** A spinner stands in for the icon while the banner is busy. */
  hasSpinner?: boolean;
  loadingText?: string;
  disabled?: boolean;
  hasAutoClose?: boolean;
  className?: string;
  "data-testid"?: string;
};

export function DeviceAlert(props: DeviceAlertProps) {
  // The layouts are separate components, so crossing the breakpoint mounts the other one and drops
  // the phase and the closed state.
  const isPhone = useIsBelow("sm");
  return isPhone ? <NarrowAlert {...props} /> : <WideAlert {...props} />;
}

/**
 * Closing only removes the `activeAlert` class: the banner is hidden but stays mounted.
 */
const bannerStyle = {
  display: "flex",
  alignItems: "center",
  gap: sizes.normal,
  mb: 2,
  padding: sizes.normal,
  "&:not(.activeAlert)": { display: "none" },
};

function WideAlert({ variant = "info", titleContent, content, actionText, loadingText, linkTo, disabled, ...props }: DeviceAlertProps) {
  // From "idle" to "busy" at the click, then to "succeeded" for a truthy result or "ended" for a
  // falsy one, and back to "idle".
  const [phase, setPhase] = useState<"idle" | "busy" | "succeeded" | "ended">("idle");
  // Nothing here sets this back to false, so a closed banner returns only when it is mounted anew.
  const [isClosed, setIsClosed] = useState(false);
  const isBusy = phase !== "idle";

  useEffect(() => {
    if (!props.hasAutoClose) return;
    // Counts from mounting, or from when `hasAutoClose` turns on; new content does not restart it.
    const timer = setTimeout(() => setIsClosed(true), AUTO_CLOSE_MS);
    return () => clearTimeout(timer);
  }, [props.hasAutoClose]);

  useEffect(() => {
    if (phase !== "succeeded" && phase !== "ended") return;
    // Both ends return to "idle". After a result of false the banner stays open, and its button
    // can be clicked again 1000 ms later.
    const timer = setTimeout(() => {
      setPhase("idle");
      if (phase === "succeeded") setIsClosed(true);
    }, ACTION_END_MS);
    return () => clearTimeout(timer);
  }, [phase]);

  function runAction() {
    setPhase("busy");
    // A rejection, or an outcome that is no promise, even a plain `true`, leaves the phase at
    // "busy".
    const outcome = props.onClick?.();
    // A link has led away by then; following it once more would pull the user back from wherever they went next.
    if (outcome instanceof Promise) outcome.then((result) => linkTo || setPhase(result ? "succeeded" : "ended"), leaveToCaller);
  }

  const { glyph, accent, buttonColor } = looks[variant];
  // The label of the greyed button. `disabled` wins over busy and keeps the action's own text; a
  // busy banner without `loadingText` shows no button at all.
  const inactiveText = disabled ? actionText : isBusy && loadingText;
  return (
    <Box
      role={variant === "info" || variant === "progress" ? "note" : "alert"}
      data-testid={props["data-testid"]}
      className={classNames("alert", `alert--${variant}`, !isClosed && "activeAlert", props.className)}
      sx={[bannerStyle, { borderLeft: `${sizes.xsmall} solid ${accent}`, bgcolor: tint(accent, 10) }]}
    >
      {glyph && !(props.hasSpinner && isBusy) ? <FontIcon variant={glyph} size="xx-large" sx={{ color: accent }} /> : <Spinner />}
      <Box sx={{ flex: 1, minWidth: 0, overflowWrap: "anywhere" }}>
        {titleContent && (
          <Typography component="div" sx={{ fontWeight: "medium" }}>
            {titleContent}
          </Typography>
        )}
        {content && (
          <Typography component="div" variant="body2">
            {content}
          </Typography>
        )}
      </Box>
      {actionText && !isBusy && !disabled && (
        <Button
          id={props.actionId}
          color={actionText === "Cancel" ? "error" : buttonColor}
          // A link alone has nothing to wait for, and the page stays when it is opened in another tab.
          onClick={linkTo && !props.onClick ? undefined : runAction}
          {...(linkTo && { component: Link, to: linkTo })}
        >
          {actionText}
        </Button>
      )}
      {inactiveText && (
        <Button disabled id={props.actionId}>
          {inactiveText}
        </Button>
      )}
    </Box>
  );
}

function NarrowAlert({ variant = "info", titleContent, content, actionText, actionId, disabled, linkTo, ...props }: DeviceAlertProps) {
  const navigate = useNavigate();
  const banner = useRef<HTMLDivElement>(null);

  function runAction() {
    const outcome = props.onClick?.();
    // The ref is null once the banner has unmounted, so a slow action cannot pull the user away
    // from a page opened since.
    const follow = () => linkTo && banner.current && navigate(linkTo);
    // A rejected promise does not follow the link.
    if (outcome instanceof Promise) outcome.then(follow, leaveToCaller);
    else follow();
  }

  return (
    <Box ref={banner} className={props.className} data-testid={props["data-testid"]} sx={{ mb: 2 }}>
      <AlertBanner
        variant={variant === "progress" ? "info" : variant}
        icon={variant === "progress" ? <Spinner /> : undefined}
        title={titleContent}
        onClick={runAction}
        {...{ content, actionText, actionId, disabled }}
      />
    </Box>
  );
}

/** The action tells the user of its own failure. */
function leaveToCaller() {}

/**
 * The fixed flex size keeps long text beside it from squeezing it.
 */
function Spinner() {
  return <CircularProgress color="info" size={sizes.xxlarge} aria-label="In progress" sx={{ flexShrink: 0 }} />;
}
