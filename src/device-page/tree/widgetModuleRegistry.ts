import { type ComponentType, createContext } from "react";
import { fetchCode } from "~/services/missingFiles";
import type { WidgetProps } from "../WidgetProps";

type WidgetModule = { default: ComponentType<WidgetProps> };

export const widgetFiles = import.meta.glob<WidgetModule>(["/src/**/WIDGET_*.tsx", "/src/**/3PP_*.tsx", "!**/*.test.tsx"]);

export const moduleNameOf = (path: string) => path.replace(/^.*\/|\.tsx$/g, "");

/** Finds modules by their file's name, such as "WIDGET_DEVICE_NOTES". It keeps what has loaded, and forgets failures. */
export function createWidgetRegistry(files: Record<string, () => Promise<WidgetModule>>) {
  const loaders = new Map(Object.entries(files).map(([path, load]) => [moduleNameOf(path), load]));
  const widgetModuleCache = new Map<string, WidgetModule>();
  return {
    has: (name: string) => loaders.has(name),
    loaded: (name: string) => widgetModuleCache.get(name),
    /** Nothing for a name that no file has. */
    async load(name: string) {
      const loader = loaders.get(name);
      const module = loader && (await fetchCode(loader));
      if (module) widgetModuleCache.set(name, module);
      return module;
    },
  };
}

export const widgetRegistry = createWidgetRegistry(widgetFiles);

export const WidgetRegistryContext = createContext(widgetRegistry);
