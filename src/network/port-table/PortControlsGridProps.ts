import type { PoeAction } from "../ports/poeChanges";
import type { PortControlRow, PortNumber } from "../ports/portRows";

/** An action whose handler is missing is not offered. */
export type PortControlsGridProps = {
  ports: PortControlRow[];
  type: "lan" | "wan";
  name: "downlink" | "uplink" | "wan";
  title: string;
  deviceId: string;
  customerId?: string;
  locationId?: string;
  connected?: boolean;
  portIdEnabled?: boolean;
  isLoading?: boolean;
  isFetching?: boolean;
  portsPerformingAction?: PortNumber[];
  isPoe?: boolean;
  supportsCastline?: boolean;
  supportsAVProfiles?: boolean;
  handleTogglePort?(port: PortControlRow): void;
  handleBulkTogglePorts?(numbers: PortNumber[], action: PoeAction): void;
  handleRebootPort?(numbers: PortNumber[]): void;
  handleBulkSyncPortLabels?(numbers: PortNumber[], type: "lan" | "wan"): void;
  handleBulkRescanConnections?(interfaces: string[]): void;
};

/** The props with what the table adds to them, as its columns and menus read them. */
export type PortTable = PortControlsGridProps & {
  supportsPoe: boolean;
  disableActions: boolean;
  openRename(port: PortControlRow): void;
  openIdentify(port: PortControlRow): void;
};
