import { type ComponentProps, type ReactNode, useRef } from "react";
import { useLoadOnScroll } from "./useLoadOnScroll";

const LOOK_AHEAD_PX = 20;

type Props = Omit<ComponentProps<"div">, "children"> & { onScrollTo?: () => unknown; whileLoading?: ReactNode };

/** Stands at the end of a list and asks for more when it is scrolled into the window. */
export function ScrollLoader({ onScrollTo, whileLoading, ...props }: Props) {
  const marker = useRef<HTMLDivElement>(null);
  const isLoading = useLoadOnScroll(
    () => !!marker.current && marker.current.getBoundingClientRect().top <= window.innerHeight + LOOK_AHEAD_PX,
    onScrollTo,
  );
  return <div {...props}>{isLoading ? whileLoading : <div ref={marker} />}</div>;
}
