/*
 * Turns one device record into the flat list of status tiles for the device page.
 * `buildStatusTiles` joins the lists of the group builders in a fixed order, and the builders
 * mostly write their tiles down whether or not the record has the field, leaving an empty `value`
 * where it is missing. `hasContent` then drops the empty tiles in one place, so a new tile needs
 * no check of its own as long as its value comes out as undefined, false or "". The conversion of
 * raw readings lies in `tileTexts` and `buildSensorTiles`.
 */
import { isValidElement, type ReactNode } from "react";
import { sentenceCase } from "~/services/format/capitalize";
import { formatBytes } from "~/services/format/formatBytes";
import { listOf } from "~/services/listOf";
import { encodeSegment } from "~/services/requests";
import { FontIcon } from "~/ui/icons/FontIcon";
import type { GlyphName } from "~/ui/icons/glyphs";
import type { DetailsRecord } from "../detailsRecord";
import { buildSensorTiles } from "./buildSensorTiles";
import type { RotatingEntry } from "./RotatingStatusTile";
import {
  clientCount,
  componentTemperature,
  cpuLoad,
  dateText,
  durationText,
  isSet,
  memoryLoad,
  numberOf,
  powerSuppliesText,
  powerUtilizationText,
  temperatureText,
} from "./tileTexts";

/**
 * The content is either in `value` or, for a scrolling tile, in `data`. Every field is optional,
 * because helpers such as `batteryLook` return only a part that is spread into a whole tile.
 */
export type StatusTile = {
  title?: string;
  value?: ReactNode;
  variant?: "info" | "danger" | "default";
  icon?: GlyphName;
  /**
   * The charge as the record words it, so both "50%" and "50" occur.
   */
  percent?: string;
  color?: string;
  type?: "scroll" | "link";
  /** Relative to the device's address. */
  url?: string;
  popupTitle?: string;
  data?: RotatingEntry[];
};

/**
 * An undefined flag counts as bad: a radio that doesn't say whether it is enabled gets "danger".
 */
const verdict = (isGood: boolean | undefined) => (isGood ? "info" : "danger");
const batteryLook = (isGood: boolean): StatusTile => ({ variant: verdict(isGood), icon: isGood ? "power-battery" : "power-battery-low" });
/**
 * Gives false, not a text, for an unknown state, so that the tile is dropped instead of claiming
 * "Disabled".
 */
const enabledText = (isOn: boolean | undefined) => isSet(isOn) && (isOn ? "Enabled" : "Disabled");

/**
 * `oldestFull` steps in when `oldestEvent` yields no date text. Any `streaming` text other than
 * exactly "YES" reads as "Offline", while an empty or missing one leaves no tile.
 */
function recordingTiles({ totalTime, eventTime, oldestEvent, oldestFull, streaming }: DetailsRecord, siteZone?: string): StatusTile[] {
  return [
    { title: "Total Recorded", value: durationText(totalTime) },
    { title: "Events Recorded", value: durationText(eventTime) },
    { title: "Oldest Recording", value: dateText(oldestEvent, siteZone) || dateText(oldestFull, siteZone) },
    { title: "Camera Status", value: streaming && (streaming === "YES" ? "Online" : "Offline"), variant: verdict(streaming === "YES") },
  ];
}

function operationTiles(record: DetailsRecord, siteZone?: string): StatusTile[] {
  const { autoReboot, autoRebootSchedule, contentFilteringOption } = record;
  // Either source can switch this on: `autoReboot: false` with an enabled schedule gives true.
  // With neither field present it stays undefined, which keeps the tile away.
  const rebootsItself = autoReboot || (autoRebootSchedule?.enabled ?? autoReboot);
  // `||` between the two uptimes works on texts: an uptime of -1 becomes "" and gives way to
  // `systemUpTime`, but 0 becomes "0m" and stays.
  return [
    { title: "Primary WAN", value: record.activeWAN },
    { title: "Online", value: record.brand === "Lutron" && <FontIcon variant="lighting-lutron-bridge" size="large" />, variant: "info" },
    { title: "Connected Clients", value: clientCount(record) },
    { title: "Basic Security", value: enabledText(record.isContentFilteringEnabled) },
    { title: "Content Filtering", value: contentFilteringOption && sentenceCase(contentFilteringOption) },
    { title: "Power Utilization", value: powerUtilizationText(record) },
    { title: "Uptime", value: durationText(record.uptime) || durationText(record.systemUpTime) },
    { title: "Power Supplies Installed", value: powerSuppliesText(record) },
    { title: "CPU Usage", ...cpuLoad(record) },
    { title: "Mem Usage", ...memoryLoad(record) },
    { title: "Bitrate", value: record.bitrate },
    { title: "Audio Format", value: record.audioFormat },
    { title: "Resolution", value: record.resolutionStatus },
    { title: "Auto-reboot", value: enabledText(rebootsItself), variant: rebootsItself ? "info" : "default" },
    { title: "Last Auto-reboot", value: dateText(record.lastAutoReboot, siteZone) },
  ];
}

