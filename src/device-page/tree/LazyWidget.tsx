import { Suspense, use, useEffect, useState } from "react";
import type { WidgetProps } from "../WidgetProps";
import { WidgetRegistryContext } from "./widgetModuleRegistry";

type Props = {
  moduleName: string;
  props: WidgetProps & { protocol?: string };
  /** A failed load goes to the error boundary. */
  isEssential?: boolean;
};

/** Nothing until the widget's module is there. One that failed to load is asked for again when it is next shown. */
export function LazyWidget({ moduleName, props, isEssential }: Props) {
  const registry = use(WidgetRegistryContext);
  const [module, setModule] = useState(() => registry.loaded(moduleName));
  const [failure, setFailure] = useState<unknown>();

  useEffect(() => {
    registry.load(moduleName).then(setModule, (reason) => {
      console.error(reason);
      setFailure(reason);
    });
  }, [registry, moduleName]);

  if (failure && isEssential) throw failure;
  if (!module) return null;
  return (
    <Suspense>
      <module.default {...props} />
    </Suspense>
  );
}
