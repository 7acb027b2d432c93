/*
 * Defines one list component per device category, each a CategoryDeviceListFrame with its own
 * category, table id and bulk actions. Feature flags add single actions to some of them.
 * Networking also reads the Wi-Fi clients to show their number as an extra tile. The table ids
 * enter the storage keys of the grid filters, so changing one detaches the filter users had
 * stored.
 */
import { useDefaultBulkDeviceActions } from "~/devices/list/bulk-actions/useBulkActions";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { locationAddress } from "~/services/session/addresses";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { useNetworkClientLists } from "~/wifi/clients/useNetworkClientLists";
import { useLocationIds } from "../useLocationIds";
import { CategoryDeviceListFrame } from "./CategoryDeviceListFrame";

/**
 * Bulk actions are objects of action key and label, so that they can be spread into the options.
 * Spreading a false flag adds nothing.
 */
const UPDATE = { update: "Update" };
const RESTORE = { restoreFromTemplate: "Restore from Template" };
/**
 * Kept outside the component so that each render passes the same object.
 */
const WITH_MODEL = { columns: { columnVisibilityModel: { model: true } } };

export function DiscoveredCategoryList() {
  return <CategoryDeviceListFrame category="discovered" tableID="CategoryDiscoveredDeviceList" />;
}

/**
 * Names its actions itself and does not start from the default ones, so an action added to the
 * defaults will not appear here.
 */
export function EntertainmentCategoryList() {
  const [canUpdate] = useSplitTreatment(FeatureFlag.bulkFWEntertainment);
  return (
    <CategoryDeviceListFrame
      category="entertainment"
      tableID="CategoryEntertainmentDeviceList"
      bulkActionsOptions={{ monitor: "Monitor", assignToRoom: "Move to Room", delete: "Delete Devices", ...(canUpdate && UPDATE) }}
    />
  );
}

export function LightingCategoryList() {
  return <CategoryDeviceListFrame category="lighting" tableID="CategoryLightingDeviceList" />;
}

/**
 * When the client count fails, the tile is left out and a message with a reload stands above the
 * list; a 0 would pass for a real count. The devices stay listed either way. Restoring from a
 * template depends on a flag here, unlike in the power list.
 */
export function NetworkingCategoryList() {
  const ids = useLocationIds();
  const { bulkActions } = useDefaultBulkDeviceActions();
  const [canRestore] = useSplitTreatment(FeatureFlag.networkingBackupRestore);
  // isLoading tells of the client count, not of the devices, and is passed to both the frame and
  // the failure message.
  const { clientList, isLoading, hasFailed, refresh } = useNetworkClientLists(ids.locationId);
  const linkTo = { pathname: locationAddress(ids, "settings/wifi-management/client-list"), state: {} };
  return (
    <>
      {hasFailed && <ReadFailure text="The Wi-Fi clients could not be counted." isReloading={isLoading} onReload={refresh} />}
      <CategoryDeviceListFrame
        category="networking"
        tableID="CategoryNetworkingDeviceList"
        bulkActionsOptions={{ ...bulkActions, ...(canRestore && RESTORE) }}
        extraTile={hasFailed ? undefined : { type: "wirelessClients", number: clientList.wireless.length, linkTo }}
        isLoading={isLoading}
      />
    </>
  );
}

/**
 * Both extra actions are offered without a flag, and the model column starts out visible.
 */
export function PowerCategoryList() {
  const { bulkActions } = useDefaultBulkDeviceActions();
  return (
    <CategoryDeviceListFrame
      category="power"
      tableID="CategoryPowerDeviceList"
      initialState={WITH_MODEL}
      bulkActionsOptions={{ ...bulkActions, ...RESTORE, ...UPDATE }}
    />
  );
}

/**
 * Passes no bulk actions, so the device list's own default applies.
 */
export function RemoteManagementCategoryList() {
  return <CategoryDeviceListFrame category="remote-management" tableID="CategoryRemoteManagementDeviceList" />;
}

export function SurveillanceCategoryList() {
  const { bulkActions } = useDefaultBulkDeviceActions();
  const [canUpdate] = useSplitTreatment(FeatureFlag.bulkFWSurveillance);
  return (
    <CategoryDeviceListFrame
      category="surveillance"
      tableID="CategorySurveillanceDeviceList"
      bulkActionsOptions={{ ...bulkActions, ...(canUpdate && UPDATE) }}
    />
  );
}
