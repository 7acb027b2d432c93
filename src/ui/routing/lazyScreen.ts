import { type ComponentProps, type ComponentType, createElement, lazy, type ReactNode, useState, useSyncExternalStore } from "react";
import { fetchCode } from "~/services/missingFiles";
import { ReadFailure } from "../feedback/ReadFailure";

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

/** Stands in for a screen whose code is missing, until the user wants to try it again. */
function MissingCode({ screen, onRetry }: { screen: ReactNode; onRetry(): void }) {
  const [isTriedAgain, setIsTriedAgain] = useState(false);
  if (isTriedAgain) return screen;

  function retry() {
    onRetry();
    setIsTriedAgain(true);
  }
  return createElement(ReadFailure, { text: "This part of the page could not be loaded.", onReload: retry });
}

/**
 * `lazy` for a named export: `lazyScreen(() => import("./NotesPage"), "NotesPage")`.
 * React remembers a failed load for good; this asks again when the user wants it, and when the screen is next shown.
 */
// biome-ignore lint/suspicious/noExplicitAny: the component's own props are kept in the result
export function lazyScreen<Name extends string, Module extends Record<Name, ComponentType<any>>>(load: () => Promise<Module>, name: Name) {
  type Props = ComponentProps<Module[Name]>;

  const attempt = () =>
    lazy(async (): Promise<{ default: ComponentType<Props> }> => {
      try {
        Screen = (await fetchCode(load))[name];
      } catch {
        const failed = Screen;
        const forget = () => {
          if (Screen === failed) Screen = attempt();
        };
        // React renders once more before it mounts the answer, and must meet the same one then.
        setTimeout(forget, 1000);
        return { default: (props) => createElement(MissingCode, { screen: createElement(LazyScreen, props), onRetry: forget }) };
      }
      arrivals++;
      for (const listener of arrivalListeners) listener();
      return { default: Screen };
    });
  let Screen: ComponentType<Props> = attempt();

  // biome-ignore lint/correctness/noComponentHookFactories: called once for each screen, when its table of routes loads
  function LazyScreen(props: Props) {
    // A screen that was mounted through the lazy stand-in would lose its state if it changed to the component itself.
    const [Mounted] = useState(() => Screen);
    return createElement(Mounted, props);
  }
  return LazyScreen;
}
