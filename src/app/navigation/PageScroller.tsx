import { styled } from "@mui/material/styles";
import { type ReactNode, type UIEvent, useEffect, useEffectEvent, useLayoutEffect, useRef } from "react";
import { useLocation, useNavigationType } from "react-router";
import { formFootPadding } from "~/ui/theme/ThemeTokens";

const Scroller = styled("div")(({ theme }) => ({
  position: "relative",
  display: "flex",
  flexDirection: "column",
  flex: "1 1 0",
  minWidth: 0,
  minHeight: 0,
  overflowY: "auto",
  ...formFootPadding,
  backgroundColor: theme.palette.background.default,
  // As tall as the window leaves it, so that a page can ask for 100%; a longer page runs past it and is scrolled.
  "& > main": { flex: "1 1 0", minHeight: 0, outline: "none" },
}));

/** How long a page that is returned to may take to be as long as it was. */
const REGROWTH_MS = 3000;

/** Scrolls to `top` as soon as the page is long enough, unless the user is quicker. Answers the way to give up. */
function scrollOnceLongEnough(scroller: HTMLElement, top: number) {
  const attempt = new AbortController();
  const deadline = performance.now() + REGROWTH_MS;

  function scroll() {
    if (attempt.signal.aborted) return;
    scroller.scrollTop = top;
    if (scroller.scrollTop < top - 1 && performance.now() < deadline) requestAnimationFrame(scroll);
    else attempt.abort();
  }
  const giveUp = () => attempt.abort();
  for (const sign of ["wheel", "pointerdown", "keydown"])
    scroller.addEventListener(sign, giveUp, { signal: attempt.signal, passive: true });
  scroll();
  return giveUp;
}

/** The one thing that scrolls. `header` scrolls away with the page. */
export function PageScroller({ header, children }: { header?: ReactNode; children: ReactNode }) {
  const scroller = useRef<HTMLDivElement>(null);
  const main = useRef<HTMLElement>(null);
  const { pathname, key } = useLocation();
  const isReturn = useNavigationType() === "POP";
  // By history entry. An address that was typed has no key of its own.
  const entry = `${key} ${pathname}`;
  const leftAt = useRef(new Map<string, number>());

  // A new page starts at its top, and Back finds a long list where it was left.
  const arrive = useEffectEvent(() => {
    if (scroller.current) return scrollOnceLongEnough(scroller.current, (isReturn && leftAt.current.get(entry)) || 0);
  });
  useLayoutEffect(() => (pathname ? arrive() : undefined), [pathname]);

  // The link that led here has mostly gone with its page, and the keyboard would have to pass the whole navigation again.
  useEffect(() => {
    const focused = document.activeElement;
    // While the next page's code loads, the last one is only hidden.
    const isLost = focused === document.body || focused?.getClientRects().length === 0;
    if (pathname && isLost) main.current?.focus({ preventScroll: true });
  }, [pathname]);

  const keepPosition = ({ currentTarget }: UIEvent) => void leftAt.current.set(entry, currentTarget.scrollTop);

  return (
    <Scroller
      ref={scroller}
      id="page-scroller"
      onScroll={(event) => event.target === event.currentTarget && keepPosition(event)}
      // The event of a scroll comes a frame later, when a quick click may have led to the next page.
      onClickCapture={keepPosition}
    >
      {header}
      <main ref={main} tabIndex={-1}>
        {children}
      </main>
    </Scroller>
  );
}
