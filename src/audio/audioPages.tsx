import type { RouteConfigEntry } from "~/ui/routing/GeneratedRoutes";
import { lazyScreen } from "~/ui/routing/lazyScreen";

const ZoneSetupPage = lazyScreen(() => import("./zones/ZoneSetupPage"), "ZoneSetupPage");
const ZoneDspSettingsPage = lazyScreen(() => import("./zone-dsp/ZoneDspSettingsPage"), "ZoneDspSettingsPage");
const SourceSetupPage = lazyScreen(() => import("./sources/SourceSetupPage"), "SourceSetupPage");
const SourceDspSettingsPage = lazyScreen(() => import("./source-dsp/SourceDspSettingsPage"), "SourceDspSettingsPage");
const SplDataReadRatePage = lazyScreen(() => import("./spl/SplDataReadRatePage"), "SplDataReadRatePage");
const DeviceCredentialsPage = lazyScreen(() => import("./credentials/DeviceCredentialsPage"), "DeviceCredentialsPage");

export const audioDevicePages: RouteConfigEntry[] = [
  { path: "create-zones", element: <ZoneSetupPage /> },
  { path: "create-zones/:zoneId/zone-settings", element: <ZoneDspSettingsPage /> },
  { path: "create-sources", element: <SourceSetupPage /> },
  { path: "source/:sourceId/settings", element: <SourceDspSettingsPage /> },
  { path: "data-read-rate", element: <SplDataReadRatePage /> },
  { path: "aurix-credentials", element: <DeviceCredentialsPage /> },
];
