import { Suspense, use, useEffect, useState } from "react";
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
