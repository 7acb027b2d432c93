/*
 * Shows a device's noise readings in one of two charts, chosen by a feature flag. Readings and
 * read rate are fetched separately, and the readings are converted for the site's time zone before
 * either chart gets them. A failed read of the readings gives a message, while missing or empty
 * readings give nothing.
 */
import { Suspense, useMemo } from "react";
import type { WidgetProps } from "~/device-page/WidgetProps";
import { useSiteZone } from "~/locations/useSiteZone";
import { isFailedRead } from "~/services/failure";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { lazyScreen } from "~/ui/routing/lazyScreen";
import { useGetAurixSpldatareadrateV1Query } from "../spl/spl.slice";
import { useGetAurixSplreadingsV1Query } from "./ambientNoise.slice";
import { AmbientNoiseSvgChart } from "./older/AmbientNoiseSvgChart";
import { atSite, DEFAULT_THRESHOLD_DB } from "./readings";

/**
 * Loaded on first use, so the newer chart's code is not fetched while the flag is off.
 */
const AmbientNoiseTimeChart = lazyScreen(() => import("./AmbientNoiseTimeChart"), "AmbientNoiseTimeChart");

/**
 * Minutes between time ticks, indexed by the read rate: rate 3 gives 180.
 */
const minutesByReadRate = [5, 30, 60, 180, 360];

export default function AmbientNoiseWidget({ deviceId }: WidgetProps) {
  const [isZoomable] = useSplitTreatment(FeatureFlag.splChartRedesign);
  const read = useGetAurixSplreadingsV1Query({ deviceId }, { skip: !deviceId });
  const readRates = useGetAurixSpldatareadrateV1Query({ deviceId }, { skip: !deviceId });
  const siteZone = useSiteZone();
  const stored = read.currentData?.readings;
  // Stands above the early returns because hooks must run in the same order at each render.
  const readings = useMemo(() => stored && atSite(stored, siteZone), [stored, siteZone]);
  if (isFailedRead(read)) return <WaitOrFailure read={read} text="The noise readings could not be read." />;
  if (!readings?.length) return null;

  // Uses || and not ??, so a stored threshold of 0 also gives way to the default.
  const threshold = read.currentData?.threshold || DEFAULT_THRESHOLD_DB;
  if (isZoomable)
    return (
      <Suspense>
        <AmbientNoiseTimeChart threshold={threshold} points={readings} />
      </Suspense>
    );
  // Without a rate, index 1 gives 30 minutes. A rate beyond the table gives undefined, for which
  // the chart's own default of 30 steps in.
  const readRate = readRates.currentData?.linkedDspZones[0]?.dataReadRate ?? 1;
  return <AmbientNoiseSvgChart threshold={threshold} points={readings} increment={minutesByReadRate[readRate]} />;
}
