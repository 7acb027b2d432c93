/*
 * Shows the topology tabs on their own, in the light theme, inside a `main` element added to the
 * body.
 */
import { ThemeProvider } from "@mui/material/styles";
import { createRoot } from "react-dom/client";
import TopologyTabsPage from "~/network/topology/TopologyTabsPage";
import { createAppTheme } from "~/ui/theme/AppTheme";

createRoot(document.body.appendChild(document.createElement("main"))).render(
  <ThemeProvider theme={createAppTheme("light")}>
    <TopologyTabsPage />
  </ThemeProvider>,
);
