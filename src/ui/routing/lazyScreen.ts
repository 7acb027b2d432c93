import { type ComponentProps, type ComponentType, createElement, lazy, useState, useSyncExternalStore } from "react";

const arrivalListeners = new Set<() => void>();
let arrivals = 0;

function listenToArrivals(listener: () => void) {
  arrivalListeners.add(listener);
  return () => void arrivalListeners.delete(listener);
}

/** Renders its user anew whenever the code of a lazy screen has arrived. */
export function useScreenArrivals() {
  useSyncExternalStore(listenToArrivals, () => arrivals);
}

/**
 * `lazy` for a named export: `lazyScreen(() => import("./NotesPage"), "NotesPage")`.
 * React remembers a failed load for good; this asks again when the screen is next shown.
 */
// biome-ignore lint/suspicious/noExplicitAny: the component's own props are kept in the result
export function lazyScreen<Name extends string, Module extends Record<Name, ComponentType<any>>>(load: () => Promise<Module>, name: Name) {
  type Props = ComponentProps<Module[Name]>;

  const attempt = () =>
    lazy(async () => {
      try {
        Screen = (await load())[name];
      } catch (failure) {
        // React renders once more before it gives up, and must meet the failure then.
        setTimeout(() => {
          Screen = attempt();
        }, 1000);
        throw failure;
      }
      arrivals++;
      for (const listener of arrivalListeners) listener();
      return { default: Screen };
    });
  let Screen: ComponentType<Props> = attempt();

  // biome-ignore lint/correctness/noComponentHookFactories: called once for each screen, when its table of routes loads
  return function LazyScreen(props: Props) {
    // A screen that was mounted through the lazy stand-in would lose its state if it changed to the component itself.
    const [Mounted] = useState(() => Screen);
    return createElement(Mounted, props);
  };
}
