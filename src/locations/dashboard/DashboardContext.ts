import { createContext } from "react";
import type { LocationDashboard } from "~/services/slices/locationsDashboardV1.slice";

export const emptyDashboard: LocationDashboard = { lastLanPingTest: {}, lastWanPingTest: {} };

export type DashboardValue = { dashboardItems: LocationDashboard; setDashboardItems: (items: LocationDashboard) => void };

export const DashboardContext = createContext<DashboardValue>({ dashboardItems: emptyDashboard, setDashboardItems() {} });
