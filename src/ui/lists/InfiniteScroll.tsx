import { type ReactNode, useRef } from "react";
import { LegacyProgress } from "../older/LegacyProgress";
import { useLoadOnScroll } from "./useLoadOnScroll";

// On a zoomed screen the last scroll position is a fraction short of the end.
const END_TOLERANCE_PX = 1;

type Props = { children?: ReactNode; onScrollEnd: () => unknown; hideProgress?: boolean };

/** Asks for more rows when it, or the element directly around it, is scrolled to the end. */
export function InfiniteScroll({ children, onScrollEnd, hideProgress = false }: Props) {
  const block = useRef<HTMLDivElement>(null);

  const isLoading = useLoadOnScroll((scrolled) => {
    const area = [block.current, block.current?.parentElement].find((element) => element === scrolled);
    return !!area && area.scrollHeight - area.clientHeight <= area.scrollTop + END_TOLERANCE_PX;
  }, onScrollEnd);

  return (
    <div ref={block}>
      {children}
      {isLoading && !hideProgress && <LegacyProgress variant="horizontal" />}
    </div>
  );
}
