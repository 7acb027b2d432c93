import { styled } from "@mui/material/styles";
import { type ReactNode, useLayoutEffect, useRef } from "react";
import { NavigationType, useLocation, useNavigationType } from "react-router";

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
  "& > main": { flex: "1 1 0", minHeight: 0 },
}));

/** The one thing that scrolls. `header` scrolls away with the page. */
export function PageScroller({ header, children }: { header?: ReactNode; children: ReactNode }) {
  const scroller = useRef<HTMLDivElement>(null);
  const { pathname } = useLocation();
  const isGoingBack = useNavigationType() === NavigationType.Pop;
  const shownPath = useRef(pathname);

  useLayoutEffect(() => {
    if (scroller.current && pathname !== shownPath.current && !isGoingBack) scroller.current.scrollTop = 0;
    shownPath.current = pathname;
  }, [pathname, isGoingBack]);

  return (
    <Scroller ref={scroller} id="page-scroller">
      {header}
      <main>{children}</main>
    </Scroller>
  );
}
