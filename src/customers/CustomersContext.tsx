import { createContext, type ReactNode, type RefObject, use, useEffect, useLayoutEffect, useRef, useState } from "react";

type CustomersArea = {
  /** How far the area's page is scrolled, in pixels. */
  scrollPosition: RefObject<number>;
  onUpdateScrollPosition(offset: number): void;
  /** The offsets at which pages were left, by their path. */
  leftOffsets: Map<string, number>;
};

export const CustomersContext = createContext<CustomersArea | undefined>(undefined);

/** The application's frame scrolls, not the area itself. */
function scrollerAround(element: Element | null): Element | undefined {
  const parent = element?.parentElement;
  if (!parent) return undefined;
  return getComputedStyle(parent).overflowY === "auto" ? parent : scrollerAround(parent);
}

export function CustomersProvider({ children }: { children: ReactNode }) {
  const container = useRef<HTMLDivElement>(null);
  const [area] = useState<CustomersArea>(() => ({
    scrollPosition: { current: 0 },
    onUpdateScrollPosition: (top) => scrollerAround(container.current)?.scrollTo({ top, behavior: "instant" }),
    leftOffsets: new Map(),
  }));

  useEffect(() => {
    const scroller = scrollerAround(container.current);
    const record = () => {
      area.scrollPosition.current = scroller?.scrollTop ?? 0;
    };
    scroller?.addEventListener("scroll", record, { passive: true });
    return () => scroller?.removeEventListener("scroll", record);
  }, [area]);

  return (
    <CustomersContext value={area}>
      <div ref={container}>{children}</div>
    </CustomersContext>
  );
}

/** Brings a page back to where it was left, as soon as it has the content to be scrolled there. */
export function useScrollMemory(path: string, hasContent: boolean) {
  const area = use(CustomersContext);
  const isRestored = useRef(false);

  useEffect(() => {
    if (!area || !hasContent) return;
    // The frame scrolls every new page to its top, and the grid takes its height, before the next frame is drawn.
    const frame = requestAnimationFrame(() => {
      const offset = area.leftOffsets.get(path);
      if (offset) area.onUpdateScrollPosition(offset);
      isRestored.current = true;
    });
    return () => cancelAnimationFrame(frame);
  }, [area, path, hasContent]);

  // Any later, the offset would be that of the next page.
  useLayoutEffect(
    () => () => {
      if (isRestored.current) area?.leftOffsets.set(path, area.scrollPosition.current);
    },
    [area, path],
  );
}
