import { useTheme } from "@mui/material/styles";
import Typography from "@mui/material/Typography";
import { useMemo, useState } from "react";
import { GraphPagination } from "~/ui/charts/GraphPagination";
import { NetworkUsageChart } from "~/ui/charts/NetworkUsageChart";
import { type ChartConfig, WidgetChart } from "~/ui/charts/WidgetChart";
import { GoogleMapWrapper } from "~/ui/map/GoogleMapWrapper";
import { MapMarker } from "~/ui/map/MapMarker";
import { canDrawMaps } from "~/ui/map/openMap";
import { Pane, Sample, Section } from "../Section";

const megabytesByWeek = [
  [120, 340, 280, 510, 430, 620, 390],
  [410, 260, 300, 180, 540, 700, 480],
];

function usageLines(week: number) {
  const points = (share: number) =>
    megabytesByWeek[week].map((megabytes, day) => ({ x: new Date(2025, 0, 6 + week * 7 + day), y: megabytes * share }));
  return [
    { label: "Downloaded", color: "#1e88e5", data: points(1) },
    { label: "Uploaded", color: "#43a047", data: points(0.25) },
  ];
}

const plainChart: ChartConfig = {
  type: "line",
  data: { datasets: [{ label: "Series", data: [3, 5, 4, 8].map((y, x) => ({ x, y })) }] },
  options: { maintainAspectRatio: false, scales: { x: { type: "linear" } } },
};
const position = { lat: 35.23, lng: -80.84 };

export function ChartSamples() {
  const { palette } = useTheme();
  const [week, setWeek] = useState(0);
  const lines = useMemo(() => usageLines(week), [week]);
  return (
    <Section title="Charts and Maps" folders="charts, map">
      <Sample of="NetworkUsageChart, GraphPagination">
        <NetworkUsageChart lines={lines} />
        <GraphPagination
          isPrevDisabled={week === 0}
          isNextDisabled={week === megabytesByWeek.length - 1}
          onClickPrev={() => setWeek(week - 1)}
          onClickNext={() => setWeek(week + 1)}
        />
      </Sample>
      <Sample of="WidgetChart">
        <WidgetChart chartConfig={plainChart} />
      </Sample>
      <Sample of="GoogleMapWrapper, MapMarker">
        {canDrawMaps() ? (
          <Pane height={280}>
            {/* A map keeps the colour scheme that it was created with. */}
            <GoogleMapWrapper key={palette.mode} center={position}>
              <MapMarker position={position} title="Marker" />
            </GoogleMapWrapper>
          </Pane>
        ) : (
          <Typography color="textSecondary">A map needs a map style in the settings, and WebGL.</Typography>
        )}
      </Sample>
    </Section>
  );
}
