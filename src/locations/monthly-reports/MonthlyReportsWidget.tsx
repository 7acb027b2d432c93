/*
 * Lists a location's monthly reports on the dashboard, with each row starting the download of its
 * report. Reading, sorting and opening are left to the hook, so this component only chooses
 * between progress, failure, an empty notice and the rows.
 */
import DescriptionOutlined from "@mui/icons-material/DescriptionOutlined";
import LinearProgress from "@mui/material/LinearProgress";
import List from "@mui/material/List";
import ListItemButton from "@mui/material/ListItemButton";
import Typography from "@mui/material/Typography";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { DashboardSection } from "../dashboard/DashboardSection";
import { useMonthlyReports } from "./useMonthlyReports";

export function MonthlyReportsWidget() {
  const { isLoading, hasFailed, reload, reports, handleDownloadReport } = useMonthlyReports();
  // Returns before the section is built, so its title is absent too while loading.
  if (isLoading) return <LinearProgress aria-label="Loading the monthly reports" />;

  // The list is also empty after a failure, so the empty notice checks hasFailed as well, or both
  // texts would appear together.
  return (
    <DashboardSection title="Monthly Reports" titleVariant="overline">
      {hasFailed && <ReadFailure text="The reports could not be loaded." onReload={reload} />}
      {!hasFailed && reports.length === 0 && <Typography color="textSecondary">No reports found</Typography>}
      <List disablePadding>
        {reports.map((report) => (
          <li key={report.id}>
            <ListItemButton sx={{ gap: 2, px: 1 }} onClick={() => handleDownloadReport(report)}>
              <DescriptionOutlined color="action" />
              <Typography color="primary">{report.title}</Typography>
            </ListItemButton>
          </li>
        ))}
      </List>
    </DashboardSection>
  );
}
