import type { OrbRadio, OrbRadioTemplate } from "~/wifi/access-points/radios/OrbRadioTemplate";
import type { OrbSsid } from "~/wifi/networks/SsidTemplate";
import type { BandKey } from "~/wifi/site/AccessPointMetadata";
import { devicesAt } from "../records";
import type { Device, World } from "../world";
import { bandsOf, CHANNELS, channelOptions, familyOf, hasWifi7, ORB_BAND_NAMES, WIDTHS } from "./wifiModels";

const ORB_RADIO_TYPES = { band24: "11ng", band5: "11na", band6: "6g" };

function factoryRadio(device: Device, band: BandKey): OrbRadio {
  return {
    radioBand: ORB_BAND_NAMES[band],
    radioType: ORB_RADIO_TYPES[band],
    ieeeRadioType: hasWifi7(device) ? "802.11be" : "802.11ax",
    channelSelected: "0",
    channelUsed: String(CHANNELS[band][0]),
    channelizationSetting: band === "band24" ? "20" : "80",
    txPower: "*",
    enabled: true,
    vapEnabled: true,
    availableChannels: Object.fromEntries(WIDTHS[band].map((width) => [width, channelOptions(CHANNELS[band])])),
  };
}

/** A location's `ORB` access points and what their controller holds. Its writes act at once. */
export class OrbGroup {
  /** Nobody has set it up: there is no controller. */
  isFactory = false;
  /** Without it the first member is the controller. */
  masterId?: string;
  hasDedicatedMaster = false;
  networks: OrbSsid[] = [];
  preferred = { masterMac: "", secondMasterMac: "" };
  login = { username: "admin", password: crypto.randomUUID() as string };
  optimizationMode: "compatibility" | "interoperability" | "performance" = "compatibility";
  countryCode = "US";
  private readonly settings = new Map<string, OrbRadioTemplate>();

  constructor(
    private readonly world: World,
    private readonly locationId: string,
  ) {}

  get members(): Device[] {
    return devicesAt(this.world, this.locationId).filter((device) => familyOf(device) === "ORB");
  }

  get controller(): Device | undefined {
    if (this.isFactory) return undefined;
    const { members } = this;
    return members.find(({ deviceId }) => deviceId === this.masterId) ?? members.at(0);
  }

  /** The members as the controller lists them. It writes MAC addresses in lower case. */
  get entries() {
    const { controller } = this;
    return this.members.map((device, n) => ({
      deviceId: device.deviceId,
      id: String(n + 1),
      mac: device.macAddress.toLowerCase(),
      role: device === controller ? "master" : "member",
      model: device.model,
      "firmware-version": device.firmware,
      masterPriority: Number(device.masterPriority ?? n),
    }));
  }

  /** The stored settings of a member, to read or to change. */
  settingsOf(device: Device): OrbRadioTemplate {
    const settings = this.settings.get(device.deviceId) ?? {
      enableLED: true,
      ...(hasWifi7(device) && { bandSetting: "Tri" as const }),
      poeMode: "Auto",
      availablePoeModes: ["Auto", "802.3af", "802.3at"],
      poeWarning: false,
      powerStatus: "802.3at",
      radio: bandsOf(device).map((band) => factoryRadio(device, band)),
    };
    this.settings.set(device.deviceId, settings);
    return settings;
  }

  /** The whole group goes away and comes back. */
  reboot(durationMs = 60_000) {
    const { members } = this;
    for (const device of members) Object.assign(device, { connectionState: "STATE4", lastSeenTime: this.world.clock.isoNow() });
    this.world.clock.after(durationMs, () => {
      for (const device of members) device.connectionState = "STATE1";
    });
  }
}
