/*
 * Shows the state of a few services in two ways: as a page, and as JSON for a script that other
 * pages load. Both read the same table of the world, so a change to it appears in each on the next
 * request.
 */
import { html } from "hono/html";
import type { Routes } from "../answers";
import { type World, worldState } from "../world";

/** A status is "operational", "degraded_performance", "partial_outage", "major_outage" or "under_maintenance". */
export const statusComponentsOf = worldState(() => [
  { name: "Velmora Web Application", status: "operational" },
  { name: "Velmora Remote Access", status: "operational" },
  { name: "Velmora Home", status: "degraded_performance" },
]);

export const hints = () => ["Service status: the table in local-service/outside/status.ts"];

/**
 * The path has no origin, so the components are fetched from the origin of the page that runs the
 * script.
 */
const WIDGET_SCRIPT = `window.StatusWidget = {
  page: (id) => ({ components: () => fetch("/outside/status/" + id + "/components").then((answer) => answer.json()) }),
};`;

export default function statusRoutes(routes: Routes, world: World) {
  routes.get("/status/widget.js", (call) => call.body(WIDGET_SCRIPT, 200, { "Content-Type": "text/javascript" }));
  // The page id is not looked at; each id gets the same table.
  routes.get("/status/:pageId/components", (call) => call.json(statusComponentsOf(world)));
  routes.get("/status", (call) => {
    // The `html` tag escapes the name and the status, and the finished rows are not escaped again
    // when put into the list.
    const rows = statusComponentsOf(world).map(({ name, status }) => html`<li>${name}: ${status}</li>`);
    return call.html(html`<!doctype html><title>Velmora Status</title><h1>Velmora Status</h1><ul>${rows}</ul>`);
  });
}
