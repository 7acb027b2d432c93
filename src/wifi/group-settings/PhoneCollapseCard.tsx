/*
 * Decides by screen width whether a CollapseCard can be folded.
 */
import { CollapseCard, type CollapseCardProps } from "~/ui/cards/CollapseCard";
import { useIsBelow } from "~/ui/theme/useIsBelow";

/** Folds on small screens only. */
export function PhoneCollapseCard(props: CollapseCardProps) {
  // The props come last, so a caller's own alwaysOpen wins.
  return <CollapseCard alwaysOpen={!useIsBelow("sm")} {...props} />;
}
