import { api } from "~/services/api";
import { post } from "~/services/requests";
import { dashboardApi, type LocationDashboard } from "../dashboard/dashboard.slice";

type Measurements = { result: number; host: string }[];
type LatencyTestAnswer = { lan?: Measurements; wan?: Measurements };

/** Speeds in Mbps. `serviceProvider` is the internet provider that the test found. */
type SpeedTestAnswer = { downloadSpeed?: string | number; uploadSpeed?: string | number; serviceProvider?: string };

// Unlike the browser's local formats, this one names its zone and is read back as the same moment everywhere.
const now = () => new Date().toUTCString();

/** What a test that has just ended changes in the dashboard's record. */
function latencyResults({ lan, wan }: LatencyTestAnswer): LocationDashboard {
  return { lastLanPingTest: { ...lan?.[0], time: now() }, lastWanPingTest: { ...wan?.[0], time: now() } };
}

function speedResults({ downloadSpeed = "", uploadSpeed = "" }: SpeedTestAnswer): LocationDashboard {
  return { lastDownload: String(downloadSpeed), lastUpload: String(uploadSpeed), lastSpeedTestTime: now() };
}

const showResults = (locationId: string, results: LocationDashboard) =>
  dashboardApi.util.updateQueryData("getLocationsDashboardV1", { locationId }, ({ items }) => {
    Object.assign(items, results);
  });

export const { useRunLatencyTestMutation, useRunSpeedTestMutation } = api
  .enhanceEndpoints({ addTagTypes: ["testHistory"] })
  .injectEndpoints({
    endpoints: (build) => ({
      runLatencyTest: build.mutation<LatencyTestAnswer, { locationId: string }>({
        query: post("v1/locations/pingtest"),
        invalidatesTags: ["testHistory"],
        async onQueryStarted({ locationId }, { dispatch, queryFulfilled }) {
          const answer = await queryFulfilled.catch(() => undefined);
          if (answer) dispatch(showResults(locationId, latencyResults(answer.data)));
        },
      }),
      runSpeedTest: build.mutation<SpeedTestAnswer, { locationId: string }>({
        query: post("v1/locations/speedtest"),
        invalidatesTags: ["testHistory"],
        async onQueryStarted({ locationId }, { dispatch, queryFulfilled }) {
          const answer = await queryFulfilled.catch(() => undefined);
          if (answer) dispatch(showResults(locationId, speedResults(answer.data)));
        },
      }),
    }),
  });
