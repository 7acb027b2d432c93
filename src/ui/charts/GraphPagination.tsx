import Box from "@mui/material/Box";
import type { MouseEventHandler } from "react";
import { LegacyButton } from "../legacy/LegacyButton";

type Props = { onClickPrev?: MouseEventHandler; onClickNext?: MouseEventHandler; isPrevDisabled?: boolean; isNextDisabled?: boolean };

/** Pages a chart through time. */
export function GraphPagination({ onClickPrev, onClickNext, isPrevDisabled = false, isNextDisabled = false }: Props) {
  return (
    <Box sx={{ display: "flex", justifyContent: "space-between", gap: 2, mt: 2 }}>
      <LegacyButton disabled={isPrevDisabled} onClick={onClickPrev}>
        Previous
      </LegacyButton>
      <LegacyButton disabled={isNextDisabled} onClick={onClickNext}>
        Next
      </LegacyButton>
    </Box>
  );
}
