/*
 * Maps the addresses below the inventory to their screens and puts them into the shared page
 * layout. The screens are loaded when they are needed, and an address without a screen of its own
 * falls back to the list of devices.
 */
import { AtDevicePlace } from "~/device-page/AtDevicePlace";
import { BaseLayout } from "~/ui/page/BaseLayout";
import { GeneratedRoutes, type RouteConfigEntry } from "~/ui/routing/GeneratedRoutes";
import { lazyScreen } from "~/ui/routing/lazyScreen";

/**
 * The second argument names the export to take from the loaded module, so renaming the component
 * means changing the string too.
 */
const InventoryPage = lazyScreen(() => import("./InventoryPage"), "InventoryPage");
const ClaimDeviceFlow = lazyScreen(() => import("../claim/ClaimDeviceFlow"), "ClaimDeviceFlow");
const InventoryTransferDevicePage = lazyScreen(() => import("../transfer/InventoryTransferDevicePage"), "InventoryTransferDevicePage");
/**
 * Its path ends in a wildcard, which leaves the rest of the address to this component's own
 * routes.
 */
const DeviceRoutes = lazyScreen(() => import("~/device-page/DeviceRoutes"), "DeviceRoutes");

/** The most specific path wins: "transfer" never reaches the device page, whose own transfer starts from a location. */
const routes: RouteConfigEntry[] = [
  {
    path: "device/:deviceId/transfer",
    element: (
      <AtDevicePlace>
        <InventoryTransferDevicePage />
      </AtDevicePlace>
    ),
  },
  { path: "add-device", element: <ClaimDeviceFlow /> },
  { path: "devices", element: <InventoryPage /> },
  { path: "device/:deviceId/*", element: <DeviceRoutes /> },
];

export function InventoryRoutes() {
  return (
    <BaseLayout page="inventory">
      <GeneratedRoutes config={routes} fallbackRoute="devices" />
    </BaseLayout>
  );
}
