import Typography from "@mui/material/Typography";
import { useQuery } from "@tanstack/react-query";
import dayjs from "dayjs";
import { useState } from "react";
import type { WidgetProps } from "~/device-page/WidgetProps";
import { useSiteZone } from "~/locations/useSiteZone";
import { apiClient } from "~/services/apiClient";
import { GraphPagination } from "~/ui/charts/GraphPagination";
import { NetworkUsageChart } from "~/ui/charts/NetworkUsageChart";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { Filter, FilterOption } from "~/ui/menus/Filter";
import { Card } from "~/ui/older/Card";
import { CardHeader } from "~/ui/older/CardHeader";
import { type UsageHistory, usageLines } from "./usageLines";

type Span = "week" | "month" | "year";

// Steps are counted from one moment: a month back from the 31st and forth again would not end there.
const latestPeriod = (span: Span) => ({ span, chosenAt: Date.now(), stepsBack: 0 });

export default function InternetTestHistoryWidget({ deviceId, widgetData }: WidgetProps) {
  const siteZone = useSiteZone();
  const source = widgetData.sources?.[0] ?? "";
  const [period, setPeriod] = useState(() => latestPeriod("month"));
  const { span, chosenAt, stepsBack } = period;

  const history = useQuery({
    queryKey: [source, deviceId, period],
    queryFn: async ({ signal }) => {
      const params = { deviceId, endDate: dayjs(chosenAt).subtract(stepsBack, span).format(), span, env: "tablet" };
      return usageLines((await apiClient.get<UsageHistory>(source, { params, signal })).data);
    },
    enabled: Boolean(source),
    retry: false,
    refetchOnWindowFocus: false,
  });

  return (
    <Card>
      <CardHeader sx={{ display: "flex", alignItems: "center", justifyContent: "space-between", gap: 2 }}>
        <Typography variant="h2">Internet Test History</Typography>
        <Filter<Span> defaultSelection="Month" onChange={({ filter = "month" }) => setPeriod(latestPeriod(filter))}>
          <FilterOption label="Week" value="week" />
          <FilterOption label="Month" value="month" />
          <FilterOption label="Year" value="year" />
        </Filter>
      </CardHeader>
      {history.data && <NetworkUsageChart lines={history.data} zoneName={siteZone} />}
      {history.isLoadingError && <ReadFailure text="The history could not be read." onReload={history.refetch} />}
      {!history.isPending && (
        <GraphPagination
          isNextDisabled={stepsBack === 0}
          onClickPrev={() => setPeriod({ ...period, stepsBack: stepsBack + 1 })}
          onClickNext={() => setPeriod({ ...period, stepsBack: stepsBack - 1 })}
        />
      )}
    </Card>
  );
}
