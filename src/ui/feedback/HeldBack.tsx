import Box from "@mui/material/Box";
import type { ReactNode } from "react";
import { PageLoadingIndicator } from "./PageLoadingIndicator";
import { useHoldsBack } from "./useHoldsBack";

type Props = { isWaiting: boolean; children: ReactNode };

/**
 * Its children read and lay themselves out at once, but show only when what decides their places is known:
 * a notice above them, or the height of the first of them.
 */
export function HeldBack({ isWaiting, children }: Props) {
  const isHidden = useHoldsBack(isWaiting);
  return (
    <>
      {isHidden && (
        <Box sx={{ height: 0 }}>
          <PageLoadingIndicator />
        </Box>
      )}
      <Box sx={{ display: "contents", visibility: isHidden ? "hidden" : undefined }}>{children}</Box>
    </>
  );
}
