import Box from "@mui/material/Box";
import type { ReactNode } from "react";
import { Explanation } from "~/ui/text/Explanation";

/** Says why the button in it is greyed. Without a `reason` it is an ordinary button. */
export function UpdateHindrance({ reason, children }: { reason: string | undefined; children: ReactNode }) {
  return (
    <Explanation describeChild title={reason}>
      {/* A greyed button hears no tap. So it lands here, where it asks for the reason, and must not open the row or card. */}
      <Box component="span" onClick={(click) => click.stopPropagation()} sx={{ "&&& > button:disabled": { pointerEvents: "none" } }}>
        {children}
      </Box>
    </Explanation>
  );
}
