import Box from "@mui/material/Box";
import Tab from "@mui/material/Tab";
import Tabs from "@mui/material/Tabs";
import { useState } from "react";
import { FlowchartTopologyView } from "./FlowchartTopologyView";
import { NetworkCanvasTopologyView } from "./NetworkCanvasTopologyView";
import { TreeDiagramTopologyView } from "./TreeDiagramTopologyView";
import { WebGlTopologyView } from "./WebGlTopologyView";

const tabs = [
  { label: "Flowchart", View: FlowchartTopologyView },
  { label: "WebGL", View: WebGlTopologyView },
  { label: "Tree diagram", View: TreeDiagramTopologyView },
  { label: "Canvas network", View: NetworkCanvasTopologyView },
];

const pageStyle = {
  display: "flex",
  flexDirection: "column",
  height: "100%",
  overflow: "auto",
  bgcolor: "background.default",
  pb: "env(safe-area-inset-bottom)",
};

/**
 * One network in four renderers, to compare them. They are development packages: nothing in the application may import this page.
 * @unlinked No route leads here; `e2e/topology` draws it.
 */
export default function TopologyTabsPage() {
  const [selected, setSelected] = useState(0);
  const { View } = tabs[selected];
  return (
    <Box sx={pageStyle}>
      <Tabs
        aria-label="topology tabs"
        variant="scrollable"
        value={selected}
        sx={{ flex: "none" }}
        onChange={(_, index) => setSelected(index)}
      >
        {tabs.map(({ label }) => (
          <Tab key={label} label={label} />
        ))}
      </Tabs>
      <View />
    </Box>
  );
}
