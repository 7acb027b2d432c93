/*
 * Turns a trend into an arrow whose colour tells whether the movement is welcome, which for some
 * figures means a fall.
 */
import TrendingDown from "@mui/icons-material/TrendingDown";
import TrendingFlat from "@mui/icons-material/TrendingFlat";
import TrendingUp from "@mui/icons-material/TrendingUp";
import { TRENDING_FLAT, TRENDING_UP, type Trend } from "./report";

type Props = { trend?: Trend; isRiseGood?: boolean /** Ends the element id of a rising or falling icon. */; index?: number };

export function TrendIcon({ trend, isRiseGood = true, index }: Props) {
  if (trend === undefined) return null;
  // Has to come before the rising test, which would take 0 for a fall.
  if (trend === TRENDING_FLAT) return <TrendingFlat color="warning" titleAccess="Flat" />;
  const isRising = trend === TRENDING_UP;
  const Icon = isRising ? TrendingUp : TrendingDown;
  // The colour is green when both flags agree: a rise that is good, or a fall where rises are bad.
  // More opened tickets (`isRiseGood` false) therefore show a red upward arrow.
  return (
    <Icon
      id={index === undefined ? undefined : `trending-${isRising ? "up" : "down"}-${index}`}
      color={isRising === isRiseGood ? "success" : "error"}
      titleAccess={isRising ? "Rising" : "Falling"}
    />
  );
}
