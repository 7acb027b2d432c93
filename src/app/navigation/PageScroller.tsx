import { styled } from "@mui/material/styles";
import { type ReactNode, useEffect, useLayoutEffect, useRef } from "react";
import { useLocation } from "react-router";

const Scroller = styled("div")(({ theme }) => ({
  position: "relative",
  display: "flex",
  flexDirection: "column",
  flex: "1 1 0",
  minWidth: 0,
  minHeight: 0,
  overflowY: "auto",
  backgroundColor: theme.palette.background.default,
  // As tall as the window leaves it, so that a page can ask for 100%; a longer page runs past it and is scrolled.
  "& > main": { flex: "1 1 0", minHeight: 0, outline: "none" },
}));

/** The one thing that scrolls. `header` scrolls away with the page. */
export function PageScroller({ header, children }: { header?: ReactNode; children: ReactNode }) {
  const scroller = useRef<HTMLDivElement>(null);
  const main = useRef<HTMLElement>(null);
  const { pathname } = useLocation();

  // On the way back too: the offset is that of the page just left, and would hide the banners at the top of this one.
  useLayoutEffect(() => {
    if (pathname && scroller.current) scroller.current.scrollTop = 0;
  }, [pathname]);

  // The link that led here has mostly gone with its page, and the keyboard would have to pass the whole navigation again.
  useEffect(() => {
    const focused = document.activeElement;
    // While the next page's code loads, the last one is only hidden.
    const isLost = focused === document.body || focused?.getClientRects().length === 0;
    if (pathname && isLost) main.current?.focus({ preventScroll: true });
  }, [pathname]);

  return (
    <Scroller ref={scroller} id="page-scroller">
      {header}
      <main ref={main} tabIndex={-1}>
        {children}
      </main>
    </Scroller>
  );
}
