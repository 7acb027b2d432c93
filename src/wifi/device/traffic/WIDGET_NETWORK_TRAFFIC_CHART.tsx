/*
 * Charts a device's network traffic for a chosen radio and period, one page of time after another.
 * Radio, span and end are all part of the query key, so a change to one of them starts a new read,
 * and the answer is turned into chart lines within the query. The body then shows a loader, a
 * failure that can be reloaded, or the chart.
 */
import Box from "@mui/material/Box";
import CircularProgress from "@mui/material/CircularProgress";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useQuery } from "@tanstack/react-query";
import dayjs from "dayjs";
import { useState } from "react";
import type { WidgetProps } from "~/device-page/WidgetProps";
import { useSiteZone } from "~/locations/useSiteZone";
import { GraphPagination } from "~/ui/charts/GraphPagination";
import { NetworkUsageChart } from "~/ui/charts/NetworkUsageChart";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { Filter, FilterOption } from "~/ui/menus/Filter";
import { Card } from "~/ui/older/Card";
import { CardHeader } from "~/ui/older/CardHeader";
import { readSource } from "../deviceSource";
import { StillTrying } from "../StillTrying";
import { type Throughput, trafficLines } from "./trafficLines";

/**
 * The keys are the radio names that `trafficLines` looks up in the answer, as in "radio.5GHz.rx".
 * "ALL" is also what the filter falls back to when nothing is chosen.
 */
const RADIO_LABELS: Record<string, string> = { ALL: "Both", "2.4GHz": "2.4GHz", "5GHz": "5GHz" };
/**
 * The keys serve twice: they are sent as the `span`, and dayjs takes them as the unit to page by.
 */
const SPAN_LABELS = { week: "Week", day: "Day" };

type Span = keyof typeof SPAN_LABELS;

const optionsOf = (labels: Record<string, string>) =>
  Object.entries(labels).map(([value, label]) => <FilterOption key={value} label={label} value={value} />);

export default function NetworkTrafficChartWidget({ deviceId, widgetData }: WidgetProps) {
  const source = widgetData.sources?.at(0) ?? "";
  const siteZone = useSiteZone();
  const [radio, setRadio] = useState("ALL");
  const [span, setSpan] = useState<Span>("week");
  // Held in state because it is part of the query key: a new time at each render would start a new
  // read each time.
  const [end, setEnd] = useState(() => dayjs());
  const endDate = end.toISOString();

  // A page already read is not refreshed by itself, and with `gcTime` 0 it is dropped once another
  // takes its place, so paging back to it reads again. Without retries a refusal shows at once.
  const traffic = useQuery({
    queryKey: [source, deviceId, radio, span, endDate],
    // The signal is aborted when the key changes or the widget unmounts while the read is running.
    // The radio is not sent: it only picks the metrics out of the answer.
    async queryFn({ signal }) {
      const { throughput } = await readSource<{ throughput?: Throughput }>(source, { deviceId, endDate, span, env: "tablet" }, signal);
      return trafficLines(throughput, radio);
    },
    enabled: Boolean(source),
    retry: false,
    gcTime: 0,
    staleTime: Number.POSITIVE_INFINITY,
  });

  // Another period starts from now again, or a place reached by paging through weeks would carry
  // over to the days.
  function chooseSpan(chosen: Span) {
    setSpan(chosen);
    setEnd(dayjs());
  }

  // The loader goes by `isFetching`, so it also shows during a reload after a failure. Next is
  // disabled when one more span would end in the future. On opening, now plus a week does; after
  // one step back, the next end is the opening moment, which has passed, so the button is enabled.
  return (
    <Card sx={{ my: 2 }}>
      <CardHeader>
        <Stack direction="row" sx={{ alignItems: "center", flexWrap: "wrap", gap: 2 }}>
          <Typography variant="h4" component="h2" sx={{ flexGrow: 1 }}>
            Network Traffic
          </Typography>
          <Stack direction="row" sx={{ gap: 2 }}>
            <Filter
              label={`Radio: ${RADIO_LABELS[radio]}`}
              size="small"
              defaultSelection="Both"
              onChange={({ filter = "ALL" }) => setRadio(filter)}
            >
              {optionsOf(RADIO_LABELS)}
            </Filter>
            <Filter<Span>
              label={`Period: ${SPAN_LABELS[span]}`}
              size="small"
              defaultSelection="Week"
              onChange={({ filter = "week" }) => chooseSpan(filter)}
            >
              {optionsOf(SPAN_LABELS)}
            </Filter>
          </Stack>
        </Stack>
      </CardHeader>
      <Box sx={{ display: "grid", gridTemplateColumns: "minmax(0, 1fr)", alignItems: "center", minHeight: 320 }}>
        {traffic.isFetching ? (
          <>
            <CircularProgress aria-label="Loading" sx={{ mx: "auto" }} />
            <StillTrying />
          </>
        ) : traffic.isError ? (
          <ReadFailure text="The network traffic could not be read." onReload={traffic.refetch} />
        ) : (
          <NetworkUsageChart lines={traffic.data} zoneName={siteZone} />
        )}
      </Box>
      <GraphPagination
        onClickPrev={() => setEnd(end.subtract(1, span))}
        onClickNext={() => setEnd(end.add(1, span))}
        isNextDisabled={end.add(1, span).isAfter(dayjs())}
      />
    </Card>
  );
}
