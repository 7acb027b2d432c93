import { createContext } from "react";
import type { LocationDashboard } from "~/services/slices/locationsDashboardV1.slice";

export const emptyDashboard: LocationDashboard = { lastLanPingTest: {}, lastWanPingTest: {} };

export type DashboardValue = {
  dashboardItems: LocationDashboard;
  /** Replaces the record by what `change` makes of the latest one: two tests can run at once. */
  setDashboardItems: (change: (items: LocationDashboard) => LocationDashboard) => void;
};

export const DashboardContext = createContext<DashboardValue>({ dashboardItems: emptyDashboard, setDashboardItems() {} });
