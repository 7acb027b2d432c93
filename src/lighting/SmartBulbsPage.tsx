/*
 * Shows the smart bulbs of a location under a single tab, with the ungrouped bulbs above the
 * groups. The header and the routes sit inside the provider for the location's primary controller,
 * so the hooks of the tab run beneath it. The tab makes its reads separately, and a failure of one
 * shows its own message and reload while the rest of the tab stays usable.
 */
import Stack from "@mui/material/Stack";
import { useNavigate } from "react-router";
import { PrimaryControllerProvider } from "~/devices/list/PrimaryControllerProvider";
import { useLocationIds } from "~/locations/useLocationIds";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { LegacyTab } from "~/ui/older/tabs/LegacyTab";
import { LegacyTabs } from "~/ui/older/tabs/LegacyTabs";
import { PageTitle } from "~/ui/page/PageTitle";
import { GeneratedRoutes } from "~/ui/routing/GeneratedRoutes";
import { useRouteBase } from "~/ui/routing/useRouteBase";
import { DiscoveredBulbTable } from "./bulbs/DiscoveredBulbTable";
import { useUngroupedBulbs } from "./bulbs/useUngroupedBulbs";
import { BulbGroupsTable } from "./groups/BulbGroupsTable";
import { useBulbGroups } from "./groups/useBulbGroups";
import { useZigbeeMeshScan } from "./mesh/useZigbeeMeshScan";

/**
 * `DevicesTab` is a hoisted function declaration, so its element can be created here, ahead of the
 * definition.
 */
const tabs = [{ path: "devices", element: <DevicesTab /> }];

export function SmartBulbsPage() {
  return (
    <PrimaryControllerProvider locationId={useLocationIds().locationId}>
      <Stack sx={{ gap: 2, py: 2 }}>
        <SmartBulbsPageHeader />
        <GeneratedRoutes config={tabs} fallbackRoute="devices" />
      </Stack>
    </PrimaryControllerProvider>
  );
}

function SmartBulbsPageHeader() {
  // Back goes up by path and not through the history: a base of "/a/b/bulbs" leads to "/a/b",
  // however the user got here.
  const base = useRouteBase();
  const navigate = useNavigate();
  return (
    <>
      <PageTitle title="Smart Tirelle Bulbs" backArrow backClickHandler={() => navigate(base.slice(0, base.lastIndexOf("/")))} />
      <LegacyTabs shadowless>
        <LegacyTab path={`${base}/devices`} label="Devices" />
      </LegacyTabs>
    </>
  );
}

function DevicesTab() {
  const ungrouped = useUngroupedBulbs();
  const groups = useBulbGroups();
  // A failed mesh read only adds a message on top. The two reads below differ: their failure takes
  // the place of the table, so that an empty table is not mistaken for an answer.
  const { isMeshNetworksUnread, reloadMeshNetworks } = useZigbeeMeshScan();
  return (
    <Stack spacing={5}>
      {isMeshNetworksUnread && <ReadFailure text="The Zigbee meshes could not be read." onReload={reloadMeshNetworks} />}
      {ungrouped.isError ? (
        <ReadFailure text="The ungrouped bulbs could not be loaded." isReloading={ungrouped.isFetching} onReload={ungrouped.refetch} />
      ) : (
        <DiscoveredBulbTable bulbs={ungrouped.bulbs} isLoading={ungrouped.isLoading} />
      )}
      {groups.isErrorBulbGroups ? (
        <ReadFailure text="The groups could not be loaded." isReloading={groups.isFetchingBulbGroups} onReload={groups.refetchBulbGroups} />
      ) : (
        <BulbGroupsTable bulbGroups={groups.bulbGroups} isLoading={groups.isLoading} />
      )}
    </Stack>
  );
}
