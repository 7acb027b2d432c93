/*
 * Draws container tabs as a bar in which each tab has its own address, and makes a tab's content
 * by handing its descriptors to the given parser. The content waits for its widgets' modules, so
 * that they appear together. `tabAddress` is shared with the widget tree, whose redirect must
 * arrive at the same addresses.
 */
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import type { ReactElement } from "react";
import type { WidgetDescriptor } from "~/services/devices/WidgetDescriptor";
import { PageLoadingIndicator } from "~/ui/feedback/PageLoadingIndicator";
import { LegacyTab } from "~/ui/older/tabs/LegacyTab";
import { LegacyTabs } from "~/ui/older/tabs/LegacyTabs";
import { joinPaths } from "~/ui/routing/joinPaths";
import type { DeviceMatch } from "../useDeviceMatch";
import type { WidgetParser } from "../WidgetProps";
import { useHasModules } from "./LazyWidget";
import { isHiddenTab } from "./planWidgets";

/**
 * A tab without a `localPath` gets the address of the device itself.
 */
export const tabAddress = (match: DeviceMatch, tab: WidgetDescriptor) => joinPaths(match.url, tab.localPath ?? "");

type Props = { match: DeviceMatch; parser: WidgetParser; tabs: WidgetDescriptor[] };

/**
 * A hidden tab is left in the list and only its button is styled away, so its address keeps its
 * content.
 */
export function ContainerTabs({ match, parser, tabs }: Props) {
  return (
    <LegacyTabs>
      {tabs.map((tab) => (
        <LegacyTab
          key={`${tab.title}-${tab.localPath}`}
          replace
          path={tabAddress(match, tab)}
          label={tab.title}
          icon={tab.icon}
          style={isHiddenTab(tab) ? { display: "none" } : undefined}
          render={() => <TabContent widgets={parser(tab.widgets ?? [])} />}
        />
      ))}
    </LegacyTabs>
  );
}

function TabContent({ widgets }: { widgets: ReactElement[] }) {
  const hasModules = useHasModules(widgets);
  // Asked before the modules are, so an empty tab says so at once instead of showing the loading
  // indicator.
  if (widgets.length === 0) {
    return (
      <Typography color="textSecondary" sx={{ py: 6, textAlign: "center" }}>
        There is nothing to show here.
      </Typography>
    );
  }
  if (!hasModules) return <PageLoadingIndicator />;
  return (
    <Stack useFlexGap spacing={2} sx={{ flexGrow: 1, minWidth: 0, pb: 3 }}>
      {widgets}
    </Stack>
  );
}
