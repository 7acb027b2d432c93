/*
 * Reads the customer report of a month and two things that go with it: a device id for a location,
 * and a URL for the download of one system. The report is read as soon as a component uses its
 * hook, the other two only when their lazy trigger is called. Each answer wraps its content in
 * `results`, which may be absent.
 */
import { api } from "../api";
import { get } from "../requests";

/** A figure, its change against the month before in percent, and the direction of that change: -1, 0 or 1. */
type Figure<Name extends string> = Partial<Record<Name | `${Name}MoM` | `${Name}MoMTrend`, number>>;

/**
 * Each name yields three optional numbers. If the total rose from 40 to 50, the figures are total
 * 50, totalMoM 25 and totalMoMTrend 1. The upcoming30, 60 and 90 counts have no trend.
 */
export type PlanFigures = Figure<"total" | "new" | "canceled"> & Partial<Record<`upcoming${30 | 60 | 90}`, number>>;
export type TicketFigures = Figure<"opened" | "escalated" | "resolved"> & { total?: number };

/**
 * Only systemId is certain to be there. The update query requires a locationId, so a caller has to
 * check for it first.
 */
export type SystemInsight = {
  systemId: string | number;
  locationId?: string;
  locationName?: string;
  customerId?: string;
  customerName?: string;
  deviceId?: string;
  /** Percent. */
  uptime?: number;
  uptimeTrend?: number;
  hasUpdates?: boolean;
  resolved?: number;
  opened?: number;
  escalated?: number;
  hideReport?: boolean;
};

export type CustomerReport = { plan?: PlanFigures; ticket?: TicketFigures; insights?: SystemInsight[] };

/** `month` counts from 0. */
export type ReportPeriod = { year: number; month: number };

export const { useGetReportsCustomersV1Query, useLazyGetReportsCustomersUpdateinfoV1Query, useLazyGetReportsCustomersDownloadV1Query } = api
  .enhanceEndpoints({ addTagTypes: ["reportsCustomersV1", "reportsCustomersUpdateinfoV1", "reportsCustomersDownloadV1"] })
  .injectEndpoints({
    endpoints: (build) => ({
      getReportsCustomersV1: build.query<{ results?: CustomerReport }, ReportPeriod & { plan: string }>({
        query: get("v1/reports/customers"),
        providesTags: ["reportsCustomersV1"],
      }),
      getReportsCustomersUpdateinfoV1: build.query<{ results?: { deviceId?: string } }, { locationId: string }>({
        query: get("v1/reports/customers/updateinfo"),
        providesTags: ["reportsCustomersUpdateinfoV1"],
      }),
      getReportsCustomersDownloadV1: build.query<{ results?: { url?: string } }, ReportPeriod & { systemId: string | number }>({
        query: get("v1/reports/customers/download"),
        providesTags: ["reportsCustomersDownloadV1"],
        // The address is short-lived.
        keepUnusedDataFor: 0,
      }),
    }),
  });
