import { createContext } from "react";
import type { Customer } from "~/services/slices/Customer";
import type { Location } from "~/services/slices/Location";
import type { LocationHeader } from "~/services/slices/LocationHeader";

/** Settles when the read has ended. It never rejects: after a failure the last answer stays. */
type Reload = () => Promise<unknown>;

/** What the workspace knows of the open location. Each record is absent until its read has answered. */
export type OpenLocation = {
  customerData?: Customer;
  reloadCustomerData: Reload;
  locationData?: Location;
  /** The read has ended without a record. */
  isLocationMissing: boolean;
  reloadLocationData: Reload;
  locationHeaderData?: LocationHeader;
  /** Its read has failed. The workspace says so and tries again, so nobody else need; but nothing may count as absent. */
  isLocationHeaderMissing: boolean;
  reloadLocationHeaderData: Reload;
  isScanning: boolean;
  /** How the last scan seen in this workspace ended. */
  isScanningComplete: boolean;
  isScanningFailed: boolean;
  /** The outcome is told by the workspace's banners. */
  onScanLocation: () => void;
};

/** Outside a workspace, as on an inventory device's page, every member is absent. */
export const LocationContext = createContext<Partial<OpenLocation>>({});
