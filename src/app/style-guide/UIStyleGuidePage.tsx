import Box from "@mui/material/Box";
import FormControlLabel from "@mui/material/FormControlLabel";
import Stack from "@mui/material/Stack";
import Switch from "@mui/material/Switch";
import { Navigate, useRoutes } from "react-router";
import { BaseLayout } from "~/ui/page/BaseLayout";
import { PageTitle } from "~/ui/page/PageTitle";
import { RouteTab } from "~/ui/tabs/RouteTab";
import { RouteTabs } from "~/ui/tabs/RouteTabs";
import { useDarkTheme } from "~/ui/theme/ThemeModeProvider";
import { Basics } from "./basics/Basics";
import { DataKit } from "./data/DataKit";
import { FrameSamples } from "./FrameSamples";
import { IconSamples } from "./IconSamples";
import { NewerKit } from "./newer/NewerKit";
import { OlderKit } from "./older/OlderKit";

const tabs = (
  <RouteTabs v2 replace rootPath="/style-guide/*">
    <RouteTab v2 to="basics" label="Basics" />
    <RouteTab v2 to="newer" label="Newer Kit" />
    <RouteTab v2 to="older" label="Older Kit" routes />
    <RouteTab v2 to="data" label="Grids and Lists" />
    <RouteTab v2 to="frames" label="Page Frames" routes />
    <RouteTab v2 to="icons" label="Icons" />
  </RouteTabs>
);

const routes = [
  {
    element: tabs,
    children: [
      { path: "basics", element: <Basics /> },
      { path: "newer", element: <NewerKit /> },
      { path: "older/*", element: <OlderKit /> },
      { path: "data", element: <DataKit /> },
      { path: "frames/*", element: <FrameSamples /> },
      { path: "icons", element: <IconSamples /> },
    ],
  },
  { path: "*", element: <Navigate replace to="/style-guide/basics" /> },
];

/** Where a developer looks before writing a new component. No menu leads here. */
export function UIStyleGuidePage() {
  const { isDarkMode, setIsDarkMode } = useDarkTheme();
  const shownTab = useRoutes(routes);
  return (
    <BaseLayout page="style-guide">
      <Box sx={{ py: 3 }}>
        <Stack direction="row" sx={{ alignItems: "center", justifyContent: "space-between", mb: 2 }}>
          <PageTitle title="Style Guide" />
          <FormControlLabel label="Dark theme" control={<Switch checked={isDarkMode} onChange={(_, isOn) => setIsDarkMode(isOn)} />} />
        </Stack>
        {shownTab}
      </Box>
    </BaseLayout>
  );
}
