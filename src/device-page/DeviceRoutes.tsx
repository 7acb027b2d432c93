import { type ReactNode, use } from "react";
import { Outlet } from "react-router";
import { NotBuiltYet } from "~/ui/feedback/NotBuiltYet";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { GeneratedRoutes, type RouteConfigEntry } from "~/ui/routing/GeneratedRoutes";
import { LoadingScreen } from "~/ui/routing/LoadingScreen";
import { lazyScreen } from "~/ui/routing/lazyScreen";
import { MergedRecordContext } from "./DeviceContext";
import { DeviceDetailsPage } from "./DeviceDetailsPage";
import { DeviceProvider } from "./DeviceProvider";
import { useDeviceFacts } from "./record/useDeviceFacts";
import { useDeviceMatch } from "./useDeviceMatch";

const FirmwareUpdatePage = lazyScreen(() => import("./firmware/FirmwareUpdatePage"), "FirmwareUpdatePage");

const OutletOptionsPage = lazyScreen(() => import("~/power/outlet-options/OutletOptionsPage"), "OutletOptionsPage");
const TransferDeviceDialog = lazyScreen(() => import("~/devices/transfer/TransferDeviceDialog"), "TransferDeviceDialog");

/** The pages that widgets link to, each a `lazyScreen`. Every other address below a device is one of its tabs. */
const subPages: RouteConfigEntry[] = [
  { path: "update-firmware", element: <FirmwareUpdatePage /> },
  { path: "update-keystead", element: <NotBuiltYet title="Update Controller" /> },
  { path: "configure-outlets", element: <OutletOptionsPage /> },
  { path: "transfer", element: <TransferDeviceDialog /> },
  { path: "webconnect", element: <NotBuiltYet title="Connect" /> },
  { path: "ip-settings", element: <NotBuiltYet title="IP Settings" /> },
  { path: "configure-auto-reboot-schedule", element: <NotBuiltYet title="Schedule Settings" /> },
];

/** A sub-page's form starts from the record, so it waits for it. */
function OnceLoaded({ children }: { children: ReactNode }) {
  const record = useDeviceFacts(useDeviceMatch().params.deviceId);
  if (!record.data && !record.isFetching) return <ReadFailure text="This device could not be loaded." onReload={record.refetch} />;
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
      <GeneratedRoutes config={routes} />
    </DeviceProvider>
  );
}