function powerTiles(record: DetailsRecord): StatusTile[] {
  const { powerValue, currentValue, voltageStatus } = record;
  // Only an explicit `hasPoe: false` hides the consumption of a switch; an unknown `hasPoe` leaves
  // it in. The reading is later rounded to one decimal, so 12.345 shows as "12.3W".
  const consumption = record.type === "SWITCH" && record.hasPoe === false ? undefined : numberOf(record.powerConsumption);
  // Tenths of a volt: 1204 shows as "120.4V". Unlike a power of 0, which shows as "0W", a voltage
  // of 0 counts as no reading.
  const voltageTenths = numberOf(record.voltageValue);
  const connections = listOf(record.connectionStatus).map(({ name, isConnected }) => {
    return { title: name, value: isConnected ? "Connected" : "Disconnected", hasError: !isConnected };
  });
  return [
    { title: "Power", value: isSet(powerValue) && `${powerValue}W` },
    { title: "Power Consumption", value: isSet(consumption) && `${Math.round(consumption * 10) / 10}W` },
    { title: "Current", value: isSet(currentValue) && `${currentValue / 10}A` },
    {
      title: "Voltage",
      value: voltageTenths ? `${voltageTenths / 10}V` : "",
      variant: verdict(!voltageStatus),
      icon: voltageStatus ? "power-voltage-unsafe" : "power-voltage-safe",
    },
    { type: "scroll", popupTitle: "Connections", data: connections },
    ...(record.hasUps ? batteryTiles(record) : []),
    { title: "Power Type", value: isSet(record.powerLost) && (record.powerLost ? "Battery" : "AC") },
  ];
}

/**
 * Called only for records with `hasUps`. The load tile needs both charge and load, since its title
 * is built from the load even when that is missing; a missing run time reads as "0 minutes". A
 * charge of "50%" parses to 50 and still looks good, 49 looks low.
 */
function batteryTiles({ batteryCharge, batteryLoad, batteryRunTime, batteryHealth }: DetailsRecord): StatusTile[] {
  return [
    {
      title: `${batteryLoad} Load`,
      value: isSet(batteryCharge) && isSet(batteryLoad) && `${batteryRunTime ?? 0} minutes`,
      percent: String(batteryCharge),
      ...batteryLook((numberOf(batteryCharge) ?? 0) >= 50),
    },
    { title: "Battery Health", value: batteryHealth, ...batteryLook(batteryHealth?.toUpperCase() === "GOOD") },
  ];
}

/**
 * `??` lets a `tempValue` of 0 stand. Only the CPU and PSU tiles get a warning colour; the general
 * temperature is plain text.
 */
function hardwareTiles(record: DetailsRecord): StatusTile[] {
  return [
    { type: "scroll", data: buildSensorTiles(record.tempSensorData) },
    { title: "Temperature", value: temperatureText(record.tempValue ?? record.temperature) },
    { title: "CPU Temperature", ...componentTemperature(record.cpuTempValue) },
    { title: "PSU Temperature", ...componentTemperature(record.psuTempValue) },
    { title: "Total Storage", value: formatBytes(record.storage?.total) },
    { title: "Available Storage", value: formatBytes(record.storage?.available) },
  ];
}

/**
 * Tells an unknown list from an idle one: without an array the value is false and the tile
 * disappears, while an array with nothing enabled shows "None" in the danger look.
 */
