/*
 * Draws a labelled line of a card and finds out from the finished page whether its content shows
 * anything. The parent holds the answer: the line reports a change through `onBlankChange` and
 * gets it back as `isBlank`, which hides it. Content that is an element is watched for later
 * changes, while plain text is checked once and never counts as blank.
 */
import { styled } from "@mui/material/styles";
import { type ReactNode, useEffectEvent, useLayoutEffect, useRef } from "react";

const Line = styled("div")(({ theme }) => ({
  ...theme.typography.body2,
  display: "flex",
  alignItems: "center",
  gap: theme.spacing(1),
  minHeight: 26,
  "& > .label": { flex: "none", color: theme.palette.text.secondary },
  "& > .label.v2": theme.typography.caption,
  "& > .value": { display: "flex", flex: 1, flexWrap: "wrap", alignItems: "center", minWidth: 0, overflowWrap: "anywhere" },
  // Out of sight but still laid out, so that content which comes later is noticed.
  "&.blank": { position: "absolute", visibility: "hidden" },
}));

/**
 * Text, a listed element or a direct child with some height counts as content. An empty span of
 * height 0 is nothing; an empty div 10 pixels high is something.
 */
function showsNothing(element: Element) {
  const hasContent = element.textContent?.trim() || element.querySelector("svg, img, canvas, input, button, [role]");
  return !hasContent && [...element.children].every((child) => child.getBoundingClientRect().height === 0);
}

type Props = { label?: string; v2?: boolean; isBlank: boolean; onBlankChange(isBlank: boolean): void; children: ReactNode };

/** One line of a card. Only the page can tell whether a cell's component draws anything. */
export function CardField({ label, v2, isBlank, onBlankChange, children }: Props) {
  const value = useRef<HTMLDivElement>(null);
  const isElement = typeof children === "object";
  // The comparison keeps mutations that change nothing from setting the parent's state and drawing
  // the card again.
  const report = useEffectEvent((isNowBlank: boolean) => isNowBlank !== isBlank && onBlankChange(isNowBlank));

  // A layout effect reports before the browser paints, so a blank line does not flash up first.
  useLayoutEffect(() => {
    const element = value.current;
    if (!element) return;
    // Text reports false, which also brings back a line whose blank element has been replaced by
    // text.
    const check = () => report(isElement && showsNothing(element));
    check();
    if (!isElement) return;
    const observer = new MutationObserver(check);
    // Attributes are not watched: a change of style or class alone does not start a new check.
    observer.observe(element, { childList: true, subtree: true, characterData: true });
    return () => observer.disconnect();
  }, [isElement]);

  return (
    <Line className={isBlank ? "blank" : undefined}>
      {label && <span className={v2 ? "label v2" : "label"}>{label}:</span>}
      <div ref={value} className="value">
        {children}
      </div>
    </Line>
  );
}
