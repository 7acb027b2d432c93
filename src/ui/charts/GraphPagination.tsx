/*
 * Draws a Previous and a Next button at opposite ends of a row. It keeps no page or time range of
 * its own: the caller holds that state, moves it in the two click handlers and says when either
 * button is disabled.
 */
import Box from "@mui/material/Box";
import type { MouseEventHandler } from "react";
import { LegacyButton } from "../older/LegacyButton";

type Props = {
  onClickPrev?: MouseEventHandler;
  onClickNext?: MouseEventHandler;
  isPrevDisabled?: boolean;
  isNextDisabled?: boolean;
  prevId?: string;
  nextId?: string;
};

/** Pages a chart through time. */
export function GraphPagination({ onClickPrev, onClickNext, isPrevDisabled = false, isNextDisabled = false, prevId, nextId }: Props) {
  return (
    <Box sx={{ display: "flex", justifyContent: "space-between", gap: 2, mt: 2 }}>
      <LegacyButton id={prevId} disabled={isPrevDisabled} onClick={onClickPrev}>
        Previous
      </LegacyButton>
      <LegacyButton id={nextId} disabled={isNextDisabled} onClick={onClickNext}>
        Next
      </LegacyButton>
    </Box>
  );
}
