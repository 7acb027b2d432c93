/** The live state of a location's on-site agent and systems. */
export type LocationHeader = {
  hubDeviceId: string;
  hasScanDevice: boolean;
  isHubOnline: boolean;
  isHubIdle: boolean;
  isRouterOnline: boolean;
  isScanning: boolean;
  isScanningComplete: boolean;
  isTakeoverRunning: boolean;
  hasVlanSupport: boolean;
  supportContentFiltering: boolean;
  scanDeviceRestrictions: unknown[];
  /** The ids of the power units whose input voltage has not been set. */
  safeVoltageSetAlert: string[];
  castlineSystemManagement: {
    hasCastlineSystem: boolean;
    castlineDeviceId: string;
    receiverCount: number;
    transceiverCount: number;
    transmitterCount: number;
    version: string;
  };
  ssidManagement: {
    hasCapableDevices: boolean;
    hasInternationalDevices: boolean;
    isPushInProgress: boolean;
    isImportInProgress: boolean;
    isPendingChanges: boolean;
    isCountryUnlocked: boolean;
    hasCompletedImport: boolean;
    lastImportDate: string;
    lastPushDate: string;
    countryCode: string;
  };
  surveillance: { hasSystem: boolean; isHandoffComplete: boolean; handoffStartDate: string; duration: string };
};
