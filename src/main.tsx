/*
 * Starts the application in the browser: it prepares the page, renders the router and its
 * providers into the `root` element, and then loads one more module separately, which the first
 * render does not wait for.
 */
import "@fontsource/roboto/latin-300.css";
import "@fontsource/roboto/latin-400.css";
import "@fontsource/roboto/latin-500.css";
import "@fontsource/roboto/latin-700.css";
import { StrictMode } from "react";
import { createRoot } from "react-dom/client";
import { App } from "./app/App";
import { AppProviders, createAppRouter } from "./app/AppProviders";
import { preparePage } from "./app/preparePage";
import { fetchCode } from "./services/missingFiles";

preparePage();

const root = document.getElementById("root");
if (root) {
  createRoot(root).render(
    <StrictMode>
      <AppProviders router={createAppRouter(<App />)} />
    </StrictMode>,
  );
}

void fetchCode(() => import("./app/hands/guardHands")).then(({ guardHands }) => guardHands());
