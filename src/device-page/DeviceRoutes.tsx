import { type ReactNode, use } from "react";
import { Outlet } from "react-router";
import { agentDevicePages } from "~/agent/agentPages";
import { audioDevicePages } from "~/audio/audioPages";
import { automationDevicePages } from "~/automation/automationPages";
import { avDevicePages } from "~/av/avPages";
import { cameraDevicePages } from "~/cameras/cameraPages";
import { lightingDevicePages } from "~/lighting/lightingPages";
import { networkDevicePages } from "~/network/networkPages";
import { powerDevicePages } from "~/power/powerPages";
import { GeneratedRoutes, type RouteConfigEntry } from "~/ui/routing/GeneratedRoutes";
import { LoadingScreen } from "~/ui/routing/LoadingScreen";
import { lazyScreen } from "~/ui/routing/lazyScreen";
import { wifiDevicePages } from "~/wifi/wifiPages";
import { AtDevicePlace } from "./AtDevicePlace";
import { MergedRecordContext } from "./DeviceContext";
import { DeviceDetailsPage } from "./DeviceDetailsPage";
import { DeviceProvider } from "./DeviceProvider";
import { settingsDevicePages } from "./settings/settingsPages";
import { useDeviceMatch } from "./useDeviceMatch";

const FirmwareUpdatePage = lazyScreen(() => import("./firmware/FirmwareUpdatePage"), "FirmwareUpdatePage");
const TransferDeviceDialog = lazyScreen(() => import("~/devices/transfer/TransferDeviceDialog"), "TransferDeviceDialog");

/** The pages that widgets link to, each a `lazyScreen`. Every other address below a device is one of its tabs. */
const subPages: RouteConfigEntry[] = [
  { path: "update-firmware", element: <FirmwareUpdatePage /> },
  { path: "transfer", element: <TransferDeviceDialog /> },
  ...agentDevicePages,
  ...audioDevicePages,
  ...automationDevicePages,
  ...avDevicePages,
  ...cameraDevicePages,
  ...lightingDevicePages,
  ...networkDevicePages,
  ...powerDevicePages,
  ...wifiDevicePages,
  ...settingsDevicePages,
];

/** A sub-page's form starts from the merged record, so it waits for it. */
function OnceLoaded({ children }: { children: ReactNode }) {
  return use(MergedRecordContext) ? children : <LoadingScreen />;
}

const routes: RouteConfigEntry[] = [
  ...subPages.map((page) => ({ ...page, element: <OnceLoaded>{page.element ?? <Outlet />}</OnceLoaded> })),
  { path: "*", element: <DeviceDetailsPage /> },
];

/** The element of "device/:deviceId/*" below a location or the inventory. */
export function DeviceRoutes() {
  const { deviceId } = useDeviceMatch().params;
  return (
    <DeviceProvider key={deviceId} deviceId={deviceId}>
      <AtDevicePlace>
        <GeneratedRoutes config={routes} />
      </AtDevicePlace>
    </DeviceProvider>
  );
}
