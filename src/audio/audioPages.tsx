/*
 * Maps the paths of the audio devices' pages to their screens, in one table for the routing. Each
 * screen is wrapped by `lazyScreen` around a dynamic import, so its module is loaded apart from
 * this table and not along with it. A wrapped screen then serves one path, or two where it can be
 * opened with and without an id.
 */
import type { RouteConfigEntry } from "~/ui/routing/GeneratedRoutes";
import { lazyScreen } from "~/ui/routing/lazyScreen";

/**
 * The string repeats the name of the module's export, so an export that is renamed must be renamed
 * here as well.
 */
const ZoneSetupPage = lazyScreen(() => import("./zones/ZoneSetupPage"), "ZoneSetupPage");
const ZoneDspSettingsPage = lazyScreen(() => import("./zone-dsp/ZoneDspSettingsPage"), "ZoneDspSettingsPage");
const SourceSetupPage = lazyScreen(() => import("./sources/SourceSetupPage"), "SourceSetupPage");
const SourceDspSettingsPage = lazyScreen(() => import("./source-dsp/SourceDspSettingsPage"), "SourceDspSettingsPage");
/**
 * Serves both "create-message" and "edit-message/:messageId", so it must cope with having no
 * `messageId`.
 */
const MessageEditorPage = lazyScreen(() => import("./messages/MessageEditorPage"), "MessageEditorPage");
const AudioFilesAndMessagesPage = lazyScreen(() => import("./messages/AudioFilesAndMessagesPage"), "AudioFilesAndMessagesPage");
const ConfigureMixesPage = lazyScreen(() => import("./mixes/ConfigureMixesPage"), "ConfigureMixesPage");
const SourcePriorityPage = lazyScreen(() => import("./priorities/SourcePriorityPage"), "SourcePriorityPage");
const RemoteSettingsPage = lazyScreen(() => import("./remote/RemoteSettingsPage"), "RemoteSettingsPage");
const SplDataReadRatePage = lazyScreen(() => import("./spl/SplDataReadRatePage"), "SplDataReadRatePage");
/**
 * Its path, "aurix-credentials", is also written out in the link widget and in the page's own
 * `AudioPage`, so the three must change together.
 */
const DeviceCredentialsPage = lazyScreen(() => import("./credentials/DeviceCredentialsPage"), "DeviceCredentialsPage");
const OutputsAndInputsPage = lazyScreen(() => import("./streaming-amplifier/OutputsAndInputsPage"), "OutputsAndInputsPage");
const TriggersPage = lazyScreen(() => import("./streaming-amplifier/triggers/TriggersPage"), "TriggersPage");
const DspPresetPage = lazyScreen(() => import("./networked-amplifier/dsp-preset/DspPresetPage"), "DspPresetPage");
const ZoneConfigurationPage = lazyScreen(() => import("./networked-amplifier/zones/ZoneConfigurationPage"), "ZoneConfigurationPage");
/**
 * Opened as "amp-zone" it gets no `zoneId`, and as "amp-zone/:zoneId" it gets one.
 */
const AmpZoneEditorPage = lazyScreen(() => import("./networked-amplifier/editor/AmpZoneEditorPage"), "AmpZoneEditorPage");

/**
 * The paths have no leading slash, as they are opened below a device's id, for instance
 * "dsp-amplifier-1/aurix-credentials". A part with a colon is a parameter:
 * "create-zones/7/zone-settings" yields the `zoneId` "7", a string.
 */
export const audioDevicePages: RouteConfigEntry[] = [
  { path: "create-zones", element: <ZoneSetupPage /> },
  { path: "create-zones/:zoneId/zone-settings", element: <ZoneDspSettingsPage /> },
  { path: "create-sources", element: <SourceSetupPage /> },
  { path: "source/:sourceId/settings", element: <SourceDspSettingsPage /> },
  { path: "create-message", element: <MessageEditorPage /> },
  { path: "edit-message/:messageId", element: <MessageEditorPage /> },
  { path: "audio-files-and-messages", element: <AudioFilesAndMessagesPage /> },
  { path: "configure-mixes", element: <ConfigureMixesPage /> },
  { path: "source-priority", element: <SourcePriorityPage /> },
  { path: "remote-settings", element: <RemoteSettingsPage /> },
  { path: "data-read-rate", element: <SplDataReadRatePage /> },
  { path: "aurix-credentials", element: <DeviceCredentialsPage /> },
  { path: "inputs-outputs", element: <OutputsAndInputsPage /> },
  { path: "triggers", element: <TriggersPage /> },
  { path: "room-eq", element: <DspPresetPage /> },
  { path: "zone-configuration", element: <ZoneConfigurationPage /> },
  { path: "amp-zone", element: <AmpZoneEditorPage /> },
  { path: "amp-zone/:zoneId", element: <AmpZoneEditorPage /> },
];
