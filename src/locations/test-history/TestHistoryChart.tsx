/*
 * Draws a location's speed or latency tests as a line chart, with a series filter, a choice of
 * span and paging by week. `useHistorySeries` turns the query results into series, `historyWindow`
 * turns the view state into a start and an end, and `historyChartConfig` joins both with the
 * filter. When there is no chart to draw, the same area shows progress, a failure with a reload,
 * or a placeholder.
 */
import Box from "@mui/material/Box";
import Stack from "@mui/material/Stack";
import { useTheme } from "@mui/material/styles";
import Typography from "@mui/material/Typography";
import { useMemo, useState } from "react";
import { GraphPagination } from "~/ui/charts/GraphPagination";
import { WidgetChart } from "~/ui/charts/WidgetChart";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { Filter, FilterOption } from "~/ui/menus/Filter";
import { Card } from "~/ui/older/Card";
import { CardHeader } from "~/ui/older/CardHeader";
import { TooltipGlyph } from "~/ui/older/fields/TooltipGlyph";
import { LegacyProgress } from "~/ui/older/LegacyProgress";
import { Placeholder } from "~/ui/page/Placeholder";
import { useSiteZone } from "../useSiteZone";
import {
  hasDataWithin,
  historyChartConfig,
  historyWindow,
  latencySeries,
  type SeriesKind,
  type Span,
  speedSeries,
  type TestType,
} from "./testHistory";
import { useGetLatencyTestHistoryQuery, useGetSpeedTestHistoryQuery } from "./testHistory.slice";

/**
 * Also the height of the area around the chart, so the card does not jump when progress, a failure
 * or the placeholder takes its place.
 */
const CHART_HEIGHT = 300;

export type TestHistoryProps = {
  type: TestType;
  locationId: string;
  deviceName?: string;
  /** The test device cannot measure a fast line. */
  isInaccurate?: boolean;
  /** The series filter's element ids and its choices after "Both"; a choice's id is `optionPrefix` and its kind. */
  seriesMenu: { id: string; bothId: string; optionPrefix: string; kinds: SeriesKind[] };
};

/** No series until every list of the type has been read. */
function useHistorySeries(isSpeed: boolean, locationId: string) {
  // Hooks must run in the same order on each render, so all three queries are called and `skip`
  // holds back those of the other type.
  const speed = useGetSpeedTestHistoryQuery({ locationId }, { skip: !isSpeed });
  const lan = useGetLatencyTestHistoryQuery({ locationId, type: "lan" }, { skip: isSpeed });
  const wan = useGetLatencyTestHistoryQuery({ locationId, type: "wan" }, { skip: isSpeed });
  const { mode } = useTheme().palette;
  // `currentData` is undefined while a new location is being read, where `data` would still hold
  // the previous location's results. The memo keeps the series identical between renders, on which
  // the memo of the chart config depends.
  const series = useMemo(() => {
    if (speed.currentData) return speedSeries(speed.currentData, mode);
    // With only one of the two lists at hand, this gives undefined, and no half-filled chart
    // appears.
    return lan.currentData && wan.currentData && latencySeries(lan.currentData, wan.currentData, mode);
  }, [speed.currentData, lan.currentData, wan.currentData, mode]);

  // Only the queries that were started: RTK Query throws on `refetch` of a skipped one.
  const reads = isSpeed ? [speed] : [lan, wan];
  // `isFetching` is also true during a reload after a failure, so progress replaces the failure
  // message. With series at hand, a new read leaves the chart standing.
  const isLoading = !series && reads.some((read) => read.isFetching);
  return { series, isLoading, reload: () => Promise.all(reads.map((read) => read.refetch())) };
}

