/*
 * Turns the dashboard's report entries into a sorted, titled list and opens a report's file on
 * request. The list comes from the shared dashboard query, while a download address is read only
 * when a report is chosen.
 */
import { monthName } from "~/services/format/monthName";
import { openWhenKnown } from "~/services/phone/openWhenKnown";
import { useLazyGetReportsCustomersDownloadV1Query } from "~/services/slices/customerReports.slice";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { type LocationDashboard, useLocationDashboardQuery } from "../dashboard/dashboard.slice";
import { useLocationIds } from "../useLocationIds";

/** A year and a month back. */
const MAX_REPORTS = 13;

type MonthlyReport = { id: string; monthIndex: number; year: number; systemId: string; title: string };

/**
 * A year may come as text or number; one that can't be parsed becomes 0 and sorts last, and a
 * missing month counts as 0, January. The first map makes a new array, so the sort doesn't reorder
 * the cached answer.
 */
function listReports(customerReports: LocationDashboard["customerReports"]): MonthlyReport[] {
  if (!customerReports?.reports) return [];
  const { systemId, reports } = customerReports;
  return reports
    .map(({ year, month }) => ({ year: Number.parseInt(String(year), 10) || 0, month: month ?? 0 }))
    .sort((a, b) => b.year - a.year || b.month - a.month)
    .slice(0, MAX_REPORTS)
    .map(({ year, month }) => ({
      id: `${month}${year}`,
      monthIndex: month,
      year,
      systemId,
      title: `${monthName(month)} ${year} Insights`,
    }));
}

export function useMonthlyReports() {
  const { locationId } = useLocationIds();
  const { data, isLoading, isError, refetch } = useLocationDashboardQuery(locationId);
  const [readAddress] = useLazyGetReportsCustomersDownloadV1Query();
  const { enqueueErrorSnackbar } = useSnackbar();

  async function handleDownloadReport({ year, monthIndex, systemId }: MonthlyReport) {
    const answer = readAddress({ year, month: monthIndex, systemId }).unwrap();
    // The promise is handed over unsettled so that the window can open within the click; browsers
    // may block one opened after a wait. A failed read and a missing address both end in the
    // message below.
    const isOpen = await openWhenKnown(answer.then(({ results }) => results?.url)).catch(() => false);
    if (!isOpen) enqueueErrorSnackbar("Unable to get a report file. Please try again.");
  }

  const reports = listReports(data?.items.customerReports);
  return { locationId, isLoading, hasFailed: isError && !data, reload: refetch, reports, handleDownloadReport };
}
