/*
 * Turns a device's record into its page. The record and two feature flags give a list of nodes,
 * which a parser makes into elements and a second planning searches for tabs. Those tabs feed the
 * breadcrumbs and decide whether the address must be redirected. Parse rules have to be loaded
 * before anything is drawn.
 */
import { use, useEffect, useMemo } from "react";
import { Navigate, useLocation, useNavigate } from "react-router";
import { lacksActivationUsers, postCameraActivationUsers } from "~/cameras/r70Firmware";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { useBreadcrumbTabs } from "~/ui/breadcrumbs/BreadcrumbContext";
import { PageLoadingIndicator } from "~/ui/feedback/PageLoadingIndicator";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { isAtOrBelow } from "~/ui/older/tabs/tabPaths";
import type { DeviceContextRecord } from "../DeviceContext";
import { useDeviceMatch } from "../useDeviceMatch";
import type { WidgetHistory } from "../WidgetProps";
import { buildDeviceTabs, persistedProtocolData } from "./buildDeviceTabs";
import { tabAddress } from "./ContainerTabs";
import { createWidgetParser } from "./createWidgetParser";
import { isHiddenTab, planWidgets } from "./planWidgets";
import { useParseRules } from "./useParseRules";
import { WidgetRegistryContext } from "./widgetModuleRegistry";

function useWidgetHistory(): WidgetHistory {
  const navigate = useNavigate();
  // The object is a dependency of the memo that builds the elements; a new one with each render
  // would build the whole tree again.
  return useMemo(
    () => ({
      push: (to, state) => navigate(to, { state }),
      replace: (to, state) => navigate(to, { state, replace: true }),
      goBack: () => navigate(-1),
    }),
    [navigate],
  );
}

/** A device's tabs and widgets, drawn from its current record. */
export function WidgetTree({ device }: { device: DeviceContextRecord }) {
  const match = useDeviceMatch();
  const location = useLocation();
  const history = useWidgetHistory();
  const { has: hasModule } = use(WidgetRegistryContext);
  const { deviceId, locationId } = match.params;
  const [snmpQuery] = useSplitTreatment(FeatureFlag.snmpQuery);
  const [deviceRelationships] = useSplitTreatment(FeatureFlag.deviceRelationships);
  const { rules, isLoading, displayRead } = useParseRules(deviceId, device);

  // biome-ignore lint/correctness/useExhaustiveDependencies: asked again with each new tab list, not with every change of the record
  useEffect(() => {
    // Nothing on the page waits for this request, and its failure is dropped without a message.
    if (lacksActivationUsers(device)) postCameraActivationUsers(deviceId, locationId).catch(() => {});
  }, [rules, snmpQuery, deviceRelationships, device.widgets, device.class, device.protocols]);

  // Both results come from the same nodes and rules, so a tab that the rules drop can't become the
  // target of the redirect. Only top-level tabs are collected, not those nested in a widget.
  const { elements, tabs } = useMemo(() => {
    const nodes = buildDeviceTabs(device, { snmpQuery, deviceRelationships });
    const hasPersistedData = persistedProtocolData(device, snmpQuery).length > 0;
    const parser = createWidgetParser(
      { deviceDetails: device, deviceId, match, history, location },
      { rules, hasPersistedData, hasModule },
    );
    return { elements: parser(nodes), tabs: planWidgets(nodes, rules).flatMap((planned) => (planned.kind === "tabs" ? planned.tabs : [])) };
  }, [device, deviceId, match, history, location, rules, hasModule, snmpQuery, deviceRelationships]);

  // A `localPath` of "/a/b" gives the segments "a" and "b", and a missing one gives none. As a
  // hook, this has to stay above the early return.
  useBreadcrumbTabs(tabs.flatMap(({ localPath = "" }) => localPath.split("/").filter(Boolean)));

  // This also holds back the redirect, which could pick the wrong tab while the rules are still
  // unknown.
  if (isLoading) return <PageLoadingIndicator />;

  // Lists link to "details", which a device with protocols does not have.
  const firstTab = tabs.find((tab) => !isHiddenTab(tab));
  // Hidden tabs count here, though `firstTab` skips them: a link to one stays where it leads. The
  // redirect keeps the query and state, and replaces the history entry so that going back doesn't
  // land on the unmatched address again.
  const isOnTab = tabs.some((tab) => isAtOrBelow(location.pathname, tabAddress(match, tab)));
  return (
    <>
      <WaitOrFailure read={displayRead} wait={null} text="The display's state could not be read." />
      {elements}
      {firstTab && !isOnTab && (
        <Navigate replace to={{ pathname: tabAddress(match, firstTab), search: location.search }} state={location.state} />
      )}
    </>
  );
}
