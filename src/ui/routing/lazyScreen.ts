import { type ComponentProps, type ComponentType, createElement, lazy } from "react";

/**
 * `lazy` for a named export: `lazyScreen(() => import("./NotesPage"), "NotesPage")`.
 * React remembers a failed load for good; this asks again when the screen is next shown.
 */
// biome-ignore lint/suspicious/noExplicitAny: the component's own props are kept in the result
export function lazyScreen<Name extends string, Module extends Record<Name, ComponentType<any>>>(load: () => Promise<Module>, name: Name) {
  const attempt = () =>
    lazy(async () => {
      try {
        return { default: (await load())[name] };
      } catch (failure) {
        // React renders once more before it gives up, and must meet the failure then.
        setTimeout(() => {
          Screen = attempt();
        }, 1000);
        throw failure;
      }
    });
  let Screen = attempt();
  return (props: ComponentProps<Module[Name]>) => createElement(Screen, props);
}
