import { getEnvironmentValue } from "./environment";

export type DashboardGrant = {
  instanceUrl: string;
  workspaceId: string;
  dashboardId: string;
  pageId?: string;
  token: string;
  config?: unknown;
};

type Options = DashboardGrant & { container: HTMLElement; colorScheme: "light" | "dark"; getNewToken(): Promise<string> };

/** A grant's token goes to the configured dashboard host only, which is also all that the content policy lets into a frame. */
export function isDashboardHost(instanceUrl: string) {
  const host = getEnvironmentValue("DASHBOARD_ORIGIN");
  return Boolean(host) && URL.canParse(instanceUrl) && new URL(instanceUrl).origin === new URL(host, location.href).origin;
}

/**
 * Shows a hosted dashboard in a frame, and answers the way to take it down. The frame says "ready" and
 * "token-expired"; it is answered with "token" or "token-failed", so that no token stands in an address.
 */
export function openDashboard({
  container,
  colorScheme,
  getNewToken,
  instanceUrl,
  workspaceId,
  dashboardId,
  pageId,
  token,
  config,
}: Options) {
  const address = new URL(`${instanceUrl}/embed/${encodeURIComponent(dashboardId)}`);
  address.search = String(new URLSearchParams({ workspaceId, colorScheme, ...(pageId && { pageId }) }));
  const frame = Object.assign(document.createElement("iframe"), { title: "Device chart", src: address.href });
  frame.style.cssText = "display: block; width: 100%; height: 100%; border: 0";
  const tell = (message: object) => frame.contentWindow?.postMessage(message, address.origin);

  function answer({ source, origin, data }: MessageEvent) {
    if (source !== frame.contentWindow || origin !== address.origin) return;
    if (data?.type === "ready") tell({ type: "token", token, config });
    if (data?.type !== "token-expired") return;
    getNewToken().then(
      (renewed) => tell({ type: "token", token: renewed, config }),
      () => tell({ type: "token-failed" }),
    );
  }

  window.addEventListener("message", answer);
  container.append(frame);
  return () => {
    window.removeEventListener("message", answer);
    frame.remove();
  };
}
