import type { LocationHeader } from "~/services/slices/LocationHeader";
import type { BrevikRadioSettings, TarnelRadioSettings } from "~/wifi/access-points/radios/RadioTemplate";
import type { ProximityWarning } from "~/wifi/jobs/wifiJobs.slice";
import type { WirelessFamily } from "~/wifi/site/WirelessFamily";
import { type Call, Refusal } from "../answers";
import { devicesAt, isConnected, ownLocation } from "../records";
import { type Device, stateById, type World } from "../world";
import { importedNetworkSettings, type NetworkSettings } from "./networkSettings";
import { OrbGroup } from "./orbGroup";
import { factoryRadioSettings, familyOf } from "./wifiModels";

const NEVER = "0001-01-01T00:00:00Z";

type RadioSettings = TarnelRadioSettings | BrevikRadioSettings;

export type SiteRadio = { cloudRadioTemplateId: string; current: RadioSettings; pending?: RadioSettings; hasFailed?: boolean };

/** A network of any family but `ORB`. One that has never been pushed has no `current`. */
export type SiteNetwork = {
  cloudSsidTemplateId: string;
  deviceFamily: WirelessFamily;
  isGuest: boolean;
  /** Its bands are fixed. */
  isPrimary?: boolean;
  current?: NetworkSettings;
  pending?: NetworkSettings;
  isPendingDelete?: boolean;
};

/** What the network will be after the next push. */
export const latestSettings = (network: SiteNetwork) => (network.pending ?? network.current) as NetworkSettings;

/** All of a location's Wi-Fi. Which access points it has, and their names and states, are the world's. */
export class WifiSite {
  /** By access point; one that has none has not been imported. */
  radios = new Map<string, SiteRadio>();
  networks: SiteNetwork[] = [];
  readonly orb: OrbGroup;
  /** The template id, or the controller's id, of the network that Keystead shows. */
  sharedNetworkId?: string;
  isSharingEnabled = true;
  countryCode = "US";
  isCountryUnlocked = false;
  /** One thing at a time. */
  work?: "push" | "import" | "optimization" | "proximityCheck";
  lastImportDate = NEVER;
  lastPushDate = NEVER;
  lastProximityScan?: string;
  proximityWarnings: ProximityWarning[] = [];

  constructor(
    private readonly world: World,
    readonly locationId: string,
  ) {
    this.orb = new OrbGroup(world, locationId);
  }

  get accessPoints(): Device[] {
    return devicesAt(this.world, this.locationId).filter(({ type }) => type === "WAP");
  }

  /** Those that the service manages one by one. */
  get capableAccessPoints(): Device[] {
    return this.accessPoints.filter((device) => device.isSsidManagementCapable && familyOf(device) !== "ORB");
  }

  /** The imported access points that are still at the location. */
  get radioEntries(): [Device, SiteRadio][] {
    return this.accessPoints.flatMap((device) => {
      const radio = this.radios.get(device.deviceId);
      return radio ? [[device, radio] as [Device, SiteRadio]] : [];
    });
  }

  get headerState(): LocationHeader["ssidManagement"] {
    const hasCapableDevices = this.capableAccessPoints.length > 0;
    return {
      hasCapableDevices,
      // A controller keeps its group's settings, so there is nothing to import.
      hasCompletedImport: this.lastImportDate !== NEVER || (!hasCapableDevices && Boolean(this.orb.controller)),
      hasInternationalDevices: this.accessPoints.some(({ international }) => international),
      isCountryUnlocked: this.isCountryUnlocked,
      countryCode: this.countryCode,
      isImportInProgress: this.work === "import",
      isPushInProgress: this.work === "push",
      isPendingChanges:
        this.radioEntries.some(([, radio]) => radio.pending) || this.networks.some((network) => network.pending || network.isPendingDelete),
      lastImportDate: this.lastImportDate,
      lastPushDate: this.lastPushDate,
    };
  }

  /** Every write starts with this. */
  refuseWhileBusy() {
    if (this.work) throw new Refusal(409, "The access points of this location are busy. Please try again when they have finished.");
  }

  runWork(work: NonNullable<WifiSite["work"]>, durationMs: number, finish: () => void) {
    this.refuseWhileBusy();
    this.work = work;
    this.world.clock.after(durationMs, () => {
      this.work = undefined;
      finish();
    });
  }

  /** The first access point of a family brings its network along; the later ones are left to be added to it. */
  completeImport() {
    const found = this.capableAccessPoints.filter((device) => isConnected(device) && !this.radios.has(device.deviceId));
    for (const device of found) {
      this.radios.set(device.deviceId, { cloudRadioTemplateId: `radio-${device.deviceId}`, current: factoryRadioSettings(device) });
    }
    for (const deviceFamily of new Set(found.map(familyOf))) {
      if (this.networks.some((network) => network.deviceFamily === deviceFamily)) continue;
      const deviceIds = found.filter((device) => familyOf(device) === deviceFamily).map(({ deviceId }) => deviceId);
      const current = importedNetworkSettings(deviceFamily, this.world.locations.get(this.locationId)?.name ?? "", deviceIds);
      this.networks.push({
        cloudSsidTemplateId: `${this.locationId}-${deviceFamily.toLowerCase()}`,
        deviceFamily,
        isGuest: false,
        current,
      });
    }
    this.lastImportDate = this.world.clock.isoNow();
  }

  /** An access point that is away, or has `refusesPush`, keeps its staged radio settings and ends as failed. */
  completePush() {
    for (const [device, radio] of this.radioEntries) {
      radio.hasFailed = !isConnected(device) || Boolean(device.refusesPush);
      if (!radio.hasFailed) Object.assign(radio, { current: radio.pending ?? radio.current, pending: undefined });
    }
    this.networks = this.networks
      .filter(({ isPendingDelete }) => !isPendingDelete)
      .map((network) => ({ ...network, current: latestSettings(network), pending: undefined }));
    this.lastPushDate = this.world.clock.isoNow();
  }

  discardChanges() {
    for (const radio of this.radios.values()) Object.assign(radio, { pending: undefined, hasFailed: false });
    this.networks = this.networks
      .filter(({ current }) => current)
      .map((network) => ({ ...network, pending: undefined, isPendingDelete: false }));
  }
}

export const wifiSiteOf = stateById((locationId, world) => new WifiSite(world, locationId));

export const ownWifiSite = (call: Call, world: World, locationId: unknown) =>
  wifiSiteOf(world, ownLocation(call, world, locationId).locationId);
