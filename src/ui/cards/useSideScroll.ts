import { type MouseEvent, useCallback, useEffect, useRef, useState } from "react";

/**
 * Follows a row that scrolls sideways inside a box, and says which arrows have somewhere to go.
 * Up to `startSlackPx` the row still counts as standing at its start.
 */
export function useSideScroll(startSlackPx: number) {
  const boxRef = useRef<HTMLDivElement>(null);
  const rowRef = useRef<HTMLDivElement>(null);
  const position = useRef(0);
  const [canScrollLeft, setCanScrollLeft] = useState(false);
  const [canScrollRight, setCanScrollRight] = useState(false);

  const record = useCallback(
    (target: number) => {
      const boxWidth = boxRef.current?.offsetWidth ?? 0;
      const contentWidth = rowRef.current?.scrollWidth ?? 0;
      const limit = Math.floor(contentWidth - boxWidth);
      position.current = Math.max(0, Math.min(target, limit));
      setCanScrollLeft(limit > 0 && position.current > startSlackPx);
      setCanScrollRight(limit > 0 && Math.ceil(position.current + boxWidth) < contentWidth);
    },
    [startSlackPx],
  );

  const scrollTo = useCallback(
    (target: number) => {
      record(target);
      rowRef.current?.scrollTo({ left: position.current, behavior: "smooth" });
    },
    [record],
  );

  const rewind = useCallback(() => scrollTo(0), [scrollTo]);

  useEffect(() => {
    window.addEventListener("resize", rewind);
    return () => window.removeEventListener("resize", rewind);
  }, [rewind]);

  // After every render, since any of them may bring other items; their widths also change on their own as they load.
  useEffect(() => {
    const row = rowRef.current;
    if (!row) return;
    const measure = () => record(position.current);
    const observer = new ResizeObserver(measure);
    for (const element of [row, ...row.children]) observer.observe(element);
    measure();
    return () => observer.disconnect();
  });

  const step = (direction: -1 | 1) => (event: MouseEvent) => {
    event.preventDefault();
    event.stopPropagation();
    scrollTo(position.current + (direction * window.innerWidth) / 2);
  };

  return {
    boxRef,
    // Safari lets the arrow keys scroll only what can take the focus.
    rowProps: {
      ref: rowRef,
      tabIndex: canScrollLeft || canScrollRight ? 0 : undefined,
      onScroll: () => record(rowRef.current?.scrollLeft ?? 0),
    },
    left: { isShown: canScrollLeft, onClick: step(-1) },
    right: { isShown: canScrollRight, onClick: step(1) },
    rewind,
  };
}
