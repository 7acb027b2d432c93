/** Firmware generations differ: some send a number, others a finished text. */
export type Reading = number | string;

export type Radio = {
  radioType1?: string;
  radioType2?: string;
  enabled?: boolean;
  interface?: string;
  interface_name?: string;
  clients?: number;
};

type RecorderStatus = {
  /** In seconds, as `eventTime`. */
  totalTime: Reading;
  eventTime: Reading;
  oldestEvent: string;
  oldestFull: string;
  streaming: string;
  /** In bytes. */
  storage: { total?: number; available?: number };
  drives: { hddNum?: Reading; status?: string }[];
};

type NetworkStatus = {
  activeWAN: string;
  clients: number | unknown[];
  radios: Radio[];
  isContentFilteringEnabled: boolean;
  contentFilteringOption: string;
  hasPoe: boolean;
  /** In percent. */
  budgetUtilization: number;
  services: { name: string; status: string }[];
  signalStrength: Reading;
  ssid: string;
  band: string;
  channel: Reading;
  countryCode: string;
};

type SystemStatus = {
  /** In seconds, as `systemUpTime`. */
  uptime: Reading;
  systemUpTime: Reading;
  /** In percent, as `memoryUsage`. */
  cpuUsage: Reading;
  memoryUsage: Reading;
  /** In one unit with `memoryUsed`; only their ratio is shown. */
  memoryFree: Reading;
  memoryUsed: Reading;
  system: { cpuUsage?: Reading; memFree?: Reading; memUsed?: Reading };
  /** In degrees Celsius, as the other three. */
  tempValue: Reading;
  temperature: Reading;
  cpuTempValue: Reading;
  psuTempValue: Reading;
  autoReboot: boolean;
  autoRebootSchedule: { enabled?: boolean };
  lastAutoReboot: string;
};

type PowerStatus = {
  powerValue: number;
  powerConsumption: number | null;
  /** In tenths of an ampere. */
  currentValue: number;
  /** In tenths of a volt. */
  voltageValue: number;
  /** Set while the voltage is outside the safe band. */
  voltageStatus: boolean;
  /** The hosts that the unit pings. */
  connectionStatus: { name: string; isConnected: boolean }[];
  batteryCharge: Reading;
  batteryLoad: Reading;
  batteryRunTime: Reading;
  batteryHealth: string;
  tempSensorData: Record<string, unknown>;
  attachedPdus: number;
  /** Counted from 0. */
  faceplatePort: number;
  hasTriggerAccessory: boolean;
};

type MediaStatus = {
  bitrate: Reading;
  audioFormat: string;
  resolutionStatus: string;
  data: { currentSource?: string };
  linkedDspZoneName: string;
  linkedDspDeviceId: string;
  linkedDspZoneId: Reading;
  thresholdExceededCount: unknown;
};

/** What the status sources of all families can add to a record. */
export type StatusFields = Partial<RecorderStatus & NetworkStatus & SystemStatus & PowerStatus & MediaStatus>;
