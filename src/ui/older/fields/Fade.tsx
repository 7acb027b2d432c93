/*
 * Fades its children by setting their inline opacity according to the state of a `Transition`. The
 * one `timeout` drives both the state changes and the CSS, so `unmountOnExit` does not cut the
 * fade short.
 */
import { Children, type CSSProperties, cloneElement, isValidElement, type ReactNode, useRef } from "react";
import Transition, { type TransitionProps } from "react-transition-group/Transition";

type Props = Pick<TransitionProps<HTMLElement>, "in" | "appear" | "mountOnEnter" | "unmountOnExit" | "onEntered" | "onExited"> & {
  timeout?: number;
  children?: ReactNode;
};

/** Each child must take a `style`. */
export function Fade({ timeout = 300, children, ...transition }: Props) {
  // The transition insists on a reference, though timing alone drives it here.
  const nodeRef = useRef<HTMLElement>(null);
  return (
    <Transition nodeRef={nodeRef} timeout={timeout} {...transition}>
      {(state) =>
        Children.map(children, (child) => {
          // Text and other non-elements cannot carry a style and pass through unfaded.
          if (!isValidElement<{ style?: CSSProperties }>(child)) return child;
          // The child's own style comes first, so its `opacity` and `transition` give way.
          const style = {
            ...child.props.style,
            transition: `opacity ${timeout}ms ease-in-out, z-index ${timeout}ms ease-in-out`,
            opacity: state === "entering" || state === "entered" ? 1 : 0,
          };
          return cloneElement(child, { style });
        })
      }
    </Transition>
  );
}
