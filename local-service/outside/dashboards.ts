/*
 * Serves an embeddable chart page and the points it draws, which can be read only with a
 * short-lived token. The page posts "ready" to its parent, waits for a "token" message and then
 * fetches the points with that token. When a fetch is refused it posts "token-expired", and the
 * next token it is sent replaces the old one.
 */
import { Refusal, type Routes } from "../answers";
import { type World, worldState } from "../world";

const TOKEN_LIFETIME_MS = 30_000;

const tokensOf = worldState(() => new Set<string>());

export function issueDashboardToken(world: World) {
  const token = crypto.randomUUID();
  tokensOf(world).add(token);
  // Expiry follows the world's clock; once the token is deleted, the points route answers 401.
  world.clock.after(TOKEN_LIFETIME_MS, () => tokensOf(world).delete(token));
  return token;
}

/**
 * Only the first token starts the 5-second interval, which reads later tokens from the same
 * variable. The sixth value, 31, is drawn at x 50 and y 40 - 31 = 9, because SVG counts y
 * downwards.
 */
const PAGE = `<!doctype html><html lang="en"><title>Device chart</title><body style="font-family: sans-serif">
<p id="note">Loading</p>
<svg viewBox="0 0 110 40" style="width: 100%; height: 75vh" role="img" aria-label="History"><polyline id="line" fill="none" stroke="#1976d2" stroke-width="0.4"/></svg>
<script>
  document.documentElement.style.colorScheme = new URLSearchParams(location.search).get("colorScheme");
  let token;
  let tokens = 0;
  async function draw() {
    const answer = await fetch("../points", { headers: { "X-Dashboard-Token": token } });
    if (!answer.ok) return parent.postMessage({ type: "token-expired" }, "*");
    line.setAttribute("points", (await answer.json()).map((value, hour) => hour * 10 + "," + (40 - value)).join(" "));
    note.textContent = "Last 12 hours, read with token " + tokens;
  }
  addEventListener("message", ({ source, data }) => {
    if (source !== parent) return;
    if (data.type === "token-failed") note.textContent = "The token could not be renewed.";
    if (data.type !== "token") return;
    token = data.token;
    if (++tokens === 1) setInterval(draw, 5000);
    draw();
  });
  parent.postMessage({ type: "ready" }, "*");
</script></body></html>`;

export default function dashboardRoutes(routes: Routes, world: World) {
  routes.get("/dashboards/embed/:dashboardId", (call) => call.html(PAGE));

  routes.get("/dashboards/points", (call) => {
    if (!tokensOf(world).has(call.req.header("X-Dashboard-Token") ?? "")) throw new Refusal(401, "The token has expired.");
    return call.json([6, 9, 7, 14, 22, 31, 28, 34, 25, 18, 20, 12]);
  });
}
