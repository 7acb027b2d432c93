/*
 * Draws the frame of the Wi-Fi page: the notices that apply to the site, then the tabs it is
 * given. It reads nothing itself; `status` decides on the notices and `tabs` on the rest. `tabs`
 * must not be empty, because the first one is the default.
 */
import Stack from "@mui/material/Stack";
import { PageBase } from "~/ui/page/PageBase";
import { RouteTab } from "~/ui/tabs/RouteTab";
import { RouteTabs } from "~/ui/tabs/RouteTabs";
import type { WifiAdminTabStatus } from "./useWifiAdminTabStatus";
import { NewSsidCapableWapAlert, SiteWorkAlert, WifiEnrollmentAlert, WifiSettingsAppliedAlert } from "./wifiAlerts";
import type { WifiManagementTab } from "./wifiManagementTabs";

const ROOT_PATH = "/customers/:customerId/:locationId/settings/wifi-management/*";

export function WifiManagementPage({ status, tabs }: { status: WifiAdminTabStatus; tabs: WifiManagementTab[] }) {
  const { locationId } = status;
  // Other work at the site, such as a push, does not hide this notice; a running import does, as
  // it already does what the notice asks for. The enrollment notice instead stays during an
  // import, with its button disabled.
  const hasNewAccessPoint = status.isWiFiManagementEnabled && status.hasUnimportedDevices && !status.isImportInProgress;
  return (
    <PageBase page="wifi-management" title="Wi-Fi Management" noDivider>
      <Stack spacing={2} sx={{ mb: 3, "&:empty": { display: "none" } }}>
        {!status.hasCompletedImport && !status.hasORBOnly && (
          <WifiEnrollmentAlert locationId={locationId} disabled={status.isImportInProgress} />
        )}
        {hasNewAccessPoint && <NewSsidCapableWapAlert locationId={locationId} />}
        {status.isRebuilding && <WifiSettingsAppliedAlert />}
        {status.siteWork && <SiteWorkAlert work={status.siteWork} />}
      </Stack>
      <RouteTabs v2 replace rootPath={ROOT_PATH} defaultTab={tabs[0].path}>
        {tabs.map(({ id, label, path, disabled, subPaths }) => (
          <RouteTab key={id} v2 id={id} label={label} to={path} disabled={disabled} routes={subPaths} />
        ))}
      </RouteTabs>
    </PageBase>
  );
}