export function TestHistoryChart({ type, locationId, deviceName, isInaccurate, seriesMenu }: TestHistoryProps) {
  const isSpeed = type === "speedtest";
  const siteZone = useSiteZone();
  const { series, isLoading, reload } = useHistorySeries(isSpeed, locationId);
  // Filters what is drawn, not what is read, so changing it sends no request.
  const [filter, setFilter] = useState<SeriesKind | "both">("both");
  // `now` is fixed when the chart mounts or the span changes, so that paging moves in whole weeks
  // from one point and the window does not drift with each render.
  const [view, setView] = useState(() => ({ now: Date.now(), span: "Week" as Span, weeksBack: 0 }));
  // With the span "Week" and `weeksBack` 2, the window runs from 21 to 14 days before `now`.
  const { start, end, hasPrevious, hasNext } = historyWindow(view.now, view.span, view.weeksBack);
  const title = `${isSpeed ? "Internet" : "Ping"} Test History`;

  // Undefined both without series and without a result inside the window; `chartArea` tells the
  // two apart.
  const chartConfig = useMemo(() => {
    if (!series || !hasDataWithin(series, { start, end })) return undefined;
    return historyChartConfig(series, { start, end, filter, siteZone, unit: isSpeed ? "Mbps" : "ms" });
  }, [series, start, end, filter, siteZone, isSpeed]);

  // The order matters: missing series mean a failure only once loading is over, and a missing
  // config means an empty window only once there are series.
  function chartArea() {
    if (isLoading) return <LegacyProgress variant="horizontal" />;
    if (!series) return <ReadFailure text="The test history could not be loaded." onReload={reload} />;
    if (!chartConfig) return <Placeholder icon="more-info" title="" description="There is no information available to display" />;
    return <WidgetChart chartConfig={chartConfig} label={title} height={CHART_HEIGHT} />;
  }

  // "Previous" goes to older weeks and so raises `weeksBack`. Choosing the span already shown
  // changes nothing, whereas a new span returns to the present with a fresh `now`. A month has no
  // paging, so its window ends at `now`.
  return (
    <Card id="internetTest__table" noBorder>
      <CardHeader sx={{ display: "flex", flexWrap: "wrap", alignItems: "center", gap: 2 }}>
        <Box sx={{ flex: "1 1 220px" }}>
          <Stack direction="row" sx={{ alignItems: "center", gap: 1 }}>
            <Typography variant="h4" component="h2">
              {title}
            </Typography>
            {!isLoading && <HistoryHint isSpeed={isSpeed} isInaccurate={isInaccurate} />}
          </Stack>
          <Typography variant="body2" color="textSecondary">
            Test Device: {deviceName}
          </Typography>
        </Box>
        <Stack direction="row" sx={{ gap: 2 }}>
          <div id={seriesMenu.id}>
            <Filter<SeriesKind | "both"> defaultSelection="both" onChange={(choice) => setFilter(choice.filter ?? "both")}>
              <FilterOption id={seriesMenu.bothId} label="Both" value="both" />
              {seriesMenu.kinds.map((kind) => (
                <FilterOption key={kind} id={`${seriesMenu.optionPrefix}${kind}`} label={kind} value={kind} />
              ))}
            </Filter>
          </div>
          <div id="timeSpanFilter">
            <Filter<Span>
              defaultSelection="Week"
              onChange={({ filter: span }) => span && span !== view.span && setView({ now: Date.now(), span, weeksBack: 0 })}
            >
              <FilterOption id="timeSpan__week" label="Week" value="Week" />
              <FilterOption id="timeSpan__month" label="Month" value="Month" />
            </Filter>
          </div>
        </Stack>
      </CardHeader>
      <Stack sx={{ height: CHART_HEIGHT }}>{chartArea()}</Stack>
      {view.span === "Week" && (
        <GraphPagination
          prevId="previous__button"
          nextId="next__button"
          isPrevDisabled={!hasPrevious}
          isNextDisabled={!hasNext}
          onClickPrev={() => setView({ ...view, weeksBack: view.weeksBack + 1 })}
          onClickNext={() => setView({ ...view, weeksBack: view.weeksBack - 1 })}
        />
      )}
    </Card>
  );
}

/**
 * The remark about fast lines is added for the speed test alone, since it concerns download
 * speeds.
 */
function HistoryHint({ isSpeed, isInaccurate }: { isSpeed: boolean; isInaccurate?: boolean }) {
  const hint = `${isSpeed ? "Internet" : "Latency"} test data will display for the last 30 days.`;
  const content =
    isSpeed && isInaccurate ? (
      <>
        {hint}
        <br />
        <br />
        For ISP download speeds above 300 Mbps, returned results may be inaccurate
      </>
    ) : (
      hint
    );
  return <TooltipGlyph variant="more-info" color={isInaccurate ? "error" : "primary"} content={content} />;
}
