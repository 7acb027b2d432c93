/*
 * Builds the parser that turns widget descriptors into React elements. A call plans its list,
 * makes an element of each planned item and goes down into a node's own `widgets` in the same way.
 * Widgets and tabs are also handed a parser of their own, bound to the rules that hold below them,
 * and protocol mode passes down with it.
 */
import { useEffect } from "react";
import type { WidgetDescriptor } from "~/services/devices/WidgetDescriptor";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import type { WidgetParser, WidgetProps } from "../WidgetProps";
import { ContainerTabs } from "./ContainerTabs";
import { LazyWidget } from "./LazyWidget";
import { type ParseRules, planWidgets } from "./planWidgets";

type PageProps = Pick<WidgetProps, "deviceDetails" | "deviceId" | "match" | "history" | "location">;

type Setting = { rules: ParseRules; hasPersistedData: boolean; hasModule: (name: string) => boolean };

function Complaint({ text }: { text: string }) {
  const { enqueueErrorSnackbar } = useSnackbar();
  // Reports after mounting and again only if the text or the function changes; a stable key
  // therefore keeps a new record from repeating it. `void` is there because an effect may return
  // nothing but a cleanup function.
  useEffect(() => void enqueueErrorSnackbar(text), [enqueueErrorSnackbar, text]);
  return null;
}

// The first parser hands less down: a widget's children get no parent firmware, and its own calls no modes either.
const rulesForChildren = (rules: ParseRules) => (rules.isFirstParser ? { ...rules, parentFirmware: undefined } : rules);
const rulesForOwnCalls = (rules: ParseRules) =>
  rules.isFirstParser ? { ...rules, parentFirmware: undefined, isReduced: false, isDisplayUnauthorized: false } : rules;

/** Turns nodes into elements whose keys outlast every new record, so that a poll remounts nothing. */
export function createWidgetParser(page: PageProps, { rules: pageRules, hasPersistedData, hasModule }: Setting): WidgetParser {
  // Once in protocol mode, always in it: nothing below protocol data may name a widget.
  function parserFor(rules: ParseRules, isBelowProtocolData = false): WidgetParser {
    return (nodes, isProtocolMode = false) => {
      const elements = draw(nodes, rules, isProtocolMode || isBelowProtocolData);
      // Looks at what this call asked for, not at the mode it inherits, so lists nested in
      // protocol data don't each get the properties appended.
      if (!isProtocolMode || !hasPersistedData) return elements;
      return [...elements, drawProperties(nodes.at(0)?.protocol, rules)];
    };
  }

  function draw(nodes: WidgetDescriptor[], rules: ParseRules, isProtocolMode: boolean) {
    const parser = parserFor(rulesForOwnCalls(rules), isProtocolMode);
    // Filtered after planning, so keys and `isLastWidget` still count widgets without a module:
    // one followed by such a widget is not marked as last.
    const plan = planWidgets(nodes, rules, isProtocolMode).filter((planned) => planned.kind !== "widget" || hasModule(planned.moduleName));
    return plan.map((planned) => {
      if (planned.kind === "complaint") return <Complaint key={planned.key} text={planned.text} />;
      // Tabs get the rules unnarrowed, so a tab's content is planned as strictly as the top level.
      if (planned.kind === "tabs")
        return <ContainerTabs key={planned.key} match={page.match} parser={parserFor(rules)} tabs={planned.tabs} />;
      const { key, node, moduleName, isLastWidget } = planned;
      const hasChildren = Array.isArray(node.widgets) && node.widgets.length > 0;
      // Drawn along with the parent rather than when it renders, which lets `useHasModules` find
      // the nested module names in its props.
      const children = hasChildren ? draw(node.widgets ?? [], rulesForChildren(rules), isProtocolMode) : undefined;
      return <LazyWidget key={key} moduleName={moduleName} props={{ ...page, widgetData: node, parser, isLastWidget, children }} />;
    });
  }

  function drawProperties(protocol: string | undefined, rules: ParseRules) {
    // The module has a plain widget name, so protocol mode must be forced on the parser for
    // whatever this widget draws. The protocol is that of the call's first node, or undefined for
    // an empty list.
    const props = { ...page, protocol, widgetData: { protocol }, parser: parserFor(rules, true), isLastWidget: true };
    return <LazyWidget key="properties" moduleName="WIDGET_PROTOCOL_PROPERTIES" props={props} />;
  }

  return parserFor(pageRules);
}
