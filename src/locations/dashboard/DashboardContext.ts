/*
 * Shares dashboard items through a React context; without a provider, consumers read empty ping
 * tests.
 */
import { createContext } from "react";
import type { LocationDashboard } from "./dashboard.slice";

export const emptyDashboard: LocationDashboard = { lastLanPingTest: {}, lastWanPingTest: {} };

export const DashboardContext = createContext<{ dashboardItems: LocationDashboard }>({ dashboardItems: emptyDashboard });
