import { FeatureFlag } from "./FeatureFlag";

/**
 * What is on while the flag service fails: the newer generation of every screen that has two.
 * The resilient hook holds these on even against the service, which is why the flag of the sign-in screens is not among them.
 */
export const builtInDefaults: ReadonlySet<FeatureFlag> = new Set([
  FeatureFlag.customerDatagrid,
  FeatureFlag.dataGridComponent,
  FeatureFlag.dataGridUpdate,
  FeatureFlag.dhcpClientListV2,
  FeatureFlag.leftNavigationChanges,
  FeatureFlag.newDeleteModal,
  FeatureFlag.newDeviceDetails,
  FeatureFlag.newDeviceHeader,
  FeatureFlag.newDialogs,
  FeatureFlag.newkitForms,
  FeatureFlag.newTooltips,
  FeatureFlag.nvrEditChannel,
  FeatureFlag.portForwardingV2,
  FeatureFlag.splChartRedesign,
  FeatureFlag.uiDetailsParsingV2,
  FeatureFlag.uiNewAccountSection,
  FeatureFlag.UINewUserSettings,
  FeatureFlag.uiRoomsNewDeviceList,
  FeatureFlag.voltaroPPNV3,
  FeatureFlag.voltaroSchedulesV2,
  FeatureFlag.wanSettingsV2,
]);
