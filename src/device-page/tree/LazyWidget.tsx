import { type ReactElement, Suspense, use, useEffect, useState } from "react";
import { FailsAlone } from "~/ui/feedback/FailsAlone";
import type { WidgetProps } from "../WidgetProps";
import { WidgetRegistryContext } from "./widgetModuleRegistry";

type Props = { moduleName: string; props: WidgetProps & { protocol?: string } };

/** Nothing until the widget's module is there. A widget that throws, or whose module can't be fetched, fails alone. */
export function LazyWidget({ moduleName, props }: Props) {
  const { title } = props.widgetData;
  const name = title && typeof title === "string" ? `"${title}"` : "This part of the page";
  return (
    <FailsAlone text={`${name} could not be shown.`}>
      <LoadedWidget moduleName={moduleName} props={props} />
    </FailsAlone>
  );
}

function LoadedWidget({ moduleName, props }: Props) {
  const registry = use(WidgetRegistryContext);
  const [module, setModule] = useState(() => registry.loaded(moduleName));
  const [failure, setFailure] = useState<unknown>();

  useEffect(() => {
    registry.load(moduleName).then(setModule, setFailure);
  }, [registry, moduleName]);

  if (failure) throw failure;
  if (!module) return null;
  return (
    <Suspense>
      <module.default {...props} />
    </Suspense>
  );
}

const moduleNamesOf = (widgets: readonly ReactElement[] = []): string[] =>
  widgets.flatMap(({ props }) => {
    const { moduleName, props: own } = props as Partial<Props>;
    return moduleName ? [moduleName, ...moduleNamesOf(own?.children as ReactElement[] | undefined)] : [];
  });

/** A missing file takes longer to be given up, which is no reason to keep back the other widgets. */
const MODULES_TIMEOUT_MS = 3000;

/** Whether a tab's widgets can be drawn together. Drawn as each one's module comes, they would push one another down. */
export function useHasModules(widgets: readonly ReactElement[]) {
  const registry = use(WidgetRegistryContext);
  const names = moduleNamesOf(widgets).join();
  const [hasModules, setHasModules] = useState(() => names.split(",").every(registry.loaded));

  useEffect(() => {
    if (hasModules) return;
    const drawAll = () => setHasModules(true);
    const timer = setTimeout(drawAll, MODULES_TIMEOUT_MS);
    Promise.allSettled(names.split(",").map(registry.load)).then(drawAll);
    return () => clearTimeout(timer);
  }, [hasModules, registry, names]);
  return hasModules;
}
