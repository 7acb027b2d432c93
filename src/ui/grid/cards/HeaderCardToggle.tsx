import Divider from "@mui/material/Divider";
import type { CardToggle } from "./useCardToggle";

/** Ends a list's row of buttons. Cards are not offered on a wide screen, only the way back from them. */
export function HeaderCardToggle({ cardToggle: { isMobile, isCardView, cardToggleButton } }: { cardToggle: CardToggle }) {
  if (!isMobile && !isCardView) return null;
  return (
    <>
      <Divider flexItem orientation="vertical" />
      {cardToggleButton}
    </>
  );
}
