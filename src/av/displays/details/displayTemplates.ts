import { optionList, type WidgetDescriptor } from "~/services/devices/WidgetDescriptor";

const COMMON_METHODS = ["device_properties_get", "device_network_properties_get", "device_summary_get"];

/** The first that an option of a tab's widget names. */
export function templateOf(tabs: WidgetDescriptor[] = []): string {
  const named = tabs
    .flatMap((tab) => tab.widgets ?? [])
    .flatMap(optionList)
    .map((option) => option.template);
  return named.find((template) => typeof template === "string") ?? "display";
}

/** Only a display has inputs to ask for. */
export const methodsOf = (template: string) =>
  template === "display" ? [...COMMON_METHODS, "display_external_inputs_get"] : COMMON_METHODS;