function servicesTile({ services }: DetailsRecord): StatusTile {
  const active = listOf(services).filter(({ status }) => status === "enabled");
  if (active.length === 0) return { title: "Active Services", value: Array.isArray(services) && "None", variant: "danger" };
  return { title: "Active Services", type: "scroll", popupTitle: "Services", data: active.map(({ name }) => ({ value: name })) };
}

function attachmentTiles(record: DetailsRecord, linksToZone: boolean): StatusTile[] {
  const { faceplatePort: port, thresholdExceededCount } = record;
  const source = record.data?.currentSource;
  const [amplifierId, zoneId] = [record.linkedDspDeviceId, record.linkedDspZoneId].map(encodeSegment);
  // The address needs both ids. They are tested after encoding, so zone 0 has become "0" and
  // passes: "a/b" and 0 give "../a%2Fb/create-zones/0/zone-settings". Without an address the
  // zone's name still shows.
  const zoneUrl = linksToZone && amplifierId && zoneId ? `../${amplifierId}/create-zones/${zoneId}/zone-settings` : undefined;
  // Ports count from 0, so port 0 reads "Port 1", and a negative one gives no tile. The text "none
  // selected" is dropped like a missing source.
  return [
    { title: "Current Source", value: source !== "none selected" && source },
    { title: "Wifi Signal", value: record.signalStrength },
    { title: "SSID Name", value: record.ssid },
    { title: "Wireless Band", value: record.band },
    { title: "Wireless Channel", value: record.channel },
    { title: "Country Code", value: record.countryCode },
    { title: "Faceplate", value: record.hasSaFaceplate && typeof port === "number" && port >= 0 && `Port ${port + 1}` },
    { title: "Smart Adapter", value: record.hasTriggerAccessory && "Connected" },
    { title: "Receivers", value: record.dorvikRxCount },
    { title: "Transmitters", value: record.dorvikTxCount },
    { title: "Zone", value: record.linkedDspZoneName, type: "link", url: zoneUrl },
    { title: "DB Exceeded", value: isSet(thresholdExceededCount) && JSON.stringify(thresholdExceededCount) },
  ];
}

/**
 * `isSet` keeps a drive numbered 0 and drops entries without a number. The status is compared
 * without regard to case, so "NORMAL" is good and "Full" is not.
 */
function driveTiles({ drives }: DetailsRecord): StatusTile[] {
  return listOf(drives)
    .filter(({ hddNum }) => isSet(hddNum))
    .map(({ hddNum, status }) => ({ title: String(hddNum), value: status, variant: verdict(status?.toLowerCase() === "normal") }));
}

/**
 * Entries that name no radio type are left out. `||` passes over an empty `interface` as well as a
 * missing one.
 */
function radioTiles({ radios }: DetailsRecord): StatusTile[] {
  return listOf(radios)
    .filter((radio) => radio.radioType1 ?? radio.radioType2)
    .map((radio) => ({
      title: radio.enabled ? "Online" : "Offline",
      value: radio.interface || radio.interface_name,
      variant: verdict(radio.enabled),
    }));
}

/**
 * `data` decides alone when it is present, so an empty list removes its tile. Otherwise non-empty
 * strings, finite numbers (0 included) and React elements stay; undefined, null, booleans and NaN
 * go.
 */
function hasContent({ value, data }: StatusTile) {
  if (data) return data.length > 0;
  return typeof value === "string" ? value !== "" : Number.isFinite(value) || isValidElement(value);
}

/**
 * `siteZone` sets the clock for the date tiles; `linksToZone` allows the zone tile an address.
 */
type Options = { linksToZone?: boolean; siteZone?: string };

/** One list serves every family: a device gets the tiles for which its record has a value. */
export function buildStatusTiles(record: DetailsRecord, { linksToZone = false, siteZone }: Options = {}): StatusTile[] {
  // A faceplate gets this one tile whatever else its record holds; 0 attached PDUs still shows.
  if (record.isFaceplate) return [{ title: "Attached PDUs", value: record.attachedPdus }].filter(hasContent);
  return [
    ...recordingTiles(record, siteZone),
    ...operationTiles(record, siteZone),
    ...powerTiles(record),
    ...hardwareTiles(record),
    servicesTile(record),
    ...attachmentTiles(record, linksToZone),
    ...driveTiles(record),
    ...radioTiles(record),
  ].filter(hasContent);
}
