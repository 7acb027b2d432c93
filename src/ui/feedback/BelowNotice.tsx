import Box from "@mui/material/Box";
import type { ReactNode } from "react";
import { PageLoadingIndicator } from "./PageLoadingIndicator";
import { useHoldsBack } from "./useHoldsBack";

type Props = { isNoticeAwaited: boolean; children: ReactNode };

/** Its children read and lay themselves out at once, but show only when it is known whether a notice comes above them. */
export function BelowNotice({ isNoticeAwaited, children }: Props) {
  const isHidden = useHoldsBack(isNoticeAwaited);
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
