/*
 * Hands out what a client needs to embed a chart of one device: the dashboard's address, a fresh
 * token, the chart type as dashboard and the device as page.
 */
import { ok, Refusal, type Routes } from "../answers";
import { issueDashboardToken } from "../outside/dashboards";
import { ownDevice } from "../records";
import type { World } from "../world";

export default function embeddedChartRoutes(routes: Routes, world: World) {
  routes.post("/v1/devices/:deviceId/charts/embedded", async (call) => {
    const { deviceId } = ownDevice(call, world, call.req.param("deviceId"));
    const { chartType } = await call.req.json();
    if (!chartType) throw new Refusal(400, "A chart type is required.");
    // The leading slash replaces the request's whole path and query, so the address keeps the host
    // and port by which the client reached the service.
    const instanceUrl = new URL("/outside/dashboards", call.req.url).href;
    return ok(call, {
      instanceUrl,
      workspaceId: "local",
      dashboardId: chartType,
      pageId: deviceId,
      token: issueDashboardToken(world),
      config: {},
    });
  });
}
