/*
 * Serves a script whose one global function fills the board element or gives the changelog element
 * its click handler, depending on the command.
 */
import type { Routes } from "../answers";

/**
 * The page must hold the element before the command runs, or `querySelector` answers null and the
 * assignment throws.
 */
const WIDGET_SCRIPT = `window.FeedbackWidget = (command, settings) => {
  if (command === "render") {
    const signIn = settings.ssoToken ? "You are signed in to it." : "You are not signed in to it.";
    document.querySelector("[data-feedback-board]").textContent = "The local feedback board has no requests. " + signIn;
  }
  if (command === "initChangelog") {
    document.querySelector("[data-feedback-changelog]").onclick = () => alert("The local changelog has no entries.");
  }
};`;

export default function feedbackRoutes(routes: Routes) {
  routes.get("/feedback/widget.js", (call) => call.body(WIDGET_SCRIPT, 200, { "Content-Type": "text/javascript" }));
}
